#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Vec.h"
#include "game/core/MonoSingleton.h"

#include <cstdint>
#include <string>
#include <vector>

namespace engine {
class Collider;
}

namespace VidorudIvode {

/// A precomputed floor grid, little-endian: columns, rows, cell size
/// and the lower left corner (x, y); then, per row from the bottom,
/// the number of free runs and each run's first and last column.
class BakedGridAsset final : public engine::Asset {
public:
    std::vector<uint8_t> gridDataBytes;
    void Fields(engine::FieldVisitor& f) override;
};

/// A grid of the free floor space in a room. Built once from the floor and obstacle colliders; furniture that is moved
/// later does not change it.
class GridGround final : public MonoSingleton<GridGround> {
public:
    using Vec2 = engine::Vec2;

    /// A run of adjacent free cells in a row.
    struct ValidChunk {
        int startX;
        int endX; // inclusive
        int Length() const { return endX - startX + 1; }
        bool CanFit(int requiredCells) const { return Length() >= requiredCells; }
        bool operator==(const ValidChunk&) const = default;
    };
    using Row = std::vector<ValidChunk>;

    bool CanPlaceAt(Vec2 worldPos, float objectWidth) const;
    /// Returns worldPos if the object fits there, else the nearest point where it fits. Returns worldPos if it fits
    /// nowhere.
    Vec2 FindPlacement(Vec2 worldPos, float objectWidth) const;
    /// For objects that span several rows.
    Vec2 FindPlacementWithHeight(Vec2 worldPos, float objectWidth, float objectHeight) const;

    bool IsBuilt() const { return !validChunksPerRow.empty(); }
    int GridWidth() const { return gridWidth; }
    int GridHeight() const { return static_cast<int>(validChunksPerRow.size()); }
    float CellSize() const { return cellSize; }
    Vec2 Origin() const { return origin; }                                          // the lower left corner
    const std::vector<Row>& ValidChunksPerRow() const { return validChunksPerRow; } // from the bottom

    /// Where the content builder stores the grid of a room.
    static std::string BakedPath(const std::string& scene) { return "Floors/" + scene; }
    /// The bytes of its BakedGridAsset. The scene may be at rest, as the content builder loads it.
    std::vector<uint8_t> Bake();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    bool TryLoadingBakedData();
    void BuildGrid();
    std::vector<const engine::Collider*> FindColliders(const std::vector<std::string>& layers) const;
    bool CanPlaceAtWithHeight(Vec2 worldPos, int requiredCellsX, int requiredCellsY) const;
    Row GetIntersectedChunks(int requiredCellsY, int y) const;
    static Row IntersectChunks(const Row& a, const Row& b);
    int CellAt(float distance) const;
    int CellsFor(float length) const;
    int StartNearest(const ValidChunk& chunk, float x, int requiredCells) const;
    float CenterOf(int start, int cells) const;

    engine::Ref<engine::Collider> outerShape;
    float cellSize = 1;
    std::vector<std::string> outerMask;    // layers that mark floor
    std::vector<std::string> obstacleMask; // layers that block it
    engine::Ref<BakedGridAsset> bakedDataAsset;

    int gridWidth = 0;
    Vec2 origin;
    std::vector<Row> validChunksPerRow;
};

} // namespace VidorudIvode
