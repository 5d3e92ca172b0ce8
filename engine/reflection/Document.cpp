/*
 * Stores a tree as one array of cells in depth-first order plus one text buffer. A container's
 * first child is the cell right after it, and `next` skips a cell's whole subtree, so siblings are
 * reached without pointers. Builder appends to both arrays, and Finish moves them into a Document.
 * Bytes writes the arrays behind a header, and View lays a Document over such bytes in place. Node
 * reads through the spans, so it works alike on owned and viewed data.
 */
#include "engine/reflection/Document.h"

#include <algorithm>
#include <cassert>
#include <cstring>

namespace engine {

namespace {

constexpr uint32_t kNoKey = ~0u;
constexpr uint32_t kMark = 0x32434F44; // "DOC2"

struct Header {
    uint32_t mark;
    uint32_t cells;
    uint32_t text;
    uint32_t checksum; // of everything after the header; cell offsets are not bounds-checked
};

uint32_t Checksum(std::span<const char> bytes)
{
    // Starting from the length tells apart inputs that differ only in trailing zeros: the last
    // word is zero-padded, so three bytes and the same three plus a zero load the same word, but
    // start from 3 and 4.
    uint64_t sum = bytes.size();
    for (; !bytes.empty(); bytes = bytes.subspan(std::min(sizeof sum, bytes.size()))) {
        uint64_t word = 0;
        std::memcpy(&word, bytes.data(), std::min(sizeof word, bytes.size()));
        sum = (sum ^ word) * 0x100000001B3;
    }
    return static_cast<uint32_t>(sum ^ sum >> 32);
}

} // namespace

Document::Document() = default;
Document::~Document() = default;
Document::Document(Document&&) noexcept = default; // the spans stay valid: vectors keep their buffers
Document& Document::operator=(Document&&) noexcept = default;

Node Document::Root() const { return cells.empty() ? Node() : Node(this, 0); }

std::string_view Document::KeyOf(const Cell& cell) const
{
    if (cell.key == kNoKey)
        return {};
    // Keys start at any offset in the text, so the length is copied out instead of being read
    // through a possibly misaligned pointer. For a key at offset 10, the length takes bytes 10 to
    // 13 and the characters begin at 14.
    uint32_t count;
    std::memcpy(&count, text.data() + cell.key, sizeof count);
    return TextAt({static_cast<uint32_t>(cell.key + sizeof count), count});
}

std::vector<char> Document::Bytes() const
{
    Header header{kMark, static_cast<uint32_t>(cells.size()), static_cast<uint32_t>(text.size()), 0};
    std::vector<char> bytes(sizeof header + cells.size_bytes() + text.size());
    std::memcpy(bytes.data() + sizeof header, cells.data(), cells.size_bytes());
    std::ranges::copy(text, bytes.end() - static_cast<ptrdiff_t>(text.size())); // `text` may be empty
    // Cells and text must already be in place here. The header stays outside the sum because it
    // carries the result.
    header.checksum = Checksum(std::span(bytes).subspan(sizeof header));
    std::memcpy(bytes.data(), &header, sizeof header);
    return bytes;
}

std::unique_ptr<Document> Document::View(std::span<const char> bytes)
{
    Header header;
    if (bytes.size() < sizeof header)
        return nullptr;
    std::memcpy(&header, bytes.data(), sizeof header);
    const size_t cellBytes = size_t(header.cells) * sizeof(Cell);
    // The size must match exactly, so truncated input and trailing bytes are both refused before
    // the checksum is computed. Alignment matters because the cells are used where they lie,
    // without a copy.
    if (header.mark != kMark || bytes.size() != sizeof header + cellBytes + header.text ||
        reinterpret_cast<uintptr_t>(bytes.data()) % alignof(Cell) != 0 ||
        header.checksum != Checksum(bytes.subspan(sizeof header)))
        return nullptr;
    auto document = std::make_unique<Document>();
    document->cells = {reinterpret_cast<const Cell*>(bytes.data() + sizeof header), header.cells};
    document->text = bytes.subspan(sizeof header + cellBytes);
    return document;
}

Node::Kind Node::GetKind() const { return document ? document->cells[cell].kind : Kind::None; }

std::string_view Node::Text(std::string_view fallback) const
{
    if (!IsText())
        return fallback;
    return document->TextAt(document->cells[cell].span);
}

double Node::Number(double fallback) const
{
    switch (GetKind()) {
    case Kind::Whole:
        return static_cast<double>(document->cells[cell].whole);
    case Kind::Number:
        return document->cells[cell].number;
    default:
        return fallback;
    }
}

// Does not round: a Number cell gives the fallback here, while Number() accepts both numeric
// kinds.
int64_t Node::Whole(int64_t fallback) const
{
    return GetKind() == Kind::Whole ? document->cells[cell].whole : fallback;
}

bool Node::Bool(bool fallback) const { return GetKind() == Kind::Bool ? document->cells[cell].whole != 0 : fallback; }

// Scans the members in order, so the first of several equal keys wins.
Node Node::operator[](std::string_view key) const
{
    if (IsMap())
        for (const Node member : *this)
            if (member.Key() == key)
                return member;
    return {};
}

Node Node::operator[](size_t index) const
{
    if (index < Size())
        for (const Node element : *this)
            if (index-- == 0)
                return element;
    return {};
}

size_t Node::Size() const { return IsMap() || IsList() ? document->cells[cell].span.count : 0; }

std::string_view Node::Key() const { return document ? document->KeyOf(document->cells[cell]) : std::string_view{}; }

int Node::Line() const { return document ? static_cast<int>(document->cells[cell].line) : 0; }

// A list in cell 0 with two texts has them in cells 1 and 2 and its own `next` at 3, so iteration
// runs 1, 2 and stops at 3. An empty container, or a node of another kind, gives 0 for both ends,
// which makes the range empty.
Node::Iterator Node::begin() const { return {document, Size() > 0 ? cell + 1 : 0}; }
Node::Iterator Node::end() const { return {document, Size() > 0 ? document->cells[cell].next : 0}; }

Node::Iterator& Node::Iterator::operator++()
{
    cell = document->cells[cell].next;
    return *this;
}

uint32_t Document::Builder::Store(std::string_view value)
{
    const auto place = static_cast<uint32_t>(text.size());
    text.insert(text.end(), value.begin(), value.end());
    return place;
}

void Document::Builder::Key(std::string_view name)
{
    const auto count = static_cast<uint32_t>(name.size());
    char bytes[sizeof count];
    std::memcpy(bytes, &count, sizeof count);
    // The length and the characters must be adjacent, as KeyOf expects, so nothing may be stored
    // between these two calls. The offset then waits for the next Add.
    key = Store({bytes, sizeof bytes});
    Store(name);
    hasKey = true;
}

// The returned reference holds only until the next cell is added, since the vector may reallocate.
// That is also why `open` keeps indices.
Document::Cell& Document::Builder::Add(Node::Kind kind)
{
    if (!open.empty())
        ++cells[open.back()].span.count;
    Cell& cell = cells.emplace_back();
    cell.kind = kind;
    cell.line = static_cast<uint32_t>(line);
    // Already right for a leaf; End overwrites it for a container.
    cell.next = static_cast<uint32_t>(cells.size());
    cell.key = hasKey ? key : kNoKey;
    // Clears the bytes shared with `span`, so a container's count starts at 0 and grows with each
    // child added.
    cell.whole = 0;
    hasKey = false;
    return cell;
}

void Document::Builder::Text(std::string_view value)
{
    const uint32_t place = Store(value);
    Add(Node::Kind::Text).span = {place, static_cast<uint32_t>(value.size())};
}

void Document::Builder::Begin(Node::Kind kind)
{
    Add(kind);
    open.push_back(static_cast<uint32_t>(cells.size() - 1));
}

void Document::Builder::End()
{
    assert(!open.empty());
    // Every descendant has been added by now, so the array's size is the index just past the
    // subtree.
    cells[open.back()].next = static_cast<uint32_t>(cells.size());
    open.pop_back();
}

void Document::Builder::Copy(Node value)
{
    // A source without a line leaves the current one in force.
    if (value.Line() != 0)
        line = value.Line();
    switch (value.GetKind()) {
    case Node::Kind::None:
    case Node::Kind::Null:
        return Null();
    case Node::Kind::Bool:
        return Bool(value.Bool());
    case Node::Kind::Whole:
        return Whole(value.Whole());
    case Node::Kind::Number:
        return Number(value.Number());
    case Node::Kind::Text:
        return Text(value.Text());
    case Node::Kind::List:
    case Node::Kind::Map:
        Begin(value.GetKind());
        // The key has to be set before the recursive call, whose first Add consumes it.
        for (const Node part : value) {
            if (value.IsMap())
                Key(part.Key());
            Copy(part);
        }
        return End();
    }
}

Document Document::Builder::Finish()
{
    assert(open.empty());
    Document document;
    document.ownCells = std::move(cells);
    document.ownText = std::move(text);
    // The spans are set after the moves because they must point into the document's own vectors.
    // Returning the document keeps those buffers, so they remain valid.
    document.cells = document.ownCells;
    document.text = document.ownText;
    return document;
}

} // namespace engine
