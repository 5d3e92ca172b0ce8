#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"

#include <optional>

namespace VidorudIvode {

/// Saves a record that a controller provides, and keeps the loaded one until that controller starts and asks for it.
template <class Controller, class Record>
class StartRecordComponent : public engine::Component, public SavableComponent<Record> {
public:
    /// Empty if nothing readable was loaded.
    const std::optional<Record>& GetSavedData() const { return cachedSaveData; }

    Record State() const override { return controller ? controller->GetSaveData() : Record(); }
    void Restore(const Record& record) override { cachedSaveData = record; }
    ComponentState IsModified() const override { return ComponentState::Modified; }

protected:
    engine::Ref<Controller> controller;

private:
    std::optional<Record> cachedSaveData;
};

} // namespace VidorudIvode
