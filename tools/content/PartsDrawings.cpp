#include "tools/content/PartsDrawings.h"

#include "engine/core/Rect.h"
#include "engine/reflection/Records.h"
#include "engine/render/pictures/StoredSprite.h"
#include "game/home/catalogue/DecorItemSO.h"
#include "tools/content/Files.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <map>

namespace content {

using engine::Document;
using engine::Rect;
using engine::Vec2;
using VidorudIvode::HomeCustomization::AttachmentData;
using VidorudIvode::HomeCustomization::PaintablePartType;

namespace {

constexpr int kFirstOrder = -40; // behind all items on the piece
constexpr float kIconSize = 290; // in a cell of 360
constexpr float kLargestIconUnit = 80;

std::string_view AttributeOf(std::string_view tag, std::string_view name)
{
    const std::string start = fmt::format(" {}=\"", name);
    const size_t at = tag.find(start);
    if (at == tag.npos)
        return {};
    tag.remove_prefix(at + start.size());
    return tag.substr(0, tag.find('"'));
}

// Of "Open.Base-door": "Open", "Base-door", Base.
std::string_view GroupOf(std::string_view id) { return id.substr(0, id.find('.') == id.npos ? 0 : id.find('.')); }
std::string_view NameOf(std::string_view id) { return id.substr(id.find('.') + 1); }
std::optional<PaintablePartType> TypeOf(std::string_view id)
{
    return engine::FromName<PaintablePartType>(NameOf(id).substr(0, NameOf(id).find('-')));
}

std::vector<char> Compiled(const std::string& json) { return std::get<Document>(Document::Parse(json)).Bytes(); }

} // namespace

PartsDrawings::PartsDrawings(const std::vector<Source>& sources, Faults& faults)
{
    for (const Source& source : sources) {
        if (source.kind != SourceKind::PartsDrawing)
            continue;
        Drawing drawing{&source, ReadFile(source.file), {}};
        const std::string_view text = drawing.text;
        for (size_t at = text.find("<g "); at != text.npos; at = text.find("<g ", at + 1)) {
            const std::string_view tag = text.substr(at, text.find('>', at) - at);
            const std::string_view id = AttributeOf(tag, "id"), order = AttributeOf(tag, "data-order"),
                                   icon = AttributeOf(tag, "data-icon");
            if (id.empty())
                continue;
            if (!TypeOf(id))
                faults.Add(source.name, 1 + static_cast<int>(std::ranges::count(text.substr(0, at), '\n')),
                           fmt::format("\"{}\" is not named after a part type", id));
            Part part{std::string(id), at + tag.size(), kFirstOrder + static_cast<int>(drawing.parts.size()),
                      icon != "no", icon != "only"};
            std::from_chars(order.data(), order.data() + order.size(), part.order);
            drawing.parts.push_back(std::move(part));
        }
        if (drawing.parts.empty())
            faults.Add(source.name, 0, "it needs at least one part: <g id=\"Base\">");
        drawings.push_back(std::move(drawing));
    }
}

std::vector<Picture> PartsDrawings::Pictures() const
{
    std::vector<Picture> pictures;
    for (const Drawing& drawing : drawings)
        for (const Part& shown : drawing.parts) {
            Picture picture{drawing.source->pack, drawing.PathOf(shown), drawing.source->name, 0, drawing.text, {}};
            for (auto part = drawing.parts.rbegin(); part != drawing.parts.rend(); ++part)
                if (&*part != &shown)
                    picture.drawing.insert(part->tagEnd, " display=\"none\"");
            picture.look.trim = true;
            pictures.push_back(std::move(picture));
        }
    return pictures;
}

std::vector<Product> PartsDrawings::Write(const std::vector<Product>& pictures) const
{
    std::map<std::string_view, const Product*> byPath;
    for (const Product& picture : pictures)
        byPath[picture.path] = &picture;

    std::vector<Product> products;
    for (const Drawing& drawing : drawings) {
        std::vector<Rect> bounds;
        for (const Part& part : drawing.parts)
            bounds.push_back(engine::StoredSprite::Read(byPath.at(drawing.PathOf(part))->bytes).value().Bounds());
        const Source& source = *drawing.source;
        products.push_back(
            {source.pack, source.path + "Parts", "template", Compiled(WriteTemplate(drawing)), source.name});
        // In the resources with the catalogue, which loads before any bundle.
        products.push_back({"resources", "Shared/Decor/Drawings/" + drawing.Name(), "data",
                            Compiled(WriteIcon(drawing, bounds)), source.name});
    }
    return products;
}

std::string PartsDrawings::WriteTemplate(const Drawing& drawing)
{
    std::map<std::string_view, std::vector<std::string>> groups;
    for (const Part& part : drawing.parts)
        if (part.isInTemplate)
            groups[GroupOf(part.id)].push_back(
                fmt::format(R"({{"name": "{}", "components": {{"SpriteRenderer": {{"sprite": "{}", "order": {}}}}}}})",
                            NameOf(part.id), drawing.PathOf(part), part.order));
    std::vector<std::string> children = groups[""];
    for (const auto& [name, sprites] : groups)
        if (!name.empty())
            children.push_back(fmt::format(R"({{"name": "{}", "children": [{}]}})", name, fmt::join(sprites, ",")));
    return fmt::format(R"({{"name": "{}Parts", "children": [{}]}})", drawing.Name(), fmt::join(children, ","));
}

std::string PartsDrawings::WriteIcon(const Drawing& drawing, const std::vector<Rect>& bounds)
{
    Rect whole = Rect::Empty();
    for (size_t i = 0; i < drawing.parts.size(); ++i)
        if (drawing.parts[i].isInIcon)
            whole.Include(bounds[i]);
    const float scale = std::min(kIconSize / std::max(whole.Width(), whole.Height()), kLargestIconUnit);

    std::vector<AttachmentData> attachments;
    int childIndex = 0;
    for (size_t i = 0; i < drawing.parts.size(); ++i) {
        const Part& part = drawing.parts[i];
        if (!part.isInIcon)
            continue;
        AttachmentData& attachment = attachments.emplace_back();
        attachment.ImageName = drawing.Name() + "_" + part.id;
        attachment.IsHighlight = part.id.ends_with("-highlight");
        attachment.IsSVGFormat = true;
        attachment.PartType = *TypeOf(part.id);
        attachment.Layout.CustomPath = drawing.PathOf(part);
        attachment.Layout.IconAnchoredPosition = (bounds[i].Center() - whole.Center()) * scale;
        attachment.Layout.IconSizeDelta = bounds[i].Size() * scale;
        attachment.Layout.IconChildIndex = childIndex++;
    }
    return fmt::format(R"({{"type": "DecorDrawing", "fields": {{"AttachmentsData": {}}}}})",
                       engine::ToJson(attachments));
}

} // namespace content
