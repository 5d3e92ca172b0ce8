#pragma once

#include "engine/scene/Component.h"

// Components without behaviour, by which tools find a level's reference pictures and its floor grid.

namespace LevelSetupUtility {

class AreaReferenceImage final : public engine::Component {};
class AreaReferenceImageItems final : public engine::Component {};
class AreaReferenceImageStatic final : public engine::Component {};

} // namespace LevelSetupUtility

namespace GridGroundSystem {

class GridGroundGizmos final : public engine::Component {};

} // namespace GridGroundSystem
