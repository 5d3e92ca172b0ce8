#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Component.h"

namespace LightsSystem {

/// Applies lighting to a visual: factor 0 shows the night tint, 1 its own colour. The factor is the sum of the ambient
/// light, nearby lamps and its own glow.
class LitColorBase : public engine::Component {
public:
    float LightFactor() const;
    void SetGlobalLight(float light);  // ambient light
    void SetDynamicLight(float light); // nearby lamps
    void SetAlwaysBright(bool on);

    /// Forces a fixed light factor until RemoveOverrideLight.
    void OverrideLight(float factor);
    void RemoveOverrideLight();
    /// These get and set the unlit colour.
    virtual engine::Color GetOriginalColor() const = 0;
    virtual void ChangeColor(engine::Color own) = 0;
    /// Reapplies the light. Needed after setting the colour of a visual that has no separate unlit colour.
    void ForceUpdate() { ApplyLight(); }

    /// If true, it is not added to its draggable item's LightReceiver.
    bool DontAutoAddToDraggableReceiver() const { return dontAddToDraggableReceiver; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    virtual void SetLightInternal(engine::Color tint, float factor) = 0;

private:
    void ApplyLight();
    void Show(float factor);

    bool alwaysBright = false;
    float selfGlobalLight = 0;
    float lightMult = 1;
    float lightTest = 1; // the factor used with manualLightUpdate, for previews
    bool manualLightUpdate = false;
    bool dontAddToDraggableReceiver = false;

    float globalLight = 0;
    float dynamicLight = 0;
    bool isOverridden = false;
    float overrideLightFactor = 0;
};

} // namespace LightsSystem
