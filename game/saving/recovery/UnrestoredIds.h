#pragma once

#include <string>
#include <vector>

namespace VidorudIvode {

/// Ids from a stored list that are not in the room: not loaded yet, or their record or template is missing. They are
/// saved again at their old index, so that they can be restored later.
class UnrestoredIds {
public:
    void Expect(const std::vector<std::string>& stored);
    /// Call when the item has been restored or belongs elsewhere.
    void Settle(const std::string& id);
    bool IsEmpty() const { return entries.empty(); }
    void AddTo(std::vector<std::string>& present) const;

private:
    struct Entry {
        size_t place;
        std::string id;
    };
    std::vector<Entry> entries; // sorted by `place`
};

} // namespace VidorudIvode
