#pragma once

#include "engine/scene/Forward.h"

namespace LightsSystem {

class LitColorBase;

/// Adds lighting components to objects created at run time.
class LightsUtility {
public:
    /// The object's lit colour, added if missing. Null if the object has no renderer.
    static LitColorBase* SetupLitColor(engine::Object& object);
    /// For an object that is known to have a renderer.
    static LitColorBase& SetupLitSpriteRenderer(engine::Object& object);
    /// Calls SetupLitColor for all sprites and skeletons of an item.
    static void SetupLitItem(const engine::Object& item);
};

} // namespace LightsSystem
