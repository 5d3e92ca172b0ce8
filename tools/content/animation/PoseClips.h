#pragma once

#include "engine/reflection/Document.h"

#include <string>
#include <string_view>
#include <vector>

namespace content {

/// Turns rows of bone values into clips, in the format of engine/skeleton/SkeletonReader.h.
///
/// A column is a bone's rotation ("head"), or "head.x", ".y", ".scaleX", ".scaleY" or ".scale". A pose
/// is one row, or a list of rows that are passed at even intervals. A column that is null in the first
/// row is left to the lower tracks; null in a later row repeats the row before.
class PoseClips {
public:
    explicit PoseClips(engine::Node columnNames);

    /// Returns an error message, or an empty string if the pose fits the columns.
    std::string Check(engine::Node pose) const;

    /// For all clips added from now on: the slots that they show (true) or hide, such as a raised thumb.
    void Show(engine::Node slots) { shown = slots; }

    // `events` is the clip's event list, or an empty node.
    void AddStart(std::string_view name, engine::Node pose, double seconds, engine::Node events);
    /// Loops back to the first row. A single-row pose gets a breathing motion.
    void AddLoop(std::string_view name, engine::Node pose, double seconds, engine::Node events);
    void AddEnd(std::string_view name, engine::Node pose, double seconds, engine::Node events);
    /// From rest through the rows and back to rest.
    void AddFull(std::string_view name, engine::Node pose, double seconds, engine::Node events);
    /// Exactly the given rows.
    void AddPlain(std::string_view name, engine::Node pose, double seconds, engine::Node events);

    /// A skeleton part with all clips added so far.
    engine::Document Finish();

private:
    struct Column {
        std::string bone;
        std::string value; // empty: the rotation
        double Rest() const { return value.starts_with("scale") ? 1 : 0; }
    };
    using Row = std::vector<double>; // NaN: not keyed
    using Rows = std::vector<Row>;

    Rows Read(engine::Node pose) const;
    Row RestFor(const Row& row) const;
    int Find(const Row& row, std::string_view bone, std::string_view value) const;
    void AddClip(std::string_view name, const Rows& rows, double seconds, engine::Node events, int line,
                 bool breathes = false);
    void AddShown(engine::Node slot);
    void AddSkirt(const Rows& rows, double seconds);
    void AddBone(const std::string& bone, const Rows& rows, double seconds);
    void AddKeys(std::string_view kind, const Rows& rows, double seconds, const std::vector<int>& from, double rest);

    std::vector<Column> columns;
    engine::Node shown;
    engine::Document::Builder part;
};

} // namespace content
