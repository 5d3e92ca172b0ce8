/*
 * Fills a container from its record and puts the items where they were. The ids in the record are
 * first noted as unrestored, then loaded in turn, and an id is struck off once it is dealt with,
 * so that a failed one goes back into the next save. LoadContainerItem first rules out ids that
 * need no loading, then creates the item from its own record and places it. For portals, the
 * avatar scene data is updated after the load, and the record may lie in another scene's folder.
 */
#include "game/saving/SavableStaticContainer.h"

#include "engine/core/Log.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/doors/ElevatorController.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemLoader.h"

using engine::Ref;
using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

namespace {

/// An adult saved in another avatar's arms is dropped beside the carrier.
void DropBeside(ItemDraggable& adult, const ItemsContainer& container)
{
    const Vec2 from = container.GetTransform().Position().XY();
    adult.FindPlacementAtTargetPos(from, from + Vec2{4, -3});
}

std::optional<SavableItemData> LoadRecord(const std::string& id)
{
    auto record = DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
    return record ? record : DataManager::LoadData<SavableItemData>(id, SaveFolders::AVATARS_SLOTS_DATA);
}

} // namespace

void SavableStaticContainer::ExpectItems(const ContainerLists& lists)
{
    // Sized by the record and not by the object's containers, so that lists beyond the last
    // container are kept too. Notes from an earlier load are dropped.
    unrestored.assign(lists.list.size(), {});
    for (size_t i = 0; i < unrestored.size(); ++i)
        unrestored[i].Expect(lists.list[i].list);
}

void SavableStaticContainer::FillContainers(const SavableStaticContainerData& record,
                                            const std::function<bool(const std::string&, const ContainerData&)>& load)
{
    ExpectItems(record.containersData);
    for (size_t i = 0; i < unrestored.size(); ++i) {
        // With three lists and two containers, the ids of the third list get an empty
        // ContainerData and are loaded without a container.
        const ContainerData to = i < containers.size() ? containers[i] : ContainerData();
        // An object that lists itself is settled without a load, as it cannot be put inside
        // itself.
        for (const std::string& childId : record.containersData.list[i].list)
            if (childId == record.id || load(childId, to))
                unrestored[i].Settle(childId);
    }
}

void SavableStaticContainer::LoadContainerItems(const SavableStaticContainerData& record, bool isPortal,
                                                bool onSceneStart)
{
    FillContainers(record, [&](const std::string& id, const ContainerData& to) {
        return LoadContainerItem(id, to, onSceneStart);
    });
    if (!isPortal && !isPartOfPortal)
        return;
    for (const ContainerData& data : containers)
        if (data.container)
            for (const Ref<ItemBase>& item : data.container->GetItemsCopy())
                AvatarsSceneDataManager::UpdateAvatarScene(*item);
}

bool SavableStaticContainer::LoadContainerItem(const std::string& childId, const ContainerData& to, bool onSceneStart)
{
    const SavableItem* known = SavableItemLoader::GetItemByID(childId);
    // True settles the id without loading it here. An item that is already loaded must not be
    // created twice, and an avatar who has left must not appear in two scenes.
    if (childId.empty() || (known && known->IsLoaded()) || HasLeft(childId))
        return true;
    const auto record = LoadRecord(childId);
    // False keeps the id listed, so an item whose record is not found now is not dropped from the
    // container by the next save.
    if (!record) {
        engine::LogWarning("containerItemData is null or empty {}", childId);
        return false;
    }
    SavableItem* child = SavableItemLoader::LoadItemNow(*record, to.container.Get(), onSceneStart);
    if (!child)
        return false;
    auto* draggable = child->GetItemBase()->As<ItemDraggable>();
    if (to.container && As<SavableAvatar>() && SavableItemExtensions::IsAdult(child) && draggable)
        DropBeside(*draggable, *to.container);
    else
        SetContainerChildPosition(*child->GetItemBase(), *record, to);
    return true;
}

/// True for an avatar who has since been sent to another scene, such as home by a reset. Whoever is in a lift was saved
/// on any of its floors.
bool SavableStaticContainer::HasLeft(const std::string& id) const
{
    // Without a portal, being in another scene is enough to have left; in a portal that is no lift
    // it proves nothing. For a lift with floors in scenes A and B, an avatar recorded in B is
    // still loaded while the game is in A, but one recorded in C has left.
    const AvatarSceneInfo* place = AvatarsSceneDataManager::LoadData().Find(id);
    if (!place || !AvatarsSceneDataManager::IsAvatarInOtherScene(id))
        return false;
    const SavableStaticContainer* portal = FindPortal();
    const auto* lift = portal ? portal->Get<ElevatorController>() : nullptr;
    return !portal || (lift && std::ranges::none_of(lift->Floors(), [place](const ElevatorFloorData& floor) {
                           return engine::NameOf(floor.SceneToLoad) == place->sceneName;
                       }));
}

/// This container, or the nearest above it, that is part of a portal. Null if none is.
const SavableStaticContainer* SavableStaticContainer::FindPortal() const
{
    const SavableStaticContainer* at = this;
    // Each turn climbs from the container to the item it belongs to, then to the container holding
    // that item. The climb ends with null at an object that is no item or lies in no container.
    while (at && !at->isPartOfPortal && !at->GetObject().Get<SavableStaticContainerPortal>()) {
        const ItemBase* item = at->GetObject().Get<ItemBase>();
        const ItemsContainer* container = item ? item->GetParentContainer() : nullptr;
        at = container ? container->GetInParents<SavableStaticContainer>() : nullptr;
    }
    return at;
}

void SavableStaticContainer::SetContainerChildPosition(ItemBase& child, const SavableItemData& record,
                                                       const ContainerData& to) const
{
    if (auto* controller = child.Get<AnimationController>(); controller && to.placement)
        controller->SetPlacementAnimationState(to.placement->GetPlacementReactionData(0, true));

    engine::Transform& transform = child.GetTransform();
    // The recorded position is taken as local only if the item was inside something when saved and
    // has a container now; otherwise it is a position in the scene.
    if (to.container && record.isInsideOtherObject) {
        const bool isOrdered = to.container->ImplementsOrderOverrides(); // then the container has set z
        TransformExtensions::SetLocalPosition(
            transform, isOrdered ? Vec3{record.position.XY(), transform.LocalPosition().z} : record.position);
    } else {
        engine::LogWarning("Container is null or empty {}", record.id);
        TransformExtensions::SetPosition(transform, record.position);
        child.GetOrderController()->SetCorrectSortingOrder(record.position.XY());
    }
    TransformExtensions::SetScale(transform, {1, 1, 1});
    // The flip works on the local x set above, so it has to come after it: a local x of 2 ends up
    // as -2.
    if (MirrorsChildren() && !Get<ElevatorController>()) // a lift is open to the same side on every floor
        TransformExtensions::SetLocalPositionX(transform, -transform.LocalPosition().x);
}

// Portals

void SavableStaticContainerPortal::Fields(engine::FieldVisitor& f)
{
    SavableStaticContainer::Fields(f);
    f("isFromOtherScene", isFromOtherScene);
    f("originalScene", originalScene);
}

std::string SavableStaticContainerPortal::RecordFolder() const
{
    // The record of a portal from another scene stays in that scene's folder, so both scenes share
    // one record.
    return isFromOtherScene ? std::string(engine::NameOf(originalScene)) : SavableStaticContainer::RecordFolder();
}

} // namespace VidorudIvode
