#pragma once

#include "engine/reflection/Document.h"
#include "game/core/names/AnimationName.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/names/TrackName.h"
#include "tools/content/Source.h"

#include <map>
#include <string>
#include <vector>

namespace content {

/// The names of the events in each clip, by the clip's name.
using ClipEvents = std::map<std::string, std::vector<std::string>, std::less<>>;

/// One entry under "animations" in a table. Builds its AnimationData.
class AnimationRow {
public:
    AnimationRow(const Source& table, engine::Node root, engine::Node row) : table(&table), root(root), row(row) {}

    /// The row's value, else the one under the table's "common".
    engine::Node operator[](std::string_view key) const;
    void Fault(Faults& faults, const std::string& what) const { faults.Add(table->name, row.Line(), what); }

    std::string Path() const { return table->Folder() + std::string(row.Key()); }
    std::string_view Key() const { return row.Key(); }
    const std::string& TableName() const { return table->name; }
    engine::Node Columns() const { return root["columns"]; }
    std::string BaseName() const;
    VidorudIvode::TrackName Track() const;
    VidorudIvode::AnimationName Name() const;
    VidorudIvode::AvatarAgeCategory Ages() const;
    /// A hash of the base name, so that saved records survive changes to the tables.
    int Id() const;
    /// The catalogue list that it belongs to; empty if its track has none.
    std::string_view List() const;
    /// The row's clips that exist in `known`.
    std::vector<std::string> Clips(const ClipEvents& known) const;

    /// The AnimationData, and the settings, actions and conditions that the row names by type.
    /// `drawnIcon` is the path of its picture, or empty.
    std::vector<Product> Build(const ClipEvents& known, const std::string& drawnIcon) const;

private:
    void AddField(engine::Document::Builder& data, engine::Node field, std::vector<Product>& made) const;
    std::string MakeAsset(engine::Node asset, const std::string& path, std::vector<Product>& made) const;
    void AddFace(engine::Document::Builder& data) const;

    const Source* table;
    engine::Node root;
    engine::Node row;
};

} // namespace content
