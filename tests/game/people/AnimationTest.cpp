/*
 * Tests how a person's animations follow one another, who may play which, and what remains after a
 * room is left and entered again. The first fixture puts people on a stage, steps the clock and
 * reads the clip on a named track. The second runs whole rooms: its tests change a person, start
 * the room anew through Revisit and compare what they find. A person obtained before such a
 * restart belongs to the ended run, so the tests take the one that Revisit returns.
 */
#include "engine/reflection/Records.h"
#include "engine/render/SortingGroup.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/skeleton/Skeleton.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/animation/AvatarDataController.h"
#include "game/people/animation/data/AnimationConditionBase.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/PlacementReactionData.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/LetGo.h"
#include "tests/support/People.h"
#include "tests/support/Stage.h"
#include "tests/support/Town.h"

#include <fmt/format.h>

#include <stdexcept>

using engine::Vec2;
using testing::ElementsAre;
using testing::HasSubstr;
using namespace VidorudIvode;

namespace {

class AnimationTest : public People {
protected:
    using enum TrackName;

    /// A grown-up on the floor with that animation record.
    Person& Load(const std::string& record)
    {
        engine::Object& copy = engine::Copy(engine::Assets::Find<engine::Template>("Avatar")->Root(), Vec2{6, -9.6f});
        // The record goes into a fresh copy, so nothing but the record can bring an animation
        // back. Callers see the clips as they are half a second later.
        copy.GetInChildren<AvatarDataController>()->LoadComponentDataFromJSON(record);
        Step(0.5);
        return *copy.Get<Person>();
    }

    // Finds the first item named ChairLeft in the active scene and gives the place of its Seat
    // child without the depth. Without such a chair the result is a default vector, so callers
    // need a scene that has one.
    static Vec2 Seat()
    {
        for (const engine::Object* root : engine::Scenes::Active().Roots())
            for (const ItemBase* item : root->GetAllInChildren<ItemBase>())
                if (item->Name() == "ChairLeft")
                    return item->GetObject().FindChild("Seat")->GetTransform().Position().XY();
        return {};
    }
};

TEST_F(AnimationTest, AWholeBodyPoseWaitsForTheLongerOfTwoEndings)
{
    Person& person = Add();
    person.PlayAnimation(Animation("PoseSplit")); // ends in 0.6 s
    person.PlayAnimation(Animation("Flexing"));   // in 1 s
    Step(1);
    EXPECT_EQ(Clip(person, PoseUpper), "03pose_upper/flexing/flexing_loop");

    // The dance takes the whole body and must wait for both poses. After 0.9 s the ending of 0.6 s
    // is over but the one of 1 s is not, so the body track is still empty; after 1.1 s both are
    // over and the dance starts.
    person.PlayAnimation(Animation("Dance01"));
    Step(0.9);
    EXPECT_EQ(Clip(person, PoseUpper), "03pose_upper/flexing/flexing_end");
    EXPECT_EQ(Clip(person, PoseBody), "");
    Step(0.2);
    EXPECT_EQ(Clip(person, PoseBody), "04pose_body/dance/sway_start");
    // While the whole body dances, the upper and lower tracks must both be empty, or their poses
    // would mix with the dance.
    EXPECT_FALSE(person.IsAnimationActive(PoseUpper) || person.IsAnimationActive(PoseLower));
}

TEST_F(AnimationTest, AskedTwiceAPersonStartsAndStopsChattingAndSeatedKeepsStill)
{
    Person& person = Add();
    AnimationControllerExtensions::TryPlaySocialAnimation(person);
    Step(8); // several clips long
    EXPECT_THAT(Clip(person, Social), HasSubstr("social/"));
    EXPECT_THAT(Clip(person, PoseBody), HasSubstr("social_body/"));
    // The same call now finds the chat running and ends it, so it works as a switch.
    AnimationControllerExtensions::TryPlaySocialAnimation(person);
    Step(3);
    // Joining the two names checks both tracks at once, as the result is empty only if each of
    // them is.
    EXPECT_EQ(Clip(person, Social) + Clip(person, PoseBody), "");

    // On the chair the chat must run on the Social track alone. A body clip would disturb the
    // sitting pose, so that track stays empty and sit_loop goes on.
    Put(person, Seat());
    AnimationControllerExtensions::TryPlaySocialAnimation(person);
    Step(4);
    EXPECT_TRUE(person.IsSocialAnimationPlaying());
    EXPECT_EQ(Clip(person, PoseBody), "");
    EXPECT_EQ(Clip(person, PoseLower), "02pose_lower/sit/sit_loop");
}

TEST_F(AnimationTest, AToddlerRefusesWhatIsForGrownUps)
{
    Person& toddler = Add("Avatar_Toddler");
    AnimationData& flexing = Animation("Flexing");
    // The age category is set on the animation itself, so the refusal does not depend on how the
    // content defines Flexing.
    Stage::Field<AvatarAgeCategory>(flexing, "avatarAgeCategory") = AvatarAgeCategory::Adult;
    std::string heard;
    // The listener keeps a reference to the local string and overwrites it with each line, so only
    // the last line is left to compare. It is registered under the address of log and removed
    // under the same key before the string goes out of scope.
    engine::Log::OnLine().Add(&log, [&](const engine::LogLine& line) { heard = line.text; });
    EXPECT_FALSE(toddler.PlayAnimation(flexing));
    EXPECT_THAT(heard,
                HasSubstr("Animation 03pose_upper/flexing/flexing is not compatible with avatar age category Toddler"));
    engine::Log::OnLine().RemoveAll(&log);
    EXPECT_FALSE(toddler.IsAnimationActive(PoseUpper));
}

TEST_F(AnimationTest, ARecordReplaysKnownAnimationsAndADamagedOneNone)
{
    // The unknown animation stands first in the record, so the shrug plays only if reading goes on
    // after an entry that cannot be found.
    const AnimationInfo gone{.animationID = 12345, .trackName = PoseLower};
    Person& person = Load(engine::ToJson(AvatarData{.animationsInfo = {gone, AnimationInfo::Of(Animation("Shrug"))}}));
    EXPECT_EQ(Clip(person, PoseUpper), "03pose_upper/shrug/shrug_loop");

    // This text breaks off in the middle of a name. The person must still come up idle, and
    // sitting down afterwards shows that they can still start animations.
    Person& damaged = Load(R"({"animationsInfo": [{"anim)");
    EXPECT_EQ(Clip(damaged, Idle), "05miscellaneous/idle/idle_loop");
    Put(damaged, Seat());
    EXPECT_TRUE(damaged.IsAnimationActive(PoseLower));
}

TEST_F(AnimationTest, WhoeverIsSavedWhileLiftedFromASeatComesBackStanding)
{
    Person& person = Add();
    Put(person, Seat());
    Lift(person);
    // The record is taken in mid-air, between the seat and the floor. If it still held the sitting
    // pose, the person loaded from it would sit on nothing.
    const std::string record = AvatarDataController::Of(person.Avatar())->GetComponentDataJSON();
    EXPECT_EQ(Clip(Load(record), PoseLower), "");
}

TEST_F(AnimationTest, EveryoneSitsOnTheSeatWhateverTheirHeight)
{
    struct Case {
        const char* who;
        float height;
    };
    // The height is set before the person is seated, so sitting down has to allow for it: a
    // toddler at 1.5 and a grown-up at both 0 and 1.
    for (const Case& c : {Case{"Avatar_Toddler", 1.5f}, Case{"Avatar", 0}, Case{"Avatar", 1}}) {
        Person& person = Add(c.who);
        person.GetInChildren<AvatarHeightSavableComponent>()->SetHeightAlpha(c.height);
        Put(person, Seat());
        engine::Skeleton& figure = person.GetSkeleton();
        // The hips must end up between 0.2 and 0.6 above the seat for all three, so a figure that
        // sinks in or floats with its height fails.
        EXPECT_NEAR(figure.BonePosition(figure.Data()->FindBone("hips")).y - Seat().y, 0.4, 0.2) << c.who << c.height;
    }
}

TEST_F(AnimationTest, NoClipAnimatesWhatTheHeightClipControls)
{
    const engine::SkeletonData& data = *Add().GetSkeleton().Data();
    const auto height = data.FindClip(AvatarHeightController::HEIGHT_ALPHA_ANIMATION_NAME);
    const auto tallest = data.FindClip(AvatarHeightController::TALLEST_ANIMATION_NAME);
    for (const auto& clip : data.Clips())
        for (const auto& curve : clip->bones)
            for (const auto& taken : height->bones)
                EXPECT_FALSE(clip != height && clip != tallest && curve.bone == taken.bone &&
                             curve.value == taken.value)
                    << clip->name;
}

TEST_F(AnimationTest, AvailableAnimationsDependOnAgeStateAndConditions)
{
    // A condition that is never met, so that an animation carrying it must be missing from both
    // lists below.
    class ConditionNever final : public AnimationConditionBase {
        bool IsAvailable(ItemBase*, AnimationController&) const override { return false; }
    };
    ConditionNever never;
    AnimationSettingIsStylingItemAnimation worn;
    engine::Sprite picture(std::make_shared<engine::Texture>(engine::Image(1, 1, {})), {});
    AnimationData drink, sip, wear, rest, secret, fly;
    // Secret is left out on purpose: it gets no icon, which is what should keep it from the menu.
    for (AnimationData* animation : {&drink, &sip, &wear, &rest, &fly})
        Stage::Field<engine::Ref<engine::Sprite>>(*animation, "Icon") = picture;
    Stage::Field<AvatarAgeCategory>(sip, "avatarAgeCategory") = AvatarAgeCategory::Toddler;
    Stage::Field<std::vector<engine::Ref<AnimationSettingBase>>>(wear, "customSettings") = {worn};
    Stage::Field<std::vector<AvatarState>>(rest, "IncompatibleStates") = {AvatarState::Idle};
    Stage::Field<std::vector<engine::Ref<AnimationConditionBase>>>(fly, "animationConditions") = {never};

    Person& person = Add();
    ItemBase& thing = *person.Avatar().GetItemBase();
    // The animations are added in the order in which the lists below expect them, because
    // ElementsAre compares the order too.
    for (AnimationData* animation : {&drink, &sip, &wear, &rest, &secret, &fly})
        thing.TryAddSpecificAnimation(*animation);
    const auto available = [&](bool inMenu) {
        return ItemBaseAnimationsExtensions::GetAvailableAnimationsFromItem(thing, person, inMenu);
    };
    // Each animation but drink has one reason to be missing. Sip is for toddlers and fly has an
    // unmet condition, so both are absent from either list. Wear belongs to a styling item, rest
    // does not go with being idle and secret has no icon, so these three are left out only when
    // the menu asks.
    EXPECT_THAT(available(true), ElementsAre(&drink));
    EXPECT_THAT(available(false), ElementsAre(&drink, &wear, &rest, &secret));

    PlacementReactionData bath;
    bath.disabledAnimations = {wear};
    // Two ways of disabling are tried together: wear is named itself, while secret goes because it
    // is moved to the Emote track below. Drink and rest match neither and stay.
    bath.disabledAnimationsTracks = {TrackName::Emote};
    Stage::Field<TrackName>(secret, "TrackName") = TrackName::Emote;
    auto there = available(false);
    bath.RemoveUnavailableAnimations(there);
    EXPECT_THAT(there, ElementsAre(&drink, &rest));
}

class SavedPosesTest : public Town {
protected:
    /// Ends the run and begins the next.
    AnimationController& Revisit(const std::string& id, const std::string& room = "ParkAreaMain")
    {
        Start(room);
        Frames(10);
        for (engine::Object* root : engine::Scenes::Active().Roots())
            for (SavableAvatar* person : root->GetAllInChildren<SavableAvatar>())
                if (person->OriginalID() == id)
                    return *person->GetAnimationController();
        // The function returns a reference and has nothing to refer to when the person is absent,
        // so it throws, and the message names the person and the room.
        throw std::runtime_error(id + " is not in " + room);
    }
};

TEST_F(SavedPosesTest, APoseLastsUntilTheNextVisitAndAStoppedOneStaysAway)
{
    // The wave comes with the room on the first visit. The second visit must still show it, and
    // only there is it stopped, so the third can tell a saved stop from a pose that simply comes
    // back with the room.
    AnimationController& shipped = Revisit("Avatar_Lea");
    ASSERT_TRUE(shipped.IsAnimationActive(AnimationName::PoseWave));
    Frames(60);

    AnimationController& waving = Revisit("Avatar_Lea");
    ASSERT_TRUE(waving.IsAnimationActive(AnimationName::PoseWave));
    waving.StopAnimation(TrackName::PoseUpper, true);
    Frames(60);

    EXPECT_FALSE(Revisit("Avatar_Lea").IsAnimationActive(TrackName::PoseUpper));
}

TEST_F(SavedPosesTest, WhatPeopleGoOnDoingIsSilentUntilTheyArePickedUp)
{
    const auto isPouringHeard = [this] {
        // The sounds are read before each single frame, for up to 240 frames, because a short
        // sound between two distant readings would be missed. The search ends as soon as the
        // pouring is heard.
        for (int frame = 0; frame < 240; ++frame, Frames(1))
            if ((*play)("sounds").text.find("SFX_WaterCanPour") != std::string::npos)
                return true;
        return false;
    };
    auto& person = *Revisit("Avatar_Pablo", "VerurEvezStaffRoom").Get<ItemDraggable>();
    EXPECT_FALSE(isPouringHeard());
    // Picking the person up and setting them down again is what lets the animation make its sound;
    // until then the resumed pouring has to be silent for the whole search.
    person.EnterDraggingState();
    Frames(30);
    person.ExitDraggingState();
    EXPECT_TRUE(isPouringHeard());
}

TEST_F(SavedPosesTest, AMusicianPlaysOnInTheSamePoseAndPlace)
{
    struct Case {
        const char* where;
        AnimationName pose;
    };
    // Describes a person in strings: state, active animations, place and the drawing order of the
    // guitar. Strings can be compared after the person they describe has gone with the ended run.
    // The 60 frames let movement settle first, and the place is rounded to one decimal so that
    // tiny differences do not matter.
    const auto look = [this](const AnimationController& person) {
        Frames(60);
        std::vector<std::string> seen{std::string(engine::NameOf(person.GetAvatarState()))};
        for (const auto& active : person.GetActiveAnimations())
            seen.emplace_back(active->Name());
        const engine::Vec3 at = person.GetTransform().Position();
        seen.push_back(fmt::format("at {:.1f} {:.1f}", at.x, at.y));
        const auto& guitar = *person.Hands().RightHandSortingGroup()->Get<engine::SortingGroup>();
        seen.push_back(fmt::format("guitar at {}", guitar.Order()));
        return seen;
    };
    // An empty place stands for the floor. None asks for no pose at all, so the guitar is then
    // played standing; the chair and the bed bring their own pose.
    for (const auto& [where, pose] :
         {Case{"", AnimationName::None}, Case{"", AnimationName::SittingCrossLeggedLower},
          Case{"ChairLeft", AnimationName::PoseSit}, Case{"Bed", AnimationName::PoseLayingInBed}}) {
        AnimationController& person = Revisit("Avatar_Eva", "HomeAreaMain");
        const engine::Vec2 at =
            *where ? Find(where).FindChild("Seat")->GetTransform().Position().XY() : engine::Vec2{0, -10};
        LetGoAt(*person.Get<ItemDraggable>(), at);
        // Whatever the person held from before is dropped, so the right hand is free for the
        // guitar and nothing else adds to the description.
        person.Hands().DropHeldItems();
        Frames(90);
        // Only the floor poses have to be asked for. On the chair or bed the pose comes from the
        // place, and playing it here would hide a failure of that.
        if (!*where && pose != AnimationName::None)
            person.PlayAnimation(pose, TrackName::PoseLower);
        const auto& guitar = *engine::Assets::Find<engine::Template>("I_5760_0_AcousticGuitar");
        person.Hands().AddItemToHand(*engine::Copy(guitar.Root()).Get<ItemDraggable>(), AnimatedBodyPart::RightArm);

        // Taken before the room restarts, so the expectation is fixed while this run still exists.
        // The two checks after it make sure that the guitar and the pose really were active and
        // that two empty descriptions are not compared.
        const auto before = look(person);
        EXPECT_TRUE(pose == AnimationName::None || person.IsAnimationActive(pose)) << engine::NameOf(pose);
        EXPECT_TRUE(person.IsAnimationActive(AnimationName::PlayingAcousticGuitar)) << engine::NameOf(pose);
        EXPECT_EQ(look(Revisit("Avatar_Eva", "HomeAreaMain")), before);
    }
}

TEST_F(SavedPosesTest, AMoodThatMovesTheArmsLeavesTheChildOnThemOnTheNextVisit)
{
    ItemDraggable& child = *Revisit("Avatar_Leo", "HomeAreaMain").Get<ItemDraggable>();
    // Searches the room that is already open for the second person. Another Revisit would begin a
    // new run, and the child found above would no longer belong to it.
    for (engine::Object* root : engine::Scenes::Active().Roots())
        for (SavableAvatar* eva : root->GetAllInChildren<SavableAvatar>())
            if (eva->OriginalID() == "Avatar_Eva") {
                child.StartInteractionFromOutside(*eva->ItemController()->GetHandPlacement(AnimatedBodyPart::RightArm));
                Frames(90);
                // The mood comes only after 90 frames, when the child is already on the arms, so
                // that the arm movement meets a child in place.
                eva->GetAnimationController()->PlayAnimation(AnimationName::EmotionTeasing, TrackName::Emote);
            }
    Frames(30);
    // The child must be held before the visit ends, or the last check would say nothing about the
    // return.
    ASSERT_TRUE(child.GetParentContainer());
    EXPECT_TRUE(Revisit("Avatar_Leo", "HomeAreaMain").Get<ItemDraggable>()->GetParentContainer());
}

TEST_F(SavedPosesTest, WhoeverComesBackHoldsTheSameAndDoesTheSame)
{
    struct Case {
        const char *place, *right, *left;
        bool carriesChild = false;
        bool isStopped = false;
    };
    using enum AnimatedBodyPart;
    // Collects the active animations and the instance IDs of the held items, right hand first. The
    // IDs tell the same item from another of its kind, so a book replaced by a new copy would show
    // up as a difference.
    const auto look = [this](const AnimationController& person) {
        Frames(90);
        std::vector<std::string> seen;
        for (const auto& active : person.GetActiveAnimations())
            seen.emplace_back(active->Name());
        for (const AnimatedBodyPart hand : {RightArm, LeftArm})
            if (ItemDraggable* held = person.Hands().GetItemFromHand(hand, AnimationName::None))
                seen.push_back(held->InstanceID());
        return seen;
    };
    AnimationController* person = &Revisit("Avatar_Lea");
    // The flags default to false, so a short row means that nobody is carried and nothing is
    // stopped. The book and the trampoline are each tried with a child, without one and stopped,
    // because a stopped item animation must not come back while a running one must.
    for (const Case& c :
         {Case{"", "", "I_300_0_Book", true}, Case{"", "", "I_300_0_Book"}, Case{"", "", "I_300_0_Book", false, true},
          Case{"", "I_5760_0_AcousticGuitar", "I_130_0_Apple"}, Case{"Trampoline/Top", "", "", true},
          Case{"Trampoline/Top", "", ""}, Case{"Trampoline/Top", "", "", false, true},
          Case{"BobaTruck/Helper", "", "", true}, Case{"BobaTruck/Helper", "", "I_300_0_Book"}}) {
        SCOPED_TRACE(fmt::format("{} {} {} {} {}", c.place, c.right, c.left, c.carriesChild, c.isStopped));
        // The person comes from the visit that ended the previous row and may still hold its
        // items, so these are put down away from the spot used next.
        for (ItemBase* held : person->Hands().GetHeldItems())
            held->As<ItemDraggable>()->FindPlacementAtTargetPos({-8, -8}, {-8, -8});
        auto& body = *person->Get<ItemDraggable>();
        // Moves the person back to the floor, off the trampoline or truck of an earlier row, so
        // that each row begins from the same place.
        body.FindPlacementAtTargetPos({0, -10}, {0, -10});
        Frames(90);
        if (const std::string_view place = c.place; !place.empty()) {
            // Splits the place into an object and its child: in "Trampoline/Top" the slash is at
            // index 10, which gives "Trampoline" and "Top". A place in the table therefore needs a
            // slash.
            const size_t slash = place.find('/');
            const engine::Object& spot =
                *Find(std::string(place.substr(0, slash))).FindChild(std::string(place.substr(slash + 1)));
            spot.GetInChildren<PlacementBase>()->StartAction(body);
            Frames(90);
            // The place must have started its animation on the Item track. Without it the
            // comparison between the visits would prove nothing about that place.
            ASSERT_TRUE(person->IsAnimationActive(TrackName::Item));
        }
        for (const auto& [name, hand] : {std::pair(c.right, RightArm), {c.left, LeftArm}})
            if (*name)
                person->Hands().AddItemToHand(
                    *engine::Copy(engine::Assets::Find<engine::Template>(name)->Root()).Get<ItemDraggable>(), hand);
        Frames(60);
        // The child is added last, after the items and the place are in effect, so the animations
        // already running have to cope with it.
        if (c.carriesChild)
            SavableItemLoader::GetItemByID("Avatar_Kai")
                ->Get<ItemDraggable>()
                ->StartInteractionFromOutside(*person->Hands().GetHandPlacement(RightArm));
        Frames(90);
        ASSERT_EQ(person->Hands().HasToddler(), c.carriesChild);
        // The stop comes after everything is set up. The 90 frames in look then let the ending
        // play out, and the next visit must not start the animation again.
        if (c.isStopped)
            person->StopAnimation(TrackName::Item, true);

        const auto before = look(*person);
        person = &Revisit("Avatar_Lea");
        EXPECT_EQ(look(*person), before);
    }
}

TEST_F(SavedPosesTest, ACashierDoesNotResumeWhatTheCheckoutInterrupted)
{
    AnimationController* cashier = &Revisit("Avatar_Fay", "ZudUveRavazoMain");
    LetGoAt(*SavableItemLoader::GetItemByID("Avatar_Dan")->Get<ItemDraggable>(), {-20, -10}); // makes room
    // The cashier gets two things for the checkout to interrupt: a lower body pose and the
    // brushing that goes with the toothbrush in the left hand.
    cashier->PlayAnimation(AnimationName::SittingCrossLeggedLower, TrackName::PoseLower);
    cashier->Hands().AddItemToHand(
        *engine::Copy(engine::Assets::Find<engine::Template>("I_342_0_Toothbrush")->Root()).Get<ItemDraggable>(),
        AnimatedBodyPart::LeftArm);
    Frames(60);
    ASSERT_TRUE(cashier->IsAnimationActive(AnimationName::ItemBrushingTeeth));

    // The drag begins before the checkout takes over, as it would if the cashier were carried
    // there, so the running animations are interrupted and not ended normally.
    cashier->OnDragStart();
    Find("Checkout").FindChild("Behind")->GetInChildren<PlacementBase>()->StartAction(*cashier->Get<ItemDraggable>());
    Frames(90);
    ASSERT_EQ(cashier->GetAvatarState(), AvatarState::CheckoutConveyer);
    // Something must really be paused at this point. Otherwise the later visit would have nothing
    // it could wrongly resume, and the test would pass for no reason.
    ASSERT_FALSE(cashier->GetPausedAnimations().empty());

    cashier = &Revisit("Avatar_Fay", "ZudUveRavazoMain");
    Frames(60);
    EXPECT_EQ(cashier->GetAvatarState(), AvatarState::CheckoutConveyer);
    // The checkout state comes back, but neither of the two interrupted animations does.
    EXPECT_FALSE(cashier->IsAnimationActive(TrackName::PoseLower));
    EXPECT_FALSE(cashier->IsAnimationActive(AnimationName::ItemBrushingTeeth));
}

TEST_F(SavedPosesTest, AHeldHenLaysOneEggAndNoneOnTheNextVisit)
{
    // Lets 180 frames pass before it counts, so each call also gives the hen time to lay. Names
    // are compared by their beginning, so a suffix after the item's name does not matter, and each
    // match adds 1.
    const auto countEggs = [this] {
        Frames(180);
        size_t eggs = 0;
        for (engine::Object* root : engine::Scenes::Active().Roots())
            for (ItemDraggable* item : root->GetAllInChildren<ItemDraggable>())
                eggs += item->GetObject().Name().starts_with("I_121_0_Egg");
        return eggs;
    };
    AvatarItemsController& hands = Revisit("Avatar_Eva", "HomeAreaMain").Hands();
    // The hands are emptied before the first count, so that the eggs already in the room are the
    // baseline and only the hen below can add one.
    hands.DropHeldItems();
    const size_t before = countEggs();
    const auto& hen = *engine::Assets::Find<engine::Template>("I_2028_0_Hen");
    hands.AddItemToHand(*engine::Copy(hen.Root()).Get<ItemDraggable>(), AnimatedBodyPart::LeftArm);
    ASSERT_EQ(countEggs(), before + 1);
    // The new visit gets its own 180 frames in the count below. The total must remain one above
    // the baseline: the laid egg is still there and the hen, held again, adds no second one.
    Revisit("Avatar_Eva", "HomeAreaMain");
    EXPECT_EQ(countEggs(), before + 1);
}

} // namespace
