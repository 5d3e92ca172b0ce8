/*
 * Derives a picture's settings from its file name and gives back the name variants under which it
 * is looked up. FromImageName() reads colour, highlight and icon use from parts of the name, then
 * settles the skin key. Iris names get separate treatment, because their digits tell variants
 * apart but are no part of the key. All matching is by case-sensitive substring, so a tag counts
 * wherever it stands.
 */
#include "game/people/outfits/catalogue/AttachmentData.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"

#include <algorithm>
#include <array>

namespace VidorudIvode {

namespace {

using Tags = std::array<std::string_view, 3>;
constexpr Tags COLOR_TAGS{"_c0", "_c1", "_c2"};
constexpr Tags HIGHLIGHT_TAGS{"_h0", "_h1", "_h2"};
constexpr engine::Vec2 kUsualGradient{200, 500};

bool Has(std::string_view name, std::string_view part) { return name.find(part) != name.npos; }

// The position in the array is the colour index, so the order of the tags matters. With several
// tags in a name, the lowest index wins.
int FindTag(std::string_view name, const Tags& tags)
{
    const auto found = std::ranges::find_if(tags, [&](std::string_view tag) { return Has(name, tag); });
    return found == tags.end() ? -1 : static_cast<int>(found - tags.begin());
}

// The result is a view into the argument. Without "iris" it is an empty view at the end of the
// name, which keeps the offset in GetIrisAttachmentName() valid.
std::string_view IrisDigits(std::string_view name)
{
    constexpr std::string_view word = "iris";
    const size_t at = name.find(word);
    name.remove_prefix(at == name.npos ? name.size() : at + word.size());
    return name.substr(0, name.find_first_not_of("0123456789"));
}

} // namespace

void IconData::Fields(engine::FieldVisitor& f)
{
    f("IconAnchoredPosition", IconAnchoredPosition);
    f("IconSizeDelta", IconSizeDelta);
    f("RotationZ", RotationZ);
    f("IconChildIndex", IconChildIndex);
    f("CustomPath", CustomPath);
    f("IconScale", IconScale);
    f("IconMaterial", IconMaterial);
    f("useToddlerAttachmentPath", useToddlerAttachmentPath);
}

void AttachmentData::Fields(engine::FieldVisitor& f)
{
    f("ColorIndex", ColorIndex);
    f("IsHighlight", IsHighlight);
    f("IsIconPart", IsIconPart);
    f("ImageName", ImageName);
    f("AttachmentName", AttachmentName);
    f("IconData", iconData);
    f("IsCharacterOnlyAttachment", IsCharacterOnlyAttachment);
    f("AttachmentDirection", direction);
    f("gradientOffset", gradientOffset);
}

AttachmentData AttachmentData::FromImageName(std::string fullName, std::string_view attachmentName, bool isCustomIcon)
{
    AttachmentData data;
    // Highlight tags take precedence: "hat_h1_c0" becomes a highlight of colour 1.
    const int highlight = FindTag(fullName, HIGHLIGHT_TAGS);
    data.IsHighlight = highlight >= 0;
    data.ColorIndex = data.IsHighlight ? highlight : FindTag(fullName, COLOR_TAGS);
    data.IsIconPart = !Has(fullName, kOptional) && !Has(fullName, kRear);
    // A custom icon keeps its full name, since IsCustomIcon() searches it for "icon"; shortening
    // "hat_icon" to "hat" would lose that word.
    if (isCustomIcon)
        data.AttachmentName = fullName;
    else
        data.AttachmentName = attachmentName.empty() ? GetAttachmentName(fullName) : attachmentName;
    // Moved last, because the steps above still read the name.
    data.ImageName = std::move(fullName);
    return data;
}

std::string AttachmentData::GetAttachmentName(std::string_view fullName)
{
    // "hat_c1_front" is cut to "hat_c1" and then to "hat". Without an underscore the whole name is
    // kept, as rfind() then returns npos.
    std::string name(fullName.substr(0, fullName.rfind('_')));
    for (const std::string_view tag : COLOR_TAGS)
        for (size_t at = name.find(tag); at != name.npos; at = name.find(tag))
            name.erase(at, tag.size());
    return name;
}

std::string AttachmentData::GetIrisAttachmentName(std::string name)
{
    const std::string_view digits = IrisDigits(name);
    name.erase(static_cast<size_t>(digits.data() - name.data()), digits.size());
    return name;
}

std::string AttachmentData::GetAttachmentName(Category category) const
{
    return category == Category::Iris ? GetIrisAttachmentName(AttachmentName) : AttachmentName;
}

std::string_view AttachmentData::IrisVariant() const { return IrisDigits(AttachmentName); }

// Zero means unset, separately for each component: {0, 300} gives {200, 300}.
engine::Vec2 AttachmentData::GetGradientOffset() const
{
    return {gradientOffset.x == 0 ? kUsualGradient.x : gradientOffset.x,
            gradientOffset.y == 0 ? kUsualGradient.y : gradientOffset.y};
}

} // namespace VidorudIvode
