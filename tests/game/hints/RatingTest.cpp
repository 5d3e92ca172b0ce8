#include "engine/input/Touches.h"
#include "engine/scene/FindAll.h"
#include "engine/ui/Control.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/names/SceneNames.h"
#include "game/hints/rating/ABTestingManager.h"
#include "game/hints/rating/RateUsManager.h"
#include "game/hints/rating/RateUsStoreRequestHandler.h"
#include "game/people/creation/CustomizationController.h"
#include "game/puzzles/locks/LockCanvasBase.h"
#include "game/puzzles/locks/LockController.h"
#include "game/scenes/ScenesManagement.h"
#include "services/base/SavedData.h"
#include "tests/support/Playroom.h"

using namespace engine;
using namespace VidorudIvode;
using Kivorra::SavedData;
using RuvuDiverAnalytics::ReportSecret;
using RuvuDiverAnalytics::RuvuDiverWrapper;

namespace {

struct FakeStore : ReviewClient {
    Task<Token> RequestReviewFlow() override { co_return Token{ReviewErrorCode::NoError, "token"}; }
    Task<ReviewErrorCode> LaunchReviewFlow(std::string token) override
    {
        launches += token == "token";
        co_return ReviewErrorCode::NoError;
    }
    int launches = 0;
};

class RatingTest : public Playroom {
protected:
    static constexpr const char* kSmallRoom = "ZudUveRavazoFreezer";

    static bool IsOpen() { return RateUsManager::Instance()->IsPanelActive(); }
    void Ask()
    {
        RateUsManager::Instance()->ShowAfterCharCreation();
        Wait(0.6);
    }
    void TapStar(int stars)
    {
        const Object& star =
            *RateUsManager::Instance()->GetObject().FindChild(fmt::format("Screen/Panel/Star{}", stars));
        Tap(Camera::Main()->ScreenToWorld(star.GetTransform().Position().XY()).XY());
    }
};

TEST_F(RatingTest, ItOpens20SecondsAfterTheFirstSecretOnceNoSceneLoadsAndOnlyOnce)
{
    Start(kSmallRoom);
    Frames(5);
    RuvuDiverAnalytics::ReportFirstUse("used_something");
    Wait(1);
    ReportSecret("solved_logo_puzzle");
    Wait(5);
    ReportSecret("kissed_frog");
    Wait(14.7);
    EXPECT_FALSE(IsOpen());
    ScenesManagement::Instance()->LoadScene(SceneNames::GlamStorageRoom);
    Wait(0.6);
    EXPECT_FALSE(IsOpen());
    engine::Touches::Down(0, {40, 40});
    Wait(1.5);
    EXPECT_FALSE(IsOpen()) << "a finger is down";
    engine::Touches::Up(0, {40, 40});
    Wait(0.1);
    EXPECT_TRUE(IsOpen());

    Start(kSmallRoom);
    Ask();
    EXPECT_FALSE(IsOpen());
}

TEST_F(RatingTest, ItWaitsForALockThatIsBeingDialled)
{
    Start("ParkSkateArea");
    Frames(5);
    LockController& lock = *engine::FindAll<LockController>().front();
    engine::FindAll<LockCanvasBase>().front()->SetCode("123", "", lock);
    ReportSecret("kissed_frog");
    Wait(20.5);
    EXPECT_FALSE(IsOpen());
    lock.GetObject().FindChild("Panel/Screen")->SetActive(false);
    Wait(0.1);
    EXPECT_TRUE(IsOpen());
}

TEST_F(RatingTest, ItOpensDuringTheSceneChangeThatLeavesTheDressUpScreen)
{
    Start("AvatarCustomization");
    Frames(10);
    CustomizationController::Instance()
        ->GetObject()
        .FindChild("/Interface/SafeArea/Screen/Done")
        ->Get<Button>()
        ->Click();
    Wait(0.4);
    EXPECT_FALSE(IsOpen());
    Wait(2);
    EXPECT_TRUE(IsOpen());
}

TEST_F(RatingTest, OnlyFiveStarsAskTheStore)
{
    for (const auto& [stars, launches] : {std::pair{4, 0}, {5, 1}}) {
        at = std::to_string(stars);
        Start(kSmallRoom);
        auto owned = std::make_unique<FakeStore>();
        const FakeStore& store = *owned;
        RateUsStoreRequestHandler::SetReviewClient(std::move(owned));
        Ask();
        TapStar(stars);
        TapStar(5); // while it closes
        EXPECT_TRUE(IsOpen());
        Wait(0.2);
        EXPECT_FALSE(IsOpen());
        EXPECT_EQ(store.launches, launches);
        EXPECT_TRUE(RuvuDiverWrapper::WasOnceEventSent(fmt::format("left_{}_star_rating", stars)));
    }
}

TEST_F(RatingTest, ADisabledInstallIsNeverAsked)
{
    Start(kSmallRoom);
    ABTestingManager::DebugSetABTestVariant(ABTestingManager::TEST_VARIANT_DISABLED);
    Start(kSmallRoom);
    Ask();
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(SavedData::GetInt("ab_test_id", 9), 0);
}

} // namespace
