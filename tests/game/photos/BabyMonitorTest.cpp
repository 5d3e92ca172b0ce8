/*
 * Checks how baby monitor cameras and screens find a partner, keep it over a restart, and show its
 * view. Items are spawned side by side in an empty room and known by their instance IDs, which
 * stay valid when the room is loaded again, while pointers to the items would not. The partner is
 * read from the item's component and the picture from the screen's child objects.
 */
#include "game/photos/monitors/BabyMonitorCamera.h"
#include "game/photos/monitors/BabyMonitorScreen.h"
#include "game/photos/monitors/BabyMonitorsManager.h"
#include "tests/support/Playroom.h"

#include <set>

using namespace engine;
using namespace VidorudIvode;
using namespace VidorudIvode::BabyMonitor;

namespace {

constexpr const char* kCamera = "I_6310_0_MonitorCamera";
constexpr const char* kScreen = "I_6311_0_MonitorScreen";

class BabyMonitorTest : public Playroom {
protected:
    void SetUp() override { StartAt(kEmptyRoom, -8); }

    // Each item stands 4 units to the right of the last, beginning at -18, so that none overlap.
    std::string Add(const char* prefab) { return Spawn(prefab, {x += 4, -9}).InstanceID(); }
    static std::string PartnerOf(const std::string& id)
    {
        return ItemById(id).Get<BabyMonitorItem>()->ConnectedItemID();
    }
    /// Null while it shows its no-camera picture.
    static const Sprite* ViewOn(const std::string& screen)
    {
        const Object& item = ItemById(screen).GetObject();
        // Exactly one of the two pictures may be active, and this is checked on every look at a
        // screen.
        EXPECT_NE(item.FindChild("NoCamera")->IsActive(), item.FindChild("Display")->IsActive());
        const auto& display = *item.FindChild("Display")->Get<SpriteRenderer>();
        return display.IsOn() ? display.GetSprite() : nullptr;
    }
    void Destroy(const std::string& id)
    {
        ItemById(id).DestroyItem(false, true);
        Frames(1);
    }

    float x = -22;
};

TEST_F(BabyMonitorTest, AScreenThatLosesItsCameraTakesAFreeOneAtOnce)
{
    const std::string screen = Add(kScreen);
    EXPECT_EQ(ViewOn(screen), nullptr);
    const std::string first = Add(kCamera), second = Add(kCamera);
    EXPECT_EQ(PartnerOf(screen), first);
    EXPECT_EQ(PartnerOf(second), "");

    Destroy(first);
    EXPECT_EQ(PartnerOf(screen), second);
    EXPECT_NE(ViewOn(screen), nullptr);
    Destroy(second);
    // With no camera left, the saved data must hold an empty ID too, or the screen would look for
    // a destroyed camera after loading.
    EXPECT_EQ(ItemById(screen).Get<BabyMonitorItem>()->GetComponentDataJSON(),
              R"({"<ConnectedItemID>k__BackingField":""})");
    EXPECT_EQ(ViewOn(screen), nullptr);
}

TEST_F(BabyMonitorTest, SavedPairsStayTogetherWhicheverLoadsFirst)
{
    const std::string camera1 = Add(kCamera), screen1 = Add(kScreen), screen2 = Add(kScreen), camera2 = Add(kCamera);
    // Camera1 is first paired with screen1 and camera2 with screen2. Disabling both screens frees
    // the cameras, and screen2, enabled first, then takes camera1.
    for (const std::string& id : {screen1, screen2}) // cross the pairs, so that order alone cannot restore them
        ItemById(id).AddDisableState(ItemDisableType::DisableObject, *this);
    for (const std::string& id : {screen2, screen1})
        ItemById(id).RemoveDisableState(*this);
    ASSERT_EQ(PartnerOf(screen2), camera1);

    Start(kEmptyRoom);
    Frames(3);
    EXPECT_EQ(PartnerOf(screen2), camera1);
    EXPECT_EQ(PartnerOf(camera2), screen1);
    EXPECT_NE(ViewOn(screen1), nullptr);
    EXPECT_NE(ViewOn(screen2), nullptr);
}

TEST_F(BabyMonitorTest, ItemsWhoseSavedPartnersAreElsewhereFindEachOther)
{
    const std::string camera = Add(kCamera), screen = Add(kScreen);
    // Neither ID belongs to an item in this room. After loading, both must give up the saved
    // partner and pair with each other.
    ItemById(camera).Get<BabyMonitorItem>()->SetConnectedItem("a screen at home");
    ItemById(screen).Get<BabyMonitorItem>()->SetConnectedItem("a camera at school");
    Start(kEmptyRoom);
    Frames(3);
    EXPECT_EQ(PartnerOf(screen), camera);
}

TEST_F(BabyMonitorTest, TheViewIsRenewedFiveTimesASecondInTwoTextures)
{
    Add(kCamera);
    const std::string screen = Add(kScreen);
    std::set<const Sprite*> views;
    int refreshes = 0;
    for (int frame = 0; frame < 120; ++frame) {
        const Sprite* before = ViewOn(screen);
        Frames(1);
        // A refresh is counted whenever the sprite differs from that of the frame before. Ten in
        // 120 frames are five a second at 60 frames a second.
        refreshes += ViewOn(screen) != before;
        views.insert(before);
    }
    EXPECT_NEAR(refreshes, 10, 1);
    // Two sprites taking turns are enough to make each refresh visible as a change, and no new
    // ones are created over time.
    EXPECT_EQ(views.size(), 2u);
}

} // namespace
