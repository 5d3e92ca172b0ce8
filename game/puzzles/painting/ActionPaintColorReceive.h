#pragma once

#include "engine/core/Color.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/actions/FlagActions.h"

#include <string>

namespace VidorudIvode {

/// A sprite that takes the colour of a loaded brush, and keeps it.
class ActionPaintColorReceive : public FlagAction, public SavableComponent<engine::Color> {
public:
    void StartAction(ItemBase& brush) override;

    engine::Color State() const override;
    void Restore(const engine::Color& color) override;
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

    // Its record is not a colour.
    bool LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void SetPainted(bool painted);

    engine::Ref<engine::SpriteRenderer> spriteOn;
    bool isPainted = false;
};

} // namespace VidorudIvode
