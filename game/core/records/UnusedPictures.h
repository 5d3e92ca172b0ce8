#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace VidorudIvode {

/// Finds the PNG files of items that are gone: photos, which a print's record names, and drawings, which have the id of
/// their sheet.
class UnusedPictures {
public:
    /// Begins with all pictures below the folder.
    explicit UnusedPictures(std::string_view folder);

    /// Takes out those that this record mentions.
    void Keep(std::string_view record);
    /// Deletes the rest, of which `isWanted` may spare some by name.
    void Delete(const std::function<bool(const std::string&)>& isWanted = {}) const;

private:
    std::map<std::string, std::string, std::less<>> paths; // for RecordFiles, by name
};

} // namespace VidorudIvode
