/*
 * Checks how the list of avatars and their scenes drops repeats, sorts itself and hands out random
 * IDs, and what a save changes in one record. The fixture turns a list into "scene/avatar"
 * strings, so that contents and order are compared together. The list and save tests call Start()
 * first, while the string test runs without a town.
 */
#include "game/people/AvatarsSceneData.h"

#include "game/people/StringExtensions.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Town.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

using testing::ElementsAre;
using namespace VidorudIvode;

namespace {

class AvatarsSceneDataTest : public Town {
protected:
    static std::vector<std::string> Entries(const AvatarsSceneData& places)
    {
        std::vector<std::string> entries;
        for (const AvatarSceneInfo& place : places.avatarSceneInfo)
            entries.push_back(place.sceneName + "/" + place.avatarID);
        return entries;
    }
};

TEST_F(AvatarsSceneDataTest, EntriesAreDeduplicatedSortedAndDrawn)
{
    Start(); // for the random numbers
    AvatarsSceneData places{{{"B", "slots"}, {"C", "Park"}, {"B", "Home"}, {"A", "slots"}}};
    // Of the two entries for B the earlier one stays, so Home is dropped and the remaining order
    // is kept.
    places.RemoveDuplicateAvatars();
    EXPECT_THAT(Entries(places), ElementsAre("slots/B", "Park/C", "slots/A"));
    places.SortBySceneNameAndAvatarID();
    EXPECT_THAT(Entries(places), ElementsAre("Park/C", "slots/A", "slots/B"));

    // A draw with false leaves the list whole. A draw with true takes the ID out, so the fourth
    // one finds nothing left and returns an empty string.
    EXPECT_TRUE(places.IsAvatarExist(places.GetRandomAvatarID(false)));
    std::vector<std::string> drawn;
    for (int i = 0; i < 4; ++i)
        drawn.push_back(places.GetRandomAvatarID(true));
    EXPECT_THAT(drawn, testing::UnorderedElementsAre("A", "B", "C", ""));
}

TEST_F(AvatarsSceneDataTest, SavingOnlyCarriedItemsKeepsTheRestOfTheRecord)
{
    Start();
    SavableItem& avatar = *SavableItemLoader::GetItemByID("Avatar_Mia");
    AvatarSceneInfo place{"Avatar_Mia", "slots"};
    place.TrySaveAvatarData(avatar, "Park", {.forceSave = true, .position = engine::Vec3{40, -7, 0}});
    // An empty scene and no position are passed here, yet Park and x = 40 from the first save must
    // survive.
    place.TrySaveAvatarData(avatar, "", {.updateOnlyItemsInContainer = true, .forceSave = true});
    EXPECT_EQ(place.sceneName, "Park");
    EXPECT_EQ(place.GetAvatarData()->position.x, 40);

    const ErrorLog log;
    AvatarSceneInfo unknown{"Avatar_Nobody", "slots"};
    unknown.TrySaveAvatarData(avatar, "", {.updateOnlyItemsInContainer = true, .forceSave = true});
    EXPECT_THAT(log.Text(), testing::HasSubstr("No avatar data found for avatarID: Avatar_Nobody"));
}

TEST(AvatarIdsTest, ContainsAnyIgnoresEmptyStrings)
{
    EXPECT_TRUE(StringExtensions::ContainsAny("My_Avatar_3", {"Pet", "Avatar"}));
    // A plain substring search finds an empty string in everything, so "Cup" would match if empty
    // candidates were not skipped.
    EXPECT_FALSE(StringExtensions::ContainsAny("Cup", {"", "Avatar"}));
}

} // namespace
