#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/SceneNames.h"

namespace VidorudIvode {

/// Counts the places where the player has been, each once and for good. Lives as long as the run.
class AnalyticsVisitedAreas final : public engine::Component {
public:
    void Created() override;
    void Started() override;

private:
    void OnSceneLoaded(SceneNames scene);
};

} // namespace VidorudIvode
