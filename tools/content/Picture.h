#pragma once

#include "engine/core/Rect.h"
#include "tools/content/Source.h"

#include <string>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace content {

/// What an entry of pictures.json may say of a picture.
struct PictureLook {
    std::string icon;                  // from an installed set; else there is a drawing of that name
    float rotation = 0;                // of an icon, in degrees counter-clockwise; the size is measured afterwards
    float width = 0, height = 0;       // in units; one of them is enough, none leaves it as it is drawn
    engine::Vec2 pivot = {0.5f, 0.5f}; // (0, 0) bottom left, (1, 1) top right; see also Svg::Origin
    std::vector<float> border;         // in units: left, bottom, right, top; or one number for all
    bool trim = false;                 // an own drawing loses its empty margin, as icons do
    float detail = 1;                  // texture pixels to a pixel of the drawing, for what is seen from near by

    void Fields(engine::FieldVisitor& f);
};

struct Picture {
    std::string pack;
    std::string path;
    std::string source; // the file and line that name it
    int line = 0;
    std::string drawing; // the text of an own drawing
    PictureLook look;
};

/// All that the drawings and tables among the sources name, in the order of their packs and paths.
std::vector<Picture> FindPictures(const std::vector<Source>& sources, Faults& faults);

} // namespace content
