#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Color.h"
#include "engine/core/Rect.h"
#include "engine/scene/Forward.h"
#include "game/items/Forward.h"

#include <optional>

namespace engine {
class Sprite;
class SpriteRenderer;
} // namespace engine

namespace VidorudIvode {

/// Builds the picture, and its touch box, that an animation shows in a hand in place of a real item.
class LinkedItemsDataSO final : public engine::Asset {
public:
    /// SVG copies the template `itemSVG`; Sprite shows `itemSprite`.
    ENGINE_NESTED_ENUM(ReferenceType, SVG, Sprite)

    /// Null when the chosen source is not set.
    engine::Object* SpawnLinkedVisual(engine::Object& parent, bool isLookingLeft) const;
    /// Null without a `boundsColliderPrefab`.
    BoundsCollider* SpawnBoundsCollider(engine::Object& parent, engine::Vec2 spawnedVisualPos) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::SpriteRenderer* TemplateRenderer() const;
    engine::SpriteRenderer* MakeRenderer(engine::Object& parent) const;
    std::optional<engine::Rect> PictureBox() const; // relative to its pivot

    ReferenceType referenceType = ReferenceType::SVG;
    engine::Ref<engine::Template> itemSVG;
    engine::Ref<engine::Sprite> itemSprite;
    bool invertDirection = false;
    engine::Vec3 spawnOffset;
    engine::Vec3 spawnRotation;
    bool useCustomColliderSize = false;
    engine::Vec2 clickColliderSize;
    bool setCustomColor = false;
    engine::Color customColor;
    engine::Ref<engine::Template> boundsColliderPrefab;
};

} // namespace VidorudIvode
