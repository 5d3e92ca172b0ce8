/*
 * Turns letters into textured rectangles with FreeType and caches them by letter and raster
 * height. Glyph picks one of a few heights, rasterises on first use, packs the picture into an
 * atlas page shared by the fonts, and divides the metrics by the height, so that they scale to any
 * drawn size. Fonts take their faces from the shared library, which has to outlive them.
 */
#include "engine/text/Font.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/text/GlyphPage.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <algorithm>
#include <map>
#include <string>

namespace engine {

namespace {

constexpr char kInstalled[] = "/usr/share/fonts/truetype/quicksand/";

struct Library {
    FT_Library handle = nullptr;
    std::vector<GlyphPage> pages;

    Library() { FT_Init_FreeType(&handle); }
    ~Library() { FT_Done_FreeType(handle); }
};
PerRun<Library> library;

/// Glyphs are rasterised at a few sizes only and scaled down from the next larger one.
int DrawnHeight(float pixels)
{
    constexpr int heights[] = {16, 24, 32, 48, 64, 96, 128, 192};
    // The heights ascend, so the first fit is the smallest: 20 pixels are drawn from 24, while 200
    // exceeds the list and falls back to 192.
    const auto* fitting =
        std::ranges::find_if(heights, [&](int height) { return static_cast<float>(height) >= pixels; });
    return fitting == std::end(heights) ? heights[std::size(heights) - 1] : *fitting;
}

/// Adds a transparent one-pixel border, so that filtering keeps the edges smooth.
Image PictureOf(const FT_Bitmap& bitmap)
{
    Image picture(static_cast<int>(bitmap.width) + 2, static_cast<int>(bitmap.rows) + 2);
    // Turns the picture upside down, as FreeType's rows start at the top. With 10 rows the picture
    // is 12 high: row 0 goes to y = 10 and row 9 to y = 1, which leaves 0 and 11 for the border.
    for (int row = 0; row < static_cast<int>(bitmap.rows); ++row)
        for (int x = 0; x < static_cast<int>(bitmap.width); ++x)
            picture.At(x + 1, picture.Height() - 2 - row) = {255, 255, 255, bitmap.buffer[row * bitmap.pitch + x]};
    return picture;
}

void Place(FontGlyph& glyph, const Image& picture)
{
    auto& pages = library->pages;
    // Only the newest page is tried. An empty rectangle means that there is no page yet or that
    // the picture did not fit, and a new page is begun.
    glyph.uv = pages.empty() ? Rect::Empty() : pages.back().Add(picture);
    if (glyph.uv.IsEmpty())
        glyph.uv = pages.emplace_back().Add(picture);
    glyph.texture = pages.back().GetTexture().get();
}

struct Fonts {
    Font regular{"Quicksand-Medium.ttf"};
    Font bold{"Quicksand-Bold.ttf"};
};
PerRun<Fonts> fonts;

} // namespace

struct Font::Face {
    FT_Face handle = nullptr;
    std::map<std::pair<char32_t, int>, FontGlyph> glyphs;
};

Font& Font::Regular() { return fonts->regular; }
Font& Font::Bold() { return fonts->bold; }

Font::Font(const char* file) : face(std::make_unique<Face>())
{
    if (FT_New_Face(library->handle, (std::string(kInstalled) + file).c_str(), 0, &face->handle) != 0)
        LogError("The font {} is missing: no text will be drawn", file);
}

Font::~Font() { FT_Done_Face(face->handle); }

const FontGlyph& Font::Glyph(char32_t letter, float pixels)
{
    const int height = DrawnHeight(pixels);
    // The entry is made before loading, so a letter that fails stays blank and is not tried again.
    // References into a std::map remain valid as more glyphs are added.
    const auto [known, isNew] = face->glyphs.try_emplace({letter, height});
    FontGlyph& glyph = known->second;
    if (!isNew || !face->handle)
        return glyph;
    FT_Set_Pixel_Sizes(face->handle, 0, static_cast<FT_UInt>(height));
    if (FT_Load_Char(face->handle, letter, FT_LOAD_RENDER | FT_LOAD_NO_HINTING) != 0)
        return glyph;
    const FT_GlyphSlot slot = face->handle->glyph;
    const auto size = static_cast<float>(height);
    // The advance is in 16.16 fixed point, where 65536 is one pixel: 786432 at height 24 is 12
    // pixels, stored as 0.5.
    glyph.advance = static_cast<float>(slot->linearHoriAdvance) / 65536 / size;
    glyph.box = Rect::Empty();
    // A space, for example, has an advance but no picture, and takes no room in a page.
    if (slot->bitmap.width == 0)
        return glyph;
    const Image picture = PictureOf(slot->bitmap);
    Place(glyph, picture);
    // The lower left corner including the border, from the pen position on the baseline with y up.
    // If the bitmap's top is at 10 and it has 12 rows, the picture is 14 high and its bottom is at
    // 10 + 1 - 14 = -3, one below the bitmap's own -2.
    const Vec2 corner{static_cast<float>(slot->bitmap_left - 1),
                      static_cast<float>(slot->bitmap_top + 1 - picture.Height())};
    glyph.box = {corner / size,
                 (corner + Vec2{static_cast<float>(picture.Width()), static_cast<float>(picture.Height())}) / size};
    return glyph;
}

} // namespace engine
