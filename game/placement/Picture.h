#pragma once

#include "engine/core/Rect.h"

#include <optional>

namespace VidorudIvode {

/// The box of something as it is seen from the front.
struct Picture {
    engine::Rect box;
    std::optional<float> depth; // the y at which it stands, smaller ones are nearer; null if it hangs, or lies flat

    Picture At(engine::Vec2 place) const; // for a box around the origin
    bool IsBehind(const Picture& other) const { return other.depth && (!depth || *depth > *other.depth); }
    /// The share that is covered of the one behind. Of two flat ones, that is the smaller.
    float Overlap(const Picture& other) const;
};

} // namespace VidorudIvode
