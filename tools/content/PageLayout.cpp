#include "tools/content/PageLayout.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

#include <algorithm>

namespace content {

namespace {

// Alignment and padding of sprites in pixels, so that
// they do not bleed into each other in the mipmaps.
constexpr int kStep = 8;

int Steps(int pixels) { return (pixels + kStep - 1) / kStep; }

/// Packs as many as fit onto a square page and returns the rest in their original order.
std::vector<PagePlace*> Fill(const std::vector<PagePlace*>& places, size_t page, int side)
{
    std::vector<stbrp_rect> rects;
    for (size_t i = 0; i < places.size(); ++i)
        rects.push_back({static_cast<int>(i), Steps(places[i]->width) + 1, Steps(places[i]->height) + 1, 0, 0, 0});
    const int room = side / kStep + 1; // no padding is needed at the page's edge
    std::vector<stbrp_node> nodes(static_cast<size_t>(room));
    stbrp_context context;
    stbrp_init_target(&context, room, room, nodes.data(), room);
    stbrp_pack_rects(&context, rects.data(), static_cast<int>(rects.size()));

    std::vector<PagePlace*> rest;
    for (const stbrp_rect& rect : rects) {
        PagePlace& place = *places[static_cast<size_t>(rect.id)];
        if (rect.was_packed)
            place = {
                .width = place.width, .height = place.height, .page = page, .x = rect.x * kStep, .y = rect.y * kStep};
        else
            rest.push_back(&place);
    }
    return rest;
}

} // namespace

std::vector<PageSize> ArrangeOnPages(const std::vector<PagePlace*>& places)
{
    size_t pages = 0;
    for (std::vector<PagePlace*> left = places; !left.empty(); ++pages) {
        // Take up to one page's worth of area; those that do not fit go first on the next page.
        long area = 0;
        auto end = left.begin();
        for (; end != left.end() && area < long(kLargestPage) * kLargestPage; ++end)
            area += long((*end)->width) * (*end)->height;
        const std::vector<PagePlace*> candidates(left.begin(), end);
        std::vector<PagePlace*> rest = candidates;
        for (int side = 256; side <= kLargestPage && !rest.empty(); side *= 2)
            rest = Fill(candidates, pages, side);
        rest.insert(rest.end(), end, left.end());
        left = std::move(rest);
    }
    std::vector<PageSize> sizes(pages);
    for (const PagePlace* place : places) {
        PageSize& size = sizes[place->page];
        size.width = std::max(size.width, Steps(place->x + place->width) * kStep);
        size.height = std::max(size.height, Steps(place->y + place->height) * kStep);
    }
    return sizes;
}

} // namespace content
