/*
 * Converts outfit items to and from a compact byte string and moves those bytes between memory,
 * assets and files. Reader and Writer handle the primitive values, and ReadItem and WriteItem
 * build the item layout from them, so their field order must stay in step. Reading does not stop
 * at the first error: Reader remembers it and yields empty values from then on, and the public
 * methods check HasFailed once at the end before they hand out a result.
 */
#include "game/people/outfits/records/DressUpDataBinarySerializer.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"

#include <bit>
#include <cstring>
#include <filesystem>

namespace VidorudIvode {

namespace {

// Numbers are copied byte for byte in both directions, so the format is little-endian only if the
// machine is.
static_assert(std::endian::native == std::endian::little);

// Consumes a view from the front without owning it, so the bytes must outlive the reader. Once
// failed, it stays failed.
class Reader {
public:
    explicit Reader(std::span<const char> bytes) : rest(bytes) {}
    bool HasFailed() const { return failed; }

    // Yields zero once the data has run out, so callers need no check of their own between fields.
    template <class T>
    T Number()
    {
        T value{};
        if (const auto bytes = Take(sizeof value); !failed)
            std::memcpy(&value, bytes.data(), sizeof value);
        return value;
    }
    std::string Text()
    {
        // Each byte carries seven bits of the length, lowest first, and a set top bit announces
        // another byte. Bytes 172 and 2 give 44 + (2 << 7) = 300. At most five bytes are read,
        // with shifts 0 to 28. After a failure the group is 0, which ends the loop.
        size_t length = 0;
        for (int shift = 0; shift < 35; shift += 7) {
            const auto group = Number<uint8_t>();
            length |= static_cast<size_t>(group & 127) << shift;
            if (group < 128)
                break;
        }
        const auto letters = Take(length);
        return {letters.begin(), letters.end()};
    }
    /// Reads an int32 count, then that many elements.
    template <class T, class ReadOne>
    std::vector<T> List(ReadOne readOne)
    {
        std::vector<T> list;
        // A zero or negative count gives an empty list. Checking for failure on each turn keeps a
        // damaged, huge count from looping on past the end of the data. The last element may then
        // be half read, so the list counts only if HasFailed is false.
        for (int32_t left = Number<int32_t>(); left > 0 && !failed; --left)
            list.push_back(readOne(*this));
        return list;
    }

private:
    std::span<const char> Take(size_t count)
    {
        // Failure is sticky: after one oversized request even a later one that would fit gets
        // nothing, so no field is read from the wrong place.
        failed = failed || count > rest.size();
        if (failed)
            return {};
        const auto taken = rest.first(count);
        rest = rest.subspan(count);
        return taken;
    }

    std::span<const char> rest;
    bool failed = false;
};

class Writer {
public:
    // The width written is that of T, which is why callers cast sizes and enums to int32_t first.
    template <class T>
    void Number(T value)
    {
        bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    void Text(const std::string& text)
    {
        size_t length = text.size();
        // The cast keeps the low eight bits: 300 | 128 is 428, stored as 172, and 300 >> 7 leaves
        // 2 for the last byte. An empty text is a single zero byte.
        for (; length >= 128; length >>= 7)
            bytes += static_cast<char>(length | 128);
        bytes += static_cast<char>(length);
        bytes += text;
    }
    std::string bytes;
};

DressUpItemPaletteData ReadPalette(Reader& from)
{
    DressUpItemPaletteData palette;
    palette.paletteID = from.Text();
    palette.value = from.Number<float>();
    palette.colorID = from.Number<int32_t>();
    return palette;
}

DressUpItemData ReadItem(Reader& from)
{
    DressUpItemData item;
    item.itemID = from.Text();
    item.category = static_cast<Category>(from.Number<int32_t>());
    item.palettesData = from.List<DressUpItemPaletteData>(ReadPalette);
    return item;
}

void WriteItem(Writer& to, const DressUpItemData& item)
{
    to.Text(item.itemID);
    to.Number(static_cast<int32_t>(item.category));
    to.Number(static_cast<int32_t>(item.palettesData.size()));
    for (const DressUpItemPaletteData& palette : item.palettesData) {
        to.Text(palette.paletteID);
        to.Number(palette.value);
        to.Number(static_cast<int32_t>(palette.colorID));
    }
}

void WriteFile(const std::string& folder, const std::string& fileName, const std::string& bytes)
{
    std::error_code ignored; // the write reports any failure
    std::filesystem::create_directories(folder, ignored);
    if (const std::error_code error = engine::Files::Write(folder + "/" + fileName, bytes))
        engine::LogError("{}/{}: {}", folder, fileName, error.message());
}

std::string InData(const std::string& path) { return engine::Folders::Get().data + "/" + path; }

} // namespace

std::optional<std::vector<DressUpItemData>> DressUpDataBinarySerializer::ReadAll(std::span<const char> bytes)
{
    Reader reader(bytes);
    auto items = reader.List<DressUpItemData>(ReadItem);
    // All or nothing: items read before the data ran out are dropped too.
    return reader.HasFailed() ? std::nullopt : std::optional(std::move(items));
}

std::string DressUpDataBinarySerializer::WriteAll(const std::vector<DressUpItemData>& items)
{
    Writer writer;
    writer.Number(static_cast<int32_t>(items.size()));
    for (const DressUpItemData& item : items)
        WriteItem(writer, item);
    return writer.bytes;
}

std::vector<DressUpItemData> DressUpDataBinarySerializer::LoadDataAll(const std::string& avatarID)
{
    const std::string path = fmt::format("CustomData/Avatars/{}/items", avatarID);
    if (!engine::Assets::Exists(path)) {
        engine::LogWarning("Binary file not found. {}", path);
        return {};
    }
    // A missing and a truncated file both end as an empty list; only the log tells them apart.
    auto items = ReadAll(engine::Assets::Bytes(path));
    if (!items)
        engine::LogError("{} is truncated", path);
    return std::move(items).value_or(std::vector<DressUpItemData>());
}

void DressUpDataBinarySerializer::SaveData(const std::vector<DressUpItemData>& items, const std::string& folder)
{
    WriteFile(folder, "items.bytes", WriteAll(items));
}

std::optional<DressUpItemData> DressUpDataBinarySerializer::LoadData(const std::string& filePath)
{
    std::string bytes;
    // Read returns an error code, so a true condition means failure.
    if (engine::Files::Read(InData(filePath), bytes)) {
        engine::LogWarning("Save file not found.");
        return {};
    }
    Reader reader(bytes);
    DressUpItemData item = ReadItem(reader);
    return reader.HasFailed() ? std::nullopt : std::optional(std::move(item));
}

void DressUpDataBinarySerializer::SaveData(const DressUpItemData& item, const std::string& folder,
                                           const std::string& fileName)
{
    Writer writer;
    WriteItem(writer, item);
    WriteFile(InData(folder), fileName, writer.bytes);
}

} // namespace VidorudIvode
