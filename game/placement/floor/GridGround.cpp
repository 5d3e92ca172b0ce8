/*
 * Divides the ground into square cells and finds free places for objects on them. Each row holds
 * runs of free cells, both ends included, instead of a flag for each cell. Created loads the rows
 * from a baked asset or, failing that, has BuildGrid test colliders; Bake writes the layout that
 * TryLoadingBakedData reads. The placement queries only read the rows: they turn world positions
 * into cells relative to origin, keep a position that already fits, and otherwise search for the
 * nearest run that is long enough.
 */
#include "game/placement/floor/GridGround.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scenes.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <limits>
#include <optional>
#include <span>

using engine::Vec2;

namespace VidorudIvode {

namespace {

uint32_t MaskOf(const std::vector<std::string>& layers)
{
    uint32_t mask = 0;
    // One bit for each layer index: layers 3 and 5 give 8 + 32 = 40.
    for (const std::string& layer : layers)
        mask |= 1u << engine::Layers::Index(layer);
    return mask;
}

/// Reads little-endian 32-bit integers and floats.
class Bytes {
public:
    explicit Bytes(std::span<const uint8_t> left) : left(left) {}

    template <class T>
    T Next()
    {
        // Once fewer than four bytes remain, each further read gives zero and the flag stays set,
        // so a caller may read several values and check once.
        if (left.size() < 4) {
            isShort = true;
            return {};
        }
        // The lowest byte comes first: 1, 2, 0, 0 gives 513. The top byte is made unsigned before
        // the shift, because from 128 on it would reach the sign bit of an int.
        const uint32_t word = left[0] | left[1] << 8 | left[2] << 16 | static_cast<uint32_t>(left[3]) << 24;
        left = left.subspan(4);
        return std::bit_cast<T>(word);
    }
    bool IsShort() const { return isShort; }

private:
    std::span<const uint8_t> left;
    bool isShort = false;
};

} // namespace

void BakedGridAsset::Fields(engine::FieldVisitor& f) { f("gridDataBytes", gridDataBytes); }

void GridGround::Fields(engine::FieldVisitor& f)
{
    f("outerShape", outerShape);
    f("cellSize", cellSize);
    f("outerMask", outerMask);
    f("obstacleMask", obstacleMask);
    f("bakedDataAsset", bakedDataAsset);
    f.Getter("IsBuilt", this, &GridGround::IsBuilt);
}

void GridGround::Created()
{
    MonoSingleton::Created();
    // An instance that is not the singleton stays without a grid. A failed load, also of damaged
    // data, leads on to BuildGrid.
    if (Instance() != this || TryLoadingBakedData())
        return;
    engine::LogInfo("No baked data found, building grid manually at runtime.");
    BuildGrid();
}

// Building the grid

bool GridGround::TryLoadingBakedData()
{
    // An asset that is already assigned takes precedence; the path made from the scene's name is
    // tried only without one.
    if (const std::string path = BakedPath(GetScene().Name()); !bakedDataAsset && engine::Assets::Exists(path))
        bakedDataAsset = engine::Assets::Find<BakedGridAsset>(path);
    if (!bakedDataAsset || bakedDataAsset->gridDataBytes.empty())
        return false;
    Bytes bytes(bakedDataAsset->gridDataBytes);
    const int width = bytes.Next<int32_t>(), height = bytes.Next<int32_t>();
    const float size = bytes.Next<float>(), left = bytes.Next<float>(), bottom = bytes.Next<float>();
    const auto refuse = [this] {
        engine::LogError("The baked grid {} is damaged", bakedDataAsset->Path());
        return false;
    };
    // Writing the size test as a negation also refuses NaN. The sum is finite only if all three
    // numbers are, so one check covers them.
    if (bytes.IsShort() || width < 0 || height < 0 || !(size > 0) || !std::isfinite(size + left + bottom))
        return refuse();
    std::vector<Row> rows;
    for (int y = 0; y < height; ++y) {
        Row& row = rows.emplace_back();
        const int count = bytes.Next<int32_t>();
        // The check for missing bytes ends the loop early when the data stops before a large count
        // is reached. A negative count skips the loop and is refused below.
        for (int i = 0; i < count && !bytes.IsShort(); ++i) {
            const int from = bytes.Next<int32_t>();
            row.push_back({from, bytes.Next<int32_t>()});
        }
        if (bytes.IsShort() || count < 0)
            return refuse();
    }
    // The fields change only after everything was read, so refused data leaves cellSize as it was
    // for BuildGrid.
    gridWidth = width;
    cellSize = size;
    origin = {left, bottom};
    validChunksPerRow = std::move(rows);
    return true;
}

void GridGround::BuildGrid()
{
    if (!outerShape || !(cellSize > 0))
        return;
    const engine::Rect floor = outerShape->Bounds();
    // Snaps the floor outward to whole cells. With cells of 0.5, a floor from 1.2 to 3.1 starts at
    // cell 2, so the origin is 1.0; it ends at border 7, which makes 5 cells.
    const float left = std::floor(floor.min.x / cellSize), bottom = std::floor(floor.min.y / cellSize);
    origin = Vec2{left, bottom} * cellSize;
    gridWidth = static_cast<int>(std::ceil(floor.max.x / cellSize) - left);
    validChunksPerRow.assign(static_cast<size_t>(std::ceil(floor.max.y / cellSize) - bottom), {});
    const auto ground = FindColliders(outerMask), obstacles = FindColliders(obstacleMask);
    Vec2 middle = origin + Vec2{0, cellSize / 2};
    // Captures middle by reference, so the loops below move the tested point. A cell is judged by
    // its center alone: some ground must contain it, and no obstacle may.
    const auto isThere = [&](const engine::Collider* collider) { return collider->Contains(middle); };
    for (Row& row : validChunksPerRow) {
        for (int x = 0; x < gridWidth; ++x) {
            middle.x = CenterOf(x, 1);
            if (std::ranges::none_of(ground, isThere) || std::ranges::any_of(obstacles, isThere))
                continue;
            // Extends the last run if it ends just before this cell, and starts a new one
            // otherwise. Free cells 2, 3 and 5 become the runs 2 to 3 and 5 to 5.
            if (!row.empty() && row.back().endX == x - 1)
                row.back().endX = x;
            else
                row.push_back({x, x});
        }
        middle.y += cellSize;
    }
}

/// Also finds those of a scene that has not been started.
std::vector<const engine::Collider*> GridGround::FindColliders(const std::vector<std::string>& layers) const
{
    const uint32_t mask = MaskOf(layers);
    const auto isActive = [](const engine::Collider& collider) {
        const engine::Object* at = &collider.GetObject();
        // Climbs while objects are active by themselves. Reaching null means that the whole chain
        // up to the root is active, so one inactive parent excludes the collider.
        while (at && at->IsActiveItself())
            at = at->Parent();
        return collider.IsEnabled() && !at;
    };
    std::vector<const engine::Collider*> found;
    for (const engine::Object* root : GetScene().Roots())
        for (const engine::Collider* collider : root->GetAllInChildren<engine::Collider>(true))
            if ((1u << collider->GetObject().Layer() & mask) && isActive(*collider))
                found.push_back(collider);
    return found;
}

std::vector<uint8_t> GridGround::Bake()
{
    BuildGrid();
    std::vector<uint8_t> bytes;
    const auto add = [&](auto value) {
        // Takes integers and floats alike, as bit_cast accepts any trivially copyable value of
        // four bytes and refuses other sizes when compiled.
        const auto word = std::bit_cast<uint32_t>(value);
        for (int shift = 0; shift < 32; shift += 8)
            bytes.push_back(static_cast<uint8_t>(word >> shift));
    };
    // The sequence must match the reads in TryLoadingBakedData: width, height, cell size, origin,
    // then for each row its count and the runs. There is no version mark, so a change here has to
    // be made there too.
    add(gridWidth);
    add(GridHeight());
    add(cellSize);
    add(origin.x);
    add(origin.y);
    for (const Row& row : validChunksPerRow) {
        add(static_cast<int32_t>(row.size()));
        for (const ValidChunk& chunk : row) {
            add(chunk.startX);
            add(chunk.endX);
        }
    }
    return bytes;
}

// Cells

int GridGround::CellAt(float distance) const { return static_cast<int>(std::floor(distance / cellSize)); }
int GridGround::CellsFor(float length) const { return static_cast<int>(std::ceil(length / cellSize)); }

float GridGround::CenterOf(int start, int cells) const
{
    // With origin 0 and cells of 0.5, three cells from cell 2 on have their center at 0.5 * (2 +
    // 1.5) = 1.75.
    return origin.x + cellSize * (static_cast<float>(start) + static_cast<float>(cells) / 2);
}

/// The start cell within the chunk that centers the object nearest to x.
int GridGround::StartNearest(const ValidChunk& chunk, float x, int requiredCells) const
{
    const float wanted = (x - origin.x) / cellSize - static_cast<float>(requiredCells) / 2;
    // With origin 0, cells of 0.5, x at 2.1 and three cells, wanted is 4.2 - 1.5 = 2.7, rounded to
    // 3. In a run from 0 to 4 the last possible start is 2, so 2 is returned. The run must be long
    // enough, or the limits of clamp would cross; the callers check CanFit first.
    return std::clamp(static_cast<int>(std::lrint(wanted)), chunk.startX, chunk.endX - requiredCells + 1);
}

// Finding a place

bool GridGround::CanPlaceAt(Vec2 worldPos, float objectWidth) const
{
    const int row = CellAt(worldPos.y - origin.y);
    if (row < 0 || row >= GridHeight())
        return false;
    const int left = CellAt(worldPos.x - objectWidth / 2 - origin.x);
    const int right = CellAt(worldPos.x + objectWidth / 2 - origin.x);
    // Both edges must fall into the same run, as a gap between two runs is blocked. With origin 0
    // and cells of 0.5, a width of 1 at x 2.1 needs cells 3 to 5.
    return std::ranges::any_of(validChunksPerRow[static_cast<size_t>(row)],
                               [&](const ValidChunk& chunk) { return chunk.startX <= left && right <= chunk.endX; });
}

Vec2 GridGround::FindPlacement(Vec2 worldPos, float objectWidth) const
{
    if (CanPlaceAt(worldPos, objectWidth))
        return worldPos;
    const int required = CellsFor(objectWidth);
    // Remains the result if no run is long enough, so the caller gets the wanted position back
    // unchanged.
    Vec2 nearest = worldPos;
    float shortest = std::numeric_limits<float>::max();
    float bottom = origin.y;
    for (const Row& row : validChunksPerRow) {
        // Keeps the height if it lies within the row, and otherwise takes the nearer edge of the
        // row.
        const float y = std::clamp(worldPos.y, bottom, bottom + cellSize);
        for (const ValidChunk& chunk : row) {
            if (!chunk.CanFit(required))
                continue;
            const Vec2 place{CenterOf(StartNearest(chunk, worldPos.x, required), required), y};
            if (const float distance = (place - worldPos).LengthSquared(); distance < shortest) {
                shortest = distance;
                nearest = place;
            }
        }
        bottom += cellSize;
    }
    return nearest;
}

Vec2 GridGround::FindPlacementWithHeight(Vec2 worldPos, float objectWidth, float objectHeight) const
{
    const int requiredX = CellsFor(objectWidth), requiredY = CellsFor(objectHeight);
    if (CanPlaceAtWithHeight(worldPos, requiredX, requiredY))
        return worldPos;
    Vec2 nearest = worldPos;
    float shortest = std::numeric_limits<float>::max();
    for (int y = 0; y + requiredY <= GridHeight(); ++y) {
        const float bottom = origin.y + cellSize * static_cast<float>(y);
        const float top = bottom + cellSize * static_cast<float>(requiredY - 1);
        // The vertical distance to the block of rows, zero while the position lies between bottom
        // and top. With bottom 1 and top 2, a height of 2.6 gives -0.6; the sign is lost in the
        // square.
        const float up = (worldPos.y < bottom ? bottom : std::min(worldPos.y, top)) - worldPos.y;
        for (const ValidChunk& chunk : GetIntersectedChunks(requiredY, y)) {
            if (!chunk.CanFit(requiredX))
                continue;
            const float x = CenterOf(StartNearest(chunk, worldPos.x, requiredX), requiredX);
            if (const float distance = Vec2{x - worldPos.x, up}.LengthSquared(); distance < shortest) {
                shortest = distance;
                // The middle of the lowest row, so that CellAt finds row y again and not a
                // neighbor across the border.
                nearest = {x, bottom + cellSize / 2};
            }
        }
    }
    return nearest;
}

bool GridGround::CanPlaceAtWithHeight(Vec2 worldPos, int requiredCellsX, int requiredCellsY) const
{
    const int bottom = CellAt(worldPos.y - origin.y);
    const int left = CellAt(worldPos.x - origin.x - cellSize * static_cast<float>(requiredCellsX) / 2);
    const int right = left + requiredCellsX - 1;
    // Has to come before the loop, which uses the row numbers as indices without a further check.
    if (bottom < 0 || left < 0 || bottom + requiredCellsY > GridHeight() || right >= gridWidth)
        return false;
    // Each row needs one run that spans the full width; the runs may differ from row to row.
    for (int y = bottom; y < bottom + requiredCellsY; ++y)
        if (std::ranges::none_of(validChunksPerRow[static_cast<size_t>(y)],
                                 [&](const ValidChunk& chunk) { return chunk.startX <= left && right <= chunk.endX; }))
            return false;
    return true;
}

/// The runs that are free in all of the requiredCellsY rows starting at row y.
GridGround::Row GridGround::GetIntersectedChunks(int requiredCellsY, int y) const
{
    if (requiredCellsY <= 0)
        return {};
    Row common = validChunksPerRow[static_cast<size_t>(y)];
    // Each further row can only shorten, split or remove the runs, so what remains is free in all
    // of them.
    for (int next = y + 1; next < y + requiredCellsY && next < GridHeight(); ++next)
        common = IntersectChunks(common, validChunksPerRow[static_cast<size_t>(next)]);
    return common;
}

GridGround::Row GridGround::IntersectChunks(const Row& a, const Row& b)
{
    Row common;
    for (const ValidChunk& one : a)
        for (const ValidChunk& other : b)
            if (const ValidChunk both{std::max(one.startX, other.startX), std::min(one.endX, other.endX)};
                both.Length() > 0)
                common.push_back(both);
    return common;
}

} // namespace VidorudIvode
