#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"

#include <vector>

namespace LightsSystem {

class LightSource;
class LitColorBase;

/// Adds up what the lamps around give to a thing, for all that shows it.
class LightReceiver : public engine::Component {
public:
    /// What a lamp gives from now on.
    void AddLightSource(LightSource& source, float light);
    void RemoveLightSource(LightSource& source);

    virtual void AddNewLitColor(LitColorBase& lit);
    /// From where lamps measure how far it is.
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
