/*
 * Draws small scenes of coloured squares and reads back single pixels to check order, masks,
 * materials, cameras and the sharing of textures. The fixture's Square puts a sprite of one unit
 * into the scene, and At draws the screen and returns the pixel at a point of the world. Tests
 * change the scene between two calls of At and compare what is on top. Some use a texture as the
 * target instead of the screen, or count draw calls to see whether pictures lie on a common page.
 */
#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/reflection/Records.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Register.h"
#include "engine/render/RoundMask.h"
#include "engine/render/Screen.h"
#include "engine/render/SortingGroup.h"
#include "engine/render/SortingLayers.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/render/gpu/AntiAliasedTarget.h"
#include "engine/render/pictures/Atlas.h"
#include "engine/render/pictures/StoredSprite.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "engine/time/Time.h"
#include "tests/engine/Pixels.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

/// A screen of 100 by 100 pixels that shows 10 by 10 units around (0, 0), and plain squares of one unit.
class RenderTest : public testing::Test {
protected:
    RenderTest()
    {
        RegisterRender(Types::Known());
        Screen::SetSize({100, 100});
        camera = &NewObject("Camera").Add<Camera>();
        // The size is half the visible height, so 5 shows 10 units and one unit takes 10 pixels.
        camera->SetSize(5);
        // Where nothing is drawn, the screen then reads as kNothing.
        camera->background = kClear;
    }
    // Quits before the members go, while the sprites that renderers point to still exist.
    ~RenderTest() override { Frame::Quit(); }

    SpriteRenderer& Square(Pixel color, Vec3 at, Object* parent = nullptr)
    {
        return Square(std::make_shared<Texture>(Image(100, 100, color)), at, parent);
    }
    SpriteRenderer& Square(std::shared_ptr<Texture> texture, Vec3 at, Object* parent = nullptr)
    {
        // Renderers get a plain pointer, so the fixture owns the sprites. Holding them by
        // unique_ptr keeps their addresses when the vector grows.
        sprites.push_back(std::make_unique<Sprite>(std::move(texture), Vec2{1, 1}, Vec2{0.5f, 0.5f}));
        Object& object = NewObject("Square", parent);
        object.GetTransform().SetPosition(at);
        auto& renderer = object.Add<SpriteRenderer>();
        renderer.SetSprite(sprites.back().get());
        return renderer;
    }

    /// What the screen shows at a point of the world.
    Pixel At(Vec2 point)
    {
        const Vec2 pixel = camera->WorldToScreen(point);
        // The screen is read anew for this one pixel, so changes since the last call show. The
        // casts drop the fraction, which picks the pixel that contains the point.
        return Screen::Read().At(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
    }

    engine::Run run;
    Camera* camera;
    std::vector<std::unique_ptr<Sprite>> sprites;
};

} // namespace

TEST_F(RenderTest, AntiAliasingBlendsAnEdgeThatCutsThroughAPixel)
{
    Square(kRed, {0.5f, 1.5f, 0}).GetTransform().SetLocalScale({2, 1, 1}); // from the middle of one pixel to another's
    const auto alphaAt = [&](int samples, int x) {
        // Ten pixels for ten units: the square's left edge at x = -0.5 falls on 9.5, the middle of
        // pixel 9. Its height from 1 to 2 fills row 6.
        AntiAliasedTarget target(20, 10, samples);
        target.Render(*camera);
        return target.GetTexture().Read().At(x, 6).a;
    };
    // A single sample is either inside the edge or not.
    EXPECT_THAT(alphaAt(1, 9), testing::AnyOf(0, 255));
    // Half covered gives about 128; the wide tolerance allows for a device with few samples.
    EXPECT_NEAR(alphaAt(64, 9), 128, 40); // more samples than a device has
    EXPECT_EQ(alphaAt(4, 10), 255);
    EXPECT_EQ(alphaAt(4, 8), 0);
}

TEST_F(RenderTest, SortsByOrderThenDepthThenSceneOrder)
{
    Square(kRed, {0, 0, 5});
    SpriteRenderer& green = Square(kGreen, {0, 0, 5});
    // Slightly farther away, so it is drawn first. Red and green share a depth, and green wins as
    // the later object.
    SpriteRenderer& blue = Square(kBlue, {0, 0, 5.0001f});
    EXPECT_EQ(At({0, 0}), kGreen);
    EXPECT_EQ(At({2, 0}), kNothing);
    // The order counts before the depth, so the farther square comes to the front.
    blue.SetOrder(1);
    EXPECT_EQ(At({0, 0}), kBlue);
    blue.GetTransform().SetPosition({2, 0, 0});
    EXPECT_EQ(At({2, 0}), kBlue);
    green.GetObject().SetActive(false);
    EXPECT_EQ(At({0, 0}), kRed);
}

TEST_F(RenderTest, ALaterSortingLayerWinsOverOrder)
{
    Square(kRed, {0, 0}).SetSortingLayer(SortingLayers::Index("Foreground"));
    // Even order 100 does not lift green above a square on a later layer.
    Square(kGreen, {0, 0}).SetOrder(100);
    EXPECT_EQ(At({0, 0}), kRed);
}

TEST_F(RenderTest, AGroupIsDrawnAsOneAndSwitchedOffLeavesItsPartsToTheNextGroup)
{
    // A shelf (order 0) holds a cup, with back (-5) and front (5), and a sibling ball (0) overlapping both.
    auto& shelf = NewObject("Shelf").Add<SortingGroup>();
    auto& cup = NewObject("Cup", &shelf.GetObject()).Add<SortingGroup>();
    Square(kRed, {0, 0}, &cup.GetObject()).SetOrder(5);
    Square(kGreen, {1, 0}, &cup.GetObject()).SetOrder(-5);
    // Farther away than the cup at the same order, so the cup covers it at first.
    SpriteRenderer& ball = Square(kBlue, {0.5f, 0, 1}, &shelf.GetObject());
    const auto colors = [&] { return std::tuple(At({0.25f, 0}), At({0.75f, 0})); }; // where the ball meets either part
    EXPECT_EQ(colors(), std::tuple(kRed, kGreen));
    // The whole cup goes behind the ball, including the front part with its order of 5.
    cup.SetOrder(-1);
    EXPECT_EQ(colors(), std::tuple(kBlue, kBlue));
    // Without its group the cup's parts sort directly within the shelf: 5 is in front of the
    // ball's 0, and -5 behind it.
    cup.SetEnabled(false);
    EXPECT_EQ(colors(), std::tuple(kRed, kBlue));
    cup.SetEnabled(true);
    EXPECT_EQ(colors(), std::tuple(kBlue, kBlue));

    // A higher order, in the scene or through SetSortAtRoot, draws over the whole shelf.
    Pixel white{255, 255, 255, 255};
    SpriteRenderer& cloth = Square(white, {0.5f, 0});
    cloth.SetOrder(1);
    EXPECT_EQ(colors(), std::tuple(white, white));
    // The cup now competes with the shelf and the cloth instead of the ball, and its 2 beats the
    // cloth's 1.
    cup.SetSortAtRoot(true);
    cup.SetOrder(2);
    EXPECT_EQ(colors(), std::tuple(kRed, kGreen));
    // Outside the shelf the ball's own order counts in the scene, where 3 beats 2.
    ball.GetObject().SetParent(nullptr);
    ball.SetOrder(3);
    EXPECT_EQ(colors(), std::tuple(kBlue, kBlue));
    // Destroys the cup along with the shelf, while the ball, no longer a child, stays on top of
    // the cloth.
    DestroyNow(shelf.GetObject());
    EXPECT_EQ(colors(), std::tuple(kBlue, kBlue));
}

TEST_F(RenderTest, TiesAreBrokenBySceneOrder)
{
    Object& room = NewObject("Room");
    SpriteRenderer& red = Square(kRed, {0, 0});
    SpriteRenderer& green = Square(kGreen, {0, 0}, &room); // created later, but earlier in scene order
    EXPECT_EQ(At({0, 0}), kRed);
    // Red joins the room as its last child, so it still comes after green.
    red.GetObject().SetParent(&room);
    EXPECT_EQ(At({0, 0}), kRed);
    // Index 1 moves green behind red among the room's children, and the later one is on top.
    green.GetObject().SetSiblingIndex(1);
    EXPECT_EQ(At({0, 0}), kGreen);
}

TEST_F(RenderTest, MasksClipByEachRenderersMaskMode)
{
    auto& mask = NewObject("Mask").Add<SpriteMask>();
    SpriteRenderer& red = Square(kRed, {0.5f, 0});
    SpriteRenderer& green = Square(kGreen, {0, 0});
    // Any square would do: the mask covers x from -0.5 to 0.5, whatever the colour of its sprite.
    mask.SetSprite(green.GetSprite());
    red.SetMaskMode(MaskMode::Inside);
    green.SetMaskMode(MaskMode::Outside);
    green.GetTransform().SetPosition({-0.5f, 0});
    // Red spans 0 to 1 and shows up to 0.5, inside the mask. Green spans -1 to 0 and shows up to
    // -0.5, outside it.
    EXPECT_EQ(At({0.25f, 0}), kRed);
    EXPECT_EQ(At({0.75f, 0}), kNothing);
    EXPECT_EQ(At({-0.25f, 0}), kNothing);
    EXPECT_EQ(At({-0.75f, 0}), kGreen);
    // With no mask left there is no inside, so red vanishes, and green shows in full.
    mask.SetEnabled(false);
    EXPECT_EQ(At({0.25f, 0}), kNothing);
    EXPECT_EQ(At({-0.25f, 0}), kGreen);
}

TEST_F(RenderTest, ARoundMaskAffectsOnlyItsParentsDescendants)
{
    Object& surface = NewObject("Surface");
    // The mask sits beside the red square, not above it: it works on the descendants of its
    // parent, Surface. Its circle has a radius of 0.5.
    auto& mask = NewObject("Mask", &surface).Add<RoundMask>();
    Square(kGreen, {0, 0}).SetMaskMode(MaskMode::Inside); // needs a SpriteMask
    Square(kRed, {0.5f, 0}, &surface).SetMaskMode(MaskMode::Inside);
    EXPECT_EQ(At({0.25f, 0}), kRed);
    EXPECT_EQ(At({0.75f, 0}), kNothing);
    EXPECT_EQ(At({-0.25f, 0}), kNothing);
    // Twice the scale gives a radius of 1, which takes in the point at 0.75.
    mask.GetTransform().SetLocalScale({2, 2, 1});
    EXPECT_EQ(At({0.75f, 0}), kRed);
    mask.SetEnabled(false);
    EXPECT_EQ(At({0.25f, 0}), kNothing);
}

TEST_F(RenderTest, MaterialsChangePicturesByNamedValues)
{
    SpriteRenderer& square = Square({255, 255, 255, 255}, {0, 0});
    Material& look = square.OwnMaterial();
    look.SetColor("_TopColor", {1, 0, 0, 1});
    EXPECT_EQ(At({0, 0}), kRed);

    // The colours blend between the two offsets. Height 0.05 is pixel 55 of the picture, and (55 -
    // 25) / 50 = 0.6 of the way to the top colour.
    look.SetColor("_BottomColor", {0, 0, 1, 1}); // from pixel 25 to 75
    look.SetNumber("_TextureHeight", 100);
    look.SetNumber("_CustomStartOffset", 25);
    look.SetNumber("_CustomEndOffset", 75);
    EXPECT_EQ(At({0, -0.35f}), kBlue);
    EXPECT_NEAR(At({0, 0.05f}).r, 0.6f * 255, 2);
    EXPECT_EQ(At({0, 0.35f}), kRed);
    // Half the light goes to black, so red 255 becomes 128 while alpha stays.
    square.SetLight(kBlack, 0.5f);
    EXPECT_EQ(At({0, 0.35f}), (Pixel{128, 0, 0, 255}));
    // Copied after the light was set, yet it shows full red below: the light stays with the
    // original.
    Object& copy = Copy(square.GetObject(), {2, 0});
    look.SetColor("_TopColor", {0, 1, 0, 1});
    EXPECT_EQ(At({2, 0.35f}), kRed); // the copy has its own material
    DestroyNow(copy);

    Image halves(100, 100, kRed);
    halves.Paste(Image(50, 100, kGreen), 50, 0);
    Sprite picture(std::make_shared<Texture>(halves));
    // Drops the square's own material with its gradient, so that the next values start from a new
    // one.
    square.SetMaterial(nullptr);
    square.SetLight(kWhite, 1);
    square.SetSprite(&picture);
    // The picture is read a quarter further right and wraps around: at x = 0.35 that is 0.85 +
    // 0.25 = 1.1, which is 0.1, in the red half.
    square.OwnMaterial().SetVector("_Offset", {0.25f, 0});
    EXPECT_EQ(At({-0.35f, 0}), kRed);
    EXPECT_EQ(At({0.05f, 0}), kGreen);
    EXPECT_EQ(At({0.35f, 0}), kRed);
    square.OwnMaterial().SetVector("_Offset", {});
    square.OwnMaterial().SetVector("_Center", {0.25f, 0});
    // The centre lies at x = 0.25, so the point at -0.05 is 0.3 away and shows, while the one at
    // -0.25 is 0.5 away and does not.
    square.OwnMaterial().SetNumber("_Radius", 0.4f);
    EXPECT_EQ(At({-0.05f, 0}), kRed);
    EXPECT_EQ(At({-0.25f, 0}), kNothing);
    EXPECT_EQ(At({0.45f, 0.45f}), kNothing);
    // The feather reaches inwards from the radius. This point is 0.25 from the centre, so its
    // alpha is (0.4 - 0.25) / 0.4 = 0.375.
    square.OwnMaterial().SetNumber("_Feather", 0.4f);
    EXPECT_NEAR(At({0.25f, 0.25f}).a, 0.375f * 255, 4);
    // A radius of zero hides even the centre, although the feather is still set.
    square.OwnMaterial().SetNumber("_Radius", 0);
    EXPECT_EQ(At({0.25f, 0}), kNothing);
}

TEST_F(RenderTest, ACameraRendersIntoATextureOnDemand)
{
    constexpr int photos = 5;
    Image disc(100, 100, kNothing);
    // A red block of half the size leaves a clear border, so that the photo contains edges where
    // red fades out.
    disc.Paste(Image(50, 50, kRed), 25, 25);
    Sprite sprite(std::make_shared<Texture>(disc));
    SpriteRenderer& red = Square(kRed, {0, 0});
    red.SetSprite(&sprite);
    red.GetObject().SetLayer(photos);
    Square(kGreen, {0, 0});

    auto& booth = NewObject("Booth").Add<Camera>();
    booth.SetEnabled(false); // it draws on request only
    booth.SetSize(0.5f);
    // Leaves out the green square, which lies at the same place on another layer.
    booth.layerMask = 1u << photos;
    booth.background = kClear;
    const Image photo = booth.Render(64, 32)->Read(); // twice the aspect of the square
    EXPECT_EQ(photo.At(32, 16), kRed);
    EXPECT_EQ(photo.At(2, 2), kNothing);
    // Almost clear pixels are passed over, because their colour hardly shows.
    for (const Pixel& pixel : photo.Pixels()) // no dark seam where red fades out
        EXPECT_TRUE(pixel.a < 8 || (pixel.r >= 248 && pixel.g == 0)) << int(pixel.r) << " at alpha " << int(pixel.a);
    // The screen's camera draws both layers, with green on top as the later object, and it remains
    // the main camera.
    EXPECT_EQ(At({0, 0}), kGreen);
    EXPECT_EQ(Camera::Main(), camera);
}

TEST_F(RenderTest, OnlyWhatACameraSawIsVisible)
{
    SpriteRenderer& square = Square(kRed, {0, 0});
    EXPECT_FALSE(square.IsVisible());
    Frame::Step(1 / 60.0);
    EXPECT_TRUE(square.IsVisible());
    // At 6 the square starts at 5.5, beyond the camera's edge at 5, but visibility is brought up
    // to date by drawing a frame.
    square.GetTransform().SetPosition({6, 0});
    EXPECT_TRUE(square.IsVisible()); // in the last frame
    Frame::Step(1 / 60.0);
    EXPECT_FALSE(square.IsVisible());
}

TEST_F(RenderTest, PicturesComeFromPacksAndWhatIsMissingIsPlainToSee)
{
    const std::vector<char> blue = PackedPicture::Pack(Image(32, 32, kBlue));
    PackWriter writer;
    writer.Add("Cafe/Cup", "sprite", StoredSprite{.picture = {32, 32, blue}}.Write());
    std::string error;
    const std::shared_ptr<Pack> pack = Pack::FromBytes(writer.Bytes(), error);
    Assets::Open(pack);

    auto& cup = NewObject("Cup").Add<SpriteRenderer>();
    FromJson(R"({"sprite": "Cafe/Cup"})", cup);
    cup.Redraw();
    EXPECT_EQ(At({0, 0}), kBlue);
    Assets::Close(pack);
    // The sprite belonged to the closed pack, so nothing is drawn in its place.
    EXPECT_EQ(At({0, 0}), kNothing);
    FromJson(R"({"sprite": "Cafe/Cup"})", cup);
    cup.Redraw();
    // A name that cannot be found when it is read gives a picture that can be seen, unlike the
    // closed pack above.
    EXPECT_GT(At({0, 0}).a, 0);

    Assets::AddCoreKinds();
    PackWriter scene;
    scene.Add("Scenes/Shelf", "scene",
              std::get<Document>(Document::Parse(R"({"objects": [{"extends": "Jug", "position": [3, 0]}]})")).Bytes());
    Assets::Open(Pack::FromBytes(scene.Bytes(), error));
    Scenes::Load("Shelf", SceneMode::Additive);
    // These frames let the load finish without any time passing.
    Frame::Step(0);
    Frame::Step(0);
    EXPECT_GT(At({3, 0}).a, 0);
}

TEST_F(RenderTest, PackedPicturesShareADrawCallAndDoNotBleedAtAnyScale)
{
    const std::vector<char> red = PackedPicture::Pack(Image(80, 83, kRed));
    const std::vector<char> blue = PackedPicture::Pack(Image(80, 83, kBlue));
    for (int i = 0; i < 60; ++i)
        Square(std::make_shared<Texture>(PackedPicture{80, 83, i % 2 ? red : blue}),
               {static_cast<float>(i % 8) * 1.13f - 4, static_cast<float>(i / 8) * 1.13f - 4});
    // All 60 squares have textures of their own, so a single draw call means that their pictures
    // lie on one page.
    EXPECT_EQ(Screen::DrawInto(Texture(100, 100)), 1u);

    // Sizes at which a picture covers a broken number of pixels, both reduced and enlarged.
    for (const float side : {37.f, 100.f, 333.f, 1111.f}) {
        Screen::SetSize({side, side});
        const Image shown = Screen::Read();
        const auto count = [&](Pixel color) { return std::ranges::count(shown.Pixels(), color); };
        EXPECT_GT(count(kRed), 0) << side;
        // A colour mixed from neighbours on the page, or a half-clear rim, would be missing from
        // this sum.
        EXPECT_EQ(count(kRed) + count(kBlue) + count(kNothing), std::ssize(shown.Pixels())) << side;
    }
}

TEST_F(RenderTest, ATiltedPictureHasSmoothEdgesAlsoWhereItIsDrawnUpToItsBorder)
{
    camera->SetSize(1); // 50 pixels to a unit
    const std::vector<char> red = PackedPicture::Pack(Image(50, 50, kRed));
    SpriteRenderer& card = Square(std::make_shared<Texture>(PackedPicture{50, 50, red}), {0, 0});
    const auto halfSeen = [] {
        const Image shown = Screen::Read();
        return std::ranges::count_if(shown.Pixels(), [](Pixel pixel) { return pixel.a > 0 && pixel.a < 255; });
    };
    // The card covers exactly 50 by 50 whole pixels here, so no pixel is partly covered.
    EXPECT_EQ(halfSeen(), 0); // upright it must meet its neighbours without a seam
    card.GetTransform().SetLocalAngles({0, 0, 20});
    // Tilted, its four edges of 50 pixels cut through pixels, and smoothing must show on at least
    // half of that length.
    EXPECT_GT(halfSeen(), 100); // along 200 pixels
    EXPECT_EQ(At({0, 0}), kRed);
}

TEST_F(RenderTest, AFullAtlasStartsOverAndGrowsOnlyForAViewThatNeedsIt)
{
    constexpr int side = 1400; // four fit on a page
    const std::vector<char> red = PackedPicture::Pack(Image(side, side, kRed));
    const std::vector<char> blue = PackedPicture::Pack(Image(side, side, kBlue));
    const auto add = [&](const std::vector<char>& bytes, float x) -> SpriteRenderer& {
        return Square(std::make_shared<Texture>(PackedPicture{side, side, bytes}), {x, 0});
    };
    const auto drawCalls = [] { return Screen::DrawInto(Texture(100, 100)); };

    for (const float x : {-3.f, -2.f, -1.f})
        add(red, x);
    SpriteRenderer& leaving = add(red, -4);
    // Four pictures fill the page, so there is no room left for a fifth.
    EXPECT_EQ(drawCalls(), 1u);

    Time::Step(10);
    leaving.GetTransform().SetPosition({-20, 0});
    // The view again needs four pictures, the leaving one being out of sight. The page is filled
    // anew instead of a second one being added.
    SpriteRenderer& arriving = add(blue, 0);
    EXPECT_EQ(At({-3, 0}), kRed); // collected before the atlas started over and blue took its place
    EXPECT_EQ(At({0, 0}), kBlue);
    EXPECT_EQ(drawCalls(), 1u);

    Time::Step(10);
    // Now five pictures are in view at once, which one page cannot hold, so more than one draw
    // call is needed.
    leaving.GetTransform().SetPosition({-4, 0});
    EXPECT_EQ(At({-4, 0}), kRed);
    EXPECT_EQ(At({0, 0}), kBlue);
    EXPECT_GT(drawCalls(), 1u);

    const int textures = Texture::Count();
    Atlas::Clear();
    // Clearing gives back the texture that the five pictures made necessary.
    EXPECT_EQ(Texture::Count(), textures - 1);
    arriving.GetTransform().SetPosition({-20, 0});
    EXPECT_EQ(drawCalls(), 1u); // the old scene's last view
    arriving.GetTransform().SetPosition({0, 0});
    // One picture replaces another as before, but this time without a Time::Step in between. The
    // view still needs four, so it must fit on one page.
    leaving.GetTransform().SetPosition({-20, 0});
    EXPECT_EQ(At({0, 0}), kBlue);
    EXPECT_EQ(drawCalls(), 1u);
}

TEST_F(RenderTest, LightChangesTheColourButNotTheAlpha)
{
    SpriteRenderer& square = Square({255, 255, 255, 255}, {0, 0});
    square.SetColor({1, 0.5f, 0.5f, 0.3f});
    square.SetLight(kBlack, 0.5f);
    const Pixel lit = At({0, 0});
    // Full red at half light. The alpha of 0.3 does not darken it, as the pixel read back is not
    // premultiplied.
    EXPECT_NEAR(lit.r, 0.5f * 255, 2);
    // The colour's 0.5 times the light's 0.5.
    EXPECT_NEAR(lit.g, 0.25f * 255, 2);
    EXPECT_NEAR(lit.a, 0.3f * 255, 1);
    // The light is kept apart from the colour, which reads back as it was set.
    EXPECT_EQ(square.GetColor(), (Color{1, 0.5f, 0.5f, 0.3f}));
}
