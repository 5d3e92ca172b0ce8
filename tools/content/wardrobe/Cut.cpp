/*
 * Reads a drawing whose top-level elements each describe a layer, a print area, an edge or shared
 * definitions, and draws single layers of it as pictures of their own. ReadOutline splits the
 * markup into those elements, and the constructor hands each to the reader for its kind. Positions
 * are converted on the way from SVG, where y points down, to engine units with y up, while the
 * shapes stay markup. Whatever does not fit the format throws an SvgError with its line, so a Cut
 * that exists has been read completely.
 */
#include "tools/content/wardrobe/Cut.h"

#include "tools/content/Svg.h"

#include <fmt/format.h>
#include <glib.h>

#include <algorithm>
#include <cstdio>
#include <map>
#include <memory>
#include <regex>
#include <sstream>

namespace content {

using engine::Vec2;

namespace {

/// A child of the <svg> element, or that element itself.
struct Element {
    std::string name;
    std::map<std::string, std::string> attributes;
    std::string inner; // inner markup
    int line = 0;

    std::string Get(const std::string& attribute, const std::string& fallback = {}) const
    {
        const auto found = attributes.find(attribute);
        return found == attributes.end() ? fallback : found->second;
    }
    // A missing attribute gives 0, and a unit after the number is ignored: "12px" gives 12.
    float Number(const std::string& attribute) const { return std::strtof(Get(attribute).c_str(), nullptr); }
};

struct Outline {
    Element root;
    std::vector<Element> children;
    // The number of elements now open: 0 before the root, 1 directly inside it.
    int depth = 0;

    void Open(Element element)
    {
        std::string tag = "<" + element.name;
        for (const auto& [name, value] : element.attributes)
            tag += fmt::format(" {}=\"{}\"", name, value);
        // The tag is written before the element is stored and the depth raised, so it lands in the
        // markup of the elements around it and not in its own. Close lowers the depth first for
        // the same reason.
        Append(tag + ">");
        if (depth == 0)
            root = std::move(element);
        else if (depth == 1)
            children.push_back(std::move(element));
        ++depth;
    }
    void Close(std::string_view name)
    {
        --depth;
        Append(fmt::format("</{}>", name));
    }
    void Append(const std::string& markup)
    {
        // For a path inside a g, the depth is 2 and the markup goes to both the root and the g;
        // the tag of the g itself, at depth 1, goes to the root only.
        if (depth > 0)
            root.inner += markup;
        if (depth > 1)
            children.back().inner += markup;
    }
};

Outline ReadOutline(const std::string& svg)
{
    GMarkupParser parser{};
    // GLib takes plain function pointers, so the lambdas capture nothing and the outline comes in
    // as user data. Both arrays end with a null.
    parser.start_element = [](GMarkupParseContext* context, const char* name, const char** keys, const char** values,
                              void* outline, GError**) {
        Element element{.name = name};
        for (; *keys; ++keys, ++values)
            element.attributes[*keys] = *values;
        g_markup_parse_context_get_position(context, &element.line, nullptr);
        static_cast<Outline*>(outline)->Open(std::move(element));
    };
    parser.end_element = [](GMarkupParseContext*, const char* name, void* outline, GError**) {
        static_cast<Outline*>(outline)->Close(name);
    };

    Outline outline;
    const std::unique_ptr<GMarkupParseContext, void (*)(GMarkupParseContext*)> context(
        g_markup_parse_context_new(&parser, G_MARKUP_DEFAULT_FLAGS, &outline, nullptr), g_markup_parse_context_free);
    GError* error = nullptr;
    // The second call is needed to notice a document that ends with elements still open.
    if (g_markup_parse_context_parse(context.get(), svg.data(), std::ssize(svg), &error) &&
        g_markup_parse_context_end_parse(context.get(), &error))
        return outline;
    // Frees the error when the throw leaves the function, after the exception has been built from
    // its message.
    const std::unique_ptr<GError, void (*)(GError*)> held(error, g_error_free);
    throw SvgError(0, error->message);
}

engine::Affine2 ReadLayout(const Element& element)
{
    const std::string transform = element.Get("transform");
    float x = 0, y = 0, degrees = 0;
    // Two numbers mean a shift alone, three a shift and a turn; fewer are an error. No transform
    // at all leaves the layer at the origin.
    if (!transform.empty() && std::sscanf(transform.c_str(), "translate(%f,%f) rotate(%f)", &x, &y, &degrees) < 2)
        throw SvgError(element.line,
                       "a layer's transform must be \"translate(x,y)\" or \"translate(x,y) rotate(degrees)\"");
    // With y turned upwards, translate(10,20) rotate(30) becomes the point (10,-20), scaled by
    // kUnit, and a turn of -30 degrees.
    return engine::Affine2::From(Vec2(x, -y) * Cut::kUnit, -degrees, {1, 1});
}

void SetName(CutLayer& layer, const Element& element, const std::string& id)
{
    // Cuts the color tag off the id: "arm_left_c0" gives the key "arm_left", which is also the
    // slot unless data-slot names another.
    static const std::regex colorTag("_[ch][0-2]$");
    if (id.empty())
        throw SvgError(element.line, fmt::format("<{}> needs the name of its slot as id", element.name));
    layer.id = id;
    layer.key = std::regex_replace(id, colorTag, "");
    layer.slot = element.Get("data-slot", layer.key);
    layer.line = element.line;
}

CutLayer ReadLayer(const Element& element)
{
    CutLayer layer{
        .shapes = element.inner, .layout = ReadLayout(element), .isInIcon = element.Get("data-icon") != "no"};
    SetName(layer, element, element.Get("id"));
    if (element.name == "rect") {
        const Vec2 size(element.Number("width"), element.Number("height"));
        // The rectangle's lower edge becomes its smallest y: x 10, y 20, width 30 and height 40
        // give the corners (10,-60) and (40,-20) before scaling.
        const Vec2 corner(element.Number("x"), -element.Number("y") - size.y);
        layer.printArea = engine::Rect{corner * Cut::kUnit, (corner + size) * Cut::kUnit};
    }
    return layer;
}

/// <use id="arm_right_c0" href="#arm_left_c0" transform="scale(-1,1)"/>
CutLayer ReadMirror(const Element& element, const std::vector<CutLayer>& earlier)
{
    // Only layers read so far are searched, so the original must come before its mirror in the
    // drawing.
    const auto original =
        std::ranges::find(earlier, element.Get("href"), [](const CutLayer& layer) { return "#" + layer.id; });
    if (original == earlier.end() || element.Get("transform") != "scale(-1,1)")
        throw SvgError(element.line, "<use> must mirror an earlier layer: href=\"#id\" transform=\"scale(-1,1)\"");
    // Starts as a copy, so whether it shows in the icon is taken from the original; the names and
    // the line are replaced.
    CutLayer layer = *original;
    SetName(layer, element, element.Get("id"));
    layer.shapes = fmt::format(R"svg(<g transform="scale(-1,1)">{}</g>)svg", original->shapes);
    const engine::Affine2 mirror = engine::Affine2::From({}, 0, {-1, 1});
    // Mirroring on both sides moves the origin from x to -x and reverses the angle without leaving
    // a flip in the layout. The shapes carry the flip themselves.
    layer.layout = mirror * original->layout * mirror;
    return layer;
}

bool IsConvex(const std::vector<Vec2>& outline)
{
    int left = 0, right = 0;
    for (size_t i = 0, count = outline.size(); i < count; ++i) {
        const Vec2 corner = outline[(i + 1) % count], from = corner - outline[i],
                   to = outline[(i + 2) % count] - corner;
        // The cross product tells which way the outline turns at a corner. The square (0,0),
        // (1,0), (1,1), (0,1) turns left four times and right never, so it is convex.
        ++(from.x * to.y > from.y * to.x ? left : right);
    }
    return left == 0 || right == 0;
}

CutEdge ReadEdge(const Element& element)
{
    CutEdge edge{element.Get("id"), {}, element.line};
    float x = 0, y = 0;
    char comma = 0;
    // Stops at the first pair that does not parse; the points read up to then still count for the
    // check below.
    for (std::istringstream points(element.Get("points")); points >> x >> comma >> y;)
        edge.outline.push_back(Vec2(x, -y) * Cut::kUnit);
    if (edge.slot.empty() || edge.outline.size() < 3 || !IsConvex(edge.outline))
        throw SvgError(element.line, "a <polygon> must be convex, with points \"x,y\" and the name of its slot as id");
    return edge;
}

constexpr std::string_view kCanvas = R"(x="-128" y="-192" width="256" height="336")"; // around the bone

std::string OnCanvas(const std::string& definitions, const std::string& shapes)
{
    // The view is the same area as kCanvas, so the two must change together. The size is 1.5 times
    // the view: 384 for 256 and 504 for 336.
    return fmt::format(
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="384" height="504" viewBox="-128 -192 256 336">)"
        "<defs>{}</defs>{}</svg>",
        definitions, shapes);
}

} // namespace

Cut::Cut(const std::string& svg)
{
    // The order of the elements is kept as the order of the layers, and it matters for mirrors,
    // which look among the layers read before them.
    for (const Element& element : ReadOutline(svg).children)
        if (element.name == "defs")
            definitions += element.inner;
        else if (element.name == "use")
            layers.push_back(ReadMirror(element, layers));
        else if (element.name == "polygon")
            edges.push_back(ReadEdge(element));
        else if (element.name == "g" || element.name == "rect")
            layers.push_back(ReadLayer(element));
        else
            throw SvgError(element.line, fmt::format("<{}> must be inside the <g> of a slot", element.name));
}

// The layer's transform is not applied, since it is kept in layout; the definitions are included
// so that shapes can refer to them.
std::string Cut::Draw(const CutLayer& layer) const { return OnCanvas(definitions, layer.shapes); }

std::string Cut::DrawPattern(const CutLayer& layer, const std::string& tile) const
{
    const Element root = ReadOutline(tile).root;
    // Finds where the tiles must start so that they are counted from the point the layer's
    // transform is measured from, not from the layer itself. An unturned layer at (10,5) gives
    // translate(-10.00,5.00), with y down again.
    const Vec2 start = engine::Affine2::From({}, -layer.layout.Angle(), {1, 1}).Point(layer.layout.origin) / kUnit;
    // The layer's shapes serve as a mask, so the tiles show only where there is cloth, and more
    // faintly where it is dark, as an SVG mask goes by brightness.
    return OnCanvas(fmt::format(R"svg({}<pattern id="tile" patternUnits="userSpaceOnUse" width="{}" height="{}" )svg"
                                R"svg(patternTransform="translate({:.2f},{:.2f})">{}</pattern>)svg"
                                R"svg(<mask id="cloth" maskUnits="userSpaceOnUse" {}>{}</mask>)svg",
                                definitions, root.Number("width"), root.Number("height"), -start.x, start.y, root.inner,
                                kCanvas, layer.shapes),
                    fmt::format(R"svg(<rect {} fill="url(#tile)" mask="url(#cloth)"/>)svg", kCanvas));
}

} // namespace content
