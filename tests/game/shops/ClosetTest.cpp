/*
 * Checks how a storage closet orders its pages, moves between them and remembers the open one.
 * Teddies are put on chosen pages, arrows are tapped, and the result is read from the active page
 * objects and the row of dots. Filled pages come first with one empty page after them, so a page's
 * name and its position in the order can differ.
 */
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/targets/PlacementInLine.h"
#include "game/shops/storage/StorageClosetController.h"
#include "tests/support/Playroom.h"

using namespace engine;
using namespace VidorudIvode;

namespace {

class ClosetTest : public Playroom {
protected:
    static constexpr Vec2 kNext{31.3f, -1.8f}, kPrevious{19.9f, -1.8f}, kFloor{25, -8};

    /// The lower closet has a thing on its first page.
    void SetUp() override
    {
        StartAt("GlimmosGifts", 25);
        PutOn("Page1");
    }

    StorageClosetController& Controller() const { return *Find("LowerCloset").Get<StorageClosetController>(); }
    Object& Part(const std::string& path) const { return *Find("LowerCloset").FindChild(path); }

    ItemDraggable& PutOn(const std::string& page)
    {
        ItemDraggable& item = Spawn("I_200_0_Teddy", kFloor);
        // Adding straight to the page's container also works for a page that is not showing, which
        // a drop at a position could not reach.
        Part(page + "/Items").Get<ItemsContainer>()->AddItem(item, Part(page).GetTransform().Position());
        item.GetTransform().SetLocalPosition({});
        return item;
    }

    void Press(Vec2 arrow)
    {
        Tap(arrow);
        // The wait outlasts the slide, so Shown() sees one page. A test that needs to act during
        // the slide taps the arrow itself and waits 0.2 seconds.
        Wait(1.3);
    }

    // Joins the names of all active pages, so two pages left visible would give a name such as
    // "Page1Page3" and fail the comparison.
    std::string Shown() const
    {
        std::string shown;
        for (const Object* child : Find("LowerCloset").Children())
            if (child->Get<PlacementInLine>() && child->IsActive())
                shown += child->Name();
        return shown;
    }

    /// '#' active, 'o' inactive, '.' hidden.
    std::string Dots() const
    {
        std::string dots;
        for (const std::string dot : {"Dot1", "Dot2", "Dot3", "Dot4"})
            dots += Part(dot + "/Lit").IsActive() ? '#' : Part(dot + "/Dim").IsActive() ? 'o' : '.';
        return dots;
    }
};

TEST_F(ClosetTest, FilledPagesComeFirstAndOneEmptyPageFollows)
{
    // With pages 1 and 3 filled, the order is Page1, Page3, Page2. The third press wraps round to
    // the start, and the fourth dot stays hidden because Page4 is not offered.
    const Ref<ItemDraggable> teddy = PutOn("Page3");
    Press(kNext);
    EXPECT_EQ(Shown(), "Page3");
    EXPECT_FLOAT_EQ(teddy->GetTransform().LocalScale().x, 1);
    Press(kNext);
    EXPECT_EQ(Shown(), "Page2");
    Press(kNext);
    EXPECT_EQ(Shown(), "Page1");
    EXPECT_EQ(Dots(), "#oo.");
    Press(kPrevious);
    EXPECT_EQ(Shown(), "Page2");
}

TEST_F(ClosetTest, AnEmptiedPageMovesBehindTheFilledOnesAlsoDuringASlide)
{
    for (const bool duringSlide : {false, true}) {
        SCOPED_TRACE(duringSlide);
        at = duringSlide ? "sliding" : "standing";
        SetUp();
        ItemDraggable& teddy = PutOn("Page2");
        PutOn("Page3");
        Tap(kNext);
        Wait(duringSlide ? 0.2 : 1.3);
        // Emptying Page2 leaves Page1, Page3 and one empty page. Page3 moves up to index 1, which
        // stays current, so the middle dot is lit.
        Drop(teddy, kFloor);
        Wait(1.5);
        EXPECT_EQ(Shown(), "Page3");
        EXPECT_EQ(Controller().CurrentPage(), 1);
        EXPECT_EQ(Dots(), "o#o.");
    }
}

TEST_F(ClosetTest, OpensAtItsSavedPageUnlessThatIsGone)
{
    PutOn("Page2");
    // Two filled pages and an empty one give indexes 0 to 2, so going back from 0 wraps to 2.
    Press(kPrevious);
    ASSERT_EQ(Controller().CurrentPage(), 2);
    SetUp();
    Frames(2);
    EXPECT_EQ(Controller().CurrentPage(), 2);

    // A fresh closet has nothing on its pages, so index 4 is as invalid as 99 or -1, and each of
    // them falls back to 0.
    for (const char* record : {R"({"activePage":4})", R"({"activePage":99})", R"({"activePage":-1})"}) {
        auto& closet = *Copy(Assets::Find<Template>("StorageCloset")->Root()).Get<StorageClosetController>();
        closet.LoadComponentDataFromJSON(record);
        Frames(2);
        EXPECT_EQ(closet.GetComponentDataJSON(), R"({"activePage":0,"putAway":[]})") << record;
    }
}

} // namespace
