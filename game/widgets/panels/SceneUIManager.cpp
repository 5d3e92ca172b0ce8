/*
 * Flips one flag and hands its value to the listed objects and to the video recording object, if
 * there is one.
 */
#include "game/widgets/panels/SceneUIManager.h"

#include "engine/reflection/Fields.h"
#include "game/photos/recording/VideoRecordingManager.h"

namespace VidorudIvode {

void SceneUIManager::Fields(engine::FieldVisitor& f)
{
    f("uiElements", uiElements);
    f.Getter("IsUIVisible", this, &SceneUIManager::IsUIVisible);
    f.Method("ToggleUI", this, &SceneUIManager::ToggleUI);
}

void SceneUIManager::ToggleUI()
{
    isUIVisible = !isUIVisible;
    // The shared flag decides, not an element's own state: one that was already inactive is
    // switched on by the second toggle.
    for (const engine::Ref<engine::Object>& element : uiElements)
        if (element)
            element->SetActive(isUIVisible);
    if (auto* recording = VideoRecording::VideoRecordingManager::Instance())
        recording->GetObject().SetActive(isUIVisible);
}

} // namespace VidorudIvode
