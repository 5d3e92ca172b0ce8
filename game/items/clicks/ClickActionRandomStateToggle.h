#pragma once

#include "game/core/records/ISavableComponent.h"
#include "game/items/clicks/ClickActionBase.h"

#include <vector>

namespace VidorudIvode {

/// Taps alternate between off and a random one of several objects.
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

    std::vector<engine::Ref<engine::Object>> objectStates; // index 0 is the off state and may be null
    int currentState = 0;
    bool isInitialized = false; // a record was loaded; later ones are ignored
};

} // namespace VidorudIvode
