/*
 * Follows a colour from the palette to the tint of a slot. The slider runs from -1, the light
 * shade, through 0, the main colour, to 1, the dark shade, and the tests check the result in
 * materials, on dressed persons, after a restart and in drawn vertices. Palettes are shared by
 * name while each person keeps colours of their own, so several tests colour one person and then
 * look at another or at a reloaded one.
 */
#include "engine/render/Painter.h"
#include "game/core/records/DataManager.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/colors/MaterialsController.h"
#include "tests/support/Dressing.h"

using namespace VidorudIvode;
using engine::Color;

class OutfitColorsTest : public Dressing {};

TEST_F(OutfitColorsTest, TheSliderMovesBetweenTheShades)
{
    const auto palette = Palette("Red")->GetColorPaletteCopy(true);
    ColorPalette shades;
    ASSERT_TRUE(engine::FromJson(R"({"BaseColorData": ["#000000", "#FF0000", "#FFCC99"]})", shades));
    palette->SetColorPalette(&shades, palette->BaseColor(), palette->Highlight());
    const Color light = shades.BaseColorData().LightShade;
    // The rows build on each other. 0.5 lies halfway between the red main colour and the black
    // dark shade, which gives (0.5, 0, 0). -2 is held at the light end, and the following 0 leaves
    // that light colour in place, so changing the order changes the expected values.
    for (const auto& [slider, color] :
         {std::pair(0.5f, Color{0.5f, 0, 0, 1}), {-2, light}, {0, light}}) { // 0 writes nothing
        palette->SetSliderValue(slider);
        palette->UpdateMaterialColorsByCurrentSliderValue();
        EXPECT_EQ(palette->BaseColor()->GetColor("_TopColor"), color) << slider;
    }
    // Unlike the slider update above, this call does write at 0 and brings back the plain main
    // colour.
    PalettesManager::SetMaterialColor(*palette->BaseColor(), 0, shades.BaseColorData());
    EXPECT_EQ(palette->BaseColor()->GetColor("_TopColor"), (Color{1, 0, 0, 1}));
    // Derived shades are not clamped: a channel of 0 becomes -0.35 here.
    EXPECT_EQ(ColorData::From({1, 0, 0, 1}).DarkShade, (Color{0.7f, -0.35f, -0.35f, 1}));
}

TEST_F(OutfitColorsTest, OnePersonsColourNeverChangesAnothers)
{
    AttachmentsHandler& one = NewPerson({"Hoodie", "Hair_Long"});
    AttachmentsHandler& other = NewPerson({"Hoodie", "Hair_Long"});
    ColorPalette* red = Palette("Red");
    AttachmentHandlerExtensions::SetItemColor(one, Category::Top, {red}, "");
    // This moves the slider of the very palette that the first person was just given. The first
    // person must keep the main colour, and only the one coloured afterwards gets the dark shade.
    red->SetSliderValue(1);
    AttachmentHandlerExtensions::SetItemColor(other, Category::Top, {red}, "");
    EXPECT_EQ(Tint(one, "top"), MainColor("Red"));
    EXPECT_EQ(Tint(one, "top_sleeve_left"), red->HighlightColorData().MainColor);
    EXPECT_EQ(Tint(other, "top"), red->BaseColorData().DarkShade);

    SkinData& hair = *one.GetSkinData(Category::Hair_Main);
    MaterialsController slider;
    slider.InitMaterialsList(*hair.CurrentPalette(), hair, 0);
    // Moves the hair of one person to the light end. The other wearer and a person made later must
    // still show the main colour, so the change may not reach the shared Chestnut palette.
    slider.UpdateAttachmentsColors(-1);
    EXPECT_EQ(Tint(one, "hair_main"), Palette("Chestnut")->BaseColorData().LightShade);
    EXPECT_EQ(Tint(other, "hair_main"), MainColor("Chestnut"));
    EXPECT_EQ(Tint(NewPerson({"Hair_Long"}), "hair_main"), MainColor("Chestnut"));
}

TEST_F(OutfitColorsTest, AGradientReachesAsFarWhenItIsChosenAsWhenItIsLoaded)
{
    // One person gets the gradient through SetColor, the beard taking over the palette of the
    // hair, and the other gets the same items from a list. Both ways must set the same
    // _TextureHeight for each slot.
    AttachmentsHandler& chosen = NewPerson({"Hair_Long", "Beard_Long"});
    chosen.SetColor(Palette("Sunset"), Category::Hair_Main, true);
    chosen.SetColor(chosen.GetSkinData(Category::Hair_Main)->CurrentPalette(), Category::Beards, true);
    AttachmentsHandler& loaded = NewPerson();
    loaded.SetItemsFromList(chosen.GetItems(), false);
    for (const char* slot : {"hair_main", "beard"}) {
        const auto reach = [&](const AttachmentsHandler& person) {
            return Shown(person, slot)->material->GetNumber("_TextureHeight");
        };
        EXPECT_EQ(reach(chosen), reach(loaded)) << slot;
    }
}

TEST_F(OutfitColorsTest, ARecolouredItemIsSavedAndCanGoBackToThePersonsOwnShade)
{
    // Ana's own record holds Pink with the slider at 1. The reset at the end must return to that
    // dark shade, not to the colour the catalogue gives the item.
    DressUpItemData own = DressUpItemData::Of(*Item("DressCollar"));
    own.SetSliderValue(1, 0, "Pink");
    DataManager::SaveData(own.itemID, own, "Avatar_Ana");
    AttachmentHandlerExtensions::SetItemColor(Person("Avatar_Ana"), Category::Dresses, {Palette("Teal")}, "Avatar_Ana");
    Start();
    AttachmentsHandler& ana = Person("Avatar_Ana");
    EXPECT_EQ(Tint(ana, "top"), MainColor("Teal"));
    EXPECT_EQ(Tint(ana, "top_detail"), MainColor("Teal")); // a short list is filled up
    AttachmentHandlerExtensions::ResetItemColorToDefault(ana, Category::Dresses, "Avatar_Ana");
    EXPECT_EQ(Tint(ana, "top"), Palette("Pink")->BaseColorData().DarkShade);
}

TEST_F(OutfitColorsTest, GlowingClothesStayBrightInTheDarkAlsoInANewColour)
{
    // Keeps the first corner of the last quad drawn and ignores triangles. White aborts, so a draw
    // that asks for the plain texture stops the test.
    class FirstCorner final : public engine::Painter {
    public:
        void Quad(const engine::Texture&, const engine::Vertex (&corners)[4]) override { color = corners[0].color; }
        void Triangles(const engine::Texture&, std::span<const engine::Vertex>, std::span<const uint16_t>) override {}
        const engine::Texture& White() const override { std::abort(); }
        uint32_t color = 0;
    };
    for (const auto& [item, color] : {std::pair("LongTee_Moon", MainColor("Lime")), {"LongTee", engine::kBlack}}) {
        AttachmentsHandler& person = NewPerson({item});
        person.SetColor(Palette("Lime"), Category::Top, true);
        engine::Skeleton& skeleton = person.GetSkeleton();
        // With black light the ordinary shirt must come out black although it was dyed Lime, while
        // the glowing one keeps the full Lime.
        skeleton.SetLight(engine::kBlack, 0);
        FirstCorner painter;
        const int top = skeleton.Data()->FindSlot("top");
        skeleton.DrawSlots(painter, top, top + 1);
        EXPECT_EQ(painter.color, color.Packed()) << item;
    }
}
