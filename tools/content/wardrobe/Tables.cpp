/*
 * Builds a product's document as two nested maps. The factories open the root map and one inner
 * map, callers add keys to the inner one, and Finish closes both, so a map that a caller begins
 * needs its own End before that.
 */
#include "tools/content/wardrobe/Tables.h"

namespace content {

using engine::Document;

TreeWriter::TreeWriter(std::string productKind) : kind(std::move(productKind)) { builder.BeginMap(); }

TreeWriter TreeWriter::ForData(std::string_view type)
{
    TreeWriter writer("data");
    writer.Put("type", std::string(type));
    writer.Begin("fields");
    return writer;
}

TreeWriter TreeWriter::ForSkins()
{
    TreeWriter writer("skeleton-part");
    writer.Begin("skins");
    return writer;
}

void TreeWriter::PutJson(std::string_view key, std::string_view json)
{
    // The text must be valid JSON: std::get throws when Parse yields anything but a Document.
    builder.Key(key);
    builder.Copy(std::get<Document>(Document::Parse(json)).Root());
}

void TreeWriter::PutNode(engine::Node member)
{
    builder.Key(member.Key());
    builder.Copy(member);
}

void TreeWriter::Begin(std::string_view key)
{
    builder.Key(key);
    builder.BeginMap();
}

Product TreeWriter::Finish(std::string path, std::string source)
{
    builder.End();
    builder.End();
    return {"resources", std::move(path), kind, builder.Finish().Bytes(), std::move(source)};
}

} // namespace content
