#pragma once

#include "engine/reflection/Enum.h"

namespace VidorudIvode {

/// What a line of the log is about, so that a developer can watch one topic without the rest.
ENGINE_ENUM(LogArea, Default, Sounds, PointerEvents, Item, RuvuDiverEvents, AutoSerializer, AvatarAnimations,
            AvatarSortingOrder, LocalPositionChange, PositionChange, AvatarSkins, ItemDisableType, AttachmentsHandler,
            SavingSystem, WalkAnimations, LightSystem, BlinkAnimations, AnimationParticles, ScaleChange, RewardsArea,
            AvatarHandPlacement, SocialAnimations)

} // namespace VidorudIvode
