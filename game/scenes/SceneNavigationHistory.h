#pragma once

#include "game/core/names/Forward.h"

#include <deque>

namespace VidorudIvode {

/// The last three different scenes that were left.
class SceneNavigationHistory {
public:
    /// The oldest first.
    static const std::deque<SceneNames>& SceneHistoryQueue();
    static void UpdateSceneNavigationHistory(SceneNames justLeftScene);
};

} // namespace VidorudIvode
