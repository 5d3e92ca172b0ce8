#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/FindAll.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Canvas.h"
#include "game/doors/ElevatorController.h"
#include "game/doors/LockedDoorSceneLoadController.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/looks/LightController.h"
#include "game/puzzles/painting/Drawing.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/NoPrompts.h"
#include "tests/support/Playroom.h"
#include "tests/support/Taps.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <string>
#include <vector>

using namespace VidorudIvode;

namespace {

/// How one object looks, apart from its scale.
struct PartLook {
    engine::Vec2 position;
    engine::Vec3 angles;
    engine::Color color;
    const engine::Sprite* sprite = nullptr;
    std::vector<engine::Tracks::Entry> clips;
    bool hasParticles = false;

    bool operator==(const PartLook&) const = default;
};

/// How a thing looks in one frame.
struct ThingLook {
    struct Part {
        PartLook look;
        float height; // its local scale
    };

    explicit ThingLook(const engine::Ref<engine::Object>& thing)
    {
        if (thing)
            Add(*thing);
    }

    /// Adds the objects that draw something, and their parents. False if there is none.
    bool Add(const engine::Object& object)
    {
        if (!object.IsActive())
            return false;
        const engine::Transform& transform = object.GetTransform();
        PartLook look{.position = transform.LocalPosition().XY(), .angles = transform.LocalAngles()};
        auto* renderer = object.Get<engine::Renderer>();
        bool draws = renderer && renderer->IsOn();
        if (draws) {
            look.color = renderer->GetColor();
            if (const auto* picture = renderer->As<engine::SpriteRenderer>())
                look.sprite = picture->GetSprite();
            if (const auto* particles = renderer->As<engine::ParticleSystem>())
                look.hasParticles = !particles->Particles().empty();
            if (auto* skeleton = renderer->As<engine::Skeleton>())
                for (const auto& [track, clip] : skeleton->Playing())
                    look.clips.push_back(skeleton->GetTracks().Current(track));
        }
        for (const engine::Object* child : object.Children())
            draws |= Add(*child);
        if (draws)
            parts[&object] = {std::move(look), transform.LocalScale().y};
        return draws;
    }

    /// The parts that look the same in both frames.
    std::set<const engine::Object*> UnchangedSince(const ThingLook& earlier) const
    {
        std::set<const engine::Object*> same;
        for (const auto& [object, part] : parts)
            if (const auto old = earlier.parts.find(object);
                old != earlier.parts.end() && old->second.look == part.look)
                same.insert(object);
        return same;
    }

    /// By enough to be seen.
    bool IsScaledSince(const ThingLook& earlier) const
    {
        return std::ranges::any_of(parts, [&](const auto& part) {
            const auto old = earlier.parts.find(part.first);
            return old != earlier.parts.end() && std::abs(part.second.height - old->second.height) > 0.015f;
        });
    }

    std::map<const engine::Object*, Part> parts;
    size_t roomItems = SavableItemLoader::LoadedItems().size(); // it may hand one out
    bool hasPanel = engine::Canvas::Under(engine::Screen::Size() / 2) != nullptr;
};

class EveryTapTest : public Playroom, public testing::WithParamInterface<std::string> {
protected:
    struct Answer {
        bool heard = false;
        bool bounced = false;
        bool didMore = false;

        bool Seen() const { return bounced || didMore; }
    };

    /// The item that the object is part of, or else its piece of furniture.
    static engine::Object& ThingOf(engine::Object& part)
    {
        if (const auto* item = part.GetInParents<ItemDraggable>())
            return item->GetObject();
        engine::Object* thing = &part;
        while (thing->Parent() && thing->Parent()->Parent())
            thing = thing->Parent();
        return *thing;
    }

    /// All that takes touches, hidden or not, without the ways out of the room: DoorWalkTest taps those.
    static std::vector<engine::Ref<ClickPointerEvents>> Targets()
    {
        std::vector<ClickPointerEvents*> targets = engine::FindAll<ClickPointerEvents>(true);
        for (auto* door : engine::FindAll<DoorSceneLoadController>())
            if (const auto* lock = door->As<LockedDoorSceneLoadController>(); !lock || !lock->IsLocked()) {
                const auto handle = FieldByName(engine::ValueOf(*door), "clickHandler").As<engine::Ref<ClickHandler>>();
                std::erase(targets, handle->PointerEvents());
            }
        for (const auto* elevator : engine::FindAll<ElevatorController>())
            for (const ElevatorFloorData& floor : elevator->Floors())
                std::erase(targets, floor.FloorButton->PointerEvents());
        return {targets.begin(), targets.end()};
    }

    static bool IsPersonOrLamp(const engine::Object& thing)
    {
        const auto* item = thing.Get<ItemBase>();
        return (item && item->IsAvatar()) || thing.Get<LightsSystem::LightController>();
    }

    /// Steps only until there is an answer. A part that was moving by itself answers by stopping.
    Answer TapAt(Vec2 point, const engine::Ref<engine::Object>& thing)
    {
        constexpr int kLeastFrames = 4, kMostFrames = 20;
        const ThingLook earlier(thing);
        Frames(1);
        const ThingLook before(thing);
        const auto resting = before.UnchangedSince(earlier);
        const Vec2 pixel = engine::Camera::Main()->WorldToScreen(point);
        ThingLook last = before;
        Answer answer;
        for (int frame = 0; frame < (answer.heard && answer.Seen() ? kLeastFrames : kMostFrames); ++frame) {
            if (frame < 2)
                (frame == 0 ? engine::Touches::Down : engine::Touches::Up)(0, pixel);
            Frames(1);
            ThingLook now(thing);
            answer.heard |= HasASoundJustBegun();
            answer.bounced |= now.IsScaledSince(before);
            answer.didMore |= now.UnchangedSince(last) != resting || now.parts.size() != before.parts.size() ||
                              now.roomItems != before.roomItems || now.hasPanel != before.hasPanel;
            last = std::move(now);
        }
        return answer;
    }
};

} // namespace

INSTANTIATE_TEST_SUITE_P(All, EveryTapTest, testing::ValuesIn(AllRooms()), [](const auto& room) { return room.param; });

TEST_P(EveryTapTest, IsSeenAndHeardAndFiveThingsDoMoreThanBounce)
{
    Start(GetParam());
    SuppressPrompts();
    const ErrorLog errors;
    Wait(1);
    int taps = 0;
    std::set<std::string> lively;
    engine::Ref<engine::Object> thing;
    for (const engine::Ref<ClickPointerEvents>& target : Targets()) {
        if (!target || !target->IsOn())
            continue;
        if (thing == &ThingOf(target->GetObject()))
            play->SlowFrames(3); // or it would still be answering the last tap
        const auto point = UncoveredPointOf(*target->Get<engine::Collider>());
        if (!point)
            continue;
        ++taps;
        SCOPED_TRACE(target->GetObject().Path());
        thing = ThingOf(target->GetObject());
        const std::string name = IsPersonOrLamp(*thing) ? "" : thing->Name();
        const bool isPaintedOn = target->Get<Drawing>(); // which PaintingTest looks at
        const Answer answer = TapAt(*point, thing);
        EXPECT_TRUE(answer.heard);
        EXPECT_TRUE(answer.Seen() || isPaintedOn);
        if (answer.didMore && !name.empty())
            lively.insert(name);
        HideOpenPanel();
    }
    EXPECT_GE(taps, 40);
    EXPECT_GE(lively.size(), 5u) << testing::PrintToString(lively);
    EXPECT_EQ(errors.Text(), "");
}
