#pragma once

#include "engine/assets/Checked.h"
#include "game/core/IdHolderSO.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace RewardsStation {

/// One item in a gift.
class RewardsItemSO final : public engine::Asset {
public:
    const std::string& PrefabName() const { return prefabName; }
    bool IsPreset() const { return isPreset; }
    /// Its template, once the bundle of items is there; null if it is missing.
    const VidorudIvode::ItemDraggable* RewardItem() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::string prefabName;
    bool isPreset = false;
};

/// One gift: its box, and what is packed in it. The asset is named "Gift <number> …".
class RewardsContainerSO final : public VidorudIvode::IdHolderSO, public engine::Checked {
public:
    const std::vector<engine::Ref<RewardsItemSO>>& RewardItems() const { return rewardItems; }
    /// The box's template, once the bundle of items is there; null if it is missing.
    const VidorudIvode::ItemDraggable* Giftbox() const;
    /// -1, with an error in the log, if the name has none.
    int GetContainerNumber() const;

    std::vector<std::string> FindFaults() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<RewardsItemSO>> rewardItems;
    std::string giftboxPrefabName;
};

} // namespace RewardsStation
