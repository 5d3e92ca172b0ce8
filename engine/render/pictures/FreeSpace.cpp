#include "engine/render/pictures/FreeSpace.h"

namespace engine {

std::optional<Image::Part> FreeSpace::Take(int width, int height)
{
    // The smallest hole that fits, which keeps the large ones for large pictures.
    const auto area = [](const Image::Part& part) { return part.width * part.height; };
    Image::Part* best = nullptr;
    for (Image::Part& hole : holes)
        if (hole.width >= width && hole.height >= height && (!best || area(hole) < area(*best)))
            best = &hole;
    if (!best)
        return {};
    const Image::Part hole = *best;
    *best = holes.back();
    holes.pop_back();

    // An L shape remains. Its corner goes to the larger arm.
    Image::Part right{hole.x + width, hole.y, hole.width - width, height};
    Image::Part above{hole.x, hole.y + height, width, hole.height - height};
    if (area(right) > area(above))
        right.height = hole.height;
    else
        above.width = hole.width;
    for (const Image::Part& rest : {right, above})
        if (area(rest) > 0)
            holes.push_back(rest);
    return Image::Part{hole.x, hole.y, width, height};
}

} // namespace engine
