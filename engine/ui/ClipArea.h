#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Hides what of the interface below it lies outside its rectangle, and keeps touches from it.
class ClipArea final : public Component {};

} // namespace engine
