/*
 * Checks how an item id is read from an object's name and how ids compare. The fixture works
 * without a stage: it registers the component, opens a run and quits the frame loop at the end.
 * Named() makes an object and starts the parsing, which the tests then judge by the ids, the
 * prefab name and the logged line.
 */
#include "game/items/ItemID.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/scene/Object.h"
#include "engine/scene/Types.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;

namespace {

class ItemIDTest : public testing::Test {
protected:
    ItemIDTest() { engine::Types::Known().Add<ItemID>(); }
    ~ItemIDTest() override { engine::Frame::Quit(); }

    static ItemID& Named(const char* name)
    {
        ItemID& id = engine::NewObject(name).Add<ItemID>();
        id.InitializeFromOutside();
        return id;
    }

    // Outlives the destructor's body, so Quit() still happens within this run.
    engine::Run run;
};

} // namespace

TEST_F(ItemIDTest, AMissingIdIsParsedFromTheName)
{
    struct Case {
        const char* name;
        int main, variation;
        const char* prefab;
        const char* logged;
    };
    engine::Referable listener;
    std::string logged;
    engine::Log::OnLine().Add(&listener, [&](const engine::LogLine& line) { logged = line.text; });
    // A variation that is no number leaves the main id valid, but "I_12_Cup" has one part too few
    // and yields nothing at all. Parts after the third are kept in the prefab name without
    // affecting the ids.
    for (const Case& c : {
             Case{"I_12_3_Cup (copy)", 12, 3, "I_12_3_Cup (copy)", "Added temporary component, with ID 12, 3"},
             Case{"I_12_x_Cup", 12, -1, "I_12_x_Cup", "with ID 12, -1"},
             Case{"I_12_3_Cup_Blue", 12, 3, "I_12_3_Cup_Blue", "with ID 12, 3"},
             Case{"I_12_Cup", -1, -1, "", "I_12_Cup was missing ItemID component. Tried adding temporary, but failed!"},
             Case{"AvatarsContainer", -1, -1, "", ""},
         }) {
        logged.clear();
        const ItemID& id = Named(c.name);
        EXPECT_EQ(id.MainID(), c.main) << c.name;
        EXPECT_EQ(id.VariationID(), c.variation) << c.name;
        EXPECT_EQ(id.PrefabName(), c.prefab) << c.name;
        EXPECT_THAT(logged, testing::HasSubstr(c.logged));
        // Each string contains the empty one, so a case that expects silence needs this second
        // check.
        EXPECT_EQ(logged.empty(), *c.logged == '\0');
    }
}

TEST_F(ItemIDTest, AnUnsetIdMatchesNothing)
{
    const ItemID &cup = Named("I_12_3_Cup"), &plate = Named("I_13_3_Plate"), &odd = Named("I_12_x_Cup"),
                 &none = Named("Thing");
    EXPECT_TRUE(cup.IsMatchingFullID(12, 3));
    EXPECT_TRUE(cup.IsMatchingMainID(odd));
    EXPECT_TRUE(cup.IsMatchingVariationID(plate));
    EXPECT_FALSE(cup.IsMatchingFullID(plate));
    // A value of -1 does not even equal itself, so an id with an unset variation fails a full
    // match against the very same object.
    EXPECT_FALSE(odd.IsMatchingFullID(odd));
    EXPECT_FALSE(none.IsMatchingMainID(none));
    EXPECT_FALSE(none.IsMatchingPrefabName(none));
    EXPECT_TRUE(cup.IsMatchingPrefabName("I_12_3_Cup"));
}
