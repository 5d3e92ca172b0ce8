#pragma once

#include "engine/reflection/Enum.h"

namespace VidorudIvode {

/// Flags: what suits several ages has several of them.
ENGINE_ENUM(AvatarAgeCategory, None = 0, Adult = 1, Toddler = 2, Baby = 4)

constexpr bool Share(AvatarAgeCategory a, AvatarAgeCategory b)
{
    return (static_cast<int>(a) & static_cast<int>(b)) != 0;
}

/// How a person stands, sits or is held.
ENGINE_ENUM(AvatarState, Idle, Drag, Sit, AvatarSelection, CheckoutConveyer, CustomAvatarOffset, CustomSit, FoodTruck)

} // namespace VidorudIvode
