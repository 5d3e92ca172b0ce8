#pragma once

#include "game/core/records/ISavableComponent.h"
#include "game/items/actions/FlagActions.h"

#include <string>

namespace VidorudIvode {

/// A sprite that takes the colour of a loaded brush, and keeps it.
class ActionPaintColorReceive : public FlagAction, public ISavableComponent {
public:
    void StartAction(ItemBase& brush) override;

    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    bool isModified = false;
};

/// A sprite that any loaded brush swaps for its painted picture.
class ActionPaintSpriteSwapReceive final : public ActionPaintColorReceive {
public:
    bool CanInteractWith(ItemBase& brush) const override;
    void StartAction(ItemBase& brush) override;

    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void SetPainted(bool painted);

    engine::Ref<engine::SpriteRenderer> spriteOn;
    bool isPainted = false;
};

} // namespace VidorudIvode
