#pragma once

#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"
#include "tests/support/LetGo.h"
#include "tests/support/Stage.h"

/// A Stage with surfaces to put items on.
class TableStage : public Stage {
protected:
    /// JSON of a flat placement that accepts drops up to one unit above it. Items on it get drop priority.
    static std::string Top(float width, const std::string& overlap = "",
                           const std::string& place = R"("overlapBounds": "FullBounds")",
                           const std::string& container = R"("increasePriorityOverSelf": true)")
    {
        return fmt::format(
            R"({{"name": "Top", "layer": "Overlap", "tag": "Overlap", "position": [0, 0.5], "components": {{
                "BoxCollider": {{"size": [{0}, 1], "offset": [0, 0.5], "isTrigger": true}}, "OverlapCollider": {{}},
                "OverlapInteraction": {{{1}}}}},
            "children": [
                {{"name": "Area", "components": {{"BoxCollider": {{"size": [{0}, 0]}}, "PlacementCollider": {{}}}}}},
                {{"name": "Items", "components": {{"ItemsContainer": {{
                    "itemsParent": ".", "stackInFront": true, "prioritizeOverOverlaps": "..", {3}}}}}}},
                {{"name": "Place", "components": {{"PlacementWithinArea": {{"placementArea": "../Area", "areaContainer": "../Items",
                    "objectContainer": "../Items", {2}}}}}}}]}})",
            width, overlap, place, container);
    }

    /// Fixed furniture.
    static VidorudIvode::ItemBase& Table(const std::string& name, Vec2 at, const std::string& top = Top(4))
    {
        return *Make(fmt::format(R"({{"name": "{}", "position": [{}, {}], "components": {{
                "ItemBase": {{}}, "ItemID": {{}}, "SortingGroup": {{}}, "OrderController": {{}}}}, "children": [{}]}})",
                                 name, at.x, at.y, top))
                    .Get<VidorudIvode::ItemBase>();
    }

    static VidorudIvode::ItemsContainer& On(const VidorudIvode::ItemBase& item) { return *item.GetContainers()[0]; }

    /// The name of the item that owns its container, or an empty string.
    static std::string Whereabouts(const VidorudIvode::ItemBase& item)
    {
        const VidorudIvode::ItemsContainer* container = item.GetParentContainer();
        return container ? container->SelfItem()->Name() : "";
    }

    /// Drops the item there and waits until it rests.
    static void Drop(ItemDraggable& item, Vec2 at)
    {
        LetGoAt(item, at);
        Frames(120);
    }
    static Vec2 Place(const VidorudIvode::ItemBase& item) { return item.GetTransform().Position().XY(); }
};
