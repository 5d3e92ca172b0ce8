/*
 * Switches an object between an open and a closed state, saves which one it is in, and refuses to
 * leave a state while one of its blocking containers holds an item. A tap, OnOpen and OnClose go
 * through ChangeState, while the start and Restore go straight to UpdateVisuals. Each update
 * applies both states, the current one as shown and the other as not shown, and then raises
 * OnStateChange. Until something sets isOpen, startOpened decides.
 */
#include "game/items/clicks/ClickClosableContainerBase.h"

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/home/HomeAreaManager.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"
#include "game/sound/Sounds.h"

#include <algorithm>

namespace VidorudIvode {

void ClickClosableContainerBase::ContainerInfo::Fields(engine::FieldVisitor& f)
{
    f("Container", Container);
    f("Placement", Placement);
    f("OnStateChangeItemsDisableType", OnStateChangeItemsDisableType);
    f("StateBlockedByContainerContent", StateBlockedByContainerContent);
}

void ClickClosableContainerBase::ChangeInfo::Fields(engine::FieldVisitor& f)
{
    f("VisualGO", VisualGO);
    f("ContainersInfo", ContainersInfo);
    f("DisableObjects", DisableObjects);
    f("ChangeCollider", ChangeCollider);
    f("ColliderOffset", ColliderOffset);
    f("ColliderSize", ColliderSize);
}

bool ClickClosableContainerBase::ChangeInfo::IsBlocked() const
{
    // One blocking container with an item is enough; an entry without a container does not block.
    return std::ranges::any_of(ContainersInfo, [](const ContainerInfo& info) {
        return info.StateBlockedByContainerContent && info.Container && info.Container->HasItemsInside();
    });
}

void ClickClosableContainerBase::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("openInfo", openInfo);
    f("closedInfo", closedInfo);
    f("startOpened", startOpened);
    f("openAudioClip", openAudioClip);
    f("closeAudioClip", closeAudioClip);
    f("autoSerializeBoundsCollider", autoSerializeBoundsCollider);
    f("boundsCollider", boundsCollider);
    f("OnStateChange", OnStateChange);
    f.Getter("IsOpen", this, &ClickClosableContainerBase::IsOpen);
    f.Method("OnOpen", this, &ClickClosableContainerBase::OnOpen);
    f.Method("OnClose", this, &ClickClosableContainerBase::OnClose);
}

void ClickClosableContainerBase::Validate()
{
    // An assigned collider is kept; the search fills only an empty reference.
    if (autoSerializeBoundsCollider && !boundsCollider)
        boundsCollider = AutoSerializerItems::FindInItem<BoundsCollider>(*this);
}

void ClickClosableContainerBase::Started()
{
    UpdateVisuals();
    // The contents are restored after the start when the items bundle is late; they must be hidden too.
    if (StickyEvent& itemsLoaded = SavableItemsManager::OnItemsLoaded(); !itemsLoaded.HasFired())
        itemsLoaded.Subscribe(this, &ClickClosableContainerBase::ApplyStates);
}

void ClickClosableContainerBase::ChangeState(bool open)
{
    // The state being left is the one that can block: opening asks closedInfo, closing asks
    // openInfo. A closed box with an item in a blocking container of closedInfo therefore ignores
    // the tap.
    if ((open ? closedInfo : openInfo).IsBlocked())
        return;
    // Compared before isOpen is overwritten; afterwards the two would be equal and no sound would
    // play.
    const bool changes = open != IsOpen();
    isOpen = open;
    UpdateVisuals();
    if (changes)
        SoundSystem::PlayAt(open ? openAudioClip : closeAudioClip, *this);
}

void ClickClosableContainerBase::UpdateVisuals()
{
    ApplyStates();
    OnStateChange(IsOpen());
}

// Raises no event, so the late load of items can reapply the state without telling listeners
// again. closedInfo is applied last, so a placement listed under both states ends with its
// setting: blocked while open, free while closed.
void ClickClosableContainerBase::ApplyStates()
{
    Apply(openInfo, IsOpen());
    Apply(closedInfo, !IsOpen());
}

void ClickClosableContainerBase::Apply(const ChangeInfo& state, bool shown)
{
    if (state.VisualGO)
        state.VisualGO->SetActive(shown);
    for (const ContainerInfo& info : state.ContainersInfo)
        Apply(info, shown);
    // While decorating, these objects keep the activity they have.
    if (!HomeCustomization::HomeAreaManager::IsDecorating())
        for (const engine::Ref<engine::Object>& object : state.DisableObjects)
            if (object)
                object->SetActive(!shown);
    // Just the shown state sets the box. If only one state has ChangeCollider, its box stays after
    // the switch to the other.
    if (shown && state.ChangeCollider && boundsCollider)
        boundsCollider->SetBox(state.ColliderSize, state.ColliderOffset);
}

void ClickClosableContainerBase::Apply(const ContainerInfo& info, bool shown)
{
    // Adding and removing use the same type and source object, so that the removal matches the
    // earlier addition. None leaves the items alone, but the placement below is still switched.
    const ItemDisableType type = info.OnStateChangeItemsDisableType;
    if (info.Container && type != ItemDisableType::None) {
        if (shown)
            info.Container->RemoveDisableStateFromItemsInside(type, GetObject());
        else
            info.Container->AddDisableStateToItemsInside(type, GetObject());
    }
    if (info.Placement)
        info.Placement->BlockInteraction = !shown;
}

std::vector<engine::SpriteRenderer*> ClickClosableContainerBase::GetClosedImages(const std::string& itemID) const
{
    if (openInfo.VisualGO)
        return openInfo.VisualGO->GetAllInChildren<engine::SpriteRenderer>(true);
    engine::LogWarning("No Open Visual GO is assigned. Trying to return close visual {}", itemID);
    if (closedInfo.VisualGO)
        return closedInfo.VisualGO->GetAllInChildren<engine::SpriteRenderer>(true);
    engine::LogWarning("No Closed Visual GO is assigned. returning empty {}", itemID);
    return {};
}

void ClickClosableContainerBase::Restore(const OpenStateData& record)
{
    isOpen = record.isOpen;
    // Loading skips the blocking check and the sound, but OnStateChange is still raised.
    UpdateVisuals();
}

// Stores the effective state, so an object that was never switched saves startOpened as its state.
OpenStateData ClickClosableContainerBase::State() const { return {IsOpen()}; }

} // namespace VidorudIvode
