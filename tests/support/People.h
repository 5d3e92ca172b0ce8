#pragma once

#include "engine/assets/Assets.h"
#include "engine/input/Touches.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Clip.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/LetGo.h"
#include "tests/support/Play.h"
#include "tests/support/Taps.h"

#include <gmock/gmock.h>

/// A room, the café by default, to which tests add their own avatars.
class People : public testing::Test {
protected:
    using Person = VidorudIvode::AnimationController;

    explicit People(const std::string& room = "VerurEvezMain") : play({.scene = room}) { play.Frames(2); }

    void Step(double seconds) { play("step", "seconds", seconds); }

    /// The avatar has started when the call returns.
    Person& Add(std::string_view who = "Avatar", engine::Vec2 at = {6, -9.6f})
    {
        engine::Object& person = engine::Copy(engine::Assets::Find<engine::Template>(who)->Root(), at);
        play.Frames(3);
        return *person.Get<Person>();
    }

    /// By its key in the animation tables.
    static VidorudIvode::AnimationData& Animation(const std::string& key)
    {
        return *engine::Assets::Find<VidorudIvode::AnimationData>("Scriptable Objects/Animations/" + key);
    }

    /// The clip that shows on a track; empty if none does.
    static std::string Clip(const Person& person, VidorudIvode::TrackName track)
    {
        const Person::Entry entry = person.GetTrackEntry(track);
        return entry && entry->ClipName() != engine::Clip::Empty()->name ? std::string(entry->ClipName()) : "";
    }

    static VidorudIvode::ItemDraggable& ItemOf(const Person& person)
    {
        return *person.Get<VidorudIvode::ItemDraggable>();
    }
    static engine::Vec2 Place(const engine::Component& thing) { return thing.GetTransform().Position().XY(); }
    /// Drops the avatar there and waits for it to land.
    void Put(const Person& person, engine::Vec2 at)
    {
        LetGoAt(ItemOf(person), at);
        Step(1);
    }

    // Single-finger input. Each call takes at least one frame.
    void Grab(const VidorudIvode::ItemDraggable& thing)
    {
        finger = engine::Camera::Main()->WorldToScreen(TouchPointOf(thing));
        engine::Touches::Down(0, finger);
        Step(LiftSeconds());
        ASSERT_TRUE(thing.IsDragging());
    }
    void MovePixels(engine::Vec2 by)
    {
        engine::Touches::Move(0, finger += by);
        play.Frames(1);
    }
    /// Drags at a constant velocity, in units per second.
    void Move(engine::Vec2 velocity, double seconds)
    {
        const float pixelsPerUnit = engine::Screen::Size().y / engine::Camera::Main()->View().Size().y;
        for (int frame = 0; frame < seconds * 60; ++frame)
            MovePixels(velocity * (pixelsPerUnit / 60));
    }
    void Lift(const Person& person)
    {
        Grab(ItemOf(person));
        Move({0, 20}, 0.5);
    }
    void LetGo()
    {
        engine::Touches::Up(0, finger);
        play.Frames(1);
    }

    engine::Vec2 finger;
    Play play;
    ErrorLog log;
};
