/*
 * Taps the touchable things of each room and the buttons of the interface, and checks that each
 * tap is answered by a sound and by something to see. TapAt does this for both test classes: it
 * takes a ThingLook in each frame and compares them, so that a change of scale counts as a bounce,
 * while a changed part, a new item or an opened panel counts as doing more. EveryTapTest also
 * collects by name the fixed things that only bounce, and EveryButtonTest first taps its way to a
 * listed screen in a new game.
 */
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/FindAll.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/UiText.h"
#include "game/doors/ElevatorController.h"
#include "game/doors/LockedDoorSceneLoadController.h"
#include "game/hints/NewTagIndicator.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/looks/LightController.h"
#include "game/map/SunController.h"
#include "game/map/TitleButtons.h"
#include "game/map/reset/ResetAreaButton.h"
#include "game/map/reset/ResetDataController.h"
#include "game/placement/OverlapInteraction.h"
#include "game/puzzles/painting/Drawing.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/VolumeUIButton.h"
#include "game/widgets/buttons/PressRelay.h"
#include "game/widgets/buttons/SpriteButton.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Finger.h"
#include "tests/support/NoPrompts.h"
#include "tests/support/Playroom.h"
#include "tests/support/Taps.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <optional>
#include <ostream>
#include <regex>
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
    std::string text;
    std::vector<engine::Tracks::Entry> clips;
    bool hasParticles = false;

    // Compares each field, the sprite by its address. A field added above therefore counts as a
    // sign of change without further code.
    bool operator==(const PartLook&) const = default;
};

/// How a thing looks in one frame.
struct ThingLook {
    struct Part {
        // The scale is kept out of the look, so that a bounce alone does not make a part count as
        // changed in UnchangedSince.
        PartLook look;
        float height; // its local scale
    };

    explicit ThingLook(const engine::Ref<engine::Object>& thing)
    {
        // A thing that has been destroyed gives a look without parts. TapAt sees their number drop
        // and counts that as an answer.
        if (thing)
            Add(*thing);
    }

    /// Adds the objects that draw something, and their parents. False if there is none.
    bool Add(const engine::Object& object)
    {
        // Leaves out the whole branch below as well, so hiding an object shows as missing parts.
        if (!object.IsActive())
            return false;
        const engine::Transform& transform = object.GetTransform();
        // Local values, so that a part that is merely carried along by its parent does not count
        // as changed itself.
        PartLook look{.position = transform.LocalPosition().XY(), .angles = transform.LocalAngles()};
        auto* renderer = object.Get<engine::Renderer>();
        bool draws = renderer && renderer->IsOn();
        if (draws) {
            look.color = renderer->GetColor();
            if (const auto* picture = renderer->As<engine::SpriteRenderer>())
                look.sprite = picture->GetSprite();
            if (const auto* image = renderer->As<engine::UiImage>())
                look.sprite = image->GetSprite();
            if (const auto* label = renderer->As<engine::UiText>())
                look.text = label->GetText();
            // Only whether there are any particles; their number and places can change in each
            // frame without a tap.
            if (const auto* particles = renderer->As<engine::ParticleSystem>())
                look.hasParticles = !particles->Particles().empty();
            // A skeleton that starts another clip has changed its look, even if no object has
            // moved.
            if (auto* skeleton = renderer->As<engine::Skeleton>())
                for (const auto& [track, clip] : skeleton->Playing())
                    look.clips.push_back(skeleton->GetTracks().Current(track));
        }
        // The operator |= calls Add for each child, even when draws is already true; with || the
        // remaining children would never be recorded.
        for (const engine::Object* child : object.Children())
            draws |= Add(*child);
        // A parent that draws nothing itself is kept if something below it draws, because moving
        // or scaling it changes what is seen.
        if (draws)
            parts[&object] = {std::move(look), transform.LocalScale().y};
        return draws;
    }

    /// The parts that look the same in both frames.
    std::set<const engine::Object*> UnchangedSince(const ThingLook& earlier) const
    {
        // A part that is missing from either frame is left out, so a resting part that vanishes
        // makes this set smaller.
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
        // Only the vertical scale is compared, and only for parts present in both frames: from 1
        // to 1.01 is ignored, from 1 to 1.02 counts.
        return std::ranges::any_of(parts, [&](const auto& part) {
            const auto old = earlier.parts.find(part.first);
            return old != earlier.parts.end() && std::abs(part.second.height - old->second.height) > 0.015f;
        });
    }

    std::map<const engine::Object*, Part> parts;
    // This count and the next belong to the whole room, not to the thing, and are taken at the
    // moment the look is made.
    size_t roomItems = SavableItemLoader::LoadedItems().size(); // it may hand one out
    bool hasPanel = engine::Canvas::Under(engine::Screen::Size() / 2) != nullptr;
};

class Tapping : public Playroom {
protected:
    struct Answer {
        bool heard = false;
        bool bounced = false;
        bool didMore = false;

        bool Seen() const { return bounced || didMore; }
    };

    /// Steps only until there is an answer. A part that was moving by itself answers by stopping.
    Answer TapAt(const std::function<Vec2()>& aim, const engine::Ref<engine::Object>& thing)
    {
        constexpr int kLeastFrames = 4, kMostFrames = 20;
        const ThingLook earlier(thing);
        Frames(1);
        const ThingLook before(thing);
        // The parts that stay the same between two frames without a touch. Whatever moves by
        // itself is not among them and so is not mistaken for an answer.
        const auto resting = before.UnchangedSince(earlier);
        const Vec2 pixel = aim(); // only now: the camera may be moving
        // The release lands 12 pixels beside the press, as a real finger slips, and must still
        // make a tap.
        const Vec2 slip{12, 0};
        ThingLook last = before;
        Answer answer;
        // The limit is worked out anew in each round: 20 frames while a sound or a visible answer
        // is still missing, 4 once both are there. An answer complete after the first frame is
        // still watched for four, which include the release; one complete after the tenth ends the
        // loop at once.
        for (int frame = 0; frame < (answer.heard && answer.Seen() ? kLeastFrames : kMostFrames); ++frame) {
            if (frame < 2)
                frame == 0 ? engine::Touches::Down(0, pixel) : engine::Touches::Up(0, pixel + slip);
            Frames(1);
            ThingLook now(thing);
            answer.heard |= HasASoundJustBegun();
            answer.bounced |= now.IsScaledSince(before);
            // Each frame is compared with the one before it. A resting part that changes drops out
            // of the unchanged set, and a moving one that stops joins it; either way the set
            // differs from the one before the tap. Items and panels are compared with the state
            // before the tap instead.
            answer.didMore |= now.UnchangedSince(last) != resting || now.parts.size() != before.parts.size() ||
                              now.roomItems != before.roomItems || now.hasPanel != before.hasPanel;
            last = std::move(now);
        }
        return answer;
    }
};

/// Fixed things that may answer a tap by a bounce alone. Nobody expects more of the first; the others answer to
/// something else: balls, spray paint, a torch, the alarm.
const std::regex kPromisesNothing(
    "(Big|Crooked|Small)?(Plant|Palm|Fig|Fern|Oak|Willow|Tree|Planter|Windsock|WaterTower|Skeleton|Armour|Bat|Spider|"
    "Fish|Bees|Clock|BathMat|Doormat|Mirror|StandingMirror|FamilyPhotos|HeightChart|Oars|Rainbow|Portrait|"
    "SecurityCamera|RoofBeacon|[A-Za-z]*Window|[A-Za-z]*Rug).*|Hoop|GraffitiBoard|ImpBurrow|SecurityAlarm");

// Runs once for each room in AllRooms and taps that room's targets one after another in the same
// game, so later taps meet whatever earlier ones have changed.
class EveryTapTest : public Tapping, public testing::WithParamInterface<std::string> {
protected:
    /// The item that the object is part of, or else its piece of furniture.
    static engine::Object& ThingOf(engine::Object& part)
    {
        if (const auto* item = part.GetInParents<ItemDraggable>())
            return item->GetObject();
        // Climbs to the object just below the root: for a knob at Room/Cupboard/Knob that is
        // Cupboard. A root, or a root's own child, is returned as it is.
        engine::Object* thing = &part;
        while (thing->Parent() && thing->Parent()->Parent())
            thing = thing->Parent();
        return *thing;
    }

    /// All that takes touches, hidden or not, without the ways out of the room: DoorWalkTest taps those.
    static std::vector<engine::Ref<ClickPointerEvents>> Targets()
    {
        std::vector<ClickPointerEvents*> targets = engine::FindAll<ClickPointerEvents>(true);
        // A door that is still locked stays among the targets; only doors that are open now count
        // as ways out.
        for (auto* door : engine::FindAll<DoorSceneLoadController>())
            if (const auto* lock = door->As<LockedDoorSceneLoadController>(); !lock || !lock->IsLocked()) {
                const auto handle = FieldByName(engine::ValueOf(*door), "clickHandler").As<engine::Ref<ClickHandler>>();
                std::erase(targets, handle->PointerEvents());
            }
        for (const auto* elevator : engine::FindAll<ElevatorController>())
            for (const ElevatorFloorData& floor : elevator->Floors())
                std::erase(targets, floor.FloorButton->PointerEvents());
        // Handed out as references instead of pointers, because a tap may destroy a target whose
        // turn is still to come. The test skips those that are gone.
        return {targets.begin(), targets.end()};
    }

    /// Takes something, or reacts to what is held there.
    static bool ReceivesThings(const engine::Object& thing)
    {
        return !thing.GetAllInChildren<OverlapInteraction>(true).empty();
    }

    static bool IsPersonOrLamp(const engine::Object& thing)
    {
        // Such things get no name in the test, so they count neither as lively nor as still. Taps
        // on them must be seen and heard all the same.
        const auto* item = thing.Get<ItemBase>();
        return (item && item->IsAvatar()) || thing.Get<LightsSystem::LightController>();
    }
};

/// A screen of the interface, and the objects that are tapped to get there.
struct InterfaceScreen {
    // Becomes part of the test's name, so it must be unique and made of letters and digits.
    std::string name;
    std::string scene;
    std::vector<std::string> way; // each the end of an object's path
};

// GoogleTest finds this function by its name and uses it to print the parameter, which it would
// otherwise show as raw bytes.
void PrintTo(const InterfaceScreen& screen, std::ostream* out) { *out << screen.name; }

class EveryButtonTest : public Tapping, public testing::WithParamInterface<InterfaceScreen> {
protected:
    /// In a new game.
    void Open()
    {
        Quit();
        at += "+";
        Start(GetParam().scene);
        SuppressPrompts();
        play->SlowFrames(6);
        for (const std::string& step : GetParam().way) {
            // Searched anew for each step, because the tap before may have created the object. The
            // slash makes the last name match as a whole: a step Gear does not match an object
            // called BigGear.
            const auto all = engine::FindAll<engine::Component>();
            const auto found = std::ranges::find_if(
                all, [&](const engine::Component* part) { return part->GetObject().Path().ends_with("/" + step); });
            ASSERT_NE(found, all.end()) << step;
            Finger(*play).Tap((*found)->GetObject());
            play->SlowFrames(step == "StartButton" ? 18 : 6); // the builders finish the gift shop first
        }
    }

    /// A pixel at which a touch reaches the button.
    static std::optional<Vec2> PixelOn(const engine::Object& button)
    {
        const bool isWidget = button.Get<engine::UiRect>();
        const Vec2 middle = Finger::PixelOf(button);
        // The second pixel, near the edge of the screen, helps widgets only: the condition below
        // accepts an object of the room at its middle or not at all.
        for (const Vec2 pixel : {middle, Vec2{middle.x, 8}}) { // a backdrop is covered in the middle
            const engine::Object* top = engine::Canvas::Under(pixel);
            // A touch often lands on a label or picture inside a button, so the search climbs from
            // there to the nearest button, which may turn out to be a different one lying on top.
            while (top && top != &button && !IsButton(*top))
                top = top->Parent();
            // A widget must be the first button met on that climb. An object of the room must have
            // no widget over it at all.
            if (engine::Rect{{}, engine::Screen::Size()}.Contains(pixel) &&
                (isWidget ? top == &button : !engine::Canvas::Under(pixel) && pixel == middle))
                return pixel;
        }
        return std::nullopt;
    }

    static bool IsButton(const engine::Object& object)
    {
        // A control is judged here alone: one that is switched off is no button, even if the
        // object also has one of the parts asked for below.
        if (const auto* control = object.Get<engine::Control>())
            return control->IsOn() && control->IsInteractable() && !object.Get<HoldForParents>() &&
                   !object.Get<SoundSystem::VolumeUIButton>(); // one ignores taps, the other mutes
        if (object.Get<ResetAreaButton>())
            return !ResetDataController::Instance()->IsPopupActive();
        // A sprite button that also has ClickPointerEvents is left out here, as that is the part
        // by which EveryTapTest finds its targets.
        return object.Get<PressRelay>() || object.Get<MainMap::SunController>() || object.Get<NewTagIndicator>() ||
               (object.Get<SpriteButton>() && !object.Get<ClickPointerEvents>());
    }

    /// Those within reach, by path: of like buttons side by side, only the last.
    static std::map<std::string, engine::Object*> Buttons()
    {
        // Keyed by path, so that a button can be found again after Open has built the screen anew.
        // Digits are dropped: List/Cell1 and List/Cell2 share the key List/Cell, and the second
        // replaces the first.
        std::map<std::string, engine::Object*> buttons;
        for (engine::Component* part : engine::FindAll<engine::Component>())
            if (engine::Object& object = part->GetObject(); IsButton(object) && PixelOn(object))
                buttons[std::regex_replace(object.Path(), kNumbers, "")] = &object;
        return buttons;
    }

    static inline const std::regex kNumbers{"[0-9]+"};
};

} // namespace

INSTANTIATE_TEST_SUITE_P(All, EveryTapTest, testing::ValuesIn(AllRooms()), [](const auto& room) { return room.param; });

TEST_P(EveryTapTest, IsSeenAndHeardAndFixedThingsKeepTheirPromises)
{
    Start(GetParam());
    SuppressPrompts();
    const ErrorLog errors;
    Wait(1);
    int taps = 0;
    std::set<std::string> lively, still; // the latter: fixed, and neither lively nor there to put things on
    engine::Ref<engine::Object> thing;
    for (const engine::Ref<ClickPointerEvents>& target : Targets()) {
        if (!target || !target->IsOn())
            continue;
        if (thing && target->GetObject().IsUnder(*thing))
            play->SlowFrames(3); // it, or whoever holds it, would still be answering the last tap
        // A target with no free point is skipped and not counted, so the minimum of 40 below holds
        // for taps that were really made.
        const auto point = UncoveredPointOf(*target->Get<engine::Collider>());
        if (!point)
            continue;
        ++taps;
        SCOPED_TRACE(target->GetObject().Path());
        thing = ThingOf(target->GetObject());
        const std::string name = IsPersonOrLamp(*thing) ? "" : thing->Name();
        const bool isPaintedOn = target->Get<Drawing>(); // which PaintingTest looks at
        // The expression has to match the whole name: SmallPlant2 is excused because its
        // alternative ends in .*, while Hoop is excused under exactly that name. Movable things
        // and those that take others are never put on the list.
        if (!name.empty() && !thing->Get<ItemDraggable>() && !ReceivesThings(*thing) &&
            !std::regex_match(name, kPromisesNothing))
            still.insert(name);
        const size_t items = SavableItemLoader::LoadedItems().size();
        const Answer answer = TapAt([&] { return engine::Camera::Main()->WorldToScreen(*point); }, thing);
        EXPECT_TRUE(answer.heard);
        EXPECT_TRUE(answer.Seen() || isPaintedOn);
        if (SavableItemLoader::LoadedItems().size() > items)
            play->SlowFrames(3); // what it handed out flies past its neighbours
        if (answer.didMore && !name.empty())
            lively.insert(name);
        // A panel left open could cover the next targets, and the next panel would go unnoticed,
        // since TapAt only sees a change from closed to open or back.
        HideOpenPanel();
    }
    EXPECT_GE(taps, 40) << "Add furniture and things to touch";
    EXPECT_GE(lively.size(), 5u) << "Add furniture that does more than bounce; so far: "
                                 << testing::PrintToString(lively);
    // Compared by name, so one lively part, or one lively piece among several of the same name,
    // speaks for all of them.
    for (const std::string& name : lively)
        still.erase(name);
    EXPECT_EQ(still, std::set<std::string>()) << "These only bounce: let them do more (docs/rooms.md)";
    EXPECT_EQ(errors.Text(), "");
}

// Each row names a screen, the scene to start in and the taps that lead there, in order:
// ResetQuestion taps StartButton, then the reset button, then ResetAllButton. An empty list means
// that the scene shows the screen at once.
INSTANTIATE_TEST_SUITE_P(
    All, EveryButtonTest,
    testing::ValuesIn(std::vector<InterfaceScreen>{
        {"Title", "MainMap", {}},
        {"Map", "MainMap", {"StartButton"}},
        {"Newspaper", "MainMap", {"StartButton", "NewsButton"}},
        {"ResetMode", "MainMap", {"StartButton", "MapInterface/ResetButton"}},
        {"ResetQuestion", "MainMap", {"StartButton", "MapInterface/ResetButton", "ResetAllButton"}},
        {"ClearQuestion", "MainMap", {"ClearButton"}},
        {"Settings", "ZudUveRavazoFreezer", {"Gear"}},
        {"AvatarBar", "ZudUveRavazoFreezer", {"BarButton"}},
        {"Poses", "ZudUveRavazoFreezer", {"Avatar (copy)", "Bar/Emote"}},
        {"Lock", "GlamStorageRoom", {"RibbonLocker/Lock/Touch"}},
        {"Menu", "VerurEvezMain", {"MenuBoard"}},
        {"Home", "HomeAreaMain", {}},
        {"Catalogue", "HomeAreaMain", {"Decorate", "Tabs/Livingroom"}},
        {"Piece", "HomeAreaMain", {"Decorate", "Tabs/Livingroom", "DecorCell (copy)"}},
        {"AvatarSelection", "AvatarSelection", {}},
        {"DressUp", "AvatarSelection", {"New", "Tabs/Tops"}},
        {"Height", "AvatarSelection", {"New", "Height/Button"}},
    }),
    [](const auto& screen) { return screen.param.name; });

TEST_P(EveryButtonTest, IsSeenAndHeard)
{
    ASSERT_NO_FATAL_FAILURE(Open());
    // Only the paths of this first map are used later. Its pointers may be stale once a tap has
    // led elsewhere, so each button is fetched again by its path.
    const std::map<std::string, engine::Object*> all = Buttons();
    EXPECT_FALSE(all.empty());
    for (const auto& [path, first] : all) {
        SCOPED_TRACE(path);
        if (!Buttons().contains(path) || ScenesManagement::Instance()->IsLoading())
            Open(); // an earlier tap has led elsewhere
        engine::Object& button = *Buttons().at(path);
        // For a widget the whole tree up to its root is watched, since the answer may show beside
        // the button. An object of the room is watched by itself.
        engine::Object* root = &button;
        while (root->Parent() && button.Get<engine::UiRect>())
            root = root->Parent();
        const Answer answer = TapAt([&] { return PixelOn(button).value(); }, *root);
        EXPECT_TRUE(answer.heard);
        EXPECT_TRUE(answer.Seen());
        play->SlowFrames(3);
    }
}
