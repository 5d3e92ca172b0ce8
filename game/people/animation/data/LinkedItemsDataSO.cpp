/*
 * Creates a picture and a touch box as new children of a given object. The picture is copied from
 * a template or built around a plain sprite, as referenceType chooses. MakeRenderer and PictureBox
 * make that choice in the same way, so the measured box fits the picture that gets spawned.
 */
#include "game/people/animation/data/LinkedItemsDataSO.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Template.h"
#include "game/items/colliders/BoundsCollider.h"

using engine::SpriteRenderer;
using engine::Vec2;

namespace VidorudIvode {

void LinkedItemsDataSO::Fields(engine::FieldVisitor& f)
{
    f("referenceType", referenceType);
    f("itemSVG", itemSVG);
    f("itemSprite", itemSprite);
    f("invertDirection", invertDirection);
    f("spawnOffset", spawnOffset);
    f("spawnRotation", spawnRotation);
    f("useCustomColliderSize", useCustomColliderSize);
    f("clickColliderSize", clickColliderSize);
    f("setCustomColor", setCustomColor);
    f("customColor", customColor);
    f("boundsColliderPrefab", boundsColliderPrefab);
}

SpriteRenderer* LinkedItemsDataSO::TemplateRenderer() const
{
    return referenceType == ReferenceType::SVG && itemSVG ? itemSVG->Get<SpriteRenderer>() : nullptr;
}

SpriteRenderer* LinkedItemsDataSO::MakeRenderer(engine::Object& parent) const
{
    if (const SpriteRenderer* original = TemplateRenderer())
        return &engine::Copy(*original, &parent);
    // Type SVG without a usable template gets here too, so the type is tested again; otherwise an
    // itemSprite that is also set would show up in its place.
    if (referenceType != ReferenceType::Sprite || !itemSprite)
        return nullptr;
    auto& renderer = engine::NewObject(std::string(itemSprite->Name()), &parent).Add<SpriteRenderer>();
    renderer.SetSprite(itemSprite.Get());
    return &renderer;
}

std::optional<engine::Rect> LinkedItemsDataSO::PictureBox() const
{
    if (const SpriteRenderer* original = TemplateRenderer())
        return original->LocalBounds();
    if (referenceType == ReferenceType::Sprite && itemSprite)
        return itemSprite->Bounds();
    return std::nullopt;
}

engine::Object* LinkedItemsDataSO::SpawnLinkedVisual(engine::Object& parent, bool isLookingLeft) const
{
    SpriteRenderer* renderer = MakeRenderer(parent);
    if (!renderer)
        return nullptr;
    const bool isMirrored = isLookingLeft || invertDirection;
    engine::Transform& transform = renderer->GetTransform();
    // Mirroring negates x and adds half a turn around y: the offset (2, 1, 0) becomes (-2, 1, 0),
    // and a y angle of 30 becomes 210.
    transform.SetLocalPosition(isMirrored ? spawnOffset.WithX(-spawnOffset.x) : spawnOffset);
    transform.SetLocalAngles(isMirrored ? spawnRotation.WithY(spawnRotation.y + 180) : spawnRotation);
    if (setCustomColor)
        renderer->SetColor(customColor);
    return &renderer->GetObject();
}

BoundsCollider* LinkedItemsDataSO::SpawnBoundsCollider(engine::Object& parent, Vec2 spawnedVisualPos) const
{
    const auto* original = boundsColliderPrefab ? boundsColliderPrefab->Get<BoundsCollider>() : nullptr;
    if (!original)
        return nullptr;
    BoundsCollider& collider = engine::Copy(*original, &parent);
    // The custom size wins over the measured one. Otherwise the box takes the picture's size and
    // its vertical centre: a picture from y 0 to y 4 gives a height of 4 and a centre at y 2. With
    // neither, the copy keeps the box of its template.
    if (useCustomColliderSize)
        collider.GetBoxCollider().SetSize(clickColliderSize);
    else if (const auto picture = PictureBox())
        collider.SetBox(picture->Size(), {0, picture->Center().y});
    collider.GetTransform().SetLocalPosition(spawnedVisualPos);
    collider.GetTransform().SetAngles(spawnRotation);
    return &collider;
}

} // namespace VidorudIvode
