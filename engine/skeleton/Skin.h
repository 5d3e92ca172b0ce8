#pragma once

#include "engine/skeleton/Attachment.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What a skeleton can wear: for each slot some attachments, by name. The game puts new ones
/// together at run time; a copy shares the attachments.
class Skin {
public:
    struct Entry {
        int slot;
        std::string name;
        std::shared_ptr<Attachment> attachment;
    };

    explicit Skin(std::string name) : name(std::move(name)) {}
    /// Shares all attachments of the other skin.
    Skin(std::string name, const Skin& other) : name(std::move(name)), entries(other.entries) {}

    const std::string& Name() const { return name; }
    const std::vector<Entry>& Entries() const { return entries; }

    std::shared_ptr<Attachment> Find(int slot, std::string_view entryName) const;
    /// The first entry of that name, in whatever slot.
    const Entry* FindFirst(std::string_view entryName) const;

    /// Takes the place of what has the same slot and name.
    void Set(int slot, std::string_view entryName, std::shared_ptr<Attachment> attachment);
    bool Remove(int slot, std::string_view entryName);
    template <class Predicate>
    void RemoveIf(Predicate isUnwanted)
    {
        std::erase_if(entries, isUnwanted);
    }
    /// Puts all of the other skin over this one.
    void Merge(const Skin& other);

private:
    Entry* EntryOf(int slot, std::string_view entryName);

    std::string name;
    std::vector<Entry> entries;
};

} // namespace engine
