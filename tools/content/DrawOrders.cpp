#include "tools/content/DrawOrders.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

namespace content {

using engine::Document;
using engine::Node;

DrawOrders::DrawOrders(const std::vector<Source>& sources, Faults& faults) : faults(faults)
{
    for (const Source& source : sources)
        if (source.kind == SourceKind::OrderTable)
            ReadTable(source);
}

void DrawOrders::ReadTable(const Source& table)
{
    const auto parsed = ParseSource(table, faults);
    if (!parsed)
        return;
    for (const Node entry : parsed->Root())
        if (entry.GetKind() != Node::Kind::Whole || !orders.emplace(entry.Key(), entry.Whole()).second)
            faults.Add(table.name, entry.Line(),
                       fmt::format("the draw order \"{}\" needs an integer value and a unique name", entry.Key()));
}

std::optional<int64_t> DrawOrders::Find(std::string_view expression) const
{
    const size_t sign = std::min(expression.find_first_of("+-"), expression.size());
    const auto named = orders.find(expression.substr(0, sign));
    if (named == orders.end())
        return {};
    if (sign == expression.size())
        return named->second;
    int offset = 0;
    const char* end = expression.data() + expression.size();
    const auto [stop, error] = std::from_chars(expression.data() + sign + 1, end, offset);
    if (error != std::errc() || stop != end)
        return {};
    return named->second + (expression[sign] == '-' ? -offset : offset);
}

void DrawOrders::CopyResolved(Document::Builder& builder, Node node, const Product& product) const
{
    builder.SetLine(node.Line());
    if (node.IsText() && (node.Key() == "order" || node.Key().ends_with(".order"))) {
        const auto order = Find(node.Text());
        if (!order)
            faults.Add(product.source, node.Line(), fmt::format("there is no draw order \"{}\"", node.Text()));
        return builder.Whole(order.value_or(0));
    }
    if (!node.IsMap() && !node.IsList())
        return builder.Copy(node);
    node.IsMap() ? builder.BeginMap() : builder.BeginList();
    for (const Node member : node) {
        if (node.IsMap())
            builder.Key(member.Key());
        CopyResolved(builder, member, product);
    }
    builder.End();
}

void DrawOrders::Resolve(Product& product) const
{
    if (product.kind != "scene" && product.kind != "template")
        return;
    Document::Builder builder;
    CopyResolved(builder, Document::View(product.bytes)->Root(), product);
    product.bytes = builder.Finish().Bytes();
}

} // namespace content
