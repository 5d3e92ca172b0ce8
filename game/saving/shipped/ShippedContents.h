#pragma once

#include <set>
#include <string>
#include <string_view>

namespace VidorudIvode {

/// Writes the room as it stands now, with its things and people, as the contents that the game is
/// shipped with: designers furnish by playing. Files go into the folder of content's sources.
class ShippedContents {
public:
    /// What is new gets this version; players who have the room already get it if theirs is older.
    ShippedContents(std::string contentFolder, float version);

    /// How many records; 0 when they cannot be written.
    int WriteRoom();

private:
    int WriteThings();
    std::set<std::string> IdsElsewhere() const;
    int WritePeople();
    template <class Record>
    std::string PathOf(std::string_view name, std::string_view subfolder) const;
    /// As it is in the sources now, or empty.
    template <class Record>
    Record ReadRecord(std::string_view name, std::string_view subfolder) const;
    template <class Record>
    void WriteRecord(std::string_view name, std::string_view subfolder, const std::string& json);
    template <class Record>
    void WriteRecord(std::string_view name, std::string_view subfolder, const Record& record);

    std::string resources;
    float version;
    std::string scene;
    bool hasFailed = false;
};

} // namespace VidorudIvode
