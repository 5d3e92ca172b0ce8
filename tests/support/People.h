#pragma once

#include "engine/assets/Assets.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationsData.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Play.h"

#include <gmock/gmock.h>

/// The café, into which tests put people of their own.
class People : public testing::Test {
protected:
    using Person = VidorudIvode::AnimationController;

    People() { play.Frames(2); }

    void Step(double seconds) { play("step", "seconds", seconds); }

    /// Standing and started when the call returns.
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
        return entry ? std::string(entry->ClipName()) : "";
    }

    Play play;
    ErrorLog log;
};
