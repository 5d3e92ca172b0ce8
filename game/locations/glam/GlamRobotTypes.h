#pragma once

#include "engine/reflection/Dictionary.h"
#include "engine/reflection/Enum.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <memory>
#include <vector>

namespace VidorudIvode {

ENGINE_ENUM(GlamRobotType, Hairstyle = 0, Barber = 1)
ENGINE_ENUM(GlamRobotState, None = 0, Idle = 1, Interfacing = 2, Learning = 3, Working = 4)
ENGINE_ENUM(GlamRobotHandType, LeftHand = 0, RightHand = 1)

using HairPalettes = std::vector<std::shared_ptr<ColorPalette>>; // by colour index
using HairColors = engine::Dictionary<Category, HairPalettes>;
/// The pieces of a hairdo or a beard, with their colours. Empty: bald.
using Hairstyle = engine::Dictionary<std::shared_ptr<ItemBaseSO>, HairPalettes>;

} // namespace VidorudIvode
