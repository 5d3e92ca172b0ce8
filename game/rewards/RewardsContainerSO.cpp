/*
 * Resolves the names stored in gift assets to item templates, and checks that those templates
 * exist. Assets hold names rather than references, so a template is looked up on each request and
 * may be null. A wrong name shows up in FindFaults, which tests paths without loading the items.
 */
#include "game/rewards/RewardsContainerSO.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "game/items/ItemDraggable.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "services/base/TextUtils.h"

using namespace VidorudIvode;

namespace RewardsStation {
namespace {

const ItemDraggable* FindTemplate(const std::string& prefabName, bool isPreset)
{
    // Null passes through when no prefab is found, so callers have to check the result.
    const SavableItem* prefab = SavableItemLoader::FindPrefabObject(prefabName, isPreset);
    return prefab ? prefab->Get<ItemDraggable>() : nullptr;
}

} // namespace

void RewardsItemSO::Fields(engine::FieldVisitor& f)
{
    f("prefabName", prefabName);
    f("isPreset", isPreset);
}

const ItemDraggable* RewardsItemSO::RewardItem() const { return FindTemplate(prefabName, isPreset); }

void RewardsContainerSO::Fields(engine::FieldVisitor& f)
{
    IdHolderSO::Fields(f);
    f("rewardItems", rewardItems);
    f("giftboxPrefabName", giftboxPrefabName);
}

// Boxes are looked up as ordinary items, never as presets.
const ItemDraggable* RewardsContainerSO::Giftbox() const { return FindTemplate(giftboxPrefabName, false); }

int RewardsContainerSO::GetContainerNumber() const
{
    // "Gift 12 Winter" splits into three words, and the second gives 12; "Gift" alone and "Gift x"
    // both give -1.
    const auto words = Kivorra::TextUtils::Split(Name(), ' ');
    if (words.size() < 2) {
        engine::LogError("Container {} doesn't have a gift number!", Name());
        return -1;
    }
    const auto number = Kivorra::TextUtils::ParseInt(words[1]);
    if (!number)
        engine::LogError("Container {} doesn't have a valid gift number!", Name());
    return number.value_or(-1);
}

std::vector<std::string> RewardsContainerSO::FindFaults() const
{
    std::vector<std::string> faults;
    const auto check = [&](const std::string& prefabName, bool isPreset) {
        if (const std::string path = SavableItemLoader::GetPrefabPath(prefabName, isPreset);
            !engine::Assets::Exists(path))
            faults.push_back(fmt::format("{}: there is no item template {}", Name(), path));
    };
    check(giftboxPrefabName, false);
    // Empty entries are skipped and not reported.
    for (const engine::Ref<RewardsItemSO>& item : rewardItems)
        if (item)
            check(item->PrefabName(), item->IsPreset());
    return faults;
}

} // namespace RewardsStation
