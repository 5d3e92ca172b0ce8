#pragma once

#include "engine/skeleton/Attachment.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A set of named attachments per slot.
/// The game composes new skins at run time; copies share their attachments.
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
    /// The first entry with that name in any slot.
    const Entry* FindFirst(std::string_view entryName) const;

    /// Adds the entry, or replaces the one with the same slot and name.
    void Set(int slot, std::string_view entryName, std::shared_ptr<Attachment> attachment);
    bool Remove(int slot, std::string_view entryName);
    template <class Predicate>
    void RemoveIf(Predicate isUnwanted)
    {
        std::erase_if(entries, isUnwanted);
    }
    /// Copies all entries of `other`, replacing those with the same slot and name.
    void Merge(const Skin& other);

private:
    Entry* EntryOf(int slot, std::string_view entryName);

    std::string name;
    std::vector<Entry> entries;
};

} // namespace engine
