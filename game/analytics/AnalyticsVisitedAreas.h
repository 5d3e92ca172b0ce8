#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"

namespace VidorudIvode {

/// Reports how many different areas the player has ever visited. Persists across scenes.
class AnalyticsVisitedAreas final : public engine::Component {
public:
    void Created() override;
    void Started() override;

private:
    void OnSceneLoaded(SceneNames scene);
};

} // namespace VidorudIvode
