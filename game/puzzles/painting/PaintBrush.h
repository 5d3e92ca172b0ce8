#pragma once

#include "engine/core/Color.h"
#include "engine/core/Event.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/actions/PendingCalls.h"

namespace VidorudIvode {

/// A paint pot.
class ActionPaintBrushColorProvide final : public FlagAction {
public:
    engine::Color GetColor() const { return color; }

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Color color;
};

/// The side of a brush that paints what it is carried over.
class ActionPaintColorProvide final : public ActionBase {
public:
    bool IsLoaded() const { return Color != engine::kClear; }

    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase&) override {}
    void Fields(engine::FieldVisitor& f) override;

    engine::Color Color = engine::kClear; // a crayon's own; not saved: a restored brush is clean
};

/// The side of a brush that takes up a pot's colour after a short dip.
class ActionPaintBrushColorReceive final : public DelayedAction {
public:
    bool CanInteractWith(ItemBase& pot) const override;

    engine::Event<engine::Color> OnColorReceived;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    void Perform(ItemBase& pot) override;

private:
    engine::Ref<engine::SpriteRenderer> paintbrushColorSprite;
    engine::Ref<ActionPaintColorProvide> actionPaintColorProvide; // optional
};

} // namespace VidorudIvode
