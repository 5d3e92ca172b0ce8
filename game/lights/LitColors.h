#pragma once

#include "engine/skeleton/Forward.h"
#include "game/lights/LitColorBase.h"

#include <optional>
#include <string>
#include <vector>

namespace engine {
class Camera;
class Renderer;
} // namespace engine

namespace LightsSystem {

/// Lights any Renderer: sprites, text or particles, in the world or the UI. The renderer stores colour and light
/// separately.
class LitColorRenderer : public LitColorBase {
public:
    engine::Color GetOriginalColor() const override;
    void ChangeColor(engine::Color own) override;

protected:
    void SetLightInternal(engine::Color tint, float factor) override;
};

/// Lights a skeleton; individual slots may glow.
class LitColorSpine final : public LitColorRenderer {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    struct SlotOverrideData {
        std::string slotName;
        float selfGlobalLight = 0;
        void Fields(engine::FieldVisitor& f);
    };
    void LightSlots();

    std::vector<SlotOverrideData> slotOverrides;
};

/// Lights the camera's background colour.
class LitColorCamera final : public LitColorBase {
public:
    engine::Color GetOriginalColor() const override;
    void ChangeColor(engine::Color newOwn) override;

protected:
    void SetLightInternal(engine::Color tint, float factor) override;

private:
    engine::Color own;
    std::optional<engine::Color> shown; // last colour set here; a different background is a new unlit colour
};

} // namespace LightsSystem
