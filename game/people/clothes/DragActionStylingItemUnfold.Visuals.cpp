// Building the folded look from the fold data.
#include "game/people/clothes/DragActionStylingItemUnfold.h"

#include "engine/core/Log.h"
#include "game/items/ItemBase.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"

#include <algorithm>
#include <charconv>

using engine::Object;
using engine::Ref;
using engine::Sprite;
using engine::SpriteRenderer;
using engine::Vec2;

namespace VidorudIvode {

using enum FoldableStylingItemType;

namespace {

constexpr const char* BACK_SPRITE_NAME = "HangingBackSprite";

/// The number after the first "c" that has one: "Shirt_c1" takes colour slot 1.
std::optional<int> ColorIndexOf(const Sprite& sprite)
{
    const std::string_view name = sprite.Name();
    // A "c" without digits right after it is passed over. In "Jacket_c2" the first one is followed
    // by "k" and fails, and the second gives 2. Parsing as unsigned also rejects a minus sign.
    for (size_t at = name.find('c'); at != name.npos; at = name.find('c', at + 1))
        if (unsigned index = 0;
            std::from_chars(name.data() + at + 1, name.data() + name.size(), index).ec == std::errc())
            return static_cast<int>(index);
    return std::nullopt;
}

/// The colour index of the first picture that the loose garment shows.
std::optional<int> MainColorIndexOf(const ItemBaseSO& item)
{
    const std::vector<std::string>& ignored = item.Data().stylingDraggableData->ignoredAttachments;
    // Custom icons and ignored attachments are skipped, as their colour says nothing about the
    // visible cloth. Nothing is returned if no other attachment remains.
    for (const AttachmentData& attachment : item.Data().AttachmentsData)
        if (!attachment.IsCustomIcon() && std::ranges::count(ignored, attachment.AttachmentName) == 0)
            return attachment.ColorIndex;
    return std::nullopt;
}

void Tint(SpriteRenderer& renderer, ItemBaseSO& item, std::optional<int> colorIndex, const ColorPalette* fallback)
{
    // With two colours, slots 0 and 1 are valid. Slot 2, a missing index or a slot without a
    // custom palette goes to the fallback, and without a fallback the renderer keeps its colour.
    const bool hasSlot = colorIndex && *colorIndex >= 0 && *colorIndex < item.Data().ColorsCount;
    const ColorPalette* own = hasSlot ? item.GetCustomColorPalette(*colorIndex) : nullptr;
    if (const ColorPalette* palette = own ? own : fallback)
        renderer.SetColor(palette->GetMainColorShade());
}

} // namespace

void DragActionStylingItemUnfold::ClearRenderers()
{
    // A build that is waiting for pictures compares this number when it resumes, and gives up once
    // it has changed.
    ++buildNumber;
    foldedVisualBaseSpriteRenderer->SetSprite(nullptr);
    ShowLook(false);
    // SetHangingSprite may have switched the skeleton off, and a rotation fold may have turned it.
    stylingItemController->SkeletonTransform().GetObject().SetActive(true);
    TurnSkeleton(0, {});
    // The item must forget these renderers before their objects are destroyed below. The loop
    // there runs over a copy of the children, because destroying one changes the original list.
    selfItem->GetItemSpriteRenderers()->TryRemoveRenderers(additionalFoldedRenderers);
    additionalFoldedRenderers.clear();
    // At once: an icon may be captured within this frame.
    for (Object* detail : std::vector(foldedVisualBaseSpriteRenderer->GetObject().Children()))
        engine::DestroyNow(*detail);
    // The hanging sprite is a child of another object than the folded details, so it is looked up
    // by its name.
    while (Object* sprite = hangingVisual->FindChild(BACK_SPRITE_NAME))
        engine::DestroyNow(*sprite);
}

// The parameters are taken by value because the routine runs on after its caller has returned.
engine::Routine DragActionStylingItemUnfold::SetupFoldableAsync(FoldableStylingItemData foldData, Vec2 openBounds,
                                                                Vec2 offset)
{
    if (!IsFoldable)
        co_return;
    ClearRenderers();
    // The bounds are set before the first wait, so the garment's sizes are already right while its
    // pictures load.
    if (!SetBounds(*foldedVisual, "Folded", foldData.FoldedBoundsSize, foldData.FoldedBoundsOffset) ||
        !SetBounds(*hangingVisual, "Open", openBounds, offset))
        co_return;

    const Ref<DragActionStylingItemUnfold> self = this;
    // Taken after ClearRenderers has raised the number. If this is build 3 and another setup
    // starts during a wait, the number becomes 4 and this one stops without touching the new look.
    const int build = buildNumber;
    Ref<Sprite> base, hanging;
    std::optional<FoldableStylingItemData::SpritesWithColors> overlays;
    FoldableStylingItemData::SpritesWithPositions pieces;
    if (foldData.FoldableType != RotationChanger)
        base = co_await foldData.LoadBaseSpriteAsync();
    if (foldData.HangsAsSprite())
        hanging = co_await foldData.LoadHangingSpriteAsync();
    if (foldData.FoldableType == ItemSpawnerColorChanger)
        overlays = co_await foldData.LoadAdditionalSpritesWithColorsAsync();
    if (foldData.FoldableType == ItemSpawnerPositionChanger)
        pieces = co_await foldData.LoadAdditionalSpritesWithPositionsAsync();
    // The reference is tested first, since buildNumber cannot be read once the component is gone.
    // Until here the loaded pictures live only in this routine, so giving up leaves nothing half
    // built.
    if (!self || build != buildNumber)
        co_return;

    SetBaseSprite(foldData, base.Get());
    if (hanging)
        SetHangingSprite(*hanging);
    if (overlays)
        for (const auto& [sprite, palette] : *overlays)
            AddDetail(*sprite, 1, palette.Get());
    // Pieces are stacked in list order: above a base of order 10 they get 11, 12 and so on. The
    // colour overlays above share one order, directly over the base.
    for (int order = 0; const auto& [sprite, piece] : pieces) {
        SpriteRenderer& detail = AddDetail(*sprite, ++order, piece.OptionalPalette.Get());
        detail.SetFlip(piece.IsFlipped, false);
        detail.GetTransform().SetLocalPosition(piece.Position);
    }
    // ClearRenderers has reset the look, so a state restored from a record has to be applied
    // again, even if it was shown before.
    if (initialized && data)
        SwitchTo(data->isFolded);
    else
        ShowStartingLook();
}

bool DragActionStylingItemUnfold::SetBounds(const Object& look, std::string_view title, Vec2 size, Vec2 offset)
{
    BoundsData* bounds = FindBounds(look);
    if (bounds)
        *bounds = {look.Name(), size, offset};
    else
        engine::LogError("{} bounds not found. {}", title, stylingItemController->GetItemBaseSO()->GetItemID());
    return bounds;
}

void DragActionStylingItemUnfold::SetBaseSprite(const FoldableStylingItemData& foldData, Sprite* sprite) const
{
    SpriteRenderer& base = *foldedVisualBaseSpriteRenderer;
    ItemBaseSO& item = *stylingItemController->GetItemBaseSO();
    base.SetSprite(sprite);
    // White removes a tint left by an earlier build, so that an untinted sprite shows its own
    // colours.
    base.SetColor(engine::kWhite);
    base.GetTransform().SetLocalPosition({foldData.BaseSpriteOffset, 0});
    if (!sprite && foldData.FoldableType != RotationChanger)
        engine::LogInfo("Folded Base Visual Not Found {}", item.GetItemID());
    if (sprite && foldData.FoldableType == ItemSpawnerColorChanger) {
        // An index in the sprite's name wins, including 0. Only a name without one falls back on
        // the first attachment shown.
        const std::optional<int> named = ColorIndexOf(*sprite);
        Tint(base, item, named ? named : MainColorIndexOf(item), nullptr);
    }
}

void DragActionStylingItemUnfold::SetHangingSprite(Sprite& sprite)
{
    // ClearRenderers finds the sprite by this name; under another one it would survive the next
    // build.
    AddRenderer(*hangingVisual, sprite).GetObject().SetName(BACK_SPRITE_NAME);
    // The sprite stands in for the skeleton, and both would be visible at once otherwise.
    stylingItemController->SkeletonTransform().GetObject().SetActive(false);
}

SpriteRenderer& DragActionStylingItemUnfold::AddDetail(Sprite& sprite, int orderAboveBase, const ColorPalette* fallback)
{
    SpriteRenderer& detail = AddRenderer(foldedVisualBaseSpriteRenderer->GetObject(), sprite);
    detail.SetOrder(foldedVisualBaseSpriteRenderer->Order() + orderAboveBase);
    Tint(detail, *stylingItemController->GetItemBaseSO(), ColorIndexOf(sprite), fallback);
    return detail;
}

/// Icons and lights find it through the item's renderers.
SpriteRenderer& DragActionStylingItemUnfold::AddRenderer(Object& parent, Sprite& sprite)
{
    SpriteRenderer& renderer = engine::Copy(*detailTemplate, &parent);
    renderer.SetSprite(&sprite);
    // Remembered so that ClearRenderers can take the renderer off the item again.
    additionalFoldedRenderers.emplace_back(renderer);
    selfItem->GetItemSpriteRenderers()->TryAddRenderer(&renderer);
    return renderer;
}

} // namespace VidorudIvode
