#include "tools/content/Trees.h"

#include "engine/reflection/Document.h"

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

/// A template's name defaults to its file name.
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
///
/// With "type" in place of "extends" the rows are data assets and the columns their fields; a column
/// "type" overrides the type. "list": {"name": "Recipes", "type": "RecipesContainerSO", "field": "recipes"}
/// adds an asset that lists all rows in order.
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
            else if (IsData())
                products.push_back(Make(PathOf(name), "data", BuildDataRow(row)));
            else
                products.push_back(Make(PathOf(name) + ".prefab", "template", BuildTemplateRow(row)));
        }
        if (const Node list = root["list"])
            products.push_back(Make(PathOf(list["name"].Text()), "data", BuildList(list)));
        return products;
    }

private:
    bool IsData() const { return root["type"].IsText(); }
    std::string PathOf(std::string_view name) const { return fmt::format("{}{}", source.Folder(), name); }
    Product Make(std::string path, std::string kind, const Document& document) const
    {
        return {source.pack, std::move(path), std::move(kind), document.Bytes(), source.name};
    }

    bool HasForm() const
    {
        for (const Node member : root) {
            const std::string_view key = member.Key();
            if (key != "columns" && key != "rows" && !(IsData() ? key == "type" || key == "list" : key == "extends"))
                return Fault(member, fmt::format("unknown key \"{}\" in a family", key)), false;
        }
        if (const Node list = root["list"];
            list && !(list["name"].IsText() && list["type"].IsText() && list["field"].IsText()))
            return Fault(list, "a list needs \"name\", \"type\" and \"field\""), false;
        if ((IsData() || root["extends"].IsText()) && root["columns"].IsList() && root["rows"].IsList())
            return true;
        return Fault(root, "a family needs \"extends\" or \"type\", \"columns\" and \"rows\""), false;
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

    /// The row's cells as a map under `key`, without empty ones, its name and its type.
    void AddCells(Document::Builder& builder, std::string_view key, Node row) const
    {
        builder.Key(key);
        builder.BeginMap();
        auto cell = row.begin();
        for (const Node column : root["columns"]) {
            if (column.Text() != "name" && column.Text() != "type" && (*cell).GetKind() != Node::Kind::Null) {
                builder.Key(column.Text());
                builder.Copy(*cell);
            }
            ++cell;
        }
        builder.End();
    }

    Document BuildTemplateRow(Node row) const
    {
        Document::Builder builder;
        builder.SetLine(row.Line());
        builder.BeginMap();
        builder.Key("name");
        builder.Copy(CellOf(row, "name"));
        builder.Key("extends");
        builder.Copy(root["extends"]);
        AddCells(builder, "set", row);
        builder.End();
        return builder.Finish();
    }

    Document BuildDataRow(Node row) const
    {
        const Node ownType = CellOf(row, "type");
        Document::Builder builder;
        builder.SetLine(row.Line());
        builder.BeginMap();
        builder.Key("type");
        builder.Copy(ownType.IsText() ? ownType : root["type"]);
        AddCells(builder, "fields", row);
        builder.End();
        return builder.Finish();
    }

    Document BuildList(Node list) const
    {
        Document::Builder builder;
        builder.SetLine(list.Line());
        builder.BeginMap();
        builder.Key("type");
        builder.Copy(list["type"]);
        builder.Key("fields");
        builder.BeginMap();
        builder.Key(list["field"].Text());
        builder.BeginList();
        for (const Node row : root["rows"])
            builder.Text(PathOf(CellOf(row, "name").Text()));
        builder.End();
        builder.End();
        builder.End();
        return builder.Finish();
    }

    void Fault(Node at, const std::string& what) const { faults.Add(source.name, at.Line(), what); }

    const Source& source;
    Node root;
    Faults& faults;
};

void CheckScene(const Source& source, Node root, Faults& faults)
{
    for (const Node member : root)
        if (member.Key() != "objects")
            return faults.Add(source.name, member.Line(),
                              fmt::format("unknown key \"{}\": a scene is {{\"objects\": [...]}}", member.Key()));
    if (!root["objects"].IsList())
        faults.Add(source.name, root.Line(), "a scene needs a list \"objects\"");
}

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
    const auto parsed = ParseSource(source, faults);
    if (!parsed)
        return {};
    const Node root = parsed->Root();
    if (!root.IsMap()) {
        faults.Add(source.name, root.Line(), "expected a JSON object");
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
        CheckScene(source, root, faults);
        return one("scene", *parsed);
    case SourceKind::Record:
        return one("record", *parsed);
    case SourceKind::Skeleton:
        return one("skeleton", *parsed);
    case SourceKind::SkeletonPart:
        return one("skeleton-part", *parsed);
    default:
        return one("template", BuildTemplate(root, source.path));
    }
}

} // namespace content
