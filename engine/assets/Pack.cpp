/*
 * Reads and builds archives made of a fixed header, an index document and then the contents, each
 * padded to 16 bytes. Opening maps a file or takes over a buffer, and both routes end in Read,
 * which checks the header and index and fills the entries with spans into the pack's own memory.
 * Those spans are therefore good only while the pack lives. The writer lays out its parts in the
 * same format, so a change on either side needs its match on the other.
 */
#include "engine/assets/Pack.h"

#include "engine/reflection/Document.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

namespace {

constexpr uint64_t kMark = 0x314B4341504E5754; // "TWNPACK1"
constexpr size_t kAlign = 16;

struct Header {
    uint64_t mark;
    uint64_t indexSize; // bytes of the index document that follows: path -> [kind, offset, size]
};

// Rounds up to a multiple of 16: 17 becomes 32, while 0 and 16 stay as they are.
size_t Aligned(size_t size) { return (size + kAlign - 1) / kAlign * kAlign; }

} // namespace

std::shared_ptr<Pack> Pack::Open(const std::string& file, std::string& error)
{
    const int handle = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat info;
    // mmap rejects a length of 0, so an empty file is turned away here with its own message.
    if (handle < 0 || fstat(handle, &info) != 0 || info.st_size == 0) {
        error = handle < 0 ? std::strerror(errno) : "it is empty";
        if (handle >= 0)
            close(handle);
        return nullptr;
    }
    const auto size = static_cast<size_t>(info.st_size);
    void* mapped = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, handle, 0);
    // The mapping outlives the descriptor.
    close(handle);
    if (mapped == MAP_FAILED) {
        error = std::strerror(errno);
        return nullptr;
    }
    // The constructor is private, which rules out make_shared. Once `mapped` and `data` are set,
    // the destructor unmaps the file, also when Read fails.
    std::shared_ptr<Pack> pack(new Pack);
    pack->mapped = mapped;
    pack->data = {static_cast<const char*>(mapped), size};
    return pack->Read(error) ? pack : nullptr;
}

std::shared_ptr<Pack> Pack::FromBytes(std::vector<char> bytes, std::string& error)
{
    std::shared_ptr<Pack> pack(new Pack);
    pack->own = std::move(bytes);
    // Set after the move, so that the span points at the buffer the pack now holds.
    pack->data = pack->own;
    return pack->Read(error) ? pack : nullptr;
}

Pack::~Pack()
{
    if (mapped)
        munmap(mapped, data.size());
}

bool Pack::Read(std::string& error)
{
    // Set up front for the early returns below, and cleared on success.
    error = "not a content pack, or one of another version";
    Header header;
    if (data.size() < sizeof header)
        return false;
    std::memcpy(&header, data.data(), sizeof header);
    // The size check above keeps this subtraction from wrapping.
    if (header.mark != kMark || header.indexSize > data.size() - sizeof header)
        return false;
    const auto index = Document::View(data.subspan(sizeof header, header.indexSize));
    if (!index)
        return false;
    // Offsets in the index count from here. With an index of 20 bytes, 16 + 20 is padded to 48, so
    // offset 32 means byte 80.
    const size_t start = Aligned(sizeof header + header.indexSize);
    entries.reserve(index->Root().Size());
    byPath.reserve(index->Root().Size());
    for (const Node entry : index->Root()) {
        const auto offset = start + static_cast<size_t>(entry[1].Whole());
        const auto size = static_cast<size_t>(entry[2].Whole());
        // Compares with what remains after the offset, because offset + size could wrap around.
        if (offset > data.size() || size > data.size() - offset)
            return error = "the file is truncated", false;
        entries.push_back({entry.Key(), entry[size_t(0)].Text(), data.subspan(offset, size), this});
    }
    // The map points into `entries`, which must not grow or be reordered after this. For a
    // repeated path, the first entry wins.
    for (const Entry& entry : entries)
        byPath.emplace(entry.path, &entry);
    error.clear();
    return true;
}

const Pack::Entry* Pack::Find(std::string_view path) const
{
    const auto found = byPath.find(path);
    return found == byPath.end() ? nullptr : found->second;
}

void Pack::FreePages() const
{
    // A buffer from FromBytes must keep its pages, as it has no file to reload them from.
    if (mapped)
        madvise(mapped, data.size(), MADV_DONTNEED);
}

void PackWriter::Add(std::string path, std::string kind, std::vector<char> bytes)
{
    parts.push_back({std::move(path), std::move(kind), std::move(bytes)});
}

std::vector<char> PackWriter::Bytes() const
{
    std::vector<const Part*> sorted;
    for (const Part& part : parts)
        sorted.push_back(&part);
    // Read keeps the order of the index and does not sort, so Entries() relies on this. The copy
    // loop below must follow the same order as the offsets.
    std::ranges::sort(sorted, {}, &Part::path);

    Document::Builder index;
    index.BeginMap();
    size_t offset = 0;
    for (const Part* part : sorted) {
        index.Key(part->path);
        index.BeginList();
        index.Text(part->kind);
        index.Whole(static_cast<int64_t>(offset));
        index.Whole(static_cast<int64_t>(part->bytes.size()));
        index.End();
        // The index holds the true size, but the offset moves on by the padded one: parts of 5 and
        // 20 bytes start at 0 and 16 and take 48 in all.
        offset += Aligned(part->bytes.size());
    }
    index.End();
    const std::vector<char> indexBytes = index.Finish().Bytes();

    const Header header{kMark, indexBytes.size()};
    const size_t start = Aligned(sizeof header + indexBytes.size());
    // Zero-filled, so the padding is too.
    std::vector<char> bytes(start + offset);
    std::memcpy(bytes.data(), &header, sizeof header);
    std::memcpy(bytes.data() + sizeof header, indexBytes.data(), indexBytes.size());
    size_t at = start;
    for (const Part* part : sorted) {
        std::ranges::copy(part->bytes, bytes.begin() + static_cast<ptrdiff_t>(at));
        at += Aligned(part->bytes.size());
    }
    return bytes;
}

} // namespace engine
