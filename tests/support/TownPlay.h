/*
 * Starts the game on the map scene and moves it on by simulated time, so that tests can go from
 * the title to the open map and on to other scenes. Open and Go make their request and then step
 * long enough for the change to finish. The static finders search whatever scene is active at the
 * time of the call.
 */
#pragma once

#include "engine/input/Touches.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "game/map/IntroManager.h"
#include "game/map/MapRotationController.h"
#include "game/scenes/ScenesManagement.h"
#include "services/base/SavedData.h"
#include "tests/support/Play.h"

/// The game on the town map, at the title screen.
class TownPlay {
public:
    using Saved = std::initializer_list<std::pair<const char*, const char*>>;

    /// `saved` presets SavedData; by default all buildings are finished.
    explicit TownPlay(Saved saved = {{"map_gift_shop_built", "1"}}) : play({.scene = "MainMap"})
    {
        // The game is already running here, because `play` is built in the initializer list. The
        // values reach what reads them from now on.
        for (const auto& [key, value] : saved)
            Kivorra::SavedData::SetString(key, value);
        Frames();
    }
    void Open()
    {
        VidorudIvode::IntroManager::Instance()->StartSequenceToMap();
        Step(0.8);
        // A failed assertion leaves Open but not the test that called it.
        ASSERT_EQ(VidorudIvode::IntroManager::Instance()->State(), VidorudIvode::IntroState::Map);
    }

    void Step(double seconds) { play("step", "seconds", seconds); }
    void Frames(int frames = 1) { play.Frames(frames); }
    void Go(VidorudIvode::SceneNames to)
    {
        VidorudIvode::ScenesManagement::Instance()->LoadScene(to);
        Step(2.2);
    }

    static engine::Object& Find(const std::string& path)
    {
        // The path starts below the scene's first root and must exist, since the result is
        // dereferenced.
        return *engine::Scenes::Active().Roots().front()->FindChild("/" + path);
    }
    static engine::Object& House(const std::string& name) { return Find("Town/Hub/Houses/" + name); }
    /// A screen point at which a tap hits the building.
    static engine::Vec2 WallOf(const std::string& house)
    {
        // The point lies one unit above the building's own origin, in its local space.
        return engine::Camera::Main()->WorldToScreen(House(house).GetTransform().ToWorld({0, 1}));
    }
    static float Angle() { return VidorudIvode::MapRotationController::Instance()->GetCurrentAngle(); }

    Play play;
};
