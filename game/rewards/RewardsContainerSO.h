#pragma once

#include "game/core/IdHolderSO.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace RewardsStation {

/// One item in a gift.
class RewardsItemSO final : public engine::Asset {
public:
    const std::string& PrefabName() const { return prefabName; }
    /// Its template, once the bundle of items is there; null if it is missing.
    const VidorudIvode::ItemDraggable* RewardItem() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::string prefabName;
    bool isPreset = false;
};

/// One gift: its box, and what is packed in it. The asset is named "Gift <number> …".
class RewardsContainerSO final : public VidorudIvode::IdHolderSO {
public:
    const std::vector<engine::Ref<RewardsItemSO>>& RewardItems() const { return rewardItems; }
    /// The box's template, once the bundle of items is there; null if it is missing.
    const VidorudIvode::ItemDraggable* Giftbox() const;
    /// -1, with an error in the log, if the name has none.
    int GetContainerNumber() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<RewardsItemSO>> rewardItems;
    std::string giftboxPrefabName;
};

} // namespace RewardsStation
