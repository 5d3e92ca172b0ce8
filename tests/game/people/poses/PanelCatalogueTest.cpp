/*
 * Plays the idle-state emotes and poses of two kinds of avatar one after another, and checks that
 * stopping each one brings the body back to how it looked at rest. A look is a map from slots to
 * sprite names and from body parts to draw orders, so two looks can be compared as a whole and a
 * failure shows the entry that differs.
 */
#include "engine/render/SortingGroup.h"
#include "engine/render/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "tests/support/People.h"

#include <map>

using namespace VidorudIvode;

namespace {

/// What every slot shows, but for its motion, and the draw order of every part of the body.
std::map<std::string, std::string> LookOf(const AnimationController& person)
{
    std::map<std::string, std::string> look;
    engine::Skeleton& skeleton = person.GetSkeleton();
    int index = 0;
    for (const engine::Slot& slot : skeleton.Data()->Slots()) {
        // The index counts along with the slots, so it has to advance for each of them, also for a
        // slot that shows nothing and is stored with an empty name.
        const auto& shown = skeleton.ShownBy(index++).attachment;
        look[slot.name] = shown && shown->sprite ? shown->sprite->Name() : "";
    }
    for (int part = 0; const auto& group : person.Events().SkeletonPartsSortingGroups())
        look["part " + std::to_string(part++)] = std::to_string(group->Order());
    return look;
}

class PanelCatalogueTest : public People {};

TEST_F(PanelCatalogueTest, EachFaceAndPoseOfThePanelShowsAndLeavesNothingBehind)
{
    for (const char* kind : {"Avatar", "Avatar_Toddler"}) {
        AnimationController& person = Add(kind);
        Step(0.5);
        const auto before = LookOf(person);
        for (const AnimationCategory category : {AnimationCategory::Emote, AnimationCategory::Pose})
            for (const auto& animation : person.GetAnimationsData().GetAnimations(category, AvatarState::Idle)) {
                if (animation->Name() == "Leap")
                    continue; // a toddler's leap may end in somebody's arms
                person.PlayAnimation(*animation);
                Step(0.6);
                EXPECT_TRUE(person.IsAnimationActive(*animation)) << kind << " " << animation->Name();
                // A pose may move the body and keep its sprites, and the look does not record
                // motion, so only an emote has to change it.
                if (category == AnimationCategory::Emote)
                    EXPECT_NE(LookOf(person), before) << kind << " " << animation->Name();
                person.StopAnimation(*animation, true);
                Step(1.2);
                EXPECT_EQ(LookOf(person), before) << kind << " " << animation->Name();
                EXPECT_FALSE(person.IsAnyPoseAnimationActive(true)) << kind << " " << animation->Name();
            }
    }
    EXPECT_EQ(log.Text(), "");
}

} // namespace
