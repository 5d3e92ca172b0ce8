#pragma once

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "tests/support/SetPieces.h"

#include <functional>
#include <stdexcept>
#include <string>

/// The park's rides, with avatars added by the test.
class Park : public SetPieces {
protected:
    /// Spawns an avatar and drops it at that point.
    ItemDraggable& AddPerson(Vec2 where, const std::string& who = "Avatar")
    {
        ItemDraggable& person = *Furnish(who, where).Get<ItemDraggable>();
        Drop(person, where);
        return person;
    }
    static ItemDraggable& Shipped(const std::string& avatarID)
    {
        for (const engine::Object* root : engine::Scenes::Active().Roots())
            for (auto* avatar : root->GetAllInChildren<VidorudIvode::SavableAvatar>())
                if (avatar->OriginalID() == avatarID)
                    return *avatar->Get<ItemDraggable>();
        throw std::runtime_error("the room has no " + avatarID);
    }
    static Vec2 PointOf(const std::string& path) { return At(path).GetTransform().Position().XY(); }

    static VidorudIvode::AnimationController& Animations(const ItemDraggable& person)
    {
        return *person.Get<VidorudIvode::AnimationController>();
    }
    /// By its key in the animation tables.
    static VidorudIvode::AnimationData& Animation(const std::string& key)
    {
        return *engine::Assets::Find<VidorudIvode::AnimationData>("Scriptable Objects/Animations/" + key);
    }
    /// What the skeleton of a fixed object plays on its first track.
    static std::string ClipOf(const std::string& path)
    {
        const auto entry = The<engine::Skeleton>(path).GetTracks().Current(0);
        return entry && !entry->IsEmpty() ? entry->ClipName() : "";
    }

    /// Steps until the condition holds, and returns the frames that this took.
    int FramesUntil(const std::function<bool()>& condition, int atMost = 600)
    {
        int frames = 0;
        for (; !condition() && frames < atMost; ++frames)
            Frames(1);
        EXPECT_TRUE(condition()) << "the condition was not met within " << atMost << " frames";
        return frames;
    }
};
