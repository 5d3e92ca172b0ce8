#include "tools/content/Trees.h"

#include "engine/reflection/Document.h"
#include "tools/content/Files.h"

#include <fmt/format.h>

namespace content {

using engine::Document;
using engine::Node;

namespace {

/// Many data assets of one folder, by name. "*" holds the defaults of those without a "type" of their own.
std::vector<Product> BuildDataTable(const Source& source, Node root)
{
    std::vector<Product> products;
    for (const Node entry : root)
        if (entry.Key() != "*")
            products.push_back({source.pack, source.Folder() + std::string(entry.Key()), "data",
                                BuildData(entry, entry["type"] ? Node() : root["*"]).Bytes(), source.name});
    return products;
}

/// A template is called as its file is, unless it says otherwise.
Document BuildTemplate(Node root, std::string_view path)
{
    Document::Builder builder;
    builder.SetLine(root.Line());
    builder.BeginMap();
    if (!root["name"]) {
        path.remove_prefix(path.rfind('/') + 1);
        builder.Key("name");
        builder.Text(path.substr(0, path.rfind(".prefab")));
    }
    for (const Node member : root) {
        builder.Key(member.Key());
        builder.Copy(member);
    }
    builder.End();
    return builder.Finish();
}

/// A table {"extends": "Cup", "columns": ["name", "ItemID.mainId"], "rows": [["I_12_0_Cup", 12]]}.
/// Its columns are a template's attributes and whatever "set" can name. An empty cell (null) leaves
/// things as the extended template has them.
class Family {
public:
    Family(const Source& source, Node root, Faults& faults) : source(source), root(root), faults(faults) {}

    std::vector<Product> Build() const
    {
        std::vector<Product> products;
        if (!HasForm())
            return products;
        for (const Node row : root["rows"]) {
            const std::string_view name = CellOf(row, "name").Text();
            if (row.Size() != root["columns"].Size())
                Fault(row, fmt::format("{} values for {} columns", row.Size(), root["columns"].Size()));
            else if (name.empty())
                Fault(row, "a row needs a \"name\"");
            else
                products.push_back({source.pack, fmt::format("{}{}.prefab", source.Folder(), name), "template",
                                    BuildRow(row).Bytes(), source.name});
        }
        return products;
    }

private:
    bool HasForm() const
    {
        for (const Node member : root)
            if (member.Key() != "extends" && member.Key() != "columns" && member.Key() != "rows")
                return Fault(member, fmt::format("a family has no \"{}\"", member.Key())), false;
        if (root["extends"].IsText() && root["columns"].IsList() && root["rows"].IsList())
            return true;
        return Fault(root, "a family needs \"extends\", \"columns\" and \"rows\""), false;
    }

    Node CellOf(Node row, std::string_view wanted) const
    {
        size_t index = 0;
        for (const Node column : root["columns"]) {
            if (column.Text() == wanted)
                return row[index];
            ++index;
        }
        return {};
    }

    Document BuildRow(Node row) const
    {
        Document::Builder builder;
        builder.SetLine(row.Line());
        builder.BeginMap();
        builder.Key("name");
        builder.Copy(CellOf(row, "name"));
        builder.Key("extends");
        builder.Copy(root["extends"]);
        builder.Key("set");
        builder.BeginMap();
        auto cell = row.begin();
        for (const Node column : root["columns"]) {
            if (column.Text() != "name" && (*cell).GetKind() != Node::Kind::Null) {
                builder.Key(column.Text());
                builder.Copy(*cell);
            }
            ++cell;
        }
        builder.End();
        builder.End();
        return builder.Finish();
    }

    void Fault(Node at, const std::string& what) const { faults.Add(source.name, at.Line(), what); }

    const Source& source;
    Node root;
    Faults& faults;
};

} // namespace

Document BuildData(Node root, Node defaults)
{
    Document::Builder builder;
    builder.BeginMap();
    builder.Key("type");
    builder.Copy(root["type"] ? root["type"] : defaults["type"]);
    builder.Key("fields");
    builder.BeginMap();
    const auto add = [&](Node member) {
        if (member.Key() != "type") {
            builder.Key(member.Key());
            builder.Copy(member);
        }
    };
    for (const Node member : defaults)
        if (!root[member.Key()])
            add(member);
    for (const Node member : root)
        add(member);
    builder.End();
    builder.End();
    return builder.Finish();
}

std::vector<Product> BuildTrees(const Source& source, Faults& faults)
{
    const auto parsed = Document::Parse(ReadFile(source.file));
    if (const auto* error = std::get_if<engine::ParseError>(&parsed)) {
        faults.Add(source.name, error->line, error->message);
        return {};
    }
    const Node root = std::get<Document>(parsed).Root();
    if (!root.IsMap()) {
        faults.Add(source.name, root.Line(), "a map {…} is wanted here");
        return {};
    }
    const auto one = [&](std::string kind, const Document& document) {
        return std::vector<Product>{{source.pack, source.path, std::move(kind), document.Bytes(), source.name}};
    };
    switch (source.kind) {
    case SourceKind::Family:
        return Family(source, root, faults).Build();
    case SourceKind::DataTable:
        return BuildDataTable(source, root);
    case SourceKind::Data:
        return one("data", BuildData(root));
    case SourceKind::Scene:
        return one("scene", std::get<Document>(parsed));
    case SourceKind::Record:
        return one("record", std::get<Document>(parsed));
    case SourceKind::Skeleton:
        return one("skeleton", std::get<Document>(parsed));
    case SourceKind::SkeletonPart:
        return one("skeleton-part", std::get<Document>(parsed));
    default:
        return one("template", BuildTemplate(root, source.path));
    }
}

} // namespace content
