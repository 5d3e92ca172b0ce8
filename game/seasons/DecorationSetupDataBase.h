#pragma once

#include "engine/assets/Checked.h"
#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"
#include "game/core/names/Forward.h"
#include "game/seasons/SeasonalEventSO.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// The name of a decoration template.
class EventPrefabNameSO final : public engine::Asset {
public:
    const std::string& PrefabName() const { return prefabName; }

    void Fields(engine::FieldVisitor& f) override;

private:
    std::string prefabName;
};

/// Which template decorates which scene, for one event.
class EventSceneDecorationsPrefabNameMap final : public engine::Asset, public engine::Checked {
public:
    SeasonalEvent SeasonalEventType = SeasonalEvent::None; // names the folder of the templates

    /// Null when the scene has no entry.
    const EventPrefabNameSO* TryGetPrefabNameFromScene(SceneNames scene) const;
    std::vector<std::string> FindFaults() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Dictionary<SceneNames, engine::Ref<EventPrefabNameSO>> prefabNamesBySceneNameMap;
};

/// A skeleton of the scenery, and the skin that it wears for the event.
struct SpineSkinSwapData {
    engine::Ref<engine::Skeleton> skeletonAnimation;
    std::string eventSkinName;

    void ApplyEventSkin() const;

    void Fields(engine::FieldVisitor& f);
};

/// The changes that one event makes to a scene. Every part is optional.
class DecorationSetupDataBase {
public:
    /// The template comes when its bundle has arrived, unless `owner` is gone by then.
    void SetupDecorations(engine::Component& owner) const;

    void Fields(engine::FieldVisitor& f);

private:
    void SpawnAllDecorations(engine::Component& owner) const;
    std::string GetFullPath(const std::string& prefabName) const;

    std::vector<engine::Ref<engine::Object>> decorationObjects;
    std::vector<engine::Ref<engine::Object>> gameObjectsToHide;
    engine::Ref<EventSceneDecorationsPrefabNameMap> sceneDecorationsPrefabNameMap;
    engine::Ref<engine::Object> spawnParent;
    std::vector<SpineSkinSwapData> spineSkinSwapDataList;
};

} // namespace VidorudIvode
