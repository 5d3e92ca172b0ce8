/*
 * Keeps the list of camera and screen pairs and decides who is paired with whom. Items register
 * through the two public Add calls, which turn into one AddConnection with a Role that says which
 * side is the newcomer's. When both sides of a connection are present, each is told its partner's
 * id and the screen gets the camera. Disconnect splits a pair and offers the remaining half again,
 * and CheckConnections gives up on saved partners that did not come.
 */
#include "game/photos/monitors/BabyMonitorsManager.h"

#include "game/photos/monitors/BabyMonitorCamera.h"
#include "game/photos/monitors/BabyMonitorScreen.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>

namespace VidorudIvode::BabyMonitor {

void BabyMonitorsManager::Started()
{
    SavableItemsManager::OnItemsLoaded().Subscribe(this, [this] { StartRoutine(CheckConnections()); });
}

void BabyMonitorsManager::AddCameraConnection(const std::string& cameraID, const std::string& savedScreenID,
                                              BabyMonitorCamera& camera)
{
    AddConnection(kCamera, {cameraID, camera}, savedScreenID);
}

void BabyMonitorsManager::AddScreenConnection(const std::string& screenID, const std::string& savedCameraID,
                                              BabyMonitorScreen& screen)
{
    AddConnection(kScreen, {screenID, screen}, savedCameraID);
}

void BabyMonitorsManager::AddConnection(Role role, Side newcomer, std::string savedPartnerID)
{
    // Example: camera A was saved with screen S and registers first. Nothing matches, so a
    // connection with A and a side reserved for S is added. When S registers with saved id A, this
    // finds that connection, fills the screen side and starts the feed.
    Found found = TryGetConnection(role.partner, savedPartnerID);
    if (found != connections.end() && ((*found).*role.own).controller) // the saved partner has another by now
        savedPartnerID.clear();
    // Only an item without a usable saved partner looks for a free one; the others wait for
    // theirs.
    if (savedPartnerID.empty())
        found = TryGetUnconnectedPartner(role, *newcomer.controller);
    if (found == connections.end()) {
        found = connections.emplace(connections.end());
        ((*found).*role.partner).itemID = std::move(savedPartnerID);
    }
    (*found).*role.own = std::move(newcomer);
    TrySetupConnectionFeed(*found);
}

void BabyMonitorsManager::Disconnect(Role role, const std::string& id)
{
    const Found found = TryGetConnection(role.own, id);
    if (found == connections.end())
        return;
    // Copies, because the erase below invalidates what found points to.
    const Side own = (*found).*role.own, partner = (*found).*role.partner;
    // Must come before the partner is added again, or the partner could be matched with the
    // connection it is leaving.
    connections.erase(found);
    if (own.controller)
        own.controller->RemoveConnectedItem();
    if (partner.controller) {
        partner.controller->RemoveConnectedItem();
        AddConnection({role.partner, role.own}, partner, {});
    }
}

BabyMonitorsManager::Found BabyMonitorsManager::TryGetConnection(Side Connection::* side, const std::string& id)
{
    // Sides that are still open have an empty id, so an empty id must match nothing.
    return std::ranges::find_if(connections,
                                [&](const Connection& c) { return !id.empty() && (c.*side).itemID == id; });
}

BabyMonitorsManager::Found BabyMonitorsManager::TryGetUnconnectedPartner(Role role, const BabyMonitorItem& item)
{
    return std::ranges::find_if(connections, [&](const Connection& c) {
        const auto& partner = (c.*role.partner).controller;
        // An id on the own side means that it is taken or reserved. Only the waiting partner is
        // asked whether it accepts the item.
        return (c.*role.own).itemID.empty() && partner && partner->IsConnectableItem(item.GetItemID());
    });
}

void BabyMonitorsManager::TrySetupConnectionFeed(const Connection& connection)
{
    const auto& [camera, screen] = connection;
    // A half that waits alone keeps its saved partner id, since the records change only once both
    // are there.
    if (!camera.controller || !screen.controller)
        return;
    camera.controller->SetConnectedItem(screen.itemID);
    screen.controller->SetConnectedItem(camera.itemID);
    screen.controller->As<BabyMonitorScreen>()->SetupCaptureCamera(
        camera.controller->As<BabyMonitorCamera>()->GetCaptureCamera());
}

/// Frees the items whose saved partner is not in this room.
engine::Routine BabyMonitorsManager::CheckConnections()
{
    co_await engine::NextFrame(); // the loaded items register when they start
    // Goes through a copy, because the body erases from the list and adds to it.
    for (const Connection& earlier : std::vector(connections))
        for (const Role role : {kScreen, kCamera}) {
            const Side& side = earlier.*role.own;
            // Looked up again, since an earlier step may have paired this item or moved it.
            const Found found = TryGetConnection(role.own, side.itemID);
            if (!side.controller || found == connections.end() || ((*found).*role.partner).controller)
                continue;
            connections.erase(found);
            // With no saved id the item takes the first free partner: camera A reserved for a
            // missing S can now join a waiting screen T that accepts it.
            AddConnection(role, side, {});
        }
}

} // namespace VidorudIvode::BabyMonitor
