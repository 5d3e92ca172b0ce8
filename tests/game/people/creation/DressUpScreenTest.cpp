/*
 * Plays the screen where an avatar is dressed, together with the row of slots that leads to it.
 * Tests choose items through the real grid of cells, paint them and change the age by the height
 * slider, then read what the figure wears. Many of them leave the screen and enter it again or
 * look at the saved files, because an outfit has to survive that unchanged. Contact lenses and
 * clothes put on in the town are added straight to the records between two visits, as a room would
 * do. Choosing an item that is already worn takes it off, so the order of choices matters.
 */
#include "engine/assets/Assets.h"
#include "engine/input/Touches.h"
#include "engine/platform/Files.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Screen.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/UiRect.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/records/DataManager.h"
#include "game/people/AvatarRoster.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/creation/categories/CategorySelection.h"
#include "game/people/creation/cells/DressUpItem.h"
#include "game/people/creation/colors/ColorsController.h"
#include "game/people/creation/selection/AvatarSelectionSlot.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/widgets/grid/InfiniteCell.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/FullDisk.h"
#include "tests/support/Town.h"
#include "tests/support/Worn.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

using engine::Object;
using testing::Contains;
using testing::Not;
using namespace VidorudIvode;

namespace {

class DressUpScreenTest : public Town {
protected:
    // Valid only while the customization screen is the open scene.
    static CustomizationController& Screen() { return *CustomizationController::Instance(); }
    static AvatarHeightController& Height() { return Screen().GetAvatarHeightController(); }
    // Asked for at each call, because another age swaps the figure and its handler.
    static AttachmentsHandler& Outfit() { return Screen().GetAttachmentsHandler(); }
    static std::vector<std::string> Worn() { return WornBy(Outfit()); }
    static ItemBaseSO& Item(const std::string& id) { return *engine::Assets::Find<ItemBaseSO>("Wardrobe/Items/" + id); }
    // Reads the whole data of the open category and not just the cells on screen, so items further
    // down count too.
    static std::vector<std::string> Offered()
    {
        std::vector<std::string> ids;
        for (const InfiniteCellData& entry : Screen().GetInfiniteScrollView().DataList())
            ids.push_back(entry.ItemData<ItemBaseSO>()->GetItemID());
        return ids;
    }
    // If there are no files to list, the result is an empty list and not a failure. The root
    // chooses between the usual records and another folder of them.
    static std::vector<std::string> Files(std::string_view root = {})
    {
        return DataManager::GetAllFiles<DressUpItemData>("Avatar_0", root).value_or(std::vector<std::string>());
    }

    void Press(const std::string& name)
    {
        // A hidden button could still be clicked from code, so this makes sure that a player could
        // reach it.
        ASSERT_TRUE(Find(name).IsActive()) << name;
        Find(name).Get<engine::Button>()->Click();
        Frames(1);
    }
    void Choose(const std::string& id)
    {
        Screen().TryOpenCategory(Item(id).GetCategory());
        const std::vector<std::string> offered = Offered();
        auto& grid = Screen().GetInfiniteScrollView();
        // Only cells near the visible part exist, so the grid has to scroll to the item before its
        // cell can be found. Item numbers begin at 1: the item at index 0 is number 1. An item
        // that is not offered ends in the failure below.
        grid.ScrollToItemNumber(static_cast<int>(std::ranges::find(offered, id) - offered.begin()) + 1);
        for (DressUpItem* cell : grid.LiveCells<DressUpItem>())
            if (cell->GetItemBase() == &Item(id))
                return cell->InvokeSelected();
        ADD_FAILURE() << id << " is not offered";
    }
    void Paint(std::string_view paletteID)
    {
        for (ColorButton* button : Find("Palettes").GetAllInChildren<ColorButton>())
            if (button->GetColorPalette()->PaletteID() == paletteID)
                return button->Get<engine::Button>()->Click();
        ADD_FAILURE() << paletteID << " is not offered";
    }
    engine::Slider& Shade() { return *Find("Shade").Get<engine::Slider>(); }
    void Wait() { (*play)("step", "seconds", 2.5); }
};

TEST_F(DressUpScreenTest, ANewAvatarOnAnySlotTakesTheNextNumberAndWaitsInTheBar)
{
    Start("AvatarSelection");
    const ErrorLog log;
    auto& slot = *Find("AvatarSlot", 20).Get<AvatarSelectionSlot>();
    // Both calls come without a frame in between, while the change of screen is still under way.
    // Only one avatar may be made.
    slot.CreateNewAvatar();
    slot.CreateNewAvatar(); // a double tap
    EXPECT_THAT(Record("Avatars Slots Data/AvatarsSceneData/avatar_scene_info"),
                testing::HasSubstr(R"({"avatarID":"Avatar_0","sceneName":"slots"})"));
    EXPECT_EQ(AvatarRoster::Count(), 1);
    Wait();
    Choose("Hair_Braids");
    (*play)("pause");
    EXPECT_THAT(Files(), Contains("HairBase_Braids.data"));
    (*play)("resume");
    Choose("DressSun");
    Press("Done");
    Wait();

    // The avatar was created from another slot, yet it stands in the first one, since the row
    // fills from the front.
    EXPECT_EQ(Find("AvatarSlot").Get<AvatarSelectionSlot>()->AvatarID(), "Avatar_0");
    EXPECT_TRUE(Find("AvatarSlot").GetInChildren<AttachmentsHandler>()->IsItemSelected("DressSun"));
    EXPECT_THAT(Files(), testing::IsSupersetOf({"DressSun.data", "HairBase_Braids.data"}));
    // A whole hairdo is saved as the parts it consists of, so there is a file for its base but
    // none under its own name.
    EXPECT_THAT(Files(), Not(Contains("Hair_Braids.data")));

    GoTo("VerurEvezMain"); // the first room of this game
    EXPECT_TRUE(SavableItemLoader::GetItemByID("Avatar_Mia"));
    EXPECT_TRUE(SavableItemLoader::GetItemByID("Avatar_0")->Get<AttachmentsHandler>()->IsItemSelected("DressSun"));
    EXPECT_EQ(log.Text(), "");
}

TEST_F(DressUpScreenTest, AnAvatarMadeOnAFullDiskStandsInTheRow)
{
    Start("AvatarSelection");
    // Lasts until the end of the test, so the new avatar never reaches the disk and the row has to
    // be filled from what the game holds in memory.
    const FullDisk full;
    AvatarRoster::SaveNewAvatarData(AvatarAgeCategory::Adult);
    GoTo("MainMap");
    GoTo("AvatarSelection");
    EXPECT_EQ(Find("AvatarSlot").Get<AvatarSelectionSlot>()->AvatarID(), "Avatar_0");
}

TEST_F(DressUpScreenTest, TheSliderSnapsToTheAges)
{
    Start("AvatarCustomization");
    int swaps = 0;
    // Counts the figures that were exchanged. The count grows over all cases, and the first must
    // not add to it because the age stays adult.
    Height().OnAttachmentHandlerSwap.Add(this, [&](AttachmentsHandler&, AvatarAgeCategory) { ++swaps; });
    struct Case {
        float set, snapped;
        AvatarAgeCategory age;
        int swaps;
    };
    using enum AvatarAgeCategory;
    // Values between the ages jump to the nearer one. 1.4 is nearer to 1.5 than to 1.1, and 1.8 is
    // nearer to 2 than to 1.5, while 0.5 lies within the adults' range and stays.
    for (const Case& c :
         {Case{1.3f, 1.1f, Adult, 0}, {1.4f, 1.5f, Toddler, 1}, {1.8f, 2, Baby, 2}, {0.5f, 0.5f, Adult, 3}}) {
        Height().SetHeightValue(c.set);
        EXPECT_EQ(Height().HeightValue(), c.snapped);
        EXPECT_EQ(Outfit().GetAvatarAgeCategory(), c.age) << c.set;
        EXPECT_EQ(swaps, c.swaps) << c.set;
    }
    // The adult range ends at 1.1, so 0.5 / 1.1 gives 0.4545.
    EXPECT_NEAR(Height().AlphaValue(), 0.4545, 1e-4);
    // The last case left an adult, and both heights compared below are adult too, so this figure
    // is not swapped meanwhile. A larger value makes a shorter person: the head at 0 is more than
    // 1 above the head at 1.1.
    engine::Skeleton& figure = Outfit().GetSkeleton();
    EXPECT_EQ(AvatarHeightController::SetHeight(&figure, 1.2f, nullptr, 0), nullptr);

    const auto headAt = [&](float value) {
        Height().SetHeightValue(value);
        return figure.BonePosition(figure.Data()->FindBone("head")).y;
    };
    EXPECT_GT(headAt(0), headAt(1.1f) + 1);
}

TEST_F(DressUpScreenTest, AnotherAgeKeepsTheSkinAndWhatFitsAndComesBackAsSaved)
{
    Start("AvatarCustomization");
    for (const char* id : {"Body_Adult_Cocoa", "Beanie", "Jeans"})
        Choose(id);
    Height().SetHeightValue(2);
    // The skin goes over to the baby's body of the same colour, the beanie fits every age tested
    // here, and the jeans give way to a wrap.
    EXPECT_THAT(Worn(), testing::IsSupersetOf({"Body_Baby_Cocoa", "Beanie", "Wrap"}));
    EXPECT_THAT(Worn(), Not(Contains("Jeans")));
    EXPECT_FALSE(Find("Tops").IsActive());
    EXPECT_TRUE(Find("Wraps").IsActive());

    // Kept as a list of IDs, since the figure itself is gone after the change of scene.
    const std::vector<std::string> baby = Worn();
    GoTo("AvatarCustomization"); // leaves without the button, as a link does
    EXPECT_EQ(Height().CurrentAgeCategory(), AvatarAgeCategory::Baby);
    EXPECT_THAT(Worn(), testing::UnorderedElementsAreArray(baby));
}

TEST_F(DressUpScreenTest, AKillLosesOnlyWhatWasChosenInTheLastMinute)
{
    Start("AvatarCustomization");
    const auto touch = [this] {
        engine::Touches::Down(0, {5, 5});
        Frames(1);
        engine::Touches::Up(0, {5, 5});
        Frames(1);
    };
    Choose("Beanie");
    touch();
    // At 60 frames a second this is 61 seconds, just over the minute after which choices are saved
    // without leaving the screen.
    Frames(61 * 60);
    // The copy holds what a game killed at this moment would leave behind. The second copy is
    // taken after losing the focus, which saves at once.
    CopyFiles("killed");
    Choose("Jeans");
    touch();
    (*play)("focus", "on", false);
    Frames(2);
    CopyFiles("killedUnfocused");
    Quit();

    for (const char* end : {"killed", "killedUnfocused"}) {
        // Chooses the copy that the next start reads. The beanie is in both, the jeans only in the
        // one taken after the focus was lost.
        at = end;
        Start("AvatarCustomization");
        EXPECT_THAT(Worn(), Contains("Beanie"));
        EXPECT_EQ(Outfit().IsItemSelected("Jeans"), at == "killedUnfocused");
        Quit();
    }
}

TEST_F(DressUpScreenTest, CellsFitTheSafeArea)
{
    Start("AvatarCustomization");
    engine::Screen::SetSize({1500, 1080}); // the screen's own scale makes that 2000 wide
    Frames(3);
    auto& grid = Screen().GetInfiniteScrollView();
    EXPECT_NEAR(grid.Spacing(), 15, 0.01);
    EXPECT_EQ(Screen().CellSize(), engine::Vec2(236, 236));
    EXPECT_EQ(grid.ColumnCount(), 3);
    // Each entry carries its own copy of the cell size, so a new window size has to reach the data
    // down to the last entry.
    EXPECT_EQ(grid.DataList().back().cellSize, Screen().CellSize());
}

TEST_F(DressUpScreenTest, AvatarsOfAllAgesFitBesideTheWardrobe)
{
    Start("AvatarCustomization");
    // Pairs a height with half the width of the head at that age, since the head is the widest
    // part to be kept in view.
    for (const auto& [height, halfHead] : {std::pair(0.0f, 1.7f), {1.5f, 1.3f}, {2.0f, 1.2f}})
        for (const engine::Vec2 window : {engine::Vec2{2560, 1080}, {640, 1000}, {500, 900}}) {
            Height().SetHeightValue(height);
            engine::Screen::SetSize(window);
            Frames(30);
            const engine::Rect view = engine::Camera::Main()->View();
            // The distance from the view's left edge to the head's left side, which must be
            // positive. The head's right side must stay within the left half, give or take 0.2: if
            // left is 1 and half a head 1.7, it ends at 4.4 and the view has to be more than 8.4
            // wide.
            const float left = Outfit().GetTransform().Position().x - halfHead - view.min.x;
            EXPECT_GT(left, 0) << height << " at " << window.x;
            EXPECT_LT(left + 2 * halfHead, view.Width() / 2 + 0.2f) << height << " at " << window.x;
        }
}

TEST_F(DressUpScreenTest, UndoTakesBackTheOutfitButNotTheRandomHeight)
{
    Start("AvatarCustomization");
    const std::vector<std::string> plain = Worn();
    Choose("Cap");
    const std::vector<std::string> chosen = Worn();
    Press("Random");
    // Read after the random choice, because this is the height that has to outlast the undo.
    const float height = Height().HeightValue();
    EXPECT_NE(Worn(), chosen);
    Press("Undo");
    EXPECT_EQ(Worn(), chosen);
    EXPECT_EQ(Height().HeightValue(), height);

    Press("RemoveAll");
    EXPECT_THAT(Worn(), testing::UnorderedElementsAreArray(plain));
    EXPECT_FALSE(Find("RemoveAll").IsActive());
    // The first press brings back the cap that was removed with everything else, and the second
    // takes back choosing it. Then nothing is left to undo or remove, and both buttons hide.
    Press("Undo");
    Press("Undo");
    EXPECT_EQ(Worn(), plain);
    EXPECT_FALSE(Find("Undo").IsActive() || Find("RemoveAll").IsActive());
}

TEST_F(DressUpScreenTest, RandomOutfitsOfEveryAgeAreComplete)
{
    Start("AvatarCustomization");
    const ErrorLog log;
    const auto wears = [](bool (*isOfKind)(Category)) {
        return std::ranges::any_of(Outfit().GetItems(), isOfKind, &DressUpItemData::category);
    };
    for (const float age : {0.0f, 1.5f, 2.0f}) {
        Height().SetHeightValue(age);
        for (int i = 0; i < 25; ++i) {
            Press("Random");
            // Babies are covered by a wrap, others by one piece for the whole body or by a top
            // together with a bottom. A random choice also changes the height, so the check
            // accepts each of these whatever age the round began with.
            const bool isCovered =
                Outfit().IsItemSelected(Category::Wrap) || wears(CategoryExtensions::IsFullBodyCategory) ||
                (wears(CategoryExtensions::IsTopCategory) && wears(CategoryExtensions::IsBottomCategory));
            EXPECT_TRUE(isCovered && Outfit().IsItemSelected(Category::Body)) << testing::PrintToString(Worn());
        }
    }
    EXPECT_EQ(log.Text(), "");
}

TEST_F(DressUpScreenTest, EveryTabOffersEachAgeAChoice)
{
    Start("AvatarCustomization");
    const ErrorLog log;
    for (const float age : {0.0f, 1.5f, 2.0f}) {
        Height().SetHeightValue(age);
        for (const CategorySelection* tab : Find("Tabs").GetAllInChildren<CategorySelection>()) {
            // Counted over all subcategories of a tab: one with a single item is fine if another
            // offers three.
            size_t choices = 0;
            for (const auto& [category, icon] : tab->GetSubcategories()) {
                Screen().TryOpenCategory(category);
                choices += Offered().size();
            }
            EXPECT_GE(choices, 4u) << tab->Name() << " at " << age;
        }
    }
    EXPECT_EQ(log.Text(), "");
}

TEST_F(DressUpScreenTest, EachColourSlotKeepsItsPaletteAndShade)
{
    Start("AvatarCustomization");
    Press("Tops");
    Choose("Tee_Stripes");
    Paint("Red");
    Shade().SetValue(0.5f);
    Press("Second");
    // The second slot starts with its own neutral shade and does not take over the 0.5 of the
    // first.
    EXPECT_EQ(Shade().Value(), 0);
    Paint("Navy");
    Shade().SetValue(-1);
    Press("First");
    EXPECT_EQ(Shade().Value(), 0.5f);

    Screen().SaveAvatar(false);
    // Read from the record and not from the figure, so this proves that both slots were saved,
    // each with its palette and its shade.
    const auto saved = DataManager::LoadData<DressUpItemData>("Tee_Stripes", "Avatar_0");
    EXPECT_EQ(saved->GetPaletteID(0), "Red");
    EXPECT_EQ(saved->GetSliderValue(0), 0.5f);
    EXPECT_EQ(saved->GetPaletteID(1), "Navy");
    EXPECT_EQ(saved->GetSliderValue(1), -1);
    GoTo("AvatarSelection");
    EXPECT_TRUE(Item("Tee_Stripes").IsUsingDefaultPalettes()); // or the whole town would wear it red
}

TEST_F(DressUpScreenTest, TheColourControlsFollowWhatIsWorn)
{
    Start("AvatarCustomization");
    EXPECT_FALSE(Find("Colors").IsActive());
    Press("Head");
    Choose("Cap");
    EXPECT_TRUE(Find("Shade").IsActive());
    // The second choice of the same cap takes it off, and with nothing left to paint the controls
    // hide.
    Choose("Cap");
    EXPECT_THAT(Worn(), Not(Contains("Cap")));
    EXPECT_FALSE(Find("Colors").IsActive());

    Choose("HairMain_Curls");
    Paint("Mermaid"); // a gradient has no shades
    EXPECT_TRUE(Find("Colors").IsActive());
    EXPECT_FALSE(Find("Shade").IsActive());
}

TEST_F(DressUpScreenTest, TheLastTopIsReachedInAnUprightWindow)
{
    Start("AvatarCustomization");
    engine::Screen::SetSize({480, 1440});
    Frames(3);
    Screen().TryOpenCategory(Category::Top);
    Frames(30);
    auto& grid = Screen().GetInfiniteScrollView();
    // The furthest the list can scroll: with content 3000 high in a window of 1000 it is 2000. The
    // loop goes there in steps of a tenth, with a frame for each so that cells are reused on the
    // way.
    const float end = grid.ScrollRect().Content()->Size().y - grid.ScrollRect().Window()->Size().y;
    for (int tenth = 0; tenth <= 10; ++tenth) {
        grid.SetViewportPosition(end * static_cast<float>(tenth) / 10);
        Frames(1);
    }
    // Indices begin at zero, so the last cell's index plus one has to equal the number of items.
    EXPECT_EQ(grid.LiveCells().back()->CellData().index + 1, std::ssize(grid.DataList()));
}

TEST_F(DressUpScreenTest, AHairdoThatContainsAnotherIsMarkedAlone)
{
    Start("AvatarCustomization");
    Choose("Hair_Curls");
    Choose("Hair_Afro");
    const auto cells = Screen().GetInfiniteScrollView().LiveCells<DressUpItem>();
    // Of all cells alive, only the chosen hairdo may be marked, although a part of it is also on
    // offer as part of another.
    EXPECT_EQ(std::ranges::count_if(cells, &DressUpItem::IsMarked), 1);
}

TEST_F(DressUpScreenTest, NewEyesKeepTheIrisOnlyIfTheyHaveAShape)
{
    Start("AvatarCustomization");
    Choose("Iris_Ocean");
    Choose("Eyes_Almond");
    EXPECT_THAT(Worn(), Contains("Iris_Ocean"));
    Choose("Eyes_Dots");
    EXPECT_THAT(Worn(), Not(Contains("Iris_Ocean")));
    Choose("Iris_Ocean");
    // The dots leave no place for an iris, so choosing one also changes the eyes to round ones.
    EXPECT_THAT(Worn(), testing::IsSupersetOf({"Eyes_Round", "Iris_Ocean"}));
}

TEST_F(DressUpScreenTest, EyesThatMadeWayForContactLensesComeBackWithoutThem)
{
    Start("AvatarCustomization");
    Choose("Eyes_Smiling");
    const std::vector<std::string> own = Worn();
    GoTo("AvatarSelection");
    // Written to the records while the avatar is not being edited. The lenses bring round eyes
    // with them and displace the smiling ones.
    for (const char* id : {"Eyes_Round", "Iris_Heart"}) // as in a room
        AvatarStylingDataManager::SaveAddedDressUpItem("Avatar_0", Item(id));
    // Opening the screen twice shows that a visit without a choice does not use up the avatar's
    // own eyes.
    for (int i = 0; i < 2; ++i) {
        GoTo("AvatarCustomization");
        EXPECT_THAT(Worn(), testing::IsSupersetOf({"Eyes_Round", "Lashes_Fine", "Iris_Heart"}));
    }
    // The displaced eyes keep their file so that they can return. The lashes are shown with the
    // round eyes but not saved, because nobody chose them.
    EXPECT_THAT(Files(), testing::AllOf(Contains("Eyes_Smiling.data"), Not(Contains("Lashes_Fine.data"))));
    Choose("Iris_Heart");
    EXPECT_THAT(Worn(), testing::UnorderedElementsAreArray(own));
    // Putting the lenses back on by hand must again keep the smiling eyes in store, also over
    // another visit.
    Choose("Iris_Heart");
    GoTo("AvatarCustomization");
    EXPECT_THAT(Worn(), testing::IsSupersetOf({"Eyes_Round", "Iris_Heart"}));
    EXPECT_THAT(Files(), Contains("Eyes_Smiling.data"));
    Choose("Iris_Heart");
    GoTo("AvatarCustomization");
    EXPECT_THAT(Worn(), testing::UnorderedElementsAreArray(own));
}

TEST_F(DressUpScreenTest, EyesThatAreChosenInPlaceOfContactLensesStay)
{
    // Three ways to decide against the old eyes: other eyes and then the round ones, another iris,
    // or new eyes followed by taking the lenses off.
    for (const std::vector<const char*>& choice :
         {std::vector{"Eyes_Dots", "Eyes_Round"}, {"Iris_Ocean"}, {"Eyes_Almond", "Iris_Heart"}}) {
        Start("AvatarCustomization");
        Choose("Eyes_Smiling");
        GoTo("AvatarSelection");
        for (const char* id : {"Eyes_Round", "Iris_Heart"})
            AvatarStylingDataManager::SaveAddedDressUpItem("Avatar_0", Item(id));
        GoTo("AvatarCustomization");
        for (const char* item : choice)
            Choose(item);
        const std::vector<std::string> chosen = Worn();
        GoTo("AvatarCustomization");
        EXPECT_THAT(Worn(), testing::UnorderedElementsAreArray(chosen));
        // Once the player has chosen, the file of the displaced eyes has to go, or they would come
        // back at some later time.
        EXPECT_THAT(Files(), Not(Contains("Eyes_Smiling.data")));
    }
}

TEST_F(DressUpScreenTest, TheEyeshadowCellStandsForTheWornVariant)
{
    Start("AvatarCustomization");
    const auto isMarked = [] { return Screen().GetInfiniteScrollView().LiveCells<DressUpItem>().at(0)->IsMarked(); };
    Choose("Eyeshadow");
    EXPECT_TRUE(isMarked());
    // Painting changes which variant is worn, but the grid goes on showing a single cell for all
    // of them. That cell has to stay marked after a reload, and choosing it has to take off the
    // painted variant.
    Paint("Red");
    Screen().SaveAvatar(false);

    GoTo("AvatarCustomization");
    Screen().TryOpenCategory(Category::Eyeshadow);
    EXPECT_THAT(Offered(), testing::ElementsAre("Eyeshadow"));
    EXPECT_TRUE(isMarked());
    EXPECT_TRUE(Find("Colors").IsActive());
    EXPECT_EQ(Outfit().GetSkinData(Category::Eyeshadow)->ItemData().GetPaletteID(0), "Red");
    Choose("Eyeshadow");
    EXPECT_FALSE(isMarked());
}

TEST_F(DressUpScreenTest, LashesThatAreTheOnlyChangeStayAsChosen)
{
    Start("AvatarCustomization");
    // Each round saves and reloads with the lashes as the only difference, so neither adding nor
    // removing them may be mistaken for no change.
    for (int i = 0; i < 2; ++i) { // on, then off
        Choose("Lashes_Long");
        const std::vector<std::string> chosen = Worn();
        Screen().SaveAvatar(false);
        GoTo("AvatarCustomization");
        EXPECT_THAT(Worn(), testing::UnorderedElementsAreArray(chosen));
    }
}

TEST_F(DressUpScreenTest, ClothesFromTheTownStayGlamChangesAndAreOfferedFromThenOn)
{
    Start("AvatarCustomization");
    Choose("Cap");
    EXPECT_THAT(Offered(), Not(Contains("PirateHat")));
    GoTo("AvatarSelection");
    AvatarStylingDataManager::SaveAddedDressUpItem("Avatar_0", Item("PirateHat"));
    AvatarStylingDataManager::SaveAddedDressUpItem("Avatar_0", Item("Sunglasses"));

    GoTo("AvatarCustomization");
    Choose("Sunglasses"); // off
    Screen().TryOpenCategory(Category::Hat);
    EXPECT_THAT(Offered(), Contains("PirateHat"));
    Screen().SaveAvatar(false);
    // The sunglasses were taken off, so only the hat remains among the changes from the town. It
    // stays apart from the avatar's own clothes, where the cap it displaced keeps its file.
    EXPECT_THAT(Files(DataManager::GLAM_CHANGES_ROOT_FOLDER), testing::ElementsAre("PirateHat.data"));
    EXPECT_THAT(Files(), testing::AllOf(Contains("Cap.data"), Not(Contains("PirateHat.data"))));
}

TEST_F(DressUpScreenTest, TheRowScrollsWithinItsEndsAndLeadsBack)
{
    Start();
    for (const char* screen : {"AvatarSelection", "AvatarCustomization", "AvatarSelection", "AvatarCustomization"})
        GoTo(screen); // two people are dressed
    GoTo("AvatarSelection");
    const auto x = [] { return engine::Camera::Main()->GetTransform().Position().x; };
    const auto swipe = [&](float from, float to) {
        (*play)("drag", "from", std::vector{from, 60.0f}, "to", std::vector{to, 60.0f}, "seconds", 0.3);
        Wait();
    };
    // A finger moving right pulls the row towards its left end, where the camera has to stop
    // exactly. The swipe back then moves it to the right again.
    swipe(400, 900);
    EXPECT_EQ(x(), -108.5f);
    swipe(900, 400);
    EXPECT_GT(x(), -95);
    // The way back leads to the room where the game began, not to the customization screen visited
    // in between.
    Press("Back");
    Wait();
    EXPECT_EQ(engine::Scenes::Active().Name(), "VerurEvezMain");
}

} // namespace
