/*
 * Puts care tools into Sam's hands and checks what he wears once the animation has run, and
 * whether the tool is still held. One table drives the test, and its rows run in order on the same
 * Sam. What a row puts on stays for the rows after it, so their order matters.
 */
#include "game/people/animation/AnimationController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "tests/support/Salon.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using Part = AnimatedBodyPart;

namespace {

class CareInHandTest : public Salon {};

TEST_F(CareInHandTest, ToolsChangeTheirHolderAndOnlyThoseForOneUseAreUsedUp)
{
    // An empty worn pattern means that nothing is worn in the category. The cleanser row can show
    // this because the sponge has just put on blush.
    const struct {
        const char* tool;
        Part hand;
        Category category;
        const char* worn; // a regular expression
        size_t heldAfterwards;
    } cases[] = {
        {"I_7410_0_MakeupSponge", Part::LeftArm, Category::Face_Paint, "Paint_Blush:Coral", 1},
        {"I_7424_0_Cleanser", Part::LeftArm, Category::Face_Paint, "", 1},
        {"I_7415_0_StickerSheet", Part::RightArm, Category::Face_Paint, "Paint_(Hearts|Stars):.*", 1},
        {"I_7414_0_LensCase", Part::RightArm, Category::Iris, "Iris_(Heart|Star):.*", 1},
        {"I_7416_0_CreamJar", Part::RightArm, Category::Face_Care, "FaceCream:Cream", 1},
        {"I_4303_0_FaceMask", Part::LeftArm, Category::Face_Care, "FaceCream:Mint", 0},
        {"I_3070_0_ShavingFoam", Part::LeftArm, Category::Beard_Foam, "ShavingFoam:.*", 1},
        {"I_383_0_Pill", Part::LeftArm, Category::Beard_Foam, "ShavingFoam:.*", 0},
    };
    auto& hands = *Sam().Get<AvatarItemsController>();
    for (const auto& [tool, hand, category, worn, heldAfterwards] : cases) {
        SCOPED_TRACE(tool);
        hands.AddItemToHand(Tool(tool), hand);
        // Leaves time for the use animation to end; the Item track has to be idle again below.
        Wait(4);
        EXPECT_THAT(Wears(category), testing::MatchesRegex(worn));
        EXPECT_EQ(hands.GetHeldItems().size(), heldAfterwards);
        EXPECT_FALSE(Sam().Get<AnimationController>()->IsAnimationActive(TrackName::Item));
        // Empties the hands, so that the next row's count covers its own tool alone.
        hands.RemoveAllHeldItems();
        Wait(0.5);
    }
}

} // namespace
