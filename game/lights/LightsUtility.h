#pragma once

#include "engine/scene/Forward.h"

namespace LightsSystem {

class LitColorBase;

/// Gives what is made while the game runs its place in the light.
class LightsUtility {
public:
    /// The lit colour of an object. It gets one when it has none yet; what shows nothing gets none.
    static LitColorBase* SetupLitColor(engine::Object& object);
    /// Of what is known to show something.
    static LitColorBase& SetupLitSpriteRenderer(engine::Object& object);
    /// The same for all pictures and skeletons of an item.
    static void SetupLitItem(const engine::Object& item);
};

} // namespace LightsSystem
