#pragma once

#include "game/items/Forward.h"
#include "game/placement/Picture.h"

#include <limits>
#include <optional>
#include <vector>

namespace engine {
class Collider;
class Renderer;
} // namespace engine

namespace VidorudIvode {

/// What would hide an item, or catch its touches, if it stood on the floor: furniture as it is drawn, other items, and
/// everything that takes touches. Shows the room at the time of its creation.
class FloorView {
public:
    using Vec2 = engine::Vec2;

    /// For the floor between two x. Items whose draw order does not follow from their place need theirs.
    FloorView(float left, float right, std::optional<int> fixedOrder = {});
    /// How close to each other people may stand. A player may put them close together, and a thing before a much
    /// smaller one; where nobody chose the place, both keep apart. Whoever only steps aside covers nothing.
    enum class People { Close, Apart, Uncovered };

    /// Without them, only furniture hides.
    void AddItems(const ItemDraggable& except, People howClose = People::Close);

    /// Whether most of the item would be in view there, and in reach of a finger: its middle always.
    bool Shows(const ItemDraggable& item, Vec2 at) const;

private:
    class OrderPainter;

    /// Only items that are drawn later, or lie nearer, are seen and touched here.
    struct Cell {
        int order = std::numeric_limits<int>::min();
        float z = std::numeric_limits<float>::infinity();
    };
    struct Person {
        Picture body, face;
    };
    struct Seen {
        float inView, inReach; // shares
    };
    struct Furniture {
        const engine::Renderer* picture;
        engine::Rect box;
        int order;
    };

    template <class Wanted>
    void AddRenderers(Wanted isWanted);
    void FindFurniture();
    void AddBarButton();
    std::vector<engine::Collider*> FindTouchable() const;
    void AddItem(const engine::Collider& collider, const ItemDraggable& carrier);
    void Cover(const engine::Rect& place, int order, float z);
    const Cell& CellAt(Vec2 point) const;
    bool IsUnderFurniture(Vec2 point, int order) const;
    Seen Look(const engine::Rect& place, int order, float z) const;
    bool IsInTheWay(const Picture& item, bool isPerson) const;
    bool Covers(const Picture& item) const;

    std::optional<int> fixedOrder;
    engine::Rect area;
    float back; // of the floor
    int columns;
    int rows;
    std::vector<Cell> cells;          // from the bottom left
    std::vector<Furniture> furniture; // from back to front
    std::vector<Person> people;
    std::vector<Picture> things;
    People closeness = People::Close;
};

} // namespace VidorudIvode
