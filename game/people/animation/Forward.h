/*
 * Declares animation and avatar classes by name alone, so that headers can hold pointers and
 * references to them without including their definitions.
 */
#pragma once

namespace VidorudIvode {

class AnimationActionBase;
class AnimationConditionBase;
class AnimationController;
class AnimationData;
class AnimationEventsController;
class AnimationSettingBase;
class AnimationTrackHandlerBase;
class AnimationsData;
class AttachmentsHandler;
class AvatarItemsController;
class AvatarParticlesController;
class CharacterDragAnimationsController;
class CharacterWalkController;
class FlipOnDragController;
class ItemBaseSO;
class SavableAvatar;

} // namespace VidorudIvode
