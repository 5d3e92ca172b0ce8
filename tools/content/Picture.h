#pragma once

#include "engine/core/Rect.h"
#include "tools/content/Source.h"

#include <string>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace content {

/// Settings of one entry in pictures.json.
struct PictureLook {
    std::string icon;                  // name in an icon set; if empty, the SVG file of the entry's name is used
    float rotation = 0;                // of an icon, in degrees counter-clockwise; the size is measured afterwards
    float width = 0, height = 0;       // in units; one is enough, and with neither the SVG's own size is used
    engine::Vec2 pivot = {0.5f, 0.5f}; // (0, 0) bottom left, (1, 1) top right; see also Svg::Origin
    std::vector<float> border;         // in units: left, bottom, right, top; or one number for all
    bool trim = false;                 // crop an SVG file's empty margin, as is always done for icons
    bool rim = false;                  // a light outline, which keeps a part of the face readable on dark skin
    float detail = 1;                  // resolution multiplier, for pictures that are seen up close
    bool seasons = false;              // also build it in the colours of each season, as "<path>.Winter" and so on

    void Fields(engine::FieldVisitor& f);
};

struct Picture {
    std::string pack;
    std::string path;
    std::string source; // the file and line that define it
    int line = 0;
    std::string drawing; // SVG text; empty for an icon
    PictureLook look;
    std::string season; // the colours to show it in; empty for its own
};

/// All pictures defined by the SVG files and picture tables, sorted by pack and path.
std::vector<Picture> FindPictures(const std::vector<Source>& sources, Faults& faults);

} // namespace content
