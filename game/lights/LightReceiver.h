#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"

#include <vector>

namespace LightsSystem {

class LightSource;
class LitColorBase;

/// Sums the light from nearby LightSources and passes it to the object's lit colours.
class LightReceiver : public engine::Component {
public:
    /// Adds a source or updates its contribution.
    void AddLightSource(LightSource& source, float light);
    void RemoveLightSource(LightSource& source);

    virtual void AddNewLitColor(LitColorBase& lit);
    /// The point to which light sources measure their distance.
    virtual engine::Vec2 GetItemCenter() const;

    void Fields(engine::FieldVisitor& f) override;
    void Moved() override;

protected:
    float dynamicLightMultiplier = 1;

private:
    void UpdateDynamicLight();

    std::vector<engine::Ref<LitColorBase>> litColors;
    engine::Dictionary<engine::Ref<LightSource>, float> activeSources;
};

} // namespace LightsSystem
