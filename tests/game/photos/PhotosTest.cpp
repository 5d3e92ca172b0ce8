/*
 * Takes photos with the handheld camera, the photo booth and the security screen, and checks the
 * files, the prints and the memory behind them. A photo is written to a file under a name, and a
 * print stores just that name and loads its picture from it, so many tests compare a shown sprite
 * with the file's pixels. Restarting the game between steps shows what survives on disk. File
 * names are given out in turn, so the order in which photos are taken decides which names are
 * expected.
 */
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/render/Texture.h"
#include "engine/ui/Control.h"
#include "game/photos/CameraController.h"
#include "game/photos/ClickViewPhoto.h"
#include "game/photos/PhotoBooth.h"
#include "game/photos/PhotoManager.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/SetPieces.h"

#include <filesystem>

using namespace engine;
using namespace VidorudIvode;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

class PhotosTest : public SetPieces {
protected:
    static constexpr const char* kOffice = "ZudUveRavazoSecurity";

    ItemDraggable& StartWithCamera()
    {
        StartAt(kEmptyRoom, -8);
        return Spawn("I_302_0_Camera", {-10, -8});
    }
    /// The print is moved aside, where it covers nothing.
    void Snap(const ItemDraggable& camera)
    {
        Tap(Middle(camera));
        Wait(1.2);
        // A camera that failed to write leaves no print, so the list may be empty and must be
        // checked before its last item is used.
        if (!Items("_Photo").empty())
            Drop(*Items("_Photo").back(), {4, -9});
    }

    /// The names that the room's prints show, oldest first, without the shipped ones.
    static std::vector<std::string> Prints()
    {
        std::vector<std::string> names;
        for (const ItemDraggable* print : Items("I_6300"))
            if (std::string name = print->GetClickActionOfType<ClickViewPhoto>()->GetPhotoName();
                !name.ends_with("sample"))
                names.push_back(name);
        return names;
    }
    static const Sprite* PictureOn(const Object& holder, const char* path = "Photo")
    {
        return holder.FindChild(path)->Get<SpriteRenderer>()->GetSprite();
    }
    static const Sprite* NewestPrint() { return PictureOn(Items("I_6300").back()->GetObject()); }
    /// In whatever resolution.
    static bool Shows(const Sprite* sprite, const Image& picture)
    {
        if (!sprite)
            return false;
        const Image shown = sprite->GetTexture().Read();
        // The file's picture is scaled to the size of the shown one before comparing, since a
        // print holds a smaller copy than the file.
        return std::ranges::equal(shown.Pixels(), picture.Resized(shown.Width(), shown.Height()).Pixels());
    }
    static bool Shows(const Sprite* sprite, const std::string& file)
    {
        const auto image = Image::FromPng(Bytes(file));
        return image && Shows(sprite, *image);
    }
    static bool IsDefault(const Sprite* sprite, const std::string& picture)
    {
        const Sprite& shipped = *Assets::Find<Sprite>("Photos/" + picture);
        // Comparing the textures and not the names shows that the shipped picture itself is in
        // use, not a photo with the same name.
        return sprite && &sprite->GetTexture() == &shipped.GetTexture();
    }

    static std::string Instant(int index)
    {
        return PhotoManager::GetFilePath("photo_instant" + std::to_string(index), DirectoryName::Other);
    }
    static std::string Bytes(const std::string& file)
    {
        std::string bytes;
        Files::Read(file, bytes);
        return bytes;
    }
};

TEST_F(PhotosTest, NamesCycleAndNoPhotoIsLostWhenAllAreTaken)
{
    const ItemDraggable& camera = StartWithCamera();
    auto& kind = *Assets::Find<PhotoFileInfoSO>("Photos/InstantKind");
    kind.MaxDifferentPhotoAmount = 3;
    // The index is worked out again for the lowered limit, and this moves the first name on to 1.
    kind.UpdateIndex();
    for (int i = 0; i < 5; ++i)
        Snap(camera);
    // The names go from 1 to 2 and wrap to 0. All three are then still shown by prints, so the
    // next photos go past the limit to 3 and 4 instead of overwriting one.
    EXPECT_THAT(Prints(),
                ElementsAre("photo_instant1", "photo_instant2", "photo_instant0", "photo_instant3", "photo_instant4"));
    EXPECT_TRUE(Shows(NewestPrint(), Instant(4)));

    const std::string png = Bytes(Instant(2));
    // Byte 16 is where the width begins in a PNG, after the signature and the header chunk's
    // length and type. The length of 10 is given because the text contains zero bytes, at which it
    // would otherwise end.
    EXPECT_EQ(png.substr(16, 10), std::string("\0\0\x03\x20\0\0\x02\x58\x08\x02", 10)); // 800 x 600, 8-bit RGB

    Start(kEmptyRoom);
    EXPECT_EQ(Prints().size(), 5u);
    // After a restart each print must still show the file its own name leads to, not just any
    // photo.
    for (const ItemDraggable* print : Items("I_6300"))
        EXPECT_TRUE(Shows(PictureOn(print->GetObject()),
                          PhotoManager::GetFilePath(print->GetClickActionOfType<ClickViewPhoto>()->GetPhotoName(),
                                                    DirectoryName::Other)));
}

TEST_F(PhotosTest, ARunBeginsByFreeingTheNamesOfPhotosThatAreGone)
{
    Snap(StartWithCamera());
    GoTo("VerurEvezMain");
    const std::string security = PhotoManager::GetFilePath("photo_market", DirectoryName::ZudUveRavazo);
    std::filesystem::create_directories(std::filesystem::path(security).parent_path());
    Files::Write(security, "the market");
    // With the photo from the camera this makes names 0 to 298, one short of all 300. Only photo 0
    // is shown by a print.
    for (int i = 1; i < 299; ++i)
        Files::Write(Instant(i), "shown by no print");
    for (const bool isFull : {false, true}) {
        if (isFull)
            Files::Write(Instant(299), "the last name");
        Start();
        EXPECT_TRUE(std::filesystem::exists(Instant(0)));
        EXPECT_TRUE(std::filesystem::exists(security));
        // While a name is still free, the unused files stay. Once name 299 is taken as well, the
        // next start deletes those no print shows, but keeps photo 0 and the market's photo, which
        // is of another kind.
        EXPECT_NE(std::filesystem::exists(Instant(1)), isFull);
        EXPECT_NE(std::filesystem::exists(Instant(298)), isFull);
    }
}

TEST_F(PhotosTest, NeitherADropNorATapDuringTheFlashPrints)
{
    const ItemDraggable& camera = StartWithCamera();
    Carry(camera, {-13, -8});
    EXPECT_THAT(Prints(), IsEmpty());
    Tap(Middle(camera));
    // The second tap comes while the first is still flashing and must not lead to another print.
    Tap(Middle(camera));
    Wait(1);
    EXPECT_THAT(Prints(), ElementsAre("photo_instant0"));
}

TEST_F(PhotosTest, AtTheRoomsEdgeThePictureStartsAtTheLimitAndLacksTheCamera)
{
    StartAt("ZudUveRavazoFreezer", -30);
    const float left = AreaBoundsManager::Instance()->AreaBounds().x;
    ItemDraggable& camera = Spawn("I_302_0_Camera", {left + 2, -9});
    Camera& lens = *camera.GetInChildren<Camera>();
    const Vec3 before = lens.GetTransform().LocalPosition();

    // The expected picture is rendered by hand with the camera hidden. The lens is moved so that
    // the left edge of its view lies on the area's limit; half the width is the lens size times
    // 4/3, as the picture is 800 by 600.
    camera.GetObject().SetActive(false);
    lens.GetTransform().SetPosition({left + lens.Size() * 4 / 3, Camera::Main()->View().min.y + lens.Size(), 0});
    const Image expected = lens.Render(800, 600)->Read();
    // The lens goes back to its place before the real photo, so that the camera has to find the
    // limit by itself.
    lens.GetTransform().SetLocalPosition(before);
    camera.GetObject().SetActive(true);
    ReadJson(ValueOf(*camera.Get<CameraController>()), R"({"hasFlash": false})"); // prints within this frame
    camera.OnClick();
    Frames(1);

    EXPECT_TRUE(Shows(NewestPrint(), expected));
    // The photo may move the lens and hide the camera only while it renders, and both must be
    // undone afterwards.
    EXPECT_EQ(lens.GetTransform().LocalPosition(), before);
    EXPECT_TRUE(camera.GetInChildren<SpriteRenderer>()->IsOn());
}

TEST_F(PhotosTest, APictureLacksTheOpenBarOfPeople)
{
    Camera& lens = *StartWithCamera().GetInChildren<Camera>();
    Find("BarButton").Get<Button>()->Click();
    Wait(1);
    // This puts the lower edge of the lens's view at -10.8, near the bottom of the room, where the
    // bar is open.
    lens.GetTransform().SetPosition({-5, lens.Size() - 10.8f, 0});
    const Image photo = lens.Render(80, 60)->Read();
    Find("AvatarBar").SetActive(false);
    // A second render with the bar switched off must match the first pixel for pixel, so the bar
    // had no part in it.
    EXPECT_TRUE(std::ranges::equal(photo.Pixels(), lens.Render(80, 60)->Read().Pixels()));
}

TEST_F(PhotosTest, OnlyAnOpenViewHoldsThePhotoInFullResolution)
{
    Snap(StartWithCamera());
    const ItemDraggable& print = *Items("I_6300").back();
    const UiImage& view = *print.GetObject().FindChild("View/Picture/Photo")->Get<UiImage>();
    // The print in the room makes do with 150 pixels in height, a quarter of the 600 that the file
    // has.
    EXPECT_EQ(NewestPrint()->GetTexture().Height(), 150);
    // The second visit shows that the full picture can be loaded again after it was released on
    // closing.
    for (int visit = 0; visit < 2; ++visit) {
        Tap(Middle(print));
        Wait(0.5);
        ASSERT_TRUE(view.OverrideSprite());
        EXPECT_EQ(view.OverrideSprite()->GetTexture().Height(), 600);
        EXPECT_TRUE(Shows(view.OverrideSprite(), Instant(0)));
        print.GetObject().FindChild("View")->SetActive(false);
        Frames(2);
        EXPECT_FALSE(view.OverrideSprite());
    }
}

TEST_F(PhotosTest, HoldersShareOneSpriteUntilTheLastHasGone)
{
    Snap(StartWithCamera());
    ItemDraggable& first = *Items("I_6300").back();
    ItemDraggable& second = Spawn("I_6300_0_Photo", {-4, -9});
    second.GetClickActionOfType<ClickViewPhoto>()->SetPicture("photo_instant0");
    // This reference does not keep the sprite alive but turns null when it is destroyed, which is
    // how the test sees the moment of release.
    const Ref<const Sprite> shared = PictureOn(first.GetObject());
    first.DestroyItem(false, true);
    Frames(1);
    ASSERT_TRUE(shared);
    EXPECT_EQ(shared, PictureOn(second.GetObject()));
    second.DestroyItem(false, true);
    Frames(1);
    EXPECT_FALSE(shared);
}

TEST_F(PhotosTest, ANameThatIsReusedWhileItsPhotoIsReadShowsTheNewPhoto)
{
    Snap(StartWithCamera());
    Items("I_6300").back()->DestroyItem(false, true);
    Frames(1);
    auto& print = *Spawn("I_6300_0_Photo", {-4, -9}).GetClickActionOfType<ClickViewPhoto>();
    print.SetPicture("photo_instant0");
    // The old photo has been read but not yet handed over. The name is then dropped, its file
    // replaced and the name asked for again, all before the next frame, so a result kept from the
    // first read would show the wrong picture.
    Background::WaitFor(Instant(0)); // the old photo arrives with the next frame
    print.SetPicture("");
    const std::vector<char> other = Image(8, 6, {255, 0, 0, 255}).ToPng();
    Files::Write(Instant(0), {other.data(), other.size()});
    print.SetPicture("photo_instant0");
    Frames(1);
    EXPECT_TRUE(Shows(NewestPrint(), Instant(0)));
}

TEST_F(PhotosTest, ATruncatedFileAndANameWithAPathCountAsMissing)
{
    Snap(StartWithCamera());
    // A good photo is put one folder above the instant ones, exactly where "../photo_instant"
    // would lead. The default picture below therefore proves that the name was refused and not
    // that the file was absent.
    Files::Write(DataFolder() + "/Photos/photo_instant.png", Bytes(Instant(0)));
    // The first 300 bytes still have a valid PNG header, but the image data breaks off, so
    // decoding has to fail.
    Files::Write(Instant(0), Bytes(Instant(0)).substr(0, 300));
    Start(kEmptyRoom);
    EXPECT_TRUE(IsDefault(NewestPrint(), "Other/photo_instant"));
    Items("I_6300").back()->GetClickActionOfType<ClickViewPhoto>()->SetPicture("../photo_instant");
    Frames(1);
    EXPECT_TRUE(IsDefault(NewestPrint(), "Other/photo_instant"));
}

TEST_F(PhotosTest, ACameraThatCannotWritePrintsNothingAndIsReadyAgain)
{
    const ItemDraggable& camera = StartWithCamera();
    const ErrorLog errors;
    // A plain file with the folder's name keeps the folder from being created, so the write fails.
    // It is removed again before the second attempt.
    Files::Write(DataFolder() + "/Photos", "a file in place of the folder");
    Snap(camera);
    EXPECT_THAT(Prints(), IsEmpty());
    EXPECT_THAT(errors.Text(), HasSubstr("cannot be written"));
    std::filesystem::remove(DataFolder() + "/Photos");
    Snap(camera);
    // The failed attempt has used up no name, so the first photo that succeeds still gets number
    // 0.
    EXPECT_THAT(Prints(), ElementsAre("photo_instant0"));
}

TEST_F(PhotosTest, TheOfficeShowsAndPrintsTheMarketAsItWasLeft)
{
    const auto onScreen = [] { return PictureOn(At("SecurityScreen"), "Lit/Photo"); };
    Enter(kOffice);
    Frames(2);
    EXPECT_TRUE(IsDefault(onScreen(), "ZudUveRavazo/photo_market"));

    // Going through the market and leaving it takes the photo that the office screen then shows in
    // place of the default.
    GoTo("ZudUveRavazoMain");
    GoTo(kOffice);
    Wait(2);
    const std::string file = DataFolder() + "/Photos/ZudUveRavazo/photo_market.png";
    EXPECT_TRUE(Shows(onScreen(), file));

    TapOn("SecurityScreen");
    EXPECT_EQ(onScreen(), nullptr);
    for (int i = 0; i < 2; ++i) { // the button only ever turns it on
        TapOn("SecurityScreen/Button");
        EXPECT_TRUE(Shows(onScreen(), file));
    }

    TapOn("GuardDesk/Printer");
    // The printer makes a numbered copy, photo_market0, so the print keeps its picture when the
    // screen's own photo_market is replaced.
    EXPECT_THAT(Prints(), ElementsAre("photo_market0"));
    EXPECT_TRUE(Shows(NewestPrint(), file));
}

TEST_F(PhotosTest, TheBoothLocksItsSitterInForOnePhoto)
{
    Enter("GlamMainArea");
    ItemDraggable& sitter = *Find("Avatar (copy)").Get<ItemDraggable>();
    const Vec3 chair = At("PhotoBooth/Seat").GetTransform().Position();
    Drop(sitter, chair.XY());
    ASSERT_EQ(Contents("PhotoBooth/Seat").size(), 1u);

    const Vec2 button = LookAt("PhotoBooth/Tap") + Vec2(3.1f, -0.6f);
    Tap(button);
    EXPECT_TRUE(sitter.ClicksDisabled());
    Wait(0.7);
    // A tap in the middle of the sequence must not start another photo, and a single print at the
    // end shows that it did not.
    Tap(button);
    Wait(3);
    EXPECT_THAT(Prints(), ElementsAre("photo_booth0"));
    EXPECT_FALSE(sitter.ClicksDisabled());
    EXPECT_FALSE(The<PhotoBooth>("PhotoBooth").IsTakingPhoto());
    // The seat must end exactly where it began, or each photo would shift the sitter a little
    // further.
    EXPECT_EQ(At("PhotoBooth/Seat").GetTransform().Position(), chair);
}

} // namespace
