#pragma once

#include "engine/reflection/Enum.h"

namespace VidorudIvode {

/// Log topics, which a developer can enable individually.
ENGINE_ENUM(LogArea, Default, Sounds, PointerEvents, Item, RuvuDiverEvents, AutoSerializer, AvatarAnimations,
            AvatarSortingOrder, LocalPositionChange, PositionChange, AvatarSkins, ItemDisableType, AttachmentsHandler,
            SavingSystem, WalkAnimations, LightSystem, BlinkAnimations, AnimationParticles, ScaleChange, RewardsArea,
            AvatarHandPlacement, SocialAnimations)

} // namespace VidorudIvode
