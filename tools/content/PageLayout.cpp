#include "tools/content/PageLayout.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

#include <algorithm>

namespace content {

namespace {

// Pictures begin at multiples of this and have as much room after them, so that they stay apart in
// a texture's smaller copies.
constexpr int kStep = 8;

int Steps(int pixels) { return (pixels + kStep - 1) / kStep; }

/// Puts what fits onto a square page of that side and returns the rest, in its old order.
std::vector<PagePlace*> Fill(const std::vector<PagePlace*>& places, size_t page, int side)
{
    std::vector<stbrp_rect> rects;
    for (size_t i = 0; i < places.size(); ++i)
        rects.push_back({static_cast<int>(i), Steps(places[i]->width) + 1, Steps(places[i]->height) + 1, 0, 0, 0});
    const int room = side / kStep + 1; // what comes last needs no room after it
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
        // As many as could fit at best; what did not comes first on the next page.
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
