/*
 * Tests how a look from the catalogue gets onto a wall or floor of the home, and how a piece of
 * furniture changes its palette. Paint arrives by dragging an entry out after Decorate, by a
 * direct TryToApplyPaint, by undo or by loading a record. A dropped look first spreads as a
 * preview under a RoundMask, and CurrentSurface shows it when that is over, so the lengths of the
 * waits decide which state a check sees. Shown reads the lasting look, MaskOf and PreviewSurface
 * the passing one, and GetComponentDataJSON what would be saved.
 */
#include "engine/render/Material.h"
#include "engine/render/RoundMask.h"
#include "engine/render/SpriteRenderer.h"
#include "game/home/catalogue/ColorsController.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/paint/ActionColorChange.h"
#include "game/home/paint/ActionPaintReceive.h"
#include "game/home/paint/CustomizableSurfaceBase.h"
#include "game/saving/SavableStaticItem.h"
#include "tests/support/Home.h"

using namespace VidorudIvode;
using namespace VidorudIvode::HomeCustomization;

namespace Decor = VidorudIvode::HomeCustomization;

class PaintTest : public Home {
protected:
    static constexpr Vec2 kOnWall{-31, 4}, kOnFloor{-34, -9}; // of the bathroom
    static constexpr const char* kBathTiles = "WallSquareAqua";

    // Both lookups are dereferenced unchecked, so the name must belong to an object that has an
    // ActionPaintReceive.
    ActionPaintReceive& Surface(const char* name) const { return *Find(name).Get<ActionPaintReceive>(); }
    static RoomSurfaceProperties& Look(const char* entry) { return *EntryNamed(entry).SurfaceProperties; }

    /// The look of its lasting visual.
    std::string_view Shown(const char* surface) const
    {
        // The preview is not consulted, so while a new look spreads this still gives the old one.
        return Surface(surface).CurrentSurface()->GetCurrentSurfaceProperties()->Name();
    }
    // Null when no mask is among the children, which is how a finished spread is recognised.
    static engine::RoundMask* MaskOf(const ActionPaintReceive& surface)
    {
        return surface.GetObject().GetInChildren<engine::RoundMask>();
    }
    static size_t CountObjects()
    {
        size_t count = 0;
        // The lambda receives itself as its first argument because it cannot call itself by name.
        // Each call adds its whole list and then descends: a root with two childless children
        // gives 1 + 2 + 0 + 0 = 3.
        const auto walk = [&](auto& self, const std::vector<engine::Object*>& objects) -> void {
            count += objects.size();
            for (const engine::Object* object : objects)
                self(self, object->Children());
        };
        walk(walk, engine::Scenes::Active().Roots());
        return count;
    }

    /// The material and colour of each sprite.
    static std::vector<std::pair<engine::Material*, engine::Color>> Colours(const Piece& piece)
    {
        // Materials are kept as pointers, so two lists are equal only if the sprites use the very
        // same material objects, not just similar ones.
        std::vector<std::pair<engine::Material*, engine::Color>> colours;
        for (const engine::SpriteRenderer* sprite : piece.GetObject().GetAllInChildren<engine::SpriteRenderer>())
            colours.emplace_back(sprite->GetMaterial(), sprite->GetColor());
        return colours;
    }
    std::string_view PaletteOf(const char* piece) const
    {
        return PieceNamed(piece).GetActionOfType<ActionColorChange>()->GetCurrentPalette()->Name();
    }
};

TEST_F(PaintTest, AWallpaperSpreadsFromTheFingerAndIsRestored)
{
    Decorate(-28);
    ActionPaintReceive& wall = Surface("BathWall");
    PullOut("WallBrickTerracotta", kOnWall);
    Up();
    Frames(2);
    EXPECT_NE(wall.GetComponentDataJSON().find("Terracotta"), std::string::npos)
        << "the record must name the new look from the drop on";
    // This check and the one 0.3 s later place the end of the spread between about 0.8 and 1.1 s
    // after the release. Other tests wait 1.1 s for that reason.
    Wait(0.8);
    EXPECT_EQ(Shown("BathWall"), kBathTiles) << "the old look must stay until the mask is full";
    ASSERT_TRUE(MaskOf(wall));
    EXPECT_LT(engine::Distance(PlaceOf(*MaskOf(wall)), kOnWall), 2);
    Wait(0.3);
    EXPECT_EQ(Shown("BathWall"), "WallBrickTerracotta");
    EXPECT_FALSE(wall.PreviewSurface() || MaskOf(wall));
    EXPECT_TRUE(engine::Scenes::Active().Roots().back()->Name().find("Paint") == std::string::npos);

    // The restart shows that the look was saved, and the laundry wall that the neighbour kept its
    // own.
    Start(kHome);
    EXPECT_EQ(Shown("BathWall"), "WallBrickTerracotta");
    EXPECT_EQ(Shown("LaundryWall"), "WallBloomCubesButter");
}

TEST_F(PaintTest, TheMaskGrowsByTheSurfacesSize)
{
    ActionPaintReceive& wall = Surface("BathWall");
    wall.TryToApplyPaint(Look("PaintMint"), {});
    // Lets the spread end first, so that no transition runs while the surface is resized and moved
    // by hand.
    Wait(1.1);
    CustomizableSurfaceBase& plain = *wall.CurrentSurface();
    plain.FitTo({5, 14});
    wall.GetTransform().SetPosition({5, -3.2f, 0});
    EXPECT_FLOAT_EQ(plain.GetMaskTweenScale({5, 0, 0}), 25);
}

TEST_F(PaintTest, PaintThatIsOnlyCarriedPastLeavesNoTrace)
{
    Decorate(-36);
    ActionPaintReceive& wall = Surface("BathWall");
    const std::string record = wall.GetComponentDataJSON();
    PullOut("WallBrickTerracotta", kOnWall);
    // Longer than a whole spread: while the finger still holds the wallpaper, the preview has to
    // stay a preview and not become the lasting look.
    Wait(1.5);
    EXPECT_TRUE(wall.PreviewSurface());
    Move(PixelOf({-42.5f, 8}));
    Wait(0.3);
    EXPECT_FALSE(wall.PreviewSurface());
    EXPECT_TRUE(Surface("LaundryWall").PreviewSurface());
    Move(PixelOf(kOnFloor), 1); // a wallpaper does not fit here
    Wait(0.3);
    Drop();
    Wait(1);
    // The whole record is compared as text, so a change to any saved field would show, not just
    // one to the name.
    EXPECT_EQ(wall.GetComponentDataJSON(), record);
    EXPECT_EQ(Shown("BathWall"), kBathTiles);
    EXPECT_EQ(Shown("LaundryWall"), "WallBloomCubesButter");
    EXPECT_EQ(Shown("BathFloor"), "FloorBigSquareFrost");
}

TEST_F(PaintTest, ALookFitsItsKindOfSurfaceAndUndoBringsBackTheOneBefore)
{
    // The first row spells out std::tuple because the element type is deduced from it; the other
    // rows are converted to it. The last look is refused even by the wall, which already wears it
    // at the start.
    for (const auto& [look, fitsWall, fitsFloor] : {std::tuple{"WallBrickFrost", true, false},
                                                    {"FloorWoodHoney", false, true},
                                                    {"PaintMint", true, true},
                                                    {kBathTiles, false, false}}) {
        EXPECT_EQ(Surface("BathWall").Accepts(Look(look)), fitsWall) << look;
        EXPECT_EQ(Surface("BathFloor").Accepts(Look(look)), fitsFloor) << look;
    }

    Decorate(-28);
    for (const char* look : {"PaintMint", "FloorWoodHoney"}) {
        PullOut(look, kOnFloor);
        Wait(0.5); // dropped while the preview spreads
        Drop();
        Wait(0.5);
        EXPECT_EQ(Shown("BathFloor"), look);
    }
    // Undo walks back through the two drops: the floor went from FloorBigSquareFrost to PaintMint
    // to FloorWoodHoney, so the first press brings PaintMint and the second the look from the
    // beginning.
    for (const char* look : {"PaintMint", "FloorBigSquareFrost"}) {
        Press("Tools/Undo");
        // Short enough that the spread is still running, since the mask is dereferenced next. With
        // no finger to start from, it sits at the surface's own place.
        Wait(0.5);
        EXPECT_AT(PlaceOf(*MaskOf(Surface("BathFloor"))), PlaceOf(Surface("BathFloor")));
        Wait(0.7);
        EXPECT_EQ(Shown("BathFloor"), look);
    }
}

TEST_F(PaintTest, EverySurfaceBeginsWithALookOfTheCatalogue)
{
    for (const char* home : {kHome, "RiversideCottageFirstFloor", "RiversideCottageSecondFloor"}) {
        Start(home);
        const std::vector<ActionPaintReceive*> surfaces = Find("Surfaces").GetAllInChildren<ActionPaintReceive>();
        // Without a minimum, an empty list would let the loop below pass with nothing checked.
        EXPECT_GE(surfaces.size(), 4u);
        for (const ActionPaintReceive* surface : surfaces)
            EXPECT_TRUE(surface->GetCurrentSurfaceProperties()) << home << " " << surface->Name();
    }
}

TEST_F(PaintTest, ALateRecordReplacesTheLookAndUnknownNamesFallBack)
{
    ActionPaintReceive& wall = Surface("BathWall");
    Surface("LaundryWall").TryToApplyPaint(Look("WallBrickFrost"), {});
    // Taken before the wait, as the record names the new look while it is still spreading.
    const std::string bricks = Surface("LaundryWall").GetComponentDataJSON();
    Wait(1.1);
    // Counted after the spread, or its temporary objects would be part of the number compared at
    // the end.
    const size_t objects = CountObjects();
    wall.LoadComponentDataFromJSON(bricks);
    Frames(2);
    EXPECT_EQ(Shown("BathWall"), "WallBrickFrost");
    // The fallback is the look the wall had at the start, not the bricks loaded just before.
    wall.LoadComponentDataFromJSON(R"({"Name": "WallOfFame", "ColorPaletteId": "Octarine"})");
    Frames(2);
    EXPECT_EQ(Shown("BathWall"), kBathTiles);
    EXPECT_EQ(CountObjects(), objects);

    ActionColorChange& sofa = *PieceNamed("HomeSofa").GetActionOfType<ActionColorChange>();
    sofa.ChangeColor(*EntryNamed("Sofa").GetColorPalette(2));
    // Palette 2 was set first, so ending at palette 0 proves that the unknown id really reset it.
    sofa.LoadComponentDataFromJSON(R"({"ColorPaletteId": "Octarine"})");
    Frames(2);
    EXPECT_EQ(sofa.GetCurrentPalette(), EntryNamed("Sofa").GetColorPalette(0));
}

TEST_F(PaintTest, AColourButtonRecoloursTheSelectedPieceAndWhatItsCellGivesNext)
{
    Decorate(8);
    Piece& sofa = PieceNamed("HomeSofa");
    const auto before = Colours(sofa);
    Tap(PixelOf(PlaceOf(sofa) + Vec2{0.5f, 0.9f}));
    Wait(1);
    const Decor::ColorButton& third = *Widget("Panel/Body/Colors").GetAllInChildren<Decor::ColorButton>().at(2);
    // Copied into a string of its own, so the name stays valid through the restart below.
    const std::string chosen(third.GetColorPalette()->Name());
    Tap(PlaceOf(third));
    EXPECT_EQ(PaletteOf("HomeSofa"), chosen);
    EXPECT_NE(Colours(sofa), before);

    // Tapping the cell's icon adds another sofa, found below as "Sofa", which has to come in the
    // colour chosen for the first one.
    Tap(PlaceOf(Catalogue::Instance()->InfiniteScrollView().LiveCells<Cell>().at(0)->Icon()));
    Start(kHome);
    EXPECT_EQ(PaletteOf("HomeSofa"), chosen);
    EXPECT_EQ(PaletteOf("Sofa"), chosen);
}

TEST_F(PaintTest, APiecePulsesWhereItWouldNotStayAndGetsItsExactColoursBack)
{
    Decorate(-28);
    Piece& chair = Add("Armchair", {-36, -9.5f});
    // An unusual colour with its own alpha, so that going back to plain white or full opacity
    // would be noticed.
    chair.GetObject().GetInChildren<engine::SpriteRenderer>()->SetColor({0.9f, 0.8f, 0.7f, 0.6f});
    const auto own = Colours(chair);
    engine::Renderer& cover = *chair.GetActionOfType<ActionColorChange>()->GetSurfaces().Renderers().at(1);
    // The tint may sit in the material or, for a renderer without one, in its own colour, so the
    // pulse is read from whichever applies.
    const auto tint = [&] { return cover.GetMaterial() ? *cover.GetMaterial()->PlainTint() : cover.GetColor(); };
    const engine::Color calm = tint();

    Hold(chair, {-33, -8});
    EXPECT_EQ(Colours(chair), own);
    // The chair is now over the bathroom wall, where it would not stay. Green falls by more than
    // 0.2 after 0.5 s and is back up another 0.5 s later.
    Move(PixelOf({-31, 4}), 1);
    Wait(0.5);
    const engine::Color warned = tint();
    EXPECT_LT(warned.g, calm.g - 0.2f);
    Wait(0.5);
    EXPECT_GT(tint().g, warned.g + 0.2f);
    // Leaves the wall at another point of the pulse than the one just checked; the colours must
    // still come back exactly.
    Wait(0.3);
    HoldAt({-33, -8});
    EXPECT_EQ(Colours(chair), own);
    EXPECT_EQ(tint(), calm);
}

TEST_F(PaintTest, RepaintingLeavesNothingBehind)
{
    ActionColorChange& sofa = *PieceNamed("HomeSofa").GetActionOfType<ActionColorChange>();
    const auto repaint = [&](int times) {
        for (int i = 0; i < times; ++i) {
            Surface("BathWall").TryToApplyPaint(Look(i % 2 ? "PaintMint" : "WallBrickFrost"), {});
            for (int j = 0; j < 10; ++j)
                sofa.ChangeColor(*EntryNamed("Sofa").GetColorPalette(j % 3));
            Frames(i % 10 == 0 ? 70 : 3); // most before the last one is done
        }
        Wait(1.1);
    };
    // Uses both looks and all three palettes once before counting, so whatever a first use creates
    // is already in the numbers. Both runs also end alike: the last i is odd (1 or 99), giving
    // PaintMint, and the last j is 9, giving palette 9 % 3 = 0.
    repaint(2);
    const size_t objects = CountObjects();
    const auto materials = Colours(PieceNamed("HomeSofa"));
    repaint(100);
    EXPECT_EQ(CountObjects(), objects);
    EXPECT_EQ(Colours(PieceNamed("HomeSofa")), materials);
    EXPECT_EQ(Shown("BathWall"), "PaintMint");
}
