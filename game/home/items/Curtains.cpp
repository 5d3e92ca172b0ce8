/*
 * Ties curtains to the window spots they hang on. CurtainsManager maps a holder's id to its
 * curtain and discards the one that is displaced, while CurtainsController keeps the id and the
 * visible variant on the curtain's side. Hanging, loading and starting all go through
 * UpdateStatus, which brings both sides into line; picking a curtain up undoes the link. The id is
 * what gets saved, so it must be unique among the holders.
 */
#include "game/home/items/Curtains.h"

#include "engine/scene/Scenes.h"
#include "game/core/Switches.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/drag/DragControllerBase.h"

#include <algorithm>
#include <set>
#include <utility>

using engine::Ref;

namespace VidorudIvode::HomeCustomization {

// Holders

void CurtainsHolder::Fields(engine::FieldVisitor& f)
{
    f("curtainsType", curtainsType);
    f("flipOrientation", flipOrientation);
    f("placeSpot", placeSpot);
    f("id", id);
}

engine::Vec2 CurtainsHolder::PlacePos() const
{
    return (placeSpot ? placeSpot->GetTransform() : GetTransform()).Position().XY();
}

void CurtainsManager::AssignCurtains(ItemHomeArea& curtains, const std::string& holderID)
{
    // A curtain away from windows has no id; without this exit, all such curtains would compete
    // for one entry and discard each other.
    if (holderID.empty())
        return;
    // The same curtain may be assigned again, for instance by Started after a load, and must not
    // discard itself.
    if (const Ref<ItemHomeArea> before = std::exchange(assignedCurtains[holderID], curtains);
        before && before != &curtains)
        before->DiscardItem();
}

ItemHomeArea* CurtainsManager::CurtainsOn(const std::string& holderID) const
{
    const Ref<ItemHomeArea>* curtains = assignedCurtains.Find(holderID);
    return curtains ? curtains->Get() : nullptr;
}

std::vector<std::string> CurtainsManager::FindFaults() const
{
    std::vector<std::string> faults;
    std::set<std::string> ids;
    for (const engine::Object* root : GetScene().Roots())
        for (const CurtainsHolder* holder : root->GetAllInChildren<CurtainsHolder>(true))
            if (holder->ID().empty())
                faults.push_back("CurtainsHolder " + holder->GetObject().Path() + " has no ID");
            else if (!ids.insert(holder->ID()).second)
                faults.push_back("CurtainsHolder with ID " + holder->ID() + " is not unique!");
    return faults;
}

// Curtains

void CurtainsController::CurtainsObjects::Fields(engine::FieldVisitor& f)
{
    f("curtainsType", curtainsType);
    f("objects", objects);
}

void CurtainsController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("flipController", flipController);
    f("curtainsObjects", curtainsObjects);
    f("holderID", holderID);
    f("activeCurtainsType", activeCurtainsType);
}

void CurtainsController::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemHomeArea>();
    if (!flipController)
        flipController = AutoSerializerItems::FindInItem<ItemFlipController>(*this);
}

void CurtainsController::Created()
{
    selfItem->GetDragController()->OnDraggingStarted.Add(this, &CurtainsController::OnDraggingStarted);
}

void CurtainsController::Started()
{
    initialized = true;
    // Applies what Restore stored if the record came before this point, otherwise the values set
    // on the component.
    UpdateStatus(holderID, activeCurtainsType);
}

bool CurtainsController::HasCurtainsType(CurtainsType type) const
{
    return std::ranges::count(curtainsObjects, type, &CurtainsObjects::curtainsType) > 0;
}

void CurtainsController::AddToHolder(const CurtainsHolder& holder)
{
    // The turn comes before UpdateStatus, which puts the flip controller into its disabled state
    // for as long as the curtain hangs. An earlier holder must have been released by then, as the
    // start of a drag does, because its entry is not removed here.
    flipController->FlipObject(holder.FlipOrientation());
    UpdateStatus(holder.ID(), holder.GetCurtainsType());
}

/// The id is forgotten: with it, the next load would remove the curtain that hangs there by then.
void CurtainsController::RemoveCurtainsFromManager()
{
    // The manager removes by id alone, whichever curtain is entered there.
    CurtainsManager::Instance()->RemoveCurtains(std::exchange(holderID, {}));
    flipController->SetDisabledState(false);
    if (!curtainsObjects.empty())
        UpdateActiveCurtainsType(curtainsObjects.front().curtainsType);
}

void CurtainsController::OnDraggingStarted() { RemoveCurtainsFromManager(); }

void CurtainsController::UpdateStatus(const std::string& id, CurtainsType type)
{
    holderID = id;
    flipController->SetDisabledState(!holderID.empty());
    CurtainsManager::Instance()->AssignCurtains(*selfItem, holderID);
    UpdateActiveCurtainsType(type);
}

void CurtainsController::UpdateActiveCurtainsType(CurtainsType type)
{
    activeCurtainsType = type;
    // If no variant has this type, all of them are hidden, hence the check with HasCurtainsType in
    // Restore.
    for (const CurtainsObjects& variant : curtainsObjects)
        SetShown(variant.objects, variant.curtainsType == type);
}

void CurtainsController::Restore(const CurtainsData& record)
{
    // Must be worked out before RemoveCurtainsFromManager, which resets activeCurtainsType to the
    // first variant. A saved type that this curtain lacks leaves the present one in place.
    const CurtainsType type = HasCurtainsType(record.activeType) ? record.activeType : activeCurtainsType;
    if (initialized) {
        RemoveCurtainsFromManager();
        UpdateStatus(record.holderID, type);
    } else {
        // Before Started the values are only stored, and the manager hears of them from there.
        holderID = record.holderID;
        activeCurtainsType = type;
    }
}

CurtainsData CurtainsController::State() const { return {holderID, activeCurtainsType}; }

} // namespace VidorudIvode::HomeCustomization
