#pragma once

#include "engine/scene/Component.h"
#include "game/core/TransformExtensions.h"

namespace VidorudIvode {

/// Marks the object of an avatar that is mirrored: the sign of its x scale tells the facing.
class AvatarPlaceholder final : public engine::Component {
public:
    bool IsFlipped() const { return GetTransform().LocalScale().x < 0; }
    void SetScale(engine::Vec3 scale) { TransformExtensions::SetScale(GetTransform(), scale); }
};

} // namespace VidorudIvode
