/*
 * Builds an icon out of pooled image parts, lays them out at once and fills in their pictures as
 * they load. UpdateIconAsync takes one part for each attachment that belongs to the icon and
 * starts LoadPictures with the matching paths. Each build gets a new number, and a load that finds
 * a newer number stops, so a reused icon does not receive pictures of its former entry. Colour
 * goes only to the parts registered in paintableSurfaces, so ChangeColor has to follow the build.
 */
#include "game/home/catalogue/DecorIcon.h"

#include "engine/render/Material.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/home/catalogue/DecorItemSO.h"
#include "game/scenes/AssetsBundleWrapper.h"

using engine::Ref;
using engine::UiImage;
using engine::UiRect;

namespace VidorudIvode::HomeCustomization {

void DecorIcon::Fields(engine::FieldVisitor& f) { f("iconPartSVG", iconPartSVG); }

UiRect& DecorIcon::GetRectTransform() const { return *Get<UiRect>(); }

void DecorIcon::UpdateIconAsync(const DecorItemSO& entry)
{
    for (UiImage* part : UsedParts())
        part->SetEnabled(false); // without a picture it would draw a plain box
    // This must come after the loop above, which uses the old count to find the parts to switch
    // off.
    usedPartCount = 0;
    // The pooled parts may get another type in the new icon, so their old registrations have to
    // go.
    paintableSurfaces.Clear();
    GetRectTransform().SetPosition(entry.IconAnchoredPosition);

    std::vector<std::string> paths;
    for (const AttachmentData& attachment : entry.AttachmentsData())
        if (attachment.IsIconPart) {
            LayOut(TakePart(), attachment);
            // Part and path are added together, which keeps paths[i] in step with iconParts[i].
            // LoadPictures relies on that.
            paths.push_back(entry.GetIconPath(attachment));
        }
    engine::StartRoutine(LoadPictures(this, std::move(paths), ++latestBuild));
}

UiImage& DecorIcon::TakePart()
{
    if (usedPartCount == iconParts.size())
        iconParts.emplace_back(engine::Copy(*iconPartSVG, &GetObject()));
    UiImage& part = *iconParts[usedPartCount++];
    part.SetEnabled(false);
    return part;
}

void DecorIcon::LayOut(UiImage& part, const AttachmentData& attachment)
{
    const IconData& layout = attachment.Layout;
    UiRect& rect = *part.Get<UiRect>();
    rect.SetSizeDelta(layout.IconSizeDelta);
    rect.SetPosition(layout.IconAnchoredPosition);
    part.GetTransform().SetLocalAngles({0, layout.RotationY, layout.RotationZ});
    part.GetTransform().SetLocalScale({layout.IconScale, layout.IconScale, 1});
    part.GetObject().SetSiblingIndex(layout.IconChildIndex);
    part.SetMaterial(layout.IconMaterial.Get());
    if (attachment.IsSVGFormat)
        paintableSurfaces.AddToList(attachment.PartType, part, attachment.IsHighlight);
}

// The routine can outlive both the caller and the icon. It is therefore static, owns its paths and
// holds the icon through a Ref that it can test.
engine::Routine DecorIcon::LoadPictures(Ref<DecorIcon> icon, std::vector<std::string> paths, int build)
{
    for (size_t i = 0; i < paths.size(); ++i) {
        const Ref<engine::Sprite> sprite =
            co_await AssetBundles::AssetsBundleWrapper::LoadAsset<engine::Sprite>(paths[i], AssetBundleNames::Decor);
        // Tested after each wait and before the parts are touched: in the meantime the icon may
        // have been destroyed or rebuilt for another entry.
        if (!icon || icon->latestBuild != build)
            co_return;
        icon->iconParts[i]->SetSprite(sprite.Get());
        // A picture that failed to load leaves its part switched off.
        icon->iconParts[i]->SetEnabled(static_cast<bool>(sprite));
    }
}

void DecorIcon::ChangeColor(const ColorPalette* palette)
{
    if (palette)
        paintableSurfaces.SetPaint(*palette);
}

// An entry without palettes yields null here, which leaves the colours as they are.
void DecorIcon::SetDefaultColorPalette(const DecorItemSO& entry) { ChangeColor(entry.GetColorPalette(0)); }

std::vector<UiImage*> DecorIcon::UsedParts() const
{
    std::vector<UiImage*> parts;
    for (size_t i = 0; i < usedPartCount; ++i)
        parts.push_back(iconParts[i].Get());
    return parts;
}

engine::Rect DecorIcon::FindExtents() const
{
    engine::Rect extents = engine::Rect::Empty();
    // Only the parts in use count, so leftovers of a larger former icon do not widen the result.
    for (const UiImage* part : UsedParts()) {
        const UiRect& rect = *part->Get<UiRect>();
        extents.Include(engine::Rect::At(rect.Position(), rect.SizeDelta()));
    }
    return extents;
}

} // namespace VidorudIvode::HomeCustomization
