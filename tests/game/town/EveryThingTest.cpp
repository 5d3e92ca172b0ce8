/*
 * Puts item templates and garments through what a player can do with them: lifting, eating,
 * holding, packing, photographing, wearing and filling, and also keeping them over a restart.
 * ThingNames and ThingAndGarmentNames split the names into shares for the parameterized tests, and
 * the photo and cup tests go through all the shares in one run. Make turns a name into an item,
 * IsSmall decides whether a thing has to fit into a hand, a case or a box, and two sets of names
 * hold the exceptions. Items are mostly destroyed before the next one is made, so that they do not
 * get in each other's way.
 */
#include "engine/platform/Files.h"
#include "engine/render/Image.h"
#include "engine/render/Renderer.h"
#include "engine/scene/FindAll.h"
#include "engine/ui/Control.h"
#include "game/people/bar/Suitcase.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/photos/ClickViewPhoto.h"
#include "game/photos/PhotoManager.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/shops/packing/PackingBoxController.h"
#include "tests/support/Dressing.h"
#include "tests/support/FileTree.h"
#include "tests/support/Hands.h"
#include "tests/support/NoPrompts.h"
#include "tests/support/Playroom.h"
#include "tests/support/Worktop.h"

#include <map>
#include <regex>
#include <set>

using namespace VidorudIvode;

namespace {

constexpr int kShares = 6; // so that the run is spread over the cores
// The longest side a thing may have and still count as small; exactly 2.5 is included.
constexpr float kSmall = 2.5f;

// Jars are spread on other food, and the connector belongs on a patient's arm.
const std::set<std::string> kNeitherEatenNorHeld{"I_113_0_Honey", "I_3050_0_JamJar", "I_3051_0_ChocolateSpread",
                                                 "I_5603_0_IVConnector"};
// Tied to their machines by a hose.
const std::set<std::string> kNotPacked{"I_5601_0_OxygenMask", "I_5603_0_IVConnector", "I_5604_0_ShockPad",
                                       "I_5604_1_ShockPad"};

/// One share of the names of all item templates.
std::vector<std::string> ThingNames(int share)
{
    std::vector<std::string> names;
    // The number goes up only for templates that pass all the conditions before it, because &&
    // stops at the first false one. The eighth such template has number 7 and falls to share 1.
    // The shares cover everything exactly once as long as List keeps the same order in each run.
    for (int number = 0; const std::string& path : engine::Assets::List("Assets/Prefabs/Item/Draggables/"))
        if (const auto* prefab = dynamic_cast<engine::Template*>(engine::Assets::Load(path)))
            if (prefab->Name().starts_with("I_") && path.find("/Presets/") == path.npos && number++ % kShares == share)
                names.emplace_back(prefab->Name());
    return names;
}

/// The catalogue's items that can lie about in a room as garments. Contact lenses are things of their own.
std::vector<ItemBaseSO*> LooseGarments()
{
    std::vector<ItemBaseSO*> garments;
    for (const auto& category : AvatarStylingDataManager::CategoriesData()->Categories())
        for (const auto& item : category->DressupItems())
            if (const auto& data = item->Data().stylingDraggableData; data && data->assetName.empty())
                garments.push_back(item.Get());
    return garments;
}

/// The same share of the templates, and of the garments' ids: one for each category and age.
std::vector<std::string> ThingAndGarmentNames(int share)
{
    std::vector<std::string> names = ThingNames(share);
    // Only the first garment of each category and age gets past emplace. The set grows alike in
    // each share, so they agree on the numbering: the first kind belongs to share 1, the sixth to
    // share 0.
    std::set<std::pair<Category, bool>> kinds;
    for (const ItemBaseSO* item : LooseGarments())
        if (kinds.emplace(item->GetCategory(), item->IsToddlerItem()).second && std::ssize(kinds) % kShares == share)
            names.push_back(item->GetItemID());
    return names;
}

ItemDraggable& Make(const std::string& name, engine::Vec2 at)
{
    // A name without the prefix of the templates is taken for a garment's id in the catalogue.
    if (!name.starts_with("I_"))
        return *SavableItemLoader::SpawnItemDraggable({at, 0},
                                                      *engine::Assets::Find<ItemBaseSO>("Wardrobe/Items/" + name));
    return *engine::Copy(engine::Assets::Find<engine::Template>(name)->Root(), at).Get<ItemDraggable>();
}

float LongestSide(const ItemDraggable& item)
{
    const engine::Vec2 size = item.GetBoundsCollider()->GetSize(true);
    return std::max(size.x, size.y);
}

/// Garments count as small, whatever their size.
bool IsSmall(const ItemDraggable& item)
{
    return item.Name().starts_with("StylingItem") || LongestSide(item) <= kSmall;
}

} // namespace

class EveryThingTest : public Hands, public testing::WithParamInterface<int> {
protected:
    EveryThingTest() { SuppressPrompts(); }

    static bool IsVisible(const Item& item)
    {
        // A renderer that is on but no wider than 0.2 does not count, so an almost empty picture
        // fails the test.
        return std::ranges::any_of(item.GetAllInChildren<engine::Renderer>(), [](const engine::Renderer* part) {
            return part->IsOn() && part->Bounds().Width() > 0.2f;
        });
    }

    // Lifts the thing once and then feeds it to the person or puts it into their hand, by its type
    // and size. Things that are neither food nor small are only looked at and lifted.
    void TryOut(const std::string& name)
    {
        // Held as a reference that can become empty, because the thing may be destroyed on the
        // way. It must outlast being lifted; once dropped on the hand it may be gone, and that is
        // accepted too.
        const engine::Ref<Item> item = Thing(name);
        Step(0.2);
        EXPECT_TRUE(IsVisible(*item));
        Grab(*item);
        LetGo();
        Step(0.4);
        ASSERT_TRUE(item);
        if (kNeitherEatenNorHeld.contains(name))
            return;

        // Eating is recognised by a clip on the person's item track, which must be playing 0.4
        // seconds after the drop.
        if (item->GetItemType() == ItemType::Food) {
            DropOn(*item, "Figure/Head/Mouth");
            Step(0.4);
            EXPECT_NE(Clip(person, TrackName::Item), "") << "cannot be eaten";
        } else if (IsSmall(*item)) {
            DropOn(*item, "LeftHand");
            Step(0.4);
            EXPECT_TRUE(!item || HandOf(*item) != Part::NotSet) << "cannot be held";
        }
    }

    /// Also what the thing has turned into, or handed out.
    void ClearAway()
    {
        // The loop runs over a copy, because destroying an item can change the list of loaded
        // ones. Empty entries are skipped, and people stay, as the next thing needs someone to eat
        // or hold it.
        for (const engine::Ref<SavableItem>& savable : std::vector(SavableItemLoader::LoadedItems()))
            if (Item* item = savable ? savable->Get<Item>() : nullptr; item && !item->IsAvatar())
                item->DestroyItem(false, false);
        Step(0.8);
    }
};

INSTANTIATE_TEST_SUITE_P(Shares, EveryThingTest, testing::Range(0, kShares));

TEST_P(EveryThingTest, IsSeenAndLiftedAndEatenOrHeld)
{
    const std::vector<std::string> names = ThingNames(GetParam());
    // If the folder or the prefix no longer matched, there would be no names, and the loop would
    // pass without trying anything.
    ASSERT_GT(names.size(), 50u);
    for (const std::string& name : names) {
        SCOPED_TRACE(name);
        ClearAway();
        TryOut(name);
    }
}

class EveryThingSavedTest : public Playroom, public testing::WithParamInterface<int> {};

INSTANTIATE_TEST_SUITE_P(Shares, EveryThingSavedTest, testing::Range(0, kShares));

TEST_P(EveryThingSavedTest, IsThereAfterARestart)
{
    Start(kEmptyRoom);
    std::map<std::string, std::string> namesById;
    for (const std::string& name : ThingNames(GetParam())) {
        // Each thing lies 0.1 further right than the last, so no two share a place: the first is
        // at -20, the tenth at -19.1.
        const Vec2 at{-20 + 0.1f * static_cast<float>(namesById.size()), -10};
        namesById[Make(name, at).InstanceID()] = name;
    }
    Frames(2);

    // The second start stands for the restart. The old objects are not used any more: each thing
    // is looked up by the id noted before, and a missing one shows up as an empty name.
    Start(kEmptyRoom);
    for (const auto& [id, name] : namesById) {
        const SavableItem* item = SavableItemLoader::GetItemByID(id);
        EXPECT_EQ(item ? item->PrefabName() : "", name);
    }
}

class EverySmallThingTest : public Playroom, public testing::WithParamInterface<int> {};

INSTANTIATE_TEST_SUITE_P(Shares, EverySmallThingTest, testing::Range(0, kShares));

TEST_P(EverySmallThingTest, FitsIntoTheSuitcase)
{
    constexpr Vec2 kSuitcase{-14, -15};
    StartAt(kEmptyRoom, 0);
    Find("BarButton").Get<engine::Button>()->Click();
    Wait(0.7);
    for (const std::string& name : ThingAndGarmentNames(GetParam())) {
        const engine::Ref<ItemDraggable> item = Make(name, {-14, -10});
        Frames(2);
        if (IsSmall(*item)) {
            item->FindPlacementAtTargetPos(kSuitcase, kSuitcase);
            Wait(0.4);
            ASSERT_TRUE(item) << name;
            // Checked both ways: a small thing must end up in a slot, and one listed in kNotPacked
            // must not.
            EXPECT_EQ(item->GetInParents<ItemsSelectionSlot>() != nullptr, !kNotPacked.contains(name)) << name;
        }
        // This also empties the slot again, so that the suitcase does not fill up in the course of
        // the run.
        item->DestroyItem(false, false);
        Frames(2);
    }
}

TEST_P(EverySmallThingTest, IsWrappedByTheRobotAndComesOutOfItsBox)
{
    constexpr Vec2 kPackingSpot{-6.6f, -1};
    StartAt("GlimmosGifts", 0);
    SuppressPrompts();
    for (ItemDraggable* other : Items(""))
        other->DestroyItem(false, false); // for cheap frames
    // The robot's animation is sped up, because the loop below waits no more than 60 frames for
    // the box.
    Find("PackingRobot").GetInChildren<engine::Skeleton>()->speed = 60;
    const engine::Object& station = Find("SendingStation");
    for (const std::string& name : ThingAndGarmentNames(GetParam())) {
        const engine::Ref<ItemDraggable> item = Make(name, {-14, -10});
        // A thing that is a packing box itself is left out, as are those that are too large or
        // tied to a machine.
        if (IsSmall(*item) && !kNotPacked.contains(name) && !item->Get<PackingBoxController>()) {
            Frames(1);
            item->FindPlacementAtTargetPos(kPackingSpot, kPackingSpot);
            play->SlowFrames(1);
            const PackingBoxController* box = nullptr;
            for (int frame = 0; frame < 60 && !box; ++frame) {
                Frames(1);
                box = station.GetInChildren<PackingBoxController>();
            }
            // Being wrapped means that the thing still exists but is switched off. The tap on the
            // box must switch the same thing on again.
            ASSERT_TRUE(box && item && !item->GetObject().IsActive()) << name;
            play->SlowFrames(3); // it flies to the station
            Tap(Middle(*box->Get<ItemDraggable>()));
            play->SlowFrames(2);
            ASSERT_TRUE(item && item->GetObject().IsActive()) << name;
        }
        item->DestroyItem(false, false);
    }
}

using EveryPhotoTest = Playroom;

/// Twenty things to a photo, each in its own cell of the picture.
TEST_F(EveryPhotoTest, ShowsEverySmallThingBeforeTheCamera)
{
    constexpr int kColumns = 5, kRows = 4;
    StartAt(kEmptyRoom, -8);
    ItemDraggable& camera = Spawn("I_302_0_Camera", {-10, -8});
    // Switches off all that is in the room so far, the camera's own picture included. What is
    // photographed is then only the posing things, and the photo's corner can serve as the colour
    // of the background.
    for (engine::Renderer* other : engine::FindAll<engine::Renderer>())
        other->SetEnabled(false);
    const engine::Camera& lens = *camera.GetInChildren<engine::Camera>();

    std::vector<engine::Ref<ItemDraggable>> posing;
    const auto photograph = [&] {
        Frames(1);
        camera.OnClick();
        play->SlowFrames(2);
        ItemDraggable& print = *Items("I_6300_0_Photo").back();
        const std::string photoName = print.GetClickActionOfType<ClickViewPhoto>()->GetPhotoName();
        std::string file;
        engine::Files::Read(PhotoManager::GetFilePath(photoName, DirectoryName::Other), file);
        const engine::Image photo = engine::Image::FromPng(file).value();
        const int width = photo.Width() / kColumns, height = photo.Height() / kRows;
        // The exchange leaves posing empty while the loop goes through the old list, so the next
        // photo starts again at cell 0.
        for (int cell = 0; const engine::Ref<ItemDraggable>& item : std::exchange(posing, {})) {
            // Only the middle half of each cell is examined, which keeps neighbours out. Cell 7 is
            // column 2, row 1: with cells of 100 by 80 pixels, the crop starts at 225, 100 and
            // measures 50 by 40.
            const engine::Image middle = photo.Cropped(cell % kColumns * width + width / 4,
                                                       cell / kColumns * height + height / 4, width / 2, height / 2);
            // More than 50 pixels must differ from the background: of 2000, at most 1949 may have
            // the colour of the corner.
            EXPECT_LT(std::ranges::count(middle.Pixels(), photo.At(0, 0)), std::ssize(middle.Pixels()) - 50)
                << item->Name() << " in cell " << cell;
            item->DestroyItem(false, false);
            ++cell;
        }
        // A print left lying there could get into the next photo.
        print.DestroyItem(false, false);
    };
    for (int share = 0; share < kShares; ++share)
        for (const std::string& name : ThingAndGarmentNames(share)) {
            ItemDraggable& item = Make(name, {});
            if (!IsSmall(item)) {
                item.DestroyItem(false, false);
                continue;
            }
            // Only garments can be larger than kSmall here, since IsSmall lets them pass at any
            // size. One with a longest side of 5 is shown at half its scale.
            if (const float fit = kSmall / LongestSide(item); fit < 1) // or it would reach into the next cell
                item.GetTransform().SetLocalScale({fit, fit, 1});
            const auto cell = static_cast<int>(posing.size());
            // The camera's size is half the height of its view, and the picture is four to three:
            // a size of 3 gives 8 by 6.
            const Vec2 size = Vec2{4.0f / 3, 1} * (2 * lens.Size());
            // The cell's middle as a fraction of the picture, counted from the picture's centre:
            // cell 0 gives -0.4 and -0.375, cell 7 gives 0 and -0.125.
            const Vec2 offset{(static_cast<float>(cell % kColumns) + 0.5f) / kColumns - 0.5f,
                              (static_cast<float>(cell / kColumns) + 0.5f) / kRows - 0.5f};
            // The thing was made at the origin, so its middle is also the offset from its
            // position. This must come after the scaling, which changes that offset.
            item.GetTransform().SetPosition({lens.GetTransform().Position().XY() + offset * size - Middle(item), 0});
            posing.emplace_back(item);
            if (posing.size() == kColumns * kRows)
                photograph();
        }
    // Takes the last photo, of the things left over when their number is not a multiple of twenty.
    photograph();
}

using EveryGarmentTest = Dressing;

TEST_F(EveryGarmentTest, IsPutOnByDroppingItOnSomeoneOfItsAge)
{
    constexpr engine::Vec2 kPile{-9, -7};
    GoTo("ParkSkateArea");
    SuppressPrompts();
    ScrollController::Instance()->SetCameraXPos(-9);
    AttachmentsHandler &adult = NewPerson(), &toddler = NewPerson({}, "Avatar_Toddler");
    adult.GetTransform().SetPosition({-13, -10, 0});
    toddler.GetTransform().SetPosition({-5, -10, 0});
    Frames(3);
    ASSERT_GT(LooseGarments().size(), 200u);
    for (const ItemBaseSO* item : LooseGarments()) {
        const AttachmentsHandler& person = item->IsToddlerItem() ? toddler : adult;
        const engine::Vec2 chest = person.GetTransform().Position().XY() + engine::Vec2{0, 3};
        const engine::Ref<ItemDraggable> garment = SavableItemLoader::SpawnItemDraggable({}, *item);
        // The garment appears at the origin, so its centre is also its offset. Subtracting it puts
        // the centre, rather than the garment's own position, under the finger.
        garment->GetTransform().SetPosition({kPile - garment->GetBoundsCollider()->GetCenterPos(), 0});
        engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(kPile));
        // The frames between press, move and release let the drag begin and the garment follow the
        // finger before it is dropped.
        play->SlowFrames(2);
        engine::Touches::Move(0, engine::Camera::Main()->WorldToScreen(chest));
        play->SlowFrames(2);
        engine::Touches::Up(0, engine::Camera::Main()->WorldToScreen(chest));
        Frames(2);
        // Putting on uses up the loose garment, so it must be gone and its id must be among what
        // the person wears.
        EXPECT_TRUE(!garment && person.IsItemSelected(item->GetItemID())) << item->GetItemID();
        for (const auto& savable : SavableItemLoader::GetLoadedItemsCopy())
            if (savable && savable->PrefabName().starts_with("StylingItem"))
                savable->Get<ItemDraggable>()->DestroyItem(false, false); // what it replaced
    }
}

TEST_F(EveryGarmentTest, ThatTheDressUpScreenHidesLiesSomewhereInTheTown)
{
    std::vector<std::string> hidden;
    for (const ItemBaseSO* item : LooseGarments())
        if (!item->Data().IncludeInCustomization && item->GetItemID() != "Head__7Ca") // a frog's kiss gives that one
            hidden.push_back(item->GetItemID());
    // The game is ended before its files are read. They are joined into one text, since it does
    // not matter which of them holds a garment.
    Quit();
    std::string records;
    for (const auto& [path, text] : ReadTree(DataFolder()))
        records += text;
    EXPECT_FALSE(hidden.empty());
    // The item's record is text inside another record, so its quotes are preceded by backslashes.
    // The backslash after the id marks its end: without it, a search for Top_1 would also be
    // satisfied by Top_12.
    for (const std::string& id : hidden)
        EXPECT_NE(records.find(R"(\"itemID\":\")" + id + '\\'), std::string::npos) << id;
}

using EveryCupTest = Worktop;

TEST_F(EveryCupTest, IsFilledFromABottle)
{
    // The whole name has to match, so it must end in one of these words: I_12_1_Cup does, while a
    // name ending in CupShelf would not.
    const std::regex cupName("I_.*(Cup|Glass|Mug|Tumbler)");
    ItemDraggable& milk = Spawn("I_151_0_Milk", kLeft);
    int cups = 0;
    for (int share = 0; share < kShares; ++share)
        for (const std::string& name : ThingNames(share)) {
            if (!std::regex_match(name, cupName) || name == "I_4611_0_StarCup") // a trophy
                continue;
            ++cups;
            ItemDraggable& cup = Spawn(name, kMiddle);
            Use(milk, cup, 1.2);
            // A cup without ItemIngredients fails here, and Contents is not asked for it.
            EXPECT_TRUE(cup.Get<ItemIngredients>() && Contents(cup) != "") << name;
            cup.DestroyItem(false, false);
        }
    // Shows that the expression still finds cups; otherwise the test would pass without filling
    // any.
    EXPECT_GT(cups, 10);
}
