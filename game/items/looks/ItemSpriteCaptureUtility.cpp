/*
 * Renders an item into a square icon sprite. The item is first turned upright, then measured,
 * gathered into a portrait without its excluded parts and rendered with a margin. The picture is
 * cropped to what is visible, scaled and centered, and the item gets its angles back when the
 * capture ends.
 */
#include "game/items/looks/ItemSpriteCaptureUtility.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/render/Texture.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/Skeleton.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/items/looks/ItemVisualController.h"
#include "game/items/looks/Portrait.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <utility>
#include <vector>

using engine::Image;
using engine::Object;
using engine::Rect;

namespace VidorudIvode {

namespace {

constexpr int TEMP_LAYER = 31;
constexpr float ITEM_MARGIN = 1.2f; // margin of the render; the icon is cropped from it
constexpr uint8_t NEARLY_CLEAR = 12;

/// Excludes contained items, particles and the item's skeleton.
bool IsPartOfIcon(const Object& object, const ItemBase& item)
{
    const auto* inner = object.Get<ItemBase>();
    const auto* visuals = item.GetItemSpriteRenderers();
    const auto* skeleton = object.Get<engine::Skeleton>();
    // The item itself passes even when it lies in a container; only other items inside containers
    // are left out.
    return !(inner && inner != &item && inner->IsInsideContainer()) && !object.Get<engine::ParticleSystem>() &&
           !(skeleton && visuals && visuals->SkeletonAnimation() == skeleton);
}

void AddTree(Portrait& portrait, Object& object, const ItemBase& item)
{
    // A rejected object takes its whole subtree with it, so the children of a contained item are
    // left out as well.
    if (!IsPartOfIcon(object, item))
        return;
    portrait.Add(object);
    for (Object* child : object.Children())
        AddTree(portrait, *child, item);
}

Rect BoundsOf(const ItemBase& item)
{
    Rect bounds = Rect::Empty();
    if (const auto* visuals = item.GetItemSpriteRenderers())
        for (const auto& renderer : visuals->SpriteRenderers())
            if (renderer && renderer->IsOn())
                bounds.Include(renderer->Bounds());
    // With no renderer switched on, a square of 0.5 around the item's position stands in, so the
    // render never gets an empty area.
    return bounds.IsEmpty() ? Rect::At(item.GetTransform().Position().XY(), {0.5f, 0.5f}) : bounds;
}

/// Stands an item upright for as long as this exists, also one that is tilted by a hand, a pose or by pouring.
class Upright {
public:
    explicit Upright(const ItemBase& item)
    {
        // Turn comes first because it records the local angles; the next line then overrides them
        // with a zero rotation in the room.
        Turn(item.GetObject(), {});
        item.GetTransform().SetAngles({}); // in the room, whatever holds it
        for (Object* part : item.GetObject().Children())
            if (part->Get<ItemVisualController>() || part->Get<engine::BoneFollower>())
                Turn(*part, {});
    }
    ~Upright()
    {
        // The recorded pointers are raw, so the item and these children must outlive this object.
        for (const auto& [object, angles] : turned)
            object->GetTransform().SetLocalAngles(angles);
    }
    // A copy would put the angles back a second time, perhaps in the middle of a capture.
    Upright(const Upright&) = delete;
    Upright& operator=(const Upright&) = delete;

private:
    void Turn(Object& object, engine::Vec3 angles)
    {
        turned.emplace_back(&object, object.GetTransform().LocalAngles());
        object.GetTransform().SetLocalAngles(angles);
    }

    std::vector<std::pair<Object*, engine::Vec3>> turned;
};

/// Crops the image to its visible pixels plus a margin, scales it to fit and centers it in a square.
Image Centered(const Image& image, int size)
{
    Image square(size, size);
    const Image::Part seen = image.Filled(NEARLY_CLEAR);
    if (seen.width == 0)
        return square;
    // A tenth of the longer side. Visible pixels of 100 by 40 get 10 on each side, making 120 by
    // 60; at size 64 that becomes 64 by 32, pasted at (0, 16).
    const int air = std::max(seen.width, seen.height) / 10;
    const int width = seen.width + 2 * air, height = seen.height + 2 * air;
    const int longer = std::max(width, height);
    const Image icon = image.Cropped(seen.x - air, seen.y - air, width, height)
                           .Resized(std::max(size * width / longer, 1), std::max(size * height / longer, 1));
    square.Paste(icon, (size - icon.Width()) / 2, (size - icon.Height()) / 2);
    return square;
}

} // namespace

std::unique_ptr<engine::Sprite> ItemSpriteCaptureUtility::CaptureItemAsSprite(ItemBase& item, int size)
{
    // Must be a named local made before BoundsOf: the bounds are measured upright, and the tilt
    // returns only when the function is left.
    const Upright upright(item);
    const Rect bounds = BoundsOf(item);
    Portrait portrait(TEMP_LAYER);
    AddTree(portrait, item.GetObject(), item);
    // Rendering at twice the icon size leaves pixels to spare for the crop: a size of 128 is taken
    // at 256 by 256.
    const Image taken =
        portrait.Take(Rect::At(bounds.Center(), bounds.Size() * ITEM_MARGIN), 2 * size, 2 * size)->Read();
    return std::make_unique<engine::Sprite>(std::make_shared<engine::Texture>(Centered(taken, size)));
}

} // namespace VidorudIvode
