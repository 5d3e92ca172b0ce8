/*
 * Turns a tap on a gift box into the toys it holds. The box keeps only the id of its reward
 * container; at the tap that id is looked up in RewardsListHolder, each prefab found is copied and
 * sent to its landing place, and the box leaves the records and shrinks until it is destroyed. The
 * box's container and sorting order are read first, because unpacking changes both and the
 * particles still need them.
 */
#include "game/rewards/RewardsGiftboxController.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/SortingGroup.h"
#include "engine/time/Tween.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/LettingGo.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/rewards/RewardsListHolder.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::Ref;
using namespace VidorudIvode;

namespace RewardsStation {
void RewardsGiftboxController::Fields(engine::FieldVisitor& f)
{
    f("spawnPosBotLeft", spawnPosBotLeft);
    f("spawnPosTopRight", spawnPosTopRight);
    f("scaleOutDuration", scaleOutDuration);
    f("boxScaleOutCurve", boxScaleOutCurve);
    f("itemScaleInDuration", itemScaleInDuration);
    f("itemScaleInCurve", itemScaleInCurve);
    f("selfItem", selfItem);
    f("clickHandler", clickHandler);
    f("unboxParticles", unboxParticles);
    f("additionalParticles", additionalParticles);
    f.Shown("rewardContainerId", rewardContainerId);
}

// Clicks are heard only while the component is on; SwitchedOff removes what is added here.
void RewardsGiftboxController::SwitchedOn() { clickHandler->OnClick.Add(this, &RewardsGiftboxController::OnClick); }

void RewardsGiftboxController::SwitchedOff() { clickHandler->OnClick.RemoveAll(this); }

void RewardsGiftboxController::AddRewardContainer(const RewardsContainerSO& container)
{
    // Only the id is kept, not the container, so what the box yields is decided by the lists at
    // the moment of opening.
    rewardContainerId = container.Id();
}

void RewardsGiftboxController::Restore(const GiftboxData& record)
{
    // An id that is already set wins over the record, so a gift assigned before the restore is not
    // overwritten.
    if (rewardContainerId.empty())
        rewardContainerId = record.RewardContainerId;
}

GiftboxData RewardsGiftboxController::State() const { return {rewardContainerId}; }

// Unpacking

void RewardsGiftboxController::OnClick()
{
    // UnpackBox sets this flag, so further taps during the shrinking do not unpack the gift again.
    if (selfItem->IsBeingDestroyed())
        return;
    Log::Message("Unpack box! Packed item container id: " + rewardContainerId, LogArea::RewardsArea);
    // One above the box's order at the tap, shared by the shrinking box and its particles: a box
    // at 5 gives 6 for both.
    const int order = selfItem->GetOrderController()->GetSortingOrder() + 1;
    // Read now, since UnpackBox takes the box out of its container and the particles are to be
    // parented there.
    ItemsContainer* container = selfItem->GetParentContainer();
    // This class never lifts the block again, as the box ends in destruction.
    selfItem->AddDisableState(ItemDisableType::DisableBoth, *this);
    selfItem->DropStackedItems();

    UnpackItems();
    UnpackBox(order);
    engine::Object* parent = container ? &container->GetObject() : nullptr;
    SpawnParticles(*unboxParticles, order, parent);
    for (const Ref<engine::ParticleSystem>& particles : additionalParticles)
        SpawnParticles(*particles, order, parent);
}

// An empty result stands for a missing holder, an unknown id, a container without items, or one
// whose rewards all lack a prefab. The last case is not logged.
std::vector<const ItemDraggable*> RewardsGiftboxController::FindPackedTemplates() const
{
    const auto* lists = RewardsListHolder::Instance();
    const RewardsContainerSO* container = lists ? lists->GetRewardsContainer(rewardContainerId) : nullptr;
    if (!container || container->RewardItems().empty()) {
        engine::LogError("RewardsContainer with id {} {}!", rewardContainerId,
                         container ? "has no items" : "not found");
        return {};
    }
    std::vector<const ItemDraggable*> templates;
    for (const Ref<RewardsItemSO>& reward : container->RewardItems())
        if (const ItemDraggable* prefab = reward->RewardItem())
            templates.push_back(prefab);
    return templates;
}

/// Each gets a row of its own, the tallest at the back.
void RewardsGiftboxController::UnpackItems()
{
    std::vector<const ItemDraggable*> templates = FindPackedTemplates();
    // Sorted by rising height, so the tallest gets the highest row; toys of equal height keep
    // their order in the container.
    std::ranges::stable_sort(templates, {},
                             [](const ItemDraggable* item) { return item->GetBoundsCollider()->GetSize(true).y; });
    const HandingOver toHolder(*selfItem);
    const float bottom = spawnPosBotLeft->GetTransform().Position().y;
    const float top = spawnPosTopRight->GetTransform().Position().y;
    // With bottom 0, top 3 and three toys the rows lie at 0, 1 and 2. The top itself is never
    // reached, and a single toy lands at the bottom. With no templates the loop does not run, so
    // there is no division by zero.
    for (size_t row = 0; row < templates.size(); ++row)
        UnpackItem(*templates[row],
                   engine::Lerp(bottom, top, static_cast<float>(row) / static_cast<float>(templates.size())));
    // A box that gave nothing stays persistent, and comes back in the station's closet.
    if (!templates.empty())
        PersistentItemsData::RemoveFromList(selfItem->InstanceID());
}

void RewardsGiftboxController::UnpackItem(const ItemDraggable& prefab, float y)
{
    // Only x is random; y is the row's height, so toys may overlap sideways but start from
    // different rows.
    const float x = engine::Random::Number(spawnPosBotLeft->GetTransform().Position().x,
                                           spawnPosTopRight->GetTransform().Position().x);
    ItemDraggable& item = engine::Copy(prefab);
    PersistentItemsData::SaveNewlySpawnedPrefabToList(item);
    // The toy sets out from the box's position towards its spot in the rectangle.
    item.FindPlacementAtTargetPos(GetTransform().Position().XY(), {x, y});
    // The scale drops to zero only after the placement search, so the search still sees the toy at
    // the size of its prefab.
    item.SetScale({0, 0});
    item.AnimateScale({1, 1}, itemScaleInDuration, itemScaleInCurve);
    // The item holds its own block: the box may be gone first, and a landing may cut the growth short.
    item.AddDisableState(ItemDisableType::DisableBoth, item);
    // The delay equals the growth time, and the item is the key in both calls, so this removes
    // exactly the block added above.
    engine::Tween::Call(item, itemScaleInDuration,
                        [&item] { item.RemoveDisableState(ItemDisableType::DisableBoth, item); });
}

void RewardsGiftboxController::UnpackBox(int order)
{
    // It leaves the records now: a save while it shrinks must not keep both the box and the toys.
    if (ItemsContainer* container = selfItem->GetParentContainer())
        container->RemoveItem(*selfItem);
    selfItem->GetSavableItem()->DeleteRecord();
    SavableItemLoader::RemoveItemFromList(*selfItem->GetSavableItem());

    // Set after the box has left its container, so that leaving cannot override it.
    selfItem->GetOrderController()->SetSortingOrder(order);
    // Besides stopping further taps, this keeps RewardsDestroyedItemsManager::ClearPlatforms from
    // storing a box that is shrinking.
    selfItem->SetIsBeingDestroyed();
    selfItem->AnimateScaleWithoutInterruption({0, 0}, scaleOutDuration, boxScaleOutCurve);
    // The wait matches the shrink time, so the box is destroyed as it reaches zero size.
    engine::Tween::Call(*this, scaleOutDuration, [this] { selfItem->DestroyItem(true, true); });
    SoundSystem::PlayEverywhere(SoundSystem::AudioClipName::SFX_CreatedObjectAppear);
}

void RewardsGiftboxController::SpawnParticles(const engine::ParticleSystem& prefab, int order,
                                              engine::Object* parent) const
{
    engine::Object& effect = EffectsManager::Instance()->SpawnParticlesForItem(*selfItem, prefab).GetObject();
    // The parent is the container the box stood in, or null for a loose box. The box itself would
    // not do: its children would shrink and vanish with it.
    effect.SetParent(parent);
    auto& group = effect.GetOrAdd<engine::SortingGroup>();
    group.SetOrder(order);
    group.SetSortingLayer(selfItem->GetOrderController()->GetSortingLayerID());
}

} // namespace RewardsStation
