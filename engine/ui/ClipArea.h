#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Clips drawing and touches of the UI below it to its rectangle.
class ClipArea final : public Component {};

} // namespace engine
