/*
 * Loads an item's icon in its default colours, then scales it to fit and sets the exclamation mark
 * beside it. AdjustItemIcon measures the picture, so it belongs after the asynchronous load.
 */
#include "game/home/editor/FurnitureLimitReachedPopUp.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/ui/UiRect.h"
#include "game/home/catalogue/DecorIcon.h"

#include <algorithm>

namespace VidorudIvode::HomeCustomization {

void FurnitureLimitReachedPopUp::Fields(engine::FieldVisitor& f)
{
    PopUpPanel::Fields(f);
    f("decorIcon", decorIcon);
    f("exclamationMarkSprite", exclamationMarkSprite);
}

void FurnitureLimitReachedPopUp::LoadItemIcon(const DecorItemSO& entry)
{
    decorIcon->UpdateIconAsync(entry);
    decorIcon->SetDefaultColorPalette(entry);
}

void FurnitureLimitReachedPopUp::AdjustItemIcon()
{
    const engine::UiRect& icon = decorIcon->GetRectTransform();
    const engine::Rect extents = decorIcon->FindExtents();
    float markX = icon.Position().x;
    if (extents.Width() > 0 && extents.Height() > 0) {
        // A 400 x 300 rectangle leaves 300 x 200; extents of 600 x 200 then give min(0.5, 1) =
        // 0.5. A rectangle smaller than the padding gives 0, not a mirrored icon.
        const engine::Vec2 room = icon.Size() - engine::Vec2{2 * PADDING, 2 * PADDING};
        const float scale = std::max(0.0f, std::min(room.x / extents.Width(), room.y / extents.Height()));
        decorIcon->GetTransform().SetLocalScale({scale, scale, 1});
        // With a left edge at -300 and scale 0.5, the mark lands 200 left of the icon's position.
        markX += extents.min.x * scale - PADDING;
    } else {
        engine::LogWarning("No valid side positions found for decor item.");
    }
    exclamationMarkSprite->SetPosition({markX, exclamationMarkSprite->Position().y});
}

} // namespace VidorudIvode::HomeCustomization
