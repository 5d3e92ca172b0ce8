#include "tools/content/Pictures.h"

#include "engine/assets/Pack.h"
#include "engine/reflection/Records.h"
#include "engine/render/PageFormat.h"
#include "engine/render/Sprite.h"
#include "tools/content/PageLayout.h"
#include "tools/content/Parallel.h"
#include "tools/content/Picture.h"
#include "tools/content/Svg.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>

namespace content {

using engine::Document;
using engine::Image;
using engine::Rect;
using engine::Vec2;

namespace {

constexpr int kEdge = 4; // pixels of edge extrusion, for texture filtering

struct Drawing {
    Picture picture;
    std::optional<Svg> svg;
    Rect part; // region of the SVG
    Vec2 size; // of that region, in units
    Vec2 pivot;
    PagePlace place;
};

struct Page {
    std::string path;
    std::string pack;
    PageSize size;
    std::vector<const Drawing*> drawings;
    std::vector<char> bytes;
};

/// Pictures that share texture pages.
struct Album {
    std::string pack;
    std::string folder; // with a trailing slash, or empty
    std::vector<Drawing> drawings;
    std::vector<Page> pages;
};

/// The top folder, with its slash. In Places, Shared and Interface each subfolder gets its own pages.
std::string AlbumFolder(const std::string& path)
{
    const size_t top = path.find('/') + 1;
    const bool isSplit = path.starts_with("Places/") || path.starts_with("Shared/") || path.starts_with("Interface/");
    return path.substr(0, isSplit ? std::max(top, path.find('/', top) + 1) : top);
}

std::vector<Album> Sort(std::vector<Picture> pictures)
{
    std::vector<Album> albums;
    for (Picture& picture : pictures) {
        const std::string folder = AlbumFolder(picture.path);
        auto album =
            std::ranges::find_if(albums, [&](const Album& a) { return a.pack == picture.pack && a.folder == folder; });
        if (album == albums.end())
            album = albums.insert(album, {picture.pack, folder, {}, {}});
        album->drawings.push_back({.picture = std::move(picture)});
    }
    return albums;
}

/// Parses the SVG and computes its size and pivot.
void Measure(Drawing& drawing, IconSets& icons)
{
    const PictureLook& look = drawing.picture.look;
    const bool isIcon = !look.icon.empty();
    const std::string text = isIcon ? icons.Find(look.icon, look.rotation) : drawing.picture.drawing;
    if (text.empty())
        throw SvgError(0, fmt::format("there is no icon \"{}\"", look.icon));
    drawing.svg.emplace(text);

    // Icons are trimmed, because their empty margin would make them float. Our own SVGs keep their declared size unless
    // "trim" is set.
    const bool isTrimmed = isIcon || look.trim;
    const Rect shape = isTrimmed ? drawing.svg->Visible() : drawing.svg->Whole();
    float unitsPerPixel = 1 / engine::Sprite::kAuthoredPixelsPerUnit;
    if (look.height > 0)
        unitsPerPixel = look.height / shape.Height();
    else if (look.width > 0)
        unitsPerPixel = look.width / shape.Width();
    Vec2 scale(unitsPerPixel, unitsPerPixel);
    if (look.height > 0 && look.width > 0)
        scale.x = look.width / shape.Width();

    // A transparent one-pixel border keeps the outline smooth.
    const Vec2 margin = isTrimmed ? Vec2(1, 1) / engine::Sprite::kAuthoredPixelsPerUnit : Vec2();
    const Vec2 inDrawing(margin.x / scale.x, margin.y / scale.y);
    drawing.part = {shape.min - inDrawing, shape.max + inDrawing};
    drawing.size = drawing.part.Size() * scale;
    const auto origin = isIcon ? std::nullopt : drawing.svg->Origin();
    const Vec2 pivotPoint = margin + (origin ? *origin - shape.min : look.pivot * shape.Size()) * scale;
    drawing.pivot = {pivotPoint.x / drawing.size.x, pivotPoint.y / drawing.size.y};

    const Vec2 pixels = drawing.size * (engine::Sprite::kAuthoredPixelsPerUnit * look.detail);
    const float fit = std::min(1.0f, kLargestPage / std::max(pixels.x, pixels.y)); // scale down to fit one page
    const auto whole = [&](float length) { return std::max(1, static_cast<int>(std::lround(length * fit))); };
    drawing.place = {.width = whole(pixels.x), .height = whole(pixels.y)};
}

void Arrange(Album& album)
{
    std::vector<PagePlace*> places;
    for (Drawing& drawing : album.drawings)
        places.push_back(&drawing.place);
    for (const PageSize& size : ArrangeOnPages(places))
        album.pages.push_back(
            {fmt::format("Pages/{}/{}{}", album.pack, album.folder, album.pages.size()), album.pack, size, {}, {}});
    for (const Drawing& drawing : album.drawings)
        album.pages[drawing.place.page].drawings.push_back(&drawing);
}

Image WithEdges(const Image& image)
{
    Image wide(image.Width() + 2 * kEdge, image.Height() + 2 * kEdge);
    for (int y = 0; y < wide.Height(); ++y)
        for (int x = 0; x < wide.Width(); ++x)
            wide.At(x, y) =
                image.At(std::clamp(x - kEdge, 0, image.Width() - 1), std::clamp(y - kEdge, 0, image.Height() - 1));
    return wide;
}

void Draw(Page& page)
{
    Image image(page.size.width, page.size.height);
    for (const Drawing* drawing : page.drawings) {
        const PagePlace& place = drawing->place;
        image.Paste(WithEdges(drawing->svg->Draw(drawing->part, place.width, place.height)), place.x - kEdge,
                    place.y - kEdge);
    }
    page.bytes = engine::PageFormat::Write(image);
}

std::vector<char> SpriteOn(const Page& page, const Drawing& drawing)
{
    const PagePlace& place = drawing.place;
    const auto inPage = [&](int x, int y) {
        return Vec2{static_cast<float>(x) / static_cast<float>(page.size.width),
                    static_cast<float>(y) / static_cast<float>(page.size.height)};
    };
    engine::StoredSprite sprite{.page = page.path,
                                .uv = {inPage(place.x, place.y), inPage(place.x + place.width, place.y + place.height)},
                                .size = drawing.size,
                                .pivot = drawing.pivot};
    if (const std::vector<float>& border = drawing.picture.look.border; !border.empty()) {
        const auto side = [&](size_t i) { return border[border.size() == 1 ? 0 : i]; };
        sprite.border = {{side(0), side(1)}, {side(2), side(3)}};
    }
    return std::get<Document>(Document::Parse(engine::ToJson(sprite))).Bytes();
}

/// Cache key: all inputs of the album.
std::string KeyOf(const Album& album, const IconSets& icons)
{
    std::string key = icons.Version();
    for (const Drawing& drawing : album.drawings) {
        const Picture& picture = drawing.picture;
        key += fmt::format("\n{}/{} {} {}", picture.pack, picture.path, engine::ToJson(picture.look), picture.drawing);
    }
    return key;
}

std::vector<char> Pack(const Album& album)
{
    engine::PackWriter writer;
    for (const Page& page : album.pages) {
        writer.Add(page.path, "page", page.bytes);
        for (const Drawing* drawing : page.drawings)
            writer.Add(drawing->picture.path, "sprite", SpriteOn(page, *drawing));
    }
    return writer.Bytes();
}

void Unpack(const Album& album, std::vector<char> bytes, std::vector<Product>& products)
{
    std::map<std::string_view, const std::string*> sources;
    for (const Drawing& drawing : album.drawings)
        sources[drawing.picture.path] = &drawing.picture.source;
    std::string error;
    const auto pack = engine::Pack::FromBytes(std::move(bytes), error);
    for (const engine::Pack::Entry& entry : pack->Entries()) {
        const auto source = sources.find(entry.path);
        products.push_back({album.pack,
                            entry.path,
                            entry.kind,
                            {entry.bytes.begin(), entry.bytes.end()},
                            source == sources.end() ? entry.path : *source->second});
    }
}

/// Renders the albums that were not in the cache.
void DrawAll(const std::vector<Album*>& albums, IconSets& icons, Faults& faults)
{
    std::vector<Drawing*> drawings;
    for (Album* album : albums)
        for (Drawing& drawing : album->drawings)
            drawings.push_back(&drawing);
    ForEachInParallel(drawings, [&](Drawing* drawing) {
        try {
            Measure(*drawing, icons);
        } catch (const SvgError& error) {
            const Picture& picture = drawing->picture;
            faults.Add(picture.source, error.line > 0 ? error.line : picture.line, error.what());
        }
    });
    if (faults.Any())
        return;
    std::vector<Page*> pages;
    for (Album* album : albums) {
        Arrange(*album);
        for (Page& page : album->pages)
            pages.push_back(&page);
    }
    ForEachInParallel(pages, [](Page* page) { Draw(*page); });
}

} // namespace

std::vector<Product> BuildPictures(std::vector<Picture> pictures, IconSets& icons, const Cache& cache, Faults& faults)
{
    std::vector<Album> albums = Sort(std::move(pictures));
    std::vector<Product> products;
    std::vector<Album*> changed;
    for (Album& album : albums)
        if (auto kept = cache.Find(KeyOf(album, icons)))
            Unpack(album, std::move(*kept), products);
        else
            changed.push_back(&album);
    DrawAll(changed, icons, faults);
    if (faults.Any())
        return products;
    for (const Album* album : changed) {
        std::vector<char> bytes = Pack(*album);
        cache.Store(KeyOf(*album, icons), bytes);
        Unpack(*album, std::move(bytes), products);
    }
    return products;
}

} // namespace content
