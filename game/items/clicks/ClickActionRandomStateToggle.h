#pragma once

#include "game/items/clicks/ClickActionStateChanger.h"

#include <vector>

namespace VidorudIvode {

/// Taps alternate between off and a random one of several objects.
class ClickActionRandomStateToggle final : public ClickActionBase, public SavableComponent<StateSaveData> {
public:
    void ResetStates() { SetState(0); }
    void ExecuteRandomState();

    StateSaveData State() const override;
    void Restore(const StateSaveData& record) override;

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
