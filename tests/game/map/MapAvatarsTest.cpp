/*
 * Checks who stands in the town: the casting must fill the places without repeating anyone, and
 * must change between visits. It compares the visible avatars with the shipped height table after
 * adding more places than there are people to fill them.
 */
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/map/MainMapAvatar.h"
#include "game/saving/SavableItemData.h"
#include "tests/support/TownPlay.h"

#include <set>

using namespace engine;
using namespace VidorudIvode;

namespace {

std::vector<MainMapAvatar*> Places() { return TownPlay::Find("Town/Hub/People").GetAllInChildren<MainMapAvatar>(); }

/// Who is seen, in the order of the places.
std::vector<std::string> People()
{
    std::vector<std::string> ids;
    for (const MainMapAvatar* place : Places())
        if (place->Get<Skeleton>()->IsOn())
            ids.push_back(place->AvatarID());
    return ids;
}

TEST(MapAvatarsTest, EachAdultAppearsAtMostOnceAndTheNextVisitPicksAgain)
{
    TownPlay town;
    const auto firstVisit = People();
    EXPECT_EQ(firstVisit.size(), Places().size());

    const auto heights = *DataManager::LoadDataFromResources<AvatarsHeightData>(AvatarsHeightData::AVATAR_HEIGHT_DATA,
                                                                                SaveFolders::AVATARS_SLOTS_DATA);
    // A multiset keeps repeats, so an avatar that appeared twice would make the comparison fail,
    // while the order of the places plays no part.
    std::multiset<std::string> grownUps;
    const Object& place = Assets::Find<Template>("TownPerson")->Root();
    // Adds one place per table entry on top of the existing ones, so everyone eligible should
    // appear and some places stay empty.
    for (const auto& [height, id] : heights.avatarsHeightData) {
        if (height < 1.5f)
            grownUps.insert(id);
        Copy(place, &TownPlay::Find("Town/Hub/People"));
    }
    town.Frames();
    const auto crowd = People();
    EXPECT_EQ(std::multiset(crowd.begin(), crowd.end()), grownUps);

    town.Go(SceneNames::MainMap);
    EXPECT_EQ(People().size(), firstVisit.size());
    // Compares in order of the places, so the same people standing elsewhere also count as a new
    // pick.
    EXPECT_NE(People(), firstVisit);
}

} // namespace
