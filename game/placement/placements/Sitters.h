#pragma once

#include "engine/core/Vec.h"
#include "game/items/Forward.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

/// The people who sit on a piece of furniture, in front of the things that lie on it.
class Sitters {
public:
    explicit Sitters(const ItemBase& furniture);

    bool Hide(engine::Vec2 at, float width) const;
    /// The x nearest to `at` at which a thing between `left` and `right` is in view.
    std::optional<float> FindInView(engine::Vec2 at, float width, float left, float right) const;

private:
    std::vector<engine::Vec2> seats;
};

} // namespace VidorudIvode
