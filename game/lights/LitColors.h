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

/// For whatever is drawn: a picture, a text, particles, in the world or in the interface. Its
/// renderer keeps colour and light apart.
class LitColorRenderer : public LitColorBase {
public:
    engine::Color GetOriginalColor() const override;
    void ChangeColor(engine::Color own) override;

protected:
    void SetLightInternal(engine::Color tint, float factor) override;
};

/// For a figure, parts of which may glow by themselves.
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

/// For what is seen behind everything.
class LitColorCamera final : public LitColorBase {
public:
    engine::Color GetOriginalColor() const override;
    void ChangeColor(engine::Color newOwn) override;

protected:
    void SetLightInternal(engine::Color tint, float factor) override;

private:
    engine::Color own;
    std::optional<engine::Color> shown; // anything else was set by others, and is its own colour
};

} // namespace LightsSystem
