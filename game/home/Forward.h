/*
 * Declares the home editor's classes by name, so headers that only refer to them need not include
 * their definitions.
 */
#pragma once

namespace VidorudIvode::HomeCustomization {

class ColorButton;
class ColorPalette;
class ColorsController;
class CurtainsController;
class CurtainsHolder;
class CustomizableSurfaceBase;
class DecorCategoriesSO;
class DecorIcon;
class DecorItem;
class DecorItemSO;
class HomeAreaItemDiscardController;
class HomeAreaItemPlacementBase;
class HomeAreaSavableComponent;
class ItemFlipController;
class ItemHomeArea;
class RoomSurfaceProperties;

} // namespace VidorudIvode::HomeCustomization
