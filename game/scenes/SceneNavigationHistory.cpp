#include "game/scenes/SceneNavigationHistory.h"

#include "engine/core/PerRun.h"
#include "game/core/names/SceneNames.h"

namespace VidorudIvode {

namespace {

constexpr size_t kMostScenes = 3;

engine::PerRun<std::deque<SceneNames>> sceneHistoryQueue;

} // namespace

const std::deque<SceneNames>& SceneNavigationHistory::SceneHistoryQueue() { return *sceneHistoryQueue; }

void SceneNavigationHistory::UpdateSceneNavigationHistory(SceneNames justLeftScene)
{
    std::erase(*sceneHistoryQueue, justLeftScene); // going to and fro between two screens pushes no other scene out
    if (sceneHistoryQueue->size() == kMostScenes)
        sceneHistoryQueue->pop_front();
    sceneHistoryQueue->push_back(justLeftScene);
}

} // namespace VidorudIvode
