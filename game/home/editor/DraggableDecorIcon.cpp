/*
 * Shows a catalogue entry's icon in the chosen colours and keeps it at a fixed offset from the
 * pointer.
 */
#include "game/home/editor/DraggableDecorIcon.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/UiRect.h"
#include "game/home/catalogue/DecorIcon.h"

namespace VidorudIvode::HomeCustomization {

void DraggableDecorIcon::Fields(engine::FieldVisitor& f)
{
    f("decorIcon", decorIcon);
    f("yOffset", yOffset);
}

void DraggableDecorIcon::SetIcon(const DecorItemSO& entry, const ColorPalette* palette)
{
    GetObject().SetActive(true);
    decorIcon->UpdateIconAsync(entry);
    decorIcon->ChangeColor(palette);
}

void DraggableDecorIcon::FollowPointer(engine::Vec2 screenPosition)
{
    // Positions are relative to the parent, so the point is converted there. The offset is added
    // afterwards, in canvas units: (100, 200) with yOffset 80 gives (100, 280).
    const engine::Vec2 onCanvas = GetObject().Parent()->Get<engine::UiRect>()->ScreenToLocal(screenPosition);
    Get<engine::UiRect>()->SetPosition(onCanvas + engine::Vec2{0, yOffset});
}

} // namespace VidorudIvode::HomeCustomization
