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

/// A floor grid that was worked out beforehand, in little-endian bytes: columns, rows, cell size and
/// the lower left corner (x, y); then for each row from the bottom its number of free runs, and of
/// each run the first and last column.
class BakedGridAsset final : public engine::Asset {
public:
    std::vector<uint8_t> gridDataBytes;
    void Fields(engine::FieldVisitor& f) override;
};

/// Where on the floor of a room there is space to stand. Worked out once, from what marks floor and
/// what blocks it: furniture that is moved later changes nothing.
class GridGround final : public MonoSingleton<GridGround> {
public:
    using Vec2 = engine::Vec2;

    /// Free cells of a row, side by side.
    struct ValidChunk {
        int startX;
        int endX; // the last one
        int Length() const { return endX - startX + 1; }
        bool CanFit(int requiredCells) const { return Length() >= requiredCells; }
        bool operator==(const ValidChunk&) const = default;
    };
    using Row = std::vector<ValidChunk>;

    bool CanPlaceAt(Vec2 worldPos, float objectWidth) const;
    /// The same point, if there is space; else the nearest with space; and the same again where
    /// there is none at all.
    Vec2 FindPlacement(Vec2 worldPos, float objectWidth) const;
    /// For what takes several rows.
    Vec2 FindPlacementWithHeight(Vec2 worldPos, float objectWidth, float objectHeight) const;

    bool IsBuilt() const { return !validChunksPerRow.empty(); }
    int GridWidth() const { return gridWidth; }
    int GridHeight() const { return static_cast<int>(validChunksPerRow.size()); }
    float CellSize() const { return cellSize; }
    Vec2 Origin() const { return origin; }                                          // the lower left corner
    const std::vector<Row>& ValidChunksPerRow() const { return validChunksPerRow; } // from the bottom

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    bool TryLoadingBakedData();
    void BuildGrid();
    bool IsFree(Vec2 point) const;
    bool CanPlaceAtWithHeight(Vec2 worldPos, int requiredCellsX, int requiredCellsY) const;
    Row GetIntersectedChunks(int requiredCellsY, int y) const;
    static Row IntersectChunks(const Row& a, const Row& b);
    int CellAt(float distance) const;
    int CellsFor(float length) const;
    int StartNearest(const ValidChunk& chunk, float x, int requiredCells) const;
    float CenterOf(int start, int cells) const;

    engine::Ref<engine::Collider> outerShape;
    float cellSize = 1;
    std::vector<std::string> outerMask;    // the layers that mark floor,
    std::vector<std::string> obstacleMask; // and those that block it
    engine::Ref<BakedGridAsset> bakedDataAsset;

    int gridWidth = 0;
    Vec2 origin;
    std::vector<Row> validChunksPerRow;
};

} // namespace VidorudIvode
