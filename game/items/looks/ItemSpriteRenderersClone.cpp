/*
 * Builds a stand-alone picture of an item out of copied sprite renderers. Both initializers send
 * the loose renderers and then those of the visual holders through Duplicate, which makes a child
 * object for each usable source and lists the copy in spriteRenderers. SetAlpha works on that
 * list, so it has to come after the initializer, while the scaling methods change only the root
 * transform.
 */
#include "game/items/looks/ItemSpriteRenderersClone.h"

#include "engine/core/Log.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/lights/LightsUtility.h"

#include <algorithm>

using engine::Ref;
using engine::SpriteRenderer;
using engine::Vec2;

namespace VidorudIvode {

void ItemSpriteRenderersClone::Fields(engine::FieldVisitor& f)
{
    f("useCustomItemSize", useCustomItemSize);
    f("customItemSize", customItemSize);
}

void ItemSpriteRenderersClone::InitializedDuplicate(const Pictures& sources, const Holders& holders,
                                                    bool keepOriginalRotation)
{
    for (const Ref<SpriteRenderer>& source : sources)
        Duplicate(source.Get(), keepOriginalRotation);
    DuplicateHolders(holders, keepOriginalRotation);
}

void ItemSpriteRenderersClone::InitializeExactDuplicate(const Pictures& sources, const Holders& holders,
                                                        bool keepOriginalRotation)
{
    bool isMirrored = false;
    for (const Ref<SpriteRenderer>& source : sources) {
        // Hidden sources are skipped silently, but null ones go on to Duplicate, which logs them.
        if (source && !source->IsVisible())
            continue;
        Duplicate(source.Get(), keepOriginalRotation);
        isMirrored |= source && source->GetTransform().WorldScale().x == -1;
    }
    // Duplicate takes over only local scales, so mirroring that comes from a source's parents
    // would be lost. One mirrored loose renderer is enough to turn the whole root.
    if (isMirrored && keepOriginalRotation)
        TransformExtensions::SetScale(GetTransform(), {-1, 1, 1});
    DuplicateHolders(holders, keepOriginalRotation);
}

SpriteRenderer* ItemSpriteRenderersClone::Duplicate(const SpriteRenderer* source, bool keepOriginalRotation)
{
    // A renderer without a sprite counts as null: it adds nothing to the list, and callers have to
    // check the result.
    if (!source || !source->GetSprite()) {
        engine::LogWarning("SpriteRenderer is null");
        return nullptr;
    }
    auto& copy = engine::NewObject(source->Name(), &GetObject()).Add<SpriteRenderer>();
    engine::CopyValue(engine::ValueOf(copy), engine::ValueOf(*source));
    const engine::Transform& place = source->GetTransform();
    // The local placement is reused under the clone's root, so offsets that came from the source's
    // own parents are not carried over.
    copy.GetTransform().SetLocal(place.LocalPosition(), keepOriginalRotation ? place.LocalAngles() : engine::Vec3(),
                                 place.LocalScale());
    LightsSystem::LightsUtility::SetupLitSpriteRenderer(copy.GetObject());
    spriteRenderers.emplace_back(copy);
    return &copy;
}

void ItemSpriteRenderersClone::DuplicateHolders(const Holders& holders, bool keepOriginalRotation)
{
    for (const Ref<IVisualHolder>& holder : holders) {
        if (!holder) {
            engine::LogWarning("IVisualHolder is null");
            continue;
        }
        for (const Ref<SpriteRenderer>& source : holder->GetSpriteRenderers()) {
            SpriteRenderer* copy = Duplicate(source.Get(), keepOriginalRotation);
            // The new object is given no sorting group, so the group's order is written to each
            // copy instead, replacing the order copied from the source.
            if (copy && holder->HasSortingGroup())
                copy->SetOrder(holder->GetSortingOrder());
            if (copy && holder->HasCustomScale())
                copy->GetTransform().SetLocalScale({holder->GetCustomScale(), 1});
        }
    }
}

ItemSpriteRenderersClone& ItemSpriteRenderersClone::SetAlpha(float most)
{
    for (const Ref<SpriteRenderer>& picture : spriteRenderers)
        if (picture)
            picture->SetColor(picture->GetColor().WithAlpha(std::min(picture->GetColor().a, most)));
    return *this;
}

ItemSpriteRenderersClone& ItemSpriteRenderersClone::SetScale(float scale)
{
    GetTransform().SetLocalScale({scale, scale, scale});
    return *this;
}

ItemSpriteRenderersClone& ItemSpriteRenderersClone::FitToSize(Vec2 itemSize, Vec2 maxShowSize)
{
    const Vec2 size = useCustomItemSize ? customItemSize : itemSize;
    // An item of 2 x 4 and a limit of 3 x 1 give 3 / 4 = 0.75, so the side of 4 shows as 3. The
    // longer side of the item is the divisor and must be above zero.
    return SetScale(std::max(maxShowSize.x, maxShowSize.y) / std::max(size.x, size.y));
}

void ItemSpriteRenderersClone::SetCustomSize(Vec2 size)
{
    useCustomItemSize = true;
    customItemSize = size;
}

ItemSpriteRenderersClone& ItemSpriteRenderersClone::SetAutoDestroyTime(float seconds, std::function<void()> onDestroyed)
{
    engine::Tween::Call(*this, seconds, [this, onDestroyed = std::move(onDestroyed)] {
        // The visual is destroyed first, so onDestroyed must not count on the clone still being
        // there.
        DestroyDuplicateVisual();
        if (onDestroyed)
            onDestroyed();
    });
    return *this;
}

void ItemSpriteRenderersClone::DestroyDuplicateVisual() { engine::Destroy(GetObject()); }

} // namespace VidorudIvode
