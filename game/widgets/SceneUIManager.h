#pragma once

#include "game/core/MonoSingleton.h"

#include <vector>

namespace VidorudIvode {

/// Hides all of a scene's interface, to take pictures of the room.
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
