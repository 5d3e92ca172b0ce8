#pragma once

#include "game/core/records/ISavableComponent.h"
#include "game/items/clicks/ClickActionBase.h"

#include <vector>

namespace VidorudIvode {

/// Off, or one of several objects by chance, in turn.
class ClickActionRandomStateToggle final : public ClickActionBase, public ISavableComponent {
public:
    void ResetStates() { SetState(0); }
    void ExecuteRandomState();

    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return ComponentState::Unknown; }

    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    void SetState(int state);

    std::vector<engine::Ref<engine::Object>> objectStates; // the first for off, which may be none
    int currentState = 0;
    bool isInitialized = false; // from a record, which counts once
};

} // namespace VidorudIvode
