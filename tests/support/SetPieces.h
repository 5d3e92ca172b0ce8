#pragma once

#include "engine/physics/Collider.h"
#include "engine/scene/Scenes.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Playroom.h"
#include "tests/support/Taps.h"

#include <gmock/gmock.h>

#include <stdexcept>

/// Plays the fixed objects of the real rooms, by their paths below "Furniture" (in a home: "Pieces").
class SetPieces : public Playroom {
protected:
    /// The game outlives `events` and still sends events while it shuts down.
    ~SetPieces() override { RuvuDiverAnalytics::RuvuDiverWrapper::OnEventSend().RemoveAll(this); }

    /// Launches the game in a room, and collects its analytics labels in `events`.
    void Enter(const std::string& scene)
    {
        Start(scene);
        RuvuDiverAnalytics::RuvuDiverWrapper::OnEventSend().Add(
            this, [this](const std::string& label) { events.push_back(label); });
    }

    static engine::Object& At(const std::string& path)
    {
        const engine::Object& anyRoot = *engine::Scenes::Active().Roots().front();
        for (const char* group : {"/Furniture/", "/Pieces/"})
            if (engine::Object* found = anyRoot.FindChild(group + path))
                return *found;
        throw std::runtime_error("the room has no " + path);
    }
    template <class T>
    static T& The(const std::string& path)
    {
        return *At(path).Get<T>();
    }
    static int StateOf(const std::string& path)
    {
        return The<VidorudIvode::ClickActionStateChanger>(path).CurrentState();
    }
    static const auto& Contents(const std::string& place)
    {
        return The<VidorudIvode::ItemsContainer>(place + "/Items").GetItems();
    }

    /// Moves the camera there, and returns the middle of the object's collider.
    Vec2 LookAt(const std::string& path)
    {
        const Vec2 middle = The<engine::Collider>(path).Bounds().Center();
        VidorudIvode::ScrollController::Instance()->SetCameraXPos(middle.x);
        Frames(1);
        return middle;
    }
    void TapOn(const std::string& path)
    {
        const Vec2 middle = LookAt(path);
        const auto& target = The<engine::Collider>(path);
        Tap(SeenPointOf(target.GetObject(), target.Bounds()).value_or(middle));
    }
    /// Spawns an item and drops it on a placement of a fixed object.
    void Put(const std::string& prefabName, const std::string& place)
    {
        Spawn(prefabName, At(place).GetTransform().Position().XY());
    }
    void TakeOutOf(const std::string& place)
    {
        ASSERT_FALSE(Contents(place).empty()) << place;
        Drop(*Contents(place).front()->As<ItemDraggable>(), {At(place).GetTransform().Position().x, -10});
    }

    std::vector<std::string> events;
};
