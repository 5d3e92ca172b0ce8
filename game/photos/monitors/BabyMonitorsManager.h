#pragma once

#include "game/core/MonoSingleton.h"

namespace VidorudIvode::BabyMonitor {

class BabyMonitorCamera;
class BabyMonitorItem;
class BabyMonitorScreen;

/// Pairs monitor cameras with screens. A saved pair stays together; any other item takes the first
/// free partner that accepts it.
class BabyMonitorsManager final : public MonoSingleton<BabyMonitorsManager> {
public:
    void AddCameraConnection(const std::string& cameraID, const std::string& savedScreenID, BabyMonitorCamera& camera);
    void AddScreenConnection(const std::string& screenID, const std::string& savedCameraID, BabyMonitorScreen& screen);
    // The partner that is left looks for another at once.
    void DisconnectCamera(const std::string& cameraID) { Disconnect(kCamera, cameraID); }
    void DisconnectScreen(const std::string& screenID) { Disconnect(kScreen, screenID); }

    void Started() override;

private:
    /// With an id but no controller, the side is reserved for a saved partner that has not registered yet.
    struct Side {
        std::string itemID;
        engine::Ref<BabyMonitorItem> controller;
    };
    struct Connection {
        Side camera;
        Side screen;
    };
    /// Cameras and screens follow the same rules, mirrored.
    struct Role {
        Side Connection::* own;
        Side Connection::* partner;
    };
    static constexpr Role kCamera{&Connection::camera, &Connection::screen};
    static constexpr Role kScreen{&Connection::screen, &Connection::camera};
    using Found = std::vector<Connection>::iterator;

    void AddConnection(Role role, Side newcomer, std::string savedPartnerID);
    void Disconnect(Role role, const std::string& id);
    Found TryGetConnection(Side Connection::* side, const std::string& id);
    Found TryGetUnconnectedPartner(Role role, const BabyMonitorItem& item);
    static void TrySetupConnectionFeed(const Connection& connection);
    engine::Routine CheckConnections();

    std::vector<Connection> connections; // oldest first
};

} // namespace VidorudIvode::BabyMonitor
