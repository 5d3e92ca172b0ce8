/*
 * Runs a real game in a chosen room for benchmarks, and can crowd that room with people and
 * things. The constructor, Enter and the Add methods all advance the game through Frames, which
 * also keeps the longest frame and, with drawing on, the latest number of draw calls. So the
 * frames that settle a room count towards the longest one too: call TakeLongestFrame once before
 * the part to be measured, and again after it.
 */
#pragma once

#include "app/Game.h"
#include "engine/assets/Assets.h"
#include "engine/core/Random.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/scene/FindAll.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/scenes/ScenesManagement.h"
#include "tools/support/NewPlayer.h"

#include <algorithm>
#include <array>
#include <ctime>
#include <memory>
#include <vector>

/// A new player's game in one of the shipped rooms.
class RealRoom {
public:
    using SceneNames = VidorudIvode::SceneNames;
    using ItemDraggable = VidorudIvode::ItemDraggable;
    enum class Drawing { Off, On };

    RealRoom(SceneNames room, Drawing drawing) : game(NewPlayerOptions(std::string(engine::NameOf(room))))
    {
        // The picture doubles as the switch: while it is null, Frames skips the drawing and
        // DrawCalls stays 0.
        if (drawing == Drawing::On)
            picture = std::make_unique<engine::Texture>(1280, 720);
        Frames(60);
    }
    ~RealRoom() { game.Quit(); }

    void Frames(int count)
    {
        for (int frame = 0; frame < count; ++frame) {
            // Processor time of this thread leaves out waiting and other processes, so a busy
            // machine disturbs the figure less than it would a wall clock.
            const double start = ThreadMilliseconds();
            game.Step(1 / 60.0);
            if (picture)
                drawCalls = engine::Screen::DrawInto(*picture);
            longestFrame = std::max(longestFrame, ThreadMilliseconds() - start);
        }
    }
    /// In milliseconds of the game thread's processor time, since the last call.
    double TakeLongestFrame() { return std::exchange(longestFrame, 0); }
    size_t DrawCalls() const { return drawCalls; }

    /// Changes the scene as a door does, and plays its first second.
    void Enter(SceneNames room)
    {
        VidorudIvode::ScenesManagement& scenes = *VidorudIvode::ScenesManagement::Instance();
        scenes.LoadScene(room);
        // Loading advances with the game's frames, so it has to be stepped here; waiting without
        // frames would never end.
        while (scenes.IsLoading())
            Frames(1);
        Frames(60);
    }

    template <class T>
    static std::vector<T*> All()
    {
        return engine::FindAllIn<T>(engine::Scenes::Active());
    }

    /// Dressed people, spread between two x.
    void AddPeople(int count, float left, float right)
    {
        constexpr std::array names{"Avatar_Ana", "Avatar_Max"};
        for (int i = 0; i < count; ++i)
            engine::Copy(engine::Assets::Find<engine::Template>("Avatar")->Root(), OnFloor(left, right))
                .Get<VidorudIvode::AttachmentsHandler>()
                ->LoadAvatar(names[static_cast<size_t>(i) % names.size()]);
        Frames(60);
    }

    /// More things of the kinds that the room has, on the floor between two x.
    void AddThings(int count, float left, float right)
    {
        // Holds one entry per thing, not per kind, so common things stay common: two cups and a
        // chair yield cup, cup, chair, cup, cup for five copies. It is filled before the first
        // copy is made, and must not be empty unless count is 0, because its size is the divisor
        // below.
        std::vector<const engine::Template*> kinds;
        for (ItemDraggable* thing : All<ItemDraggable>())
            if (!thing->Get<VidorudIvode::AttachmentsHandler>())
                if (const auto* kind = engine::Assets::Find<engine::Template>(thing->GetItemID().PrefabName()))
                    kinds.push_back(kind);
        for (int i = 0; i < count; ++i)
            engine::Copy(kinds[static_cast<size_t>(i) % kinds.size()]->Root(), OnFloor(left, right));
        Frames(120);
    }

private:
    static engine::Vec2 OnFloor(float left, float right)
    {
        return {engine::Random::Number(left, right), engine::Random::Number(-10.4f, -6.0f)};
    }
    static double ThreadMilliseconds()
    {
        timespec now{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
        // Seconds and nanoseconds are joined as milliseconds: 2 s and 500,000,000 ns give 2500.
        return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
    }

    town::Game game;
    std::unique_ptr<engine::Texture> picture;
    size_t drawCalls = 0;
    double longestFrame = 0;
};
