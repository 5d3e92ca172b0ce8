/*
 * Takes pictures of items and skeleton figures, reads their pixels and sizes back and compares
 * them with values worked out from the sprites. Item() builds a plain red sprite, gives it to a
 * Thing and adds the component that makes icons; IconOf() returns the pixels of such an icon. Two
 * tests leave icons aside: one follows a sprite clone through fading, fitting and timed
 * destruction, the other a particle shape that turns with its item. Where a result depends on an
 * update, frames are run between the change and the check.
 */
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Texture.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonParts.h"
#include "game/animation/SpineExtensions.h"
#include "game/items/looks/ItemSpriteRenderersClone.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/items/looks/MatchParticlesDirection.h"
#include "game/lights/LightsManager.h"
#include "game/people/animation/data/AnimationData.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Stage.h"
#include "tests/support/TestContent.h"

using namespace VidorudIvode;
using engine::Image;
using engine::Pixel;
using engine::SpriteRenderer;

namespace {

constexpr Pixel kRed{255, 0, 0, 255};

/// A figure of 3 by 2 units.
constexpr std::string_view kFigure = R"({
    "bones": {"body": {}}, "slots": {"body": {"shows": "shirt"}},
    "skins": {"Striped": {"body/shirt": {"size": [3, 2]}}, "Dotted": {}}, "clips": {"wave_loop": {}, "sit_loop": {}, "sit_full": {}}})";

class IconTest : public Stage {
protected:
    /// An item with a red sprite of that size, pivoted at the bottom.
    ItemDraggable& Item(Vec2 at, int width, int height)
    {
        sprites.push_back(std::make_unique<engine::Sprite>(
            std::make_shared<engine::Texture>(Image(width, height, kRed)), Vec2{0.5f, 0}));
        ItemDraggable& item = Thing("Item", at, R"({"name": "Picture", "components": {"SpriteRenderer": {}}})");
        item.GetInChildren<SpriteRenderer>()->SetSprite(sprites.back().get());
        item.GetObject().Add<ItemSpriteRenderersOriginal>().Validate();
        return item;
    }
    static Image IconOf(const ItemDraggable& item, int size)
    {
        return item.Get<ItemSpriteRenderersOriginal>()->GetSprite(size)->GetTexture().Read();
    }
    static Vec2 SizeOf(const SpineExtensions::Picture& picture)
    {
        return {static_cast<float>(picture->GetTexture().Width()), static_cast<float>(picture->GetTexture().Height())};
    }

    // Owns what the renderers refer to by bare pointer. Each sprite sits behind a unique_ptr, so
    // its address stays the same when another Item() call makes the vector grow.
    std::vector<std::unique_ptr<engine::Sprite>> sprites;
};

} // namespace

TEST_F(IconTest, AnIconShowsTheItemAloneInFullLight)
{
    engine::NewObject("Lights").Add<LightsSystem::LightsManager>();
    // The plate is twice as wide as high, so in an icon of 120 it fills 100 by 50, which leaves
    // (120 - 50) / 2 = 35 above and below. The second item is just as red, so the centre pixel
    // could not give it away; its height of 400 would show in the filled rectangle.
    ItemDraggable& plate = Item({5, 1}, 200, 100);
    Item({5, 1}, 50, 400); // in front of it
    Frames(1);
    LightsSystem::LightsManager::Instance()->SetGlobalAreaLight(0.1f);

    const Image icon = IconOf(plate, 120);
    EXPECT_EQ(icon.Width(), 120);
    EXPECT_EQ(icon.Height(), 120);
    EXPECT_EQ(icon.At(60, 60), kRed);
    const auto [x, y, width, height] = icon.Filled(128);
    EXPECT_NEAR(x, 10, 1); // a margin of a tenth on each side
    EXPECT_NEAR(width, 100, 2);
    EXPECT_NEAR(y, 35, 1);
    EXPECT_NEAR(height, 50, 2);
    // The plate in the scene must still be dimmed, so the full light of the icon may not outlast
    // the picture.
    EXPECT_FLOAT_EQ(plate.GetInChildren<SpriteRenderer>()->LightFactor(), 0.1f);
}

TEST_F(IconTest, AnOffScreenItemHasAnIconToo)
{
    ItemDraggable& plate = Item({}, 100, 100);
    plate.GetObject().SetActive(false);
    // A helper object left in the scene by the picture would raise this count.
    const size_t before = engine::Scenes::Active().Roots().size();
    EXPECT_EQ(IconOf(plate, 32).At(16, 16), kRed);
    EXPECT_EQ(engine::Scenes::Active().Roots().size(), before);
    EXPECT_FALSE(plate.GetObject().IsActive());

    // Missing parts give an empty icon instead of a failure: first an item that was given no
    // sprite, then an object that is no item at all.
    ItemDraggable& ghost = Thing("Ghost", {});
    ghost.GetObject().Add<ItemSpriteRenderersOriginal>();
    EXPECT_EQ(IconOf(ghost, 32).Filled().width, 0);
    auto& nothing = engine::NewObject("Nothing").Add<ItemSpriteRenderersOriginal>();
    EXPECT_EQ(nothing.GetSprite(32)->GetTexture().Width(), 32);
}

TEST_F(IconTest, FiguresHavePicturesOfTheirSize)
{
    OpenContent("Figure", "skeleton", kFigure);
    auto& figure = *Make(R"({"components": {"Skeleton": {"data": "Figure"}, "BoxCollider": {"size": [1.5, 3]}}})")
                        .Get<engine::Skeleton>();
    engine::Sprite shirt(std::make_shared<engine::Texture>(Image(10, 10, kRed)));
    EXPECT_TRUE(SpineExtensions::SetAttachment(*SpineExtensions::FindSkin(figure, "Striped"), shirt, nullptr, "shirt"));
    figure.SetSkin("Striped");
    figure.Advance(0);
    // The attachment stretches the 10 by 10 shirt to 3 by 2 units, and 100 pixels a unit make that
    // 300 by 200.
    const auto picture = SpineExtensions::CaptureSpineAsSprite(figure, 100);
    EXPECT_EQ(SizeOf(picture), (Vec2{300, 200}));
    EXPECT_EQ(picture->GetTexture().Read().At(2, 2), kRed); // it fills the sprite
    // Here the box sets the shape: 256 becomes the height, and the width follows as 256 * 1.5 / 3
    // = 128.
    EXPECT_EQ(SizeOf(SpineExtensions::CaptureStylingItemAsSprite(figure, 256, *figure.Get<engine::BoxCollider>())),
              (Vec2{128, 256}));

    auto& parts = figure.GetObject().Add<engine::SkeletonParts>();
    // A destroyed part is reported by its index, and the capture still returns a picture.
    engine::DestroyNow(parts.Parts().front()->GetObject());
    const ErrorLog errors;
    EXPECT_TRUE(SpineExtensions::CaptureSpineAsSprite(figure, 100));
    EXPECT_EQ(errors.Text(), "SkeletonPartsRenderer is null at index: 0\n");

    EXPECT_EQ(SpineExtensions::FindSkin(figure, "Stripes")->Name(), "Striped");
    EXPECT_EQ(SpineExtensions::FindSkin(figure, "Dotted")->Name(), "Dotted");
    // The clip is found by adding a suffix to the animation's name. "sit" has both clips and gets
    // "sit_full", although "sit_loop" is listed first; "fly" has none and gets an empty name.
    for (const auto& [animation, clip] : {std::pair{"wave", "wave_loop"}, {"sit", "sit_full"}, {"fly", ""}}) {
        AnimationData data;
        Field<std::string>(data, "MainAnimationName") = animation;
        EXPECT_EQ(SpineExtensions::GetAvailableAnimationName(figure, data), clip);
    }
}

TEST_F(IconTest, ASpriteCloneFitsItsBoxAndDestroysItself)
{
    ItemDraggable& plate = Item({3, 0}, 200, 100);
    const auto& visuals = *plate.Get<ItemSpriteRenderersOriginal>();
    auto& likeness = engine::NewObject("Likeness").Add<ItemSpriteRenderersClone>();
    likeness.InitializedDuplicate(visuals.SpriteRenderers(), {}, false);
    int gone = 0;
    likeness.SetAlpha(0.5f).SetAlpha(0.8f).FitToSize({2, 1}, {3, 4}).SetAutoDestroyTime(1, [&] { ++gone; });
    const SpriteRenderer& picture = *likeness.SpriteRenderers().at(0);
    // The second SetAlpha neither replaces the first value (0.8) nor multiplies it (0.4).
    EXPECT_EQ(picture.GetColor().a, 0.5f);
    EXPECT_EQ(picture.Bounds().Size(), (Vec2{4, 2}));
    likeness.SetCustomSize({4, 4});
    likeness.FitToSize({2, 1}, {3, 4});
    EXPECT_EQ(picture.Bounds().Size(), (Vec2{2, 1}));
    const engine::Ref<ItemSpriteRenderersClone> ref = likeness;
    // One second is 60 frames, so the clone is checked a frame before that and a frame after it.
    Frames(59);
    EXPECT_TRUE(ref);
    Frames(2);
    EXPECT_FALSE(ref);
    EXPECT_EQ(gone, 1);
}

TEST_F(IconTest, ParticlesFlyWhereTheirItemFaces)
{
    ItemDraggable& dragon = Thing("Dragon", {}, R"({"name": "Fire", "components": {
        "ParticleSystem": {"shape": {"scale": [2, 1, 1]}}, "MatchParticlesDirection": {}}})");
    const auto& fire = *dragon.GetInChildren<engine::ParticleSystem>();
    // Going from -1 to 1 shows that the original scale is what gets multiplied: multiplying the
    // current one would give -2 and then stay at -2.
    for (const float side : {-1.0f, 1.0f}) {
        dragon.GetTransform().SetLocalScale({side, 1, 1});
        Frames(1);
        EXPECT_EQ(fire.Shape().scale.x, 2 * side);
    }
}
