#pragma once

#include "game/placement/IAreaWithDepth.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

/// A container with depth, such as a carpet: items lower on screen are drawn in front.
class ItemsContainerWithDepth final : public ItemsContainer {
public:
    void Fields(engine::FieldVisitor& f) override;
    bool IsNewestInFront() const override { return false; }

protected:
    int GetSortingOrder(const ItemBase& item, engine::Vec3 targetPos, bool onSceneStart) const override;
    float GetZPos(const ItemBase& item, engine::Vec3 targetPos, bool onSceneStart) const override;

private:
    static constexpr float MAX_ITEMS_AT_SAME_HEIGHT = 400;

    float WayFromTopToBottom(float worldY) const; // 0 to 1; reversed unless StacksInFront
    float BesideOthers(const ItemBase& item, float z, float step) const;

    engine::Ref<IAreaWithDepth> areaWithDepth;
};

} // namespace VidorudIvode
