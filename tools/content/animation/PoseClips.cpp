#include "tools/content/animation/PoseClips.h"

#include "engine/core/Lists.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace content {

using engine::Document;
using engine::Node;

namespace {

constexpr std::string_view kBreathingBone = "chest";
constexpr std::string_view kValues[] = {"", "x", "y", "scale", "scaleX", "scaleY"};

std::vector<Node> RowsOf(Node pose)
{
    if (!pose[size_t(0)].IsList())
        return {pose};
    std::vector<Node> rows;
    for (const Node row : pose)
        rows.push_back(row);
    return rows;
}

} // namespace

PoseClips::PoseClips(Node columnNames)
{
    for (const Node column : columnNames) {
        const std::string_view name = column.Text();
        const size_t dot = name.find('.');
        columns.push_back(
            {std::string(name.substr(0, dot)), std::string(dot == name.npos ? "" : name.substr(dot + 1))});
    }
    part.BeginMap();
    part.Key("clips");
    part.BeginMap();
}

Document PoseClips::Finish()
{
    part.End();
    part.End();
    return part.Finish();
}

std::string PoseClips::Check(Node pose) const
{
    for (const Column& column : columns)
        if (std::ranges::count(kValues, column.value) == 0)
            return fmt::format("unknown bone property \"{}\"", column.value);
    for (const Node row : RowsOf(pose)) {
        if (!row.IsList() || row.Size() != columns.size())
            return fmt::format("{} values for {} columns", row.Size(), columns.size());
        for (const Node cell : row)
            if (!cell.IsNumber() && cell.GetKind() != Node::Kind::Null)
                return "a pose may contain only numbers and nulls";
    }
    return {};
}

PoseClips::Rows PoseClips::Read(Node pose) const
{
    Rows rows;
    for (const Node cells : RowsOf(pose)) {
        Row row;
        for (const Node cell : cells)
            row.push_back(cell.Number(rows.empty() ? NAN : rows.back()[row.size()]));
        rows.push_back(std::move(row));
    }
    return rows;
}

PoseClips::Row PoseClips::RestFor(const Row& row) const
{
    Row rest = row;
    for (size_t i = 0; i < rest.size(); ++i)
        if (!std::isnan(rest[i]))
            rest[i] = columns[i].Rest();
    return rest;
}

void PoseClips::AddStart(std::string_view name, Node pose, double seconds, Node events)
{
    const Row first = Read(pose).front();
    AddClip(name, {RestFor(first), first}, seconds, events, pose.Line());
}

void PoseClips::AddLoop(std::string_view name, Node pose, double seconds, Node events)
{
    Rows rows = Read(pose);
    const bool isStill = rows.size() == 1;
    rows.push_back(rows.front());
    AddClip(name, rows, seconds, events, pose.Line(), isStill);
}

void PoseClips::AddEnd(std::string_view name, Node pose, double seconds, Node events)
{
    const Row first = Read(pose).front();
    AddClip(name, {first, RestFor(first)}, seconds, events, pose.Line());
}

void PoseClips::AddFull(std::string_view name, Node pose, double seconds, Node events)
{
    Rows rows = Read(pose);
    const Row rest = RestFor(rows.front());
    rows.insert(rows.begin(), rest);
    rows.push_back(rest);
    AddClip(name, rows, seconds, events, pose.Line());
}

void PoseClips::AddPlain(std::string_view name, Node pose, double seconds, Node events)
{
    AddClip(name, Read(pose), seconds, events, pose.Line());
}

void PoseClips::AddClip(std::string_view name, const Rows& rows, double seconds, Node events, int line, bool breathes)
{
    std::vector<std::string> bones;
    for (size_t i = 0; i < columns.size(); ++i)
        if (!std::isnan(rows.front()[i]))
            engine::AddOnce(bones, columns[i].bone);

    part.SetLine(line);
    part.Key(name);
    part.BeginMap();
    part.Key("seconds");
    part.Number(seconds);
    part.Key("bones");
    part.BeginMap();
    for (const std::string& bone : bones)
        AddBone(bone, rows, seconds);
    AddSkirt(rows, seconds);
    if (breathes && std::ranges::count(bones, kBreathingBone) == 0) {
        part.Key(kBreathingBone);
        part.BeginMap();
        AddKeys("scale", {{1, 1}, {1.006, 1.022}, {1, 1}}, seconds, {0, 1}, 1);
        part.End();
    }
    part.End();
    if (shown) {
        part.Key("slots");
        part.BeginMap();
        for (const Node slot : shown)
            AddShown(slot);
        part.End();
    }
    if (events) {
        part.Key("events");
        part.Copy(events);
    }
    part.End();
}

void PoseClips::AddShown(Node slot)
{
    part.Key(slot.Key());
    part.BeginMap();
    part.Key("shows");
    part.BeginList();
    part.BeginList();
    part.Number(0);
    part.Text(slot.Bool() ? slot.Key() : "");
    part.End();
    part.End();
    part.End();
}

/// The column of a bone's value, if the row keys it; else -1.
int PoseClips::Find(const Row& row, std::string_view bone, std::string_view value) const
{
    for (size_t i = 0; i < columns.size(); ++i)
        if (columns[i].bone == bone && columns[i].value == value && !std::isnan(row[i]))
            return static_cast<int>(i);
    return -1;
}

/// Skirts lean with the thighs, and lie wider and shorter over knees that are apart.
void PoseClips::AddSkirt(const Rows& rows, double seconds)
{
    constexpr double kSeated = 112; // degrees between the thighs
    const int left = Find(rows.front(), "leg_left", ""), right = Find(rows.front(), "leg_right", "");
    if (left < 0 || right < 0)
        return;
    Rows shape;
    for (const Row& row : rows) {
        const double from = row[static_cast<size_t>(left)], to = row[static_cast<size_t>(right)];
        const double apart = std::clamp((to - from) / kSeated, 0.0, 1.0);
        shape.push_back({(from + to) * 0.2, 1 + 0.24 * apart, 1 - 0.26 * apart});
    }
    part.Key("skirt");
    part.BeginMap();
    AddKeys("rotation", shape, seconds, {0}, 0);
    AddKeys("scale", shape, seconds, {1, 2}, 1);
    part.End();
}

void PoseClips::AddBone(const std::string& bone, const Rows& rows, double seconds)
{
    const auto column = [&](std::string_view value) { return Find(rows.front(), bone, value); };
    part.Key(bone);
    part.BeginMap();
    AddKeys("rotation", rows, seconds, {column("")}, 0);
    AddKeys("position", rows, seconds, {column("x"), column("y")}, 0);
    AddKeys("scale", rows, seconds,
            {std::max(column("scale"), column("scaleX")), std::max(column("scale"), column("scaleY"))}, 1);
    part.End();
}

/// One key per row, from the columns in `from`; a column of -1 uses `rest`.
void PoseClips::AddKeys(std::string_view kind, const Rows& rows, double seconds, const std::vector<int>& from,
                        double rest)
{
    if (std::ranges::max(from) < 0)
        return;
    part.Key(kind);
    part.BeginList();
    for (size_t i = 0; i < rows.size(); ++i) {
        part.BeginList();
        part.Number(i == 0 ? 0 : seconds * (static_cast<double>(i) / static_cast<double>(rows.size() - 1)));
        for (const int column : from)
            part.Number(column < 0 ? rest : rows[i][static_cast<size_t>(column)]);
        part.End();
    }
    part.End();
}

} // namespace content
