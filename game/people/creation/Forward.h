/*
 * Declares engine and game classes by name only, so that headers can refer to them without
 * including their full definitions.
 */
#pragma once

namespace engine {
class Button;
class Camera;
class ParticleSystem;
class Slider;
class Sprite;
class UiImage;
class UiRect;
class UiText;
} // namespace engine

namespace VidorudIvode {

class AvatarHeightController;
class AvatarHeightSavableComponent;
class CategorySelection;
class DressUpIcon;
class DressUpItem;
class SpriteButton;
class SubacategoryPreviewController;
class VerticalGridInfiniteScrollView;

} // namespace VidorudIvode
