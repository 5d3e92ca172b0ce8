#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Component.h"

namespace LightsSystem {

/// Shows something in the light that falls on it: at factor 0 in the tint of the night, at 1 in its
/// own colour. Three lights add up: that of the place, that of the lamps near by, and its own.
class LitColorBase : public engine::Component {
public:
    float LightFactor() const;
    void SetGlobalLight(float light);  // of the place
    void SetDynamicLight(float light); // of the lamps near by
    void SetAlwaysBright(bool on);

    /// Lit like this, whatever falls on it, until that is taken back.
    void OverrideLight(float factor);
    void RemoveOverrideLight();
    /// The light alone changes no colour that is asked for or set here.
    virtual engine::Color GetOriginalColor() const = 0;
    virtual void ChangeColor(engine::Color own) = 0;
    /// For visuals that do not keep their own colour apart: shows at once what someone else has set.
    void ForceUpdate() { ApplyLight(); }

    /// The lamps near a draggable item leave it alone.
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
    float lightTest = 1; // the factor that a designer tries out
    bool manualLightUpdate = false;
    bool dontAddToDraggableReceiver = false;

    float globalLight = 0;
    float dynamicLight = 0;
    bool isOverridden = false;
    float overrideLightFactor = 0;
};

} // namespace LightsSystem
