/*
 * Checks the order in which pools hand things out again, for plain objects, scene objects and
 * savable items. Identity matters more than content here, so most checks compare addresses.
 */
#include "game/core/MainFactory.h"
#include "game/saving/SavableItemsFactory.h"
#include "tests/support/Playroom.h"

using namespace VidorudIvode;

namespace {

using PoolsTest = Playroom;

// Objects come back with their old content, in the order they were freed. The second release of
// "two" and the release of an equal string from elsewhere are ignored, so after "two" and "one"
// the third request gets a new, empty string.
TEST_F(PoolsTest, PlainObjectsAreReusedOldestFirstAndOnlyOnce)
{
    Start("Workbench");
    auto& factory = engine::NewObject("Factory").Add<MainFactory>();
    const std::string& one = factory.GetClassProduct<std::string>() = "one";
    const std::string& two = factory.GetClassProduct<std::string>() = "two";
    factory.MakeClassProductFree(two);
    factory.MakeClassProductFree(two);
    factory.MakeClassProductFree(std::string("one")); // equal, but not the pool's
    factory.MakeClassProductFree(one);
    EXPECT_EQ(factory.GetClassProduct<int>(), 0);
    for (const char* expected : {"two", "one", ""})
        EXPECT_EQ(factory.GetClassProduct<std::string>(), expected);
}

TEST_F(PoolsTest, APoolTakesAllBackInOrderButNotWhatLeftIt)
{
    Start("Workbench");
    ObjectsPooler<engine::Object> pool(engine::NewObject("Original"), engine::NewObject("Parent"));
    engine::Object &removed = pool.GetObject(), &first = pool.GetObject(), &destroyed = pool.GetObject(),
                   &second = pool.GetObject();
    // A removed object no longer belongs to the pool, so freeing everything leaves it out; a
    // destroyed one drops out as well. Of four objects two remain.
    pool.RemoveObjectFromPooler(removed);
    pool.MakeAllObjectsFree();
    engine::DestroyNow(destroyed);
    EXPECT_EQ(pool.GetSpawnedObjectsAmount(), 2u);
    EXPECT_EQ(&pool.GetObject(), &first);
    EXPECT_EQ(&pool.GetObject(), &second);
}

TEST_F(PoolsTest, SavableItemsOfTheSceneAreHandedOutBeforeFreedOnes)
{
    Start(kEmptyRoom);
    const SavableItem& ball = *SavableItemLoader::FindPrefabObject("I_201_0_Ball");
    SavableItem& freed = SavableItemsFactory::GetSavableItem(ball);
    SavableItem& placed = engine::Copy(ball);
    SavableItemsFactory::FactoryOf(ball).MakePrefabFree(freed);
    SavableItemsFactory::FactoryOf(ball).AddInitialSceneItems(placed);
    // The item from the scene wins although the other was freed before it was added. With both
    // handed out, the third request must produce another item.
    EXPECT_EQ(&SavableItemsFactory::GetSavableItem(ball), &placed);
    EXPECT_EQ(&SavableItemsFactory::GetSavableItem(ball), &freed);
    EXPECT_NE(&SavableItemsFactory::GetSavableItem(ball), &freed);
}

} // namespace
