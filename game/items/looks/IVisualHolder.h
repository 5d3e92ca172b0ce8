#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"

#include <vector>

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {

/// An action that adds visuals to its item, such as toppings.
class IVisualHolder {
public:
    virtual std::vector<engine::Ref<engine::SpriteRenderer>> GetSpriteRenderers() const = 0;
    virtual bool HasSortingGroup() const = 0;
    virtual int GetSortingOrder() const = 0;
    virtual bool HasCustomScale() const = 0;
    virtual engine::Vec2 GetCustomScale() const = 0;

protected:
    ~IVisualHolder() = default;
};

} // namespace VidorudIvode
