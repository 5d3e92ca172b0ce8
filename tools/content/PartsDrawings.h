#pragma once

#include "engine/core/Rect.h"
#include "tools/content/Picture.h"

namespace content {

/// Drawings that are recoloured at run time. In NAME.parts.svg every group with an id is a part, named after its
/// part type and drawn in light greys:
///
///     <g id="NonPaintable"> <g id="Base"> <g id="Base-arms" data-order="1000"> <g id="Open.Base" data-icon="no">
///
/// Each part becomes a picture NAME_<id>. The template NAMEParts has a sprite for each, back to front; "Open.Base"
/// lies in its child "Open". The asset Shared/Decor/Drawings/NAME lays the same pictures out as a catalogue icon.
/// A part with data-icon="only" is left out of the template: it stands for a door or lever that is an object of its
/// own.
class PartsDrawings {
public:
    PartsDrawings(const std::vector<Source>& sources, Faults& faults);

    std::vector<Picture> Pictures() const;
    /// `pictures` must hold the built Pictures(): the icons are laid out by their measured sizes.
    std::vector<Product> Write(const std::vector<Product>& pictures) const;

private:
    struct Part {
        std::string id;
        size_t tagEnd; // in the drawing's text, where attributes can be added
        int order;
        bool isInIcon, isInTemplate;
    };
    struct Drawing {
        const Source* source;
        std::string text;
        std::vector<Part> parts;

        std::string Name() const { return source->path.substr(source->Folder().size()); }
        std::string PathOf(const Part& part) const { return source->path + "_" + part.id; }
    };

    static std::string WriteTemplate(const Drawing& drawing);
    static std::string WriteIcon(const Drawing& drawing, const std::vector<engine::Rect>& bounds);

    std::vector<Drawing> drawings;
};

} // namespace content
