/*
 * Lets a brush paint an object in one of two ways. ActionPaintColorReceive gives its sprite the
 * colour of the brush and saves that colour; ActionPaintSpriteSwapReceive builds on it, but swaps
 * one sprite for another and saves only whether that has happened. Both rely on FindLoadedBrush,
 * so an item that is no brush, or a brush without paint, changes nothing.
 */
#include "game/puzzles/painting/ActionPaintColorReceive.h"

#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "game/items/ItemBase.h"
#include "game/puzzles/painting/PaintBrush.h"

namespace VidorudIvode {

namespace {

// The saved form of the sprite swap, which needs no colour.
struct PaintedSpriteSwapData {
    bool isPainted = false;
    void Fields(engine::FieldVisitor& f) { f("isPainted", isPainted); }
};

/// Null for a clean brush too.
const ActionPaintColorProvide* FindLoadedBrush(const ItemBase& item)
{
    const auto* brush = item.GetActionOfType<ActionPaintColorProvide>();
    return brush && brush->IsLoaded() ? brush : nullptr;
}

} // namespace

void ActionPaintColorReceive::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("spriteRenderer", spriteRenderer);
}

void ActionPaintColorReceive::StartAction(ItemBase& brush)
{
    if (const ActionPaintColorProvide* paint = FindLoadedBrush(brush)) {
        spriteRenderer->SetColor(paint->Color);
        // Set only when paint was really applied, so a clean brush does not mark the object as
        // changed.
        isModified = true;
    }
}

void ActionPaintColorReceive::Restore(const engine::Color& color)
{
    spriteRenderer->SetColor(color);
    isModified = false;
}

/// A renderer keeps its light apart from its colour, so this is the daylight colour at night too.
engine::Color ActionPaintColorReceive::State() const { return spriteRenderer->GetColor(); }

ComponentState ActionPaintColorReceive::IsModified() const
{
    return isModified ? ComponentState::Modified : ComponentState::Unmodified;
}

void ActionPaintSpriteSwapReceive::Fields(engine::FieldVisitor& f)
{
    ActionPaintColorReceive::Fields(f);
    f("spriteOn", spriteOn);
}

void ActionPaintSpriteSwapReceive::Created()
{
    ActionPaintColorReceive::Created();
    // Brings both renderers in line with the flag, whatever their enabled states were in the
    // scene.
    SetPainted(isPainted);
}

bool ActionPaintSpriteSwapReceive::CanInteractWith(ItemBase& brush) const { return FindLoadedBrush(brush); }

void ActionPaintSpriteSwapReceive::StartAction(ItemBase& brush)
{
    // The paint's colour plays no part here; any loaded brush leads to the same second sprite.
    if (FindLoadedBrush(brush))
        SetPainted(true);
}

// Keeps exactly one of the two sprites enabled, and ties isModified to the painted state, so a
// restored painted object counts as modified as well.
void ActionPaintSpriteSwapReceive::SetPainted(bool painted)
{
    isPainted = isModified = painted;
    spriteRenderer->SetEnabled(!painted);
    spriteOn->SetEnabled(painted);
}

bool ActionPaintSpriteSwapReceive::LoadComponentDataFromJSON(const std::string& json)
{
    PaintedSpriteSwapData record{isPainted};
    // Unreadable data leaves the present look untouched, because SetPainted is reached only after
    // a successful read.
    if (!engine::FromJson(json, record))
        return false;
    SetPainted(record.isPainted);
    return true;
}

std::string ActionPaintSpriteSwapReceive::GetComponentDataJSON() const
{
    // Writes the same record that LoadComponentDataFromJSON reads, so the two have to change
    // together.
    return engine::ToJson(PaintedSpriteSwapData{isPainted});
}

} // namespace VidorudIvode
