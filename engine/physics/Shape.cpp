/*
 * Stores world geometry as convex pieces, each a run of corners plus a radius, and answers
 * overlap, closest-point and gap queries. A circle is one corner with a radius, while polygons and
 * boxes have radius 0. Queries compare pieces pairwise: Box2D's distance routine handles separate
 * ones, and a separating-axis test gives the depth once they touch. That test needs
 * counter-clockwise corners, which the Add methods see to.
 */
#include "engine/physics/Shape.h"

#include <array>
#include <limits>

namespace engine {

namespace {

/// Smaller areas, well below one pixel, count as empty.
constexpr float kLeastArea = 1e-5f;
/// A shape that fills this fraction of its bounds is treated as a box.
constexpr float kAsGoodAsAll = 0.99999f;
/// Below this distance the separating-axis test is used, which also gives the penetration depth.
constexpr float kTouching = 1e-4f;

Vec2 From(b2Vec2 v) { return {v.x, v.y}; }

// Sums a fan of triangles from the first corner; positive if counter-clockwise. For (0,0), (2,0),
// (2,3), (0,3) the cross products are 6 and 6, so the area is 6.
float SignedArea(std::span<const Vec2> corners)
{
    float twice = 0;
    for (size_t i = 2; i < corners.size(); ++i) {
        const Vec2 a = corners[i - 1] - corners[0], b = corners[i] - corners[0];
        twice += a.x * b.y - a.y * b.x;
    }
    return twice / 2;
}

b2DistanceOutput Distance(const b2DistanceProxy& a, const b2DistanceProxy& b, Vec2 bMoved, bool useRadii)
{
    b2DistanceInput input;
    input.proxyA = a;
    input.proxyB = b;
    input.transformA.SetIdentity();
    input.transformB.Set({bMoved.x, bMoved.y}, 0);
    input.useRadii = useRadii;
    b2SimplexCache cache;
    // An empty cache makes Box2D start afresh; otherwise it would read uninitialised indices.
    cache.count = 0;
    b2DistanceOutput output;
    b2Distance(&output, &cache, &input);
    return output;
}

/// Separating-axis test: the greatest separation of `b` along the edge normals of `a`. For overlapping shapes this is
/// the shortest way out.
Gap BeyondEdges(const b2DistanceProxy& a, const b2DistanceProxy& b, b2Vec2 bMoved)
{
    // This value remains if there is no usable edge, as with a lone point, so the other shape's
    // edges decide.
    Gap most{-std::numeric_limits<float>::max(), {0, 1}};
    for (int i = 0, before = a.m_count - 1; i < a.m_count; before = i++) {
        // The cross product with 1 turns the edge clockwise: (1, 0) becomes (0, -1), which points
        // outwards on a counter-clockwise outline.
        b2Vec2 out = b2Cross(a.m_vertices[i] - a.m_vertices[before], 1);
        if (out.Normalize() == 0)
            continue;
        // The corner of b that lies farthest against the normal is the one deepest inside a, or
        // nearest to it.
        const b2Vec2 nearest = b.GetSupportVertex(-out) + bMoved;
        if (const float beyond = b2Dot(out, nearest - a.m_vertices[i]); beyond > most.distance)
            most = {beyond, From(out)};
    }
    return most;
}

Gap BetweenEdges(const b2DistanceProxy& a, const b2DistanceProxy& b, Vec2 bMoved)
{
    const Gap fromA = BeyondEdges(a, b, {bMoved.x, bMoved.y});
    const Gap fromB = BeyondEdges(b, a, {-bMoved.x, -bMoved.y});
    // The second test swaps the roles, so its offset is negated above and its normal is flipped
    // here to point from a to b again.
    return fromA.distance >= fromB.distance ? fromA : Gap{fromB.distance, -fromB.normal};
}

Gap GapBetween(const b2DistanceProxy& a, const b2DistanceProxy& b, Vec2 bMoved)
{
    const float radii = a.m_radius + b.m_radius;
    // Measured between the cores without radii, which are subtracted afterwards so that overlap
    // comes out negative. Circles of radius 1 and 2 with centres 2.5 apart give 2.5 - 3 = -0.5.
    const b2DistanceOutput apart = Distance(a, b, bMoved, false);
    if (apart.distance > kTouching)
        return {apart.distance - radii, From(apart.pointB - apart.pointA) / apart.distance};
    const Gap edges = BetweenEdges(a, b, bMoved);
    // Neither has an edge, so the edge result would be the huge negative start value. Using 0
    // makes the depth the sum of the radii.
    const bool areCircles = a.m_count == 1 && b.m_count == 1; // concentric circles
    return {(areCircles ? 0 : edges.distance) - radii, edges.normal};
}

bool DoOverlap(const b2DistanceProxy& a, const b2DistanceProxy& b)
{
    const float radii = a.m_radius + b.m_radius;
    // Touching counts as overlap: unit boxes centred at x = 0 and x = 1 have a separation of 0.
    return radii > 0 ? Distance(a, b, {}, false).distance <= radii : BetweenEdges(a, b, {}).distance <= 0;
}

} // namespace

void Shape::Clear()
{
    corners.clear();
    pieces.clear();
    bounds = Rect::Empty();
    fillsBounds = false;
}

void Shape::AddPiece(std::span<const Vec2> around, float radius)
{
    // Must precede the appending, as the current size is the index of the piece's first corner. An
    // index also survives a reallocation of corners, which a pointer would not.
    pieces.push_back({corners.size(), around.size(), radius});
    for (const Vec2 corner : around)
        corners.emplace_back(corner.x, corner.y);
}

void Shape::AddConvex(std::span<const Vec2> around)
{
    // Done before the area check, so that a flat or empty outline still has a position.
    for (const Vec2 corner : around)
        bounds.Include(corner);
    const float area = SignedArea(around);
    if (!(std::abs(area) > kLeastArea)) // also rejects NaN
        return;
    AddPiece(around, 0);
    // Mirrored scaling reverses the winding, and BeyondEdges would then take inward normals for
    // outward ones.
    if (area < 0)
        std::reverse(corners.end() - static_cast<std::ptrdiff_t>(around.size()), corners.end());
    // Compares with the bounds of the whole shape: a 2 by 3 rectangle alone has area 6 and fills
    // them, but not if another piece widens them.
    fillsBounds = std::abs(area) >= bounds.Width() * bounds.Height() * kAsGoodAsAll;
}

void Shape::AddCircle(Vec2 center, float radius)
{
    bounds.Include(Rect::At(center, Vec2{2, 2} * radius));
    if (radius > 0 && kPi * radius * radius > kLeastArea)
        AddPiece({&center, 1}, radius);
}

void Shape::AddBox(Vec2 center, Vec2 size, float angle)
{
    const Vec2 half = size * 0.5f;
    const float cos = std::cos(angle * kRadians), sin = std::sin(angle * kRadians);
    std::array<Vec2, 4> around{-half, {half.x, -half.y}, half, {-half.x, half.y}};
    for (Vec2& corner : around) {
        corner = center + Vec2{corner.x * cos - corner.y * sin, corner.x * sin + corner.y * cos};
        bounds.Include(corner);
    }
    // Skips the area check of AddConvex on purpose, so boxes of zero width or height still work as
    // points and lines in queries.
    AddPiece(around, 0);
    fillsBounds = angle == 0;
}

b2DistanceProxy Shape::Proxy(const Piece& piece) const
{
    b2DistanceProxy proxy;
    // The proxy only points into corners, so it must not outlive a change to them.
    proxy.Set(&corners[piece.first], static_cast<int>(piece.count), piece.radius);
    return proxy;
}

bool Shape::Overlaps(const Shape& other) const
{
    if (!bounds.Intersects(other.bounds))
        return false;
    // For two filled rectangles the bounds test above is already exact.
    if (FillsBounds() && other.FillsBounds())
        return true;
    for (const Piece& own : pieces)
        for (const Piece& others : other.pieces)
            if (DoOverlap(Proxy(own), other.Proxy(others)))
                return true;
    return false;
}

Vec2 Shape::ClosestPoint(Vec2 to) const
{
    const b2Vec2 target{to.x, to.y};
    b2DistanceProxy point;
    point.Set(&target, 1, 0);
    Vec2 closest = bounds.Center();
    float least = std::numeric_limits<float>::max();
    for (const Piece& piece : pieces) {
        // With radii included, the distance is 0 within a circle and pointA lies on its rim.
        const b2DistanceOutput apart = Distance(Proxy(piece), point, {}, true);
        if (apart.distance == 0)
            return to; // inside
        if (apart.distance < least) {
            least = apart.distance;
            closest = From(apart.pointA);
        }
    }
    // Without any piece this is still the centre of the bounds.
    return closest;
}

Gap Shape::GapTo(const Shape& other, Vec2 otherMoved) const
{
    Gap least{std::numeric_limits<float>::max(), {}};
    // The smallest gap wins, so among overlapping pairs it is the deepest one.
    for (const Piece& own : pieces)
        for (const Piece& others : other.pieces)
            if (const Gap gap = GapBetween(Proxy(own), other.Proxy(others), otherMoved); gap.distance < least.distance)
                least = gap;
    return least;
}

} // namespace engine
