#include "game/devtools/items/ItemIDOverlay.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemID.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

namespace VidorudIvode {

namespace {

constexpr float canvasScale = 0.05f; // units to a pixel of the label
constexpr int canvasOrder = 5000;
constexpr float kFontSize = 14;
constexpr const char* NO_ID = "NO_ID";

/// Empty when the item has none.
std::string_view NameToShow(ItemBase& item)
{
    for (const engine::Object* child : item.GetObject().Children())
        if (const auto* garment = child->Get<StylingItemController>())
            return garment->GetItemBaseSO() ? garment->GetItemBaseSO()->GetItemID() : std::string_view();
    // Walls and fixed furniture have no id, and asking for one logs an error.
    return item.Get<ItemID>() || item.Name().starts_with("I_") ? item.GetItemID().PrefabName() : std::string_view();
}

} // namespace

void ItemIDOverlay::Fields(engine::FieldVisitor& f)
{
    f("offset", offset);
    f("canvasSize", canvasSize);
    f("idText", idText);
}

void ItemIDOverlay::Created()
{
    if (!idText) { // the copy of a labelled item has its label already
        engine::Object& label = engine::NewObject("IDOverlayCanvas", &GetObject());
        label.GetTransform().SetLocalPosition(offset);
        idText = label.Add<engine::TextRenderer>();
        idText->SetSize(canvasSize * canvasScale);
        idText->SetStyle(
            {.size = kFontSize * canvasScale * engine::Sprite::kAuthoredPixelsPerUnit, .bold = true, .wraps = false});
        idText->SetColor(engine::kBlack);
        idText->SetOrder(canvasOrder);
    }
    LateUpdate();
}

void ItemIDOverlay::LateUpdate()
{
    UpdateText();
    const float facing = GetTransform().LocalScale().x < 0 ? -1 : 1; // reads left to right on a mirrored item
    if (idText->GetTransform().LocalScale().x != facing)
        idText->GetTransform().SetLocalScale({facing, 1, 1});
}

void ItemIDOverlay::UpdateText()
{
    auto* item = Get<ItemBase>();
    const std::string_view name = item ? NameToShow(*item) : NO_ID;
    idText->GetObject().SetActive(!name.empty());
    if (idText->GetText() != name)
        idText->SetText(std::string(name));
}

void ItemIDOverlay::Destroyed()
{
    if (idText)
        engine::Destroy(idText->GetObject());
}

} // namespace VidorudIvode
