#pragma once

#include "game/core/names/SceneNames.h"

#include <deque>

namespace VidorudIvode {

/// The last scenes that were left, for those who look for the way back.
class SceneNavigationHistory {
public:
    /// The oldest first.
    static const std::deque<SceneNames>& SceneHistoryQueue();
    static void UpdateSceneNavigationHistory(SceneNames justLeftScene);
};

} // namespace VidorudIvode
