/*
 * Lets headers hold references to the avatar bar's classes, and to the engine types they point to,
 * by name alone, without including the full definitions.
 */
#pragma once

namespace engine {
class BoxCollider;
class Button;
class Camera;
class ParticleSystem;
class SortingGroup;
class Sprite;
class SpriteRenderer;
class UiImage;
} // namespace engine

namespace VidorudIvode {

class AvatarLimitPopup;
class AvatarPoolController;
class AvatarSelectionManager;
class AvatarSelectionParticlesController;
class AvatarSelectionPlacement;
class AvatarsContainer;
class AvatarsDataController;
class ItemsSelectionSlot;
class PagesController;
class PagesIndicatorController;
class SelectionBarController;
class SpriteButton;

} // namespace VidorudIvode
