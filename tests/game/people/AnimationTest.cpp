#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/animation/data/AnimationConditionBase.h"
#include "game/placement/PlacementReactionData.h"
#include "tests/support/People.h"
#include "tests/support/Stage.h"

using testing::ElementsAre;
using namespace VidorudIvode;

namespace {

class AnimationTest : public People {};

TEST_F(AnimationTest, PeopleCanDoWhatSuitsThemAndThePlace)
{
    class ConditionNever final : public AnimationConditionBase {
        bool IsAvailable(ItemBase*, AnimationController&) const override { return false; }
    };
    ConditionNever never;
    AnimationSettingIsStylingItemAnimation worn;
    engine::Sprite picture(std::make_shared<engine::Texture>(engine::Image(1, 1, {})), {});
    AnimationData drink, sip, wear, rest, secret, fly;
    for (AnimationData* animation : {&drink, &sip, &wear, &rest, &fly})
        Stage::Field<engine::Ref<engine::Sprite>>(*animation, "Icon") = picture;
    Stage::Field<AvatarAgeCategory>(sip, "avatarAgeCategory") = AvatarAgeCategory::Toddler;
    Stage::Field<std::vector<engine::Ref<AnimationSettingBase>>>(wear, "customSettings") = {worn};
    Stage::Field<std::vector<AvatarState>>(rest, "IncompatibleStates") = {AvatarState::Idle};
    Stage::Field<std::vector<engine::Ref<AnimationConditionBase>>>(fly, "animationConditions") = {never};

    Person& person = Add();
    ItemBase& thing = *person.Avatar().GetItemBase();
    for (AnimationData* animation : {&drink, &sip, &wear, &rest, &secret, &fly})
        thing.TryAddSpecificAnimation(*animation);
    const auto available = [&](bool inMenu) {
        return ItemBaseAnimationsExtensions::GetAvailableAnimationsFromItem(thing, person, inMenu);
    };
    EXPECT_THAT(available(true), ElementsAre(&drink));
    EXPECT_THAT(available(false), ElementsAre(&drink, &wear, &rest, &secret));

    PlacementReactionData bath;
    bath.disabledAnimations = {wear};
    bath.disabledAnimationsTracks = {TrackName::Emote};
    Stage::Field<TrackName>(secret, "TrackName") = TrackName::Emote;
    auto there = available(false);
    bath.RemoveUnavailableAnimations(there);
    EXPECT_THAT(there, ElementsAre(&drink, &rest));
}

} // namespace
