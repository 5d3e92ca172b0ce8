/*
 * Keeps unpacked pictures in large shared textures and remembers where each one lies. PlaceOf
 * returns a known place or unpacks the picture into the first page with room; when none has any,
 * the atlas either starts over or gains a page. Whatever invalidates places also raises the
 * version, so callers must compare Version before reusing a place. The state is kept per run.
 */
#include "engine/render/pictures/Atlas.h"

#include "engine/core/PerRun.h"
#include "engine/render/Texture.h"
#include "engine/render/gpu/RenderDevice.h"
#include "engine/render/pictures/FreeSpace.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <memory>
#include <unordered_map>
#include <vector>

namespace engine {

namespace {

// 4096 x 4096 x 4 bytes are 64 MB, and four levels take 1 + 1/4 + 1/16 + 1/64 times that.
constexpr int kAtlasSide = 4096; // 85 MB with its mipmaps
/// Seconds. An atlas that fills up sooner is too small for the scene: starting over would stall frame after frame.
constexpr double kShortestAtlasLife = 2;

class AtlasPage {
public:
    explicit AtlasPage(int side) : texture(side, side, Mipmaps::kMostLevels), space(side) {}

    /// Empty if there is no room.
    std::optional<Atlas::Place> Add(const PackedPicture& picture)
    {
        const auto block =
            space.Take(PackedPicture::BlockLength(picture.width), PackedPicture::BlockLength(picture.height));
        if (!block)
            return {};
        texture.Upload(picture.Unpack(), block->x, block->y);
        // The page is square, so one divisor serves both axes. On a 4096 page, a picture 100 wide
        // in a block at x = 256 spans 260/4096 to 360/4096.
        const auto uvAt = [&](int x, int y) {
            const Vec2 pixel{static_cast<float>(block->x + PackedPicture::kMargin + x),
                             static_cast<float>(block->y + PackedPicture::kMargin + y)};
            return pixel / static_cast<float>(texture.Width());
        };
        return Atlas::Place{&texture, {uvAt(0, 0), uvAt(picture.width, picture.height)}};
    }
    void Clear() { space = FreeSpace(texture.Width()); }

private:
    Texture texture;
    FreeSpace space;
};

struct AtlasState {
    // Places point to the texture inside a page, so pages must not move when the vector grows.
    std::vector<std::unique_ptr<AtlasPage>> pages;
    std::unordered_map<const Texture*, Atlas::Place> places;
    unsigned version = 0;
    double startedAt = 0;

    void StartOver()
    {
        for (const auto& page : pages)
            page->Clear();
        places.clear();
        ++version;
        startedAt = Time::SinceStart();
    }

    Atlas::Place Add(const PackedPicture& picture)
    {
        for (const auto& page : pages)
            if (const auto place = page->Add(picture))
                return *place;
        // Measured from the last start, not from the last page added.
        if (!pages.empty() && Time::SinceStart() - startedAt >= kShortestAtlasLife)
            StartOver();
        else
            pages.push_back(std::make_unique<AtlasPage>(std::min(kAtlasSide, RenderDevice::LargestTexture())));
        // Recurses once at most: a block is no larger than 2048 on a side, which an emptied or new
        // page can hold.
        return Add(picture); // fits an empty page
    }
};
PerRun<AtlasState> atlas;

} // namespace

Atlas::Place Atlas::PlaceOf(const Texture& picture)
{
    if (const auto known = atlas->places.find(&picture); known != atlas->places.end())
        return known->second;
    // Add may start over and clear the places, so the new one is entered only afterwards.
    const Place place = atlas->Add(picture.Packed());
    atlas->places.emplace(&picture, place);
    return place;
}

unsigned Atlas::Version() { return atlas->version; }

void Atlas::Clear()
{
    // Without this, resize would create a null page.
    if (atlas->pages.empty())
        return;
    atlas->pages.resize(1);
    atlas->StartOver();
    atlas->startedAt -= kShortestAtlasLife; // it may fill up soon because the old scene is still drawn into it
}

void Atlas::Remove(const Texture& picture)
{
    // A later texture could get the same address and would then be given this picture's place.
    if (atlas.Exists() && atlas->places.erase(&picture) != 0)
        ++atlas->version;
}

} // namespace engine
