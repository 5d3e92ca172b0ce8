#pragma once

#include <string>
#include <vector>

namespace VidorudIvode {

/// What a stored list names and the room does not have: not yet, or because its record or its
/// template is missing. It stays listed where it was, for a day when it can come back.
class UnrestoredIds {
public:
    void Expect(const std::vector<std::string>& stored);
    /// It is here, or has its place elsewhere.
    void Settle(const std::string& id);
    bool IsEmpty() const { return entries.empty(); }
    void AddTo(std::vector<std::string>& present) const;

private:
    struct Entry {
        size_t place;
        std::string id;
    };
    std::vector<Entry> entries; // by place
};

} // namespace VidorudIvode
