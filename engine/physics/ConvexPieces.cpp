#include "engine/physics/ConvexPieces.h"

#include <algorithm>

namespace engine {

namespace {

using Outline = std::vector<Vec2>;

/// Twice the signed area of a triangle; positive if counter-clockwise.
float Turn(Vec2 a, Vec2 b, Vec2 c)
{
    const Vec2 ab = b - a, ac = c - a;
    return ab.x * ac.y - ab.y * ac.x;
}

Vec2 At(const Outline& outline, size_t i) { return outline[i % outline.size()]; }

bool TurnsLeftOnly(const Outline& outline)
{
    for (size_t i = 0; i < outline.size(); ++i)
        if (Turn(outline[i], At(outline, i + 1), At(outline, i + 2)) < 0)
            return false;
    return true;
}

float DoubleArea(const Outline& outline)
{
    float sum = 0;
    for (size_t i = 2; i < outline.size(); ++i)
        sum += Turn(outline[0], outline[i - 1], outline[i]);
    return sum;
}

/// Ear test: whether the triangle of vertices i to i + 2 lies inside the polygon.
bool IsEar(const Outline& outline, size_t i)
{
    const Vec2 a = outline[i], b = At(outline, i + 1), c = At(outline, i + 2);
    if (Turn(a, b, c) <= 0)
        return false;
    return std::ranges::none_of(outline, [&](Vec2 p) {
        return p != a && p != b && p != c && Turn(a, b, p) >= 0 && Turn(b, c, p) >= 0 && Turn(c, a, p) >= 0;
    });
}

/// Merges the triangle into `piece` if they share an edge and the result is convex.
bool Join(Outline& piece, const Outline& triangle)
{
    for (size_t i = 0; i < piece.size(); ++i)
        for (size_t j = 0; j < 3; ++j)
            if (piece[i] == At(triangle, j + 1) && At(piece, i + 1) == triangle[j]) {
                Outline joined = piece;
                joined.insert(joined.begin() + static_cast<std::ptrdiff_t>(i) + 1, At(triangle, j + 2));
                if (!TurnsLeftOnly(joined))
                    return false;
                piece = std::move(joined);
                return true;
            }
    return false;
}

} // namespace

std::vector<Outline> ConvexPieces(Outline outline)
{
    if (DoubleArea(outline) < 0)
        std::ranges::reverse(outline);
    if (TurnsLeftOnly(outline))
        return {outline};

    std::vector<Outline> pieces;
    while (outline.size() >= 3) {
        size_t ear = 0;
        while (ear < outline.size() && !IsEar(outline, ear))
            ++ear;
        ear %= outline.size(); // a self-intersecting outline may have no ear: take the first vertex
        const Outline triangle{outline[ear], At(outline, ear + 1), At(outline, ear + 2)};
        outline.erase(outline.begin() + static_cast<std::ptrdiff_t>((ear + 1) % outline.size()));
        if (std::ranges::none_of(pieces, [&](Outline& piece) { return Join(piece, triangle); }))
            pieces.push_back(triangle);
    }
    return pieces;
}

} // namespace engine
