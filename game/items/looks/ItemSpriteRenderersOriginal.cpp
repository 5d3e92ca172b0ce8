/*
 * Keeps the list of an item's renderers up to date and renders the item into an icon. GetSprite
 * settles what to render: another item, a temporary active copy of an inactive one, or a folded
 * garment that is opened for the moment. Capture then chooses between the skeleton, the item's
 * sprites and a blank image. Code that adds renderers later has to go through TryAddRenderer,
 * because its event is how listeners hear of them.
 */
#include "game/items/looks/ItemSpriteRenderersOriginal.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Texture.h"
#include "engine/skeleton/Skeleton.h"
#include "game/animation/SpineExtensions.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/ItemIcon.h"
#include "game/items/looks/ItemSpriteCaptureUtility.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/people/clothes/StylingItemController.h"

#include <algorithm>

using engine::Ref;
using engine::SpriteRenderer;

namespace VidorudIvode {

void ItemSpriteRenderersOriginal::Fields(engine::FieldVisitor& f)
{
    f("spriteRenderers", spriteRenderers);
    f("skeletonAnimation", skeletonAnimation);
    f("serializeSpriteRenderers", serializeSpriteRenderers);
    f("useSkeletonAsAnimationIcon", useSkeletonAsAnimationIcon);
    f("OnNewSpriteRendererAdded", OnNewSpriteRendererAdded);
    f.Getter("IsVisible", this, &ItemSpriteRenderersOriginal::IsVisible);
}

void ItemSpriteRenderersOriginal::Validate()
{
    // The list is rebuilt from scratch here, so entries set by hand last only while
    // serializeSpriteRenderers is off.
    if (serializeSpriteRenderers)
        spriteRenderers = AutoSerializerItems::GetAllComponents<SpriteRenderer>(GetObject());
    if (!skeletonAnimation)
        skeletonAnimation = AutoSerializerItems::FindInItem<engine::Skeleton>(*this);
}

StylingItemController* ItemSpriteRenderersOriginal::GetStylingItemController() const
{
    return AutoSerializerItems::FindInItem<StylingItemController>(*this); // skips garments that the item holds
}

bool ItemSpriteRenderersOriginal::IsVisible() const
{
    return std::ranges::any_of(spriteRenderers, [](const auto& r) { return r && r->IsVisible(); }) ||
           (skeletonAnimation && skeletonAnimation->IsVisible());
}

void ItemSpriteRenderersOriginal::TryAddRenderer(SpriteRenderer* renderer)
{
    // A renderer that is already listed is ignored without raising the event, so listeners do not
    // handle it twice.
    if (!renderer || std::ranges::count(spriteRenderers, Ref(renderer)) > 0)
        return;
    spriteRenderers.emplace_back(renderer);
    OnNewSpriteRendererAdded(*renderer);
}

void ItemSpriteRenderersOriginal::TryRemoveRenderer(SpriteRenderer* renderer)
{
    if (renderer)
        std::erase(spriteRenderers, Ref(renderer));
}

// The argument must not be this component's own list, since entries are erased from that list
// during the loop.
void ItemSpriteRenderersOriginal::TryRemoveRenderers(const std::vector<Ref<SpriteRenderer>>& renderers)
{
    for (const Ref<SpriteRenderer>& renderer : renderers)
        TryRemoveRenderer(renderer.Get());
}

std::unique_ptr<engine::Sprite> ItemSpriteRenderersOriginal::GetSprite(int desiredSize, ItemDraggable* itemOverride)
{
    // The nested call passes no override, so it renders the other item itself. An override without
    // this component falls through, and this item is rendered.
    if (auto* other = itemOverride ? itemOverride->GetItemSpriteRenderers() : nullptr; other && other != this)
        return other->GetSprite(desiredSize);
    if (!GetObject().IsActive()) { // render an active copy, far off screen
        engine::Object& copy = engine::Copy(GetObject(), {10000, 10000, 0});
        // With the copy active, the nested call goes past this branch and on to the capture.
        copy.SetActive(true);
        auto picture = copy.Get<ItemSpriteRenderersOriginal>()->GetSprite(desiredSize);
        // The copy may go only after the picture is taken, and it goes at once so that it does not
        // linger in the scene.
        engine::DestroyNow(copy);
        return picture;
    }
    const auto* item = Get<ItemBase>();
    auto* garment = item ? item->GetActionOfType<DragActionStylingItemUnfold>() : nullptr;
    // Only a garment that is folded right now needs the detour below; everything else is captured
    // as it stands.
    if (!garment || !garment->IsCurrentlyFolded())
        return Capture(desiredSize);
    garment->OnGetHooked(); // the icon shows the garment unfolded
    auto picture = Capture(desiredSize);
    // Undoes the unfolding, so the capture has to stay between these two calls.
    garment->TrySetFolded();
    return picture;
}

std::unique_ptr<engine::Sprite> ItemSpriteRenderersOriginal::Capture(int desiredSize)
{
    if (useSkeletonAsAnimationIcon && skeletonAnimation) {
        // A garment is framed by its bounds collider, which must exist because it is dereferenced
        // here. Other skeletons get a square of desiredSize.
        if (const StylingItemController* garment = GetStylingItemController())
            return SpineExtensions::CaptureStylingItemAsSprite(*skeletonAnimation, desiredSize,
                                                               *garment->GetBoundsCollider());
        return SpineExtensions::CaptureSpineAsSprite(*skeletonAnimation, desiredSize, desiredSize);
    }
    if (auto* item = Get<ItemBase>())
        return ItemSpriteCaptureUtility::CaptureItemAsSprite(*item, desiredSize);
    // Without an item the caller still gets a sprite of the requested size instead of null.
    return std::make_unique<engine::Sprite>(std::make_shared<engine::Texture>(engine::Image(desiredSize, desiredSize)));
}

SpriteRenderer& ItemSpriteRenderersOriginal::GetSpriteRendererCopy(engine::Vec2 position, engine::Object* parent,
                                                                   int desiredSize)
{
    auto& icon = engine::NewObject("ItemIcon", parent).Add<ItemIcon>();
    icon.GetTransform().SetPosition(position);
    // The icon is given a freshly rendered sprite, so the copy does not share its picture with
    // other icons.
    return icon.Show(GetSprite(desiredSize));
}

} // namespace VidorudIvode
