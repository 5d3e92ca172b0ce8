#pragma once

#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Component.h"
#include "game/core/records/ISavableComponent.h"

#include <optional>
#include <string>

namespace VidorudIvode {

/// Saves a record that a controller provides, and keeps the loaded one until that controller starts and asks for it.
template <class Controller, class Record>
class StartRecordComponent : public engine::Component, public ISavableComponent {
public:
    /// Empty if nothing readable was loaded.
    const std::optional<Record>& GetSavedData() const { return cachedSaveData; }

    void LoadComponentDataFromJSON(const std::string& json) override
    {
        if (Record record; !json.empty() && engine::FromJson(json, record))
            cachedSaveData = record;
    }
    std::string GetComponentDataJSON() const override
    {
        return controller ? engine::ToJson(controller->GetSaveData()) : "{}";
    }
    ComponentState IsModified() const override { return ComponentState::Modified; }

protected:
    engine::Ref<Controller> controller;

private:
    std::optional<Record> cachedSaveData;
};

} // namespace VidorudIvode
