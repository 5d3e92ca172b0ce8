#pragma once

#include "game/core/MonoSingleton.h"

#include <vector>

namespace VidorudIvode {

/// Toggles all of a scene's UI, for screenshots.
class SceneUIManager final : public MonoSingleton<SceneUIManager> {
public:
    void ToggleUI();
    bool IsUIVisible() const { return isUIVisible; }

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<engine::Object>> uiElements;
    bool isUIVisible = true;
};

} // namespace VidorudIvode
