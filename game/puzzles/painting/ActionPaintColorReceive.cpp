#include "game/puzzles/painting/ActionPaintColorReceive.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "game/items/ItemBase.h"
#include "game/puzzles/painting/PaintBrush.h"

namespace VidorudIvode {

namespace {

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
        isModified = true;
    }
}

void ActionPaintColorReceive::LoadComponentDataFromJSON(const std::string& json)
{
    engine::Color color = spriteRenderer->GetColor();
    if (!engine::FromJson(json, color))
        return engine::LogError("ActionPaintColorReceive - failed to parse JSON: {}", json);
    spriteRenderer->SetColor(color);
    isModified = false;
}

/// A renderer keeps its light apart from its colour, so this is the daylight colour at night too.
std::string ActionPaintColorReceive::GetComponentDataJSON() const { return engine::ToJson(spriteRenderer->GetColor()); }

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
    SetPainted(isPainted);
}

bool ActionPaintSpriteSwapReceive::CanInteractWith(ItemBase& brush) const { return FindLoadedBrush(brush); }

void ActionPaintSpriteSwapReceive::StartAction(ItemBase& brush)
{
    if (FindLoadedBrush(brush))
        SetPainted(true);
}

void ActionPaintSpriteSwapReceive::SetPainted(bool painted)
{
    isPainted = isModified = painted;
    spriteRenderer->SetEnabled(!painted);
    spriteOn->SetEnabled(painted);
}

void ActionPaintSpriteSwapReceive::LoadComponentDataFromJSON(const std::string& json)
{
    if (PaintedSpriteSwapData record; engine::FromJson(json, record))
        SetPainted(record.isPainted);
}

std::string ActionPaintSpriteSwapReceive::GetComponentDataJSON() const
{
    return engine::ToJson(PaintedSpriteSwapData{isPainted});
}

} // namespace VidorudIvode
