#pragma once

#include "engine/render/SpriteRenderer.h"
#include "services/devtools/console/DevOverlay.h"

#include <string>
#include <vector>

// For judging how many pixels a picture needs.
namespace VidorudIvode {

/// Shows one of several sprites, chosen from a list, at the world size of the last of them.
class SizeTestController final : public Kivorra::DevOverlay {
public:
    /// The options run from the last sprite to the first.
    void Select(size_t option);
    const std::vector<std::string>& Options() const { return options; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void Draw() override;

    engine::Ref<engine::SpriteRenderer> sr;
    std::vector<engine::Ref<engine::Sprite>> sprites;

    std::vector<std::string> options;
    size_t selected = 0;
    engine::Vec2 defaultSize;
    engine::Vec2 defaultScale;
};

/// Shows sprites side by side, each with its size.
class SizeTestGridController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Ref<engine::Object> gridElement; // template, with a UiImage and a UiText
    std::vector<engine::Ref<engine::Sprite>> sprites;
    engine::Ref<engine::Object> spawnT;
};

} // namespace VidorudIvode
