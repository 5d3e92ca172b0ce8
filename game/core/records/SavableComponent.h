#pragma once

#include "engine/reflection/Records.h"
#include "game/core/records/ISavableComponent.h"

#include <string>

namespace VidorudIvode {

/// Base of a component whose state is saved, as one `Record`:
///
///     struct FanData {
///         bool isOn = false;
///         void Fields(engine::FieldVisitor& f) { f("isOn", isOn); }
///     };
///     class Fan final : public engine::Component, public SavableComponent<FanData> {
///         FanData State() const override { return {isOn}; }
///         void Restore(const FanData& record) override { TurnOn(record.isOn); }
///
/// Renaming a field or changing its type loses what players have saved.
template <class Record>
class SavableComponent : public ISavableComponent {
public:
    virtual Record State() const = 0;
    /// Called before the component starts. Not called without a readable record: the component then stays as built.
    virtual void Restore(const Record& record) = 0;
    /// For the fields that the saved text lacks.
    virtual Record Defaults() const { return State(); }

    bool LoadComponentDataFromJSON(const std::string& json) override
    {
        Record record = Defaults();
        if (!engine::FromJson(json, record))
            return false;
        Restore(record);
        return true;
    }
    std::string GetComponentDataJSON() const override { return engine::ToJson(State()); }
    ComponentState IsModified() const override { return ComponentState::Unknown; }
};

} // namespace VidorudIvode
