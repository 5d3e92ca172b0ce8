/*
 * Ties the lamp buttons of a vanity to the lock of its drawer. Button events lead to Evaluate,
 * which checks the lamps and calls Unlock; the outcome is held in unlockedStateData, which State
 * and Restore carry to and from the save.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/puzzles/PuzzleRecords.h"

#include <string>
#include <vector>

namespace LightsSystem {
class LightController;
}

namespace VidorudIvode {

class ClickActionStateChanger;
class ClickClosableContainerBase;
class ShakeEffect;

/// A vanity whose drawer unlocks for good when all of its lamps shine.
class BeautyVanityController final : public engine::Component, public SavableComponent<UnlockedStateData> {
public:
    UnlockedStateData State() const override;
    void Restore(const UnlockedStateData& record) override;
    ComponentState IsModified() const override { return componentState; }

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    // byPlayer is false for SwitchedOn and Restore, which must neither sound nor open the drawer.
    void Evaluate(bool byPlayer);
    void Unlock(bool byPlayer);
    void OnButtonStateChanged(int state, bool playerClicked);
    void OnDrawerClicked();

    std::vector<engine::Ref<ClickActionStateChanger>> buttonStateChangers;
    std::vector<engine::Ref<LightsSystem::LightController>> lights;
    engine::Ref<ClickHandler> clickHandler; // of the drawer
    engine::Ref<ClickClosableContainerBase> drawerContainer;
    engine::Ref<ShakeEffect> shakeEffect;

    UnlockedStateData unlockedStateData;
    // Becomes Modified in Unlock and is not set back afterwards, not even by Restore.
    ComponentState componentState = ComponentState::Unmodified;
};

} // namespace VidorudIvode
