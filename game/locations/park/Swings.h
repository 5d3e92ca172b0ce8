#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Ease.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class ActionPlayItemAnimation;

/// Swings, with its item's ActionPlayItemAnimation, for as long as any seat is taken.
class PicnicSwingController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    ActionPlayItemAnimation* ItemAnimation() const;
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);

    engine::Ref<ItemBase> selfItem;
    std::vector<engine::Ref<ItemsContainer>> sitContainers;
};

/// Sinks under whatever is put into it, and rises again when it is empty.
class DogSwingController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void OnContentsChanged(ItemBase&) { UpdateHeight(); }
    void UpdateHeight();

    float dropOffset = 1;
    float dropDuration = 0.5f;
    engine::Ease dropTweenType = engine::Ease::OutBack;
    engine::Ref<ItemsContainer> itemsContainer;
    std::vector<engine::Ref<engine::Object>> dropObjects;

    std::vector<float> initialHeights; // local, one for each drop object
    std::vector<int> tweenIds;
};

} // namespace VidorudIvode
