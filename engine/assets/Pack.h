#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

/// An archive of content entries, each with a path and a kind. The content builder writes packs; the game memory-maps
/// them.
class Pack {
public:
    struct Entry {
        std::string_view path;
        std::string_view kind;
        std::span<const char> bytes; // 16-byte aligned
        const Pack* pack;
    };

    /// Returns null and sets `error` if the pack cannot be read.
    static std::shared_ptr<Pack> Open(const std::string& file, std::string& error);
    static std::shared_ptr<Pack> FromBytes(std::vector<char> bytes, std::string& error);
    ~Pack();

    const Entry* Find(std::string_view path) const;
    const std::vector<Entry>& Entries() const { return entries; } // sorted by path

    /// Returns the memory of a mapped file to the system. What is used again comes from the disk cache.
    void FreePages() const;

private:
    Pack() = default;
    bool Read(std::string& error);

    std::span<const char> data;
    std::vector<char> own;
    void* mapped = nullptr;
    std::vector<Entry> entries;
    std::unordered_map<std::string_view, const Entry*> byPath;
};

class PackWriter {
public:
    void Add(std::string path, std::string kind, std::vector<char> bytes);
    std::vector<char> Bytes() const;

private:
    struct Part {
        std::string path;
        std::string kind;
        std::vector<char> bytes;
    };
    std::vector<Part> parts;
};

} // namespace engine
