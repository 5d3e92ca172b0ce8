#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

class Document;

/// Handle to a value in a Document; valid until the document is moved or destroyed. A missing member yields an empty
/// node, so lookups can be chained without checks.
class Node {
public:
    enum class Kind : uint8_t { None, Null, Bool, Whole, Number, Text, List, Map };

    Node() = default;

    Kind GetKind() const;
    bool IsMap() const { return GetKind() == Kind::Map; }
    bool IsList() const { return GetKind() == Kind::List; }
    bool IsText() const { return GetKind() == Kind::Text; }
    bool IsNumber() const { return GetKind() == Kind::Whole || GetKind() == Kind::Number; }
    explicit operator bool() const { return document != nullptr; }

    /// These return the fallback if the node is of another kind.
    std::string_view Text(std::string_view fallback = {}) const;
    double Number(double fallback = 0) const;
    int64_t Whole(int64_t fallback = 0) const;
    bool Bool(bool fallback = false) const;

    Node operator[](std::string_view key) const;
    Node operator[](size_t index) const; // linear time
    size_t Size() const;                 // members or elements

    /// This node's key in its parent map.
    std::string_view Key() const;
    /// Source line, or 0 if unknown.
    int Line() const;

    class Iterator;
    Iterator begin() const;
    Iterator end() const;

private:
    friend class Document;
    Node(const Document* document, uint32_t cell) : document(document), cell(cell) {}

    const Document* document = nullptr;
    uint32_t cell = 0;
};

class Node::Iterator {
public:
    Node operator*() const { return {document, cell}; }
    Iterator& operator++();
    bool operator==(const Iterator& o) const { return cell == o.cell; }

private:
    friend class Node;
    Iterator(const Document* document, uint32_t cell) : document(document), cell(cell) {}
    const Document* document;
    uint32_t cell;
};

struct ParseError {
    int line;
    std::string message;
};

/// A JSON tree stored in flat arrays. It is parsed from text, or viewed without copying in the binary form that Bytes()
/// returns.
class Document {
public:
    Document();
    ~Document();
    Document(Document&&) noexcept;
    Document& operator=(Document&&) noexcept;

    static std::variant<Document, ParseError> Parse(std::string_view json);
    /// Null if the bytes are invalid or corrupt. Does not copy: they must outlive the document.
    static std::unique_ptr<Document> View(std::span<const char> bytes);

    Node Root() const;
    std::vector<char> Bytes() const;

    class Builder;

private:
    friend class Node;
    friend class Node::Iterator;
    struct Span {
        uint32_t place; // offset into `text`
        uint32_t count; // bytes, members or elements
    };
    struct Cell {
        Node::Kind kind;
        uint32_t line;
        uint32_t next; // index of the cell after this subtree
        uint32_t key;  // offset of the length-prefixed key in `text`
        union {
            int64_t whole;
            double number;
            Span span;
        };
    };

    std::string_view TextAt(Span span) const { return {text.data() + span.place, span.count}; }
    std::string_view KeyOf(const Cell& cell) const;

    std::span<const Cell> cells;
    std::span<const char> text;
    std::vector<Cell> ownCells;
    std::vector<char> ownText;
};

/// Builds a document depth first.
class Document::Builder {
public:
    void Key(std::string_view key); // before each member of a map
    void Null() { Add(Node::Kind::Null); }
    void Bool(bool value) { Add(Node::Kind::Bool).whole = value; }
    void Whole(int64_t value) { Add(Node::Kind::Whole).whole = value; }
    void Number(double value) { Add(Node::Kind::Number).number = value; }
    void Text(std::string_view value);
    void BeginMap() { Begin(Node::Kind::Map); }
    void BeginList() { Begin(Node::Kind::List); }
    void End();
    void Copy(Node value); // deep copy

    void SetLine(int newLine) { line = newLine; }
    Document Finish();

private:
    Cell& Add(Node::Kind kind);
    void Begin(Node::Kind kind);
    uint32_t Store(std::string_view value);

    std::vector<Cell> cells;
    std::vector<char> text;
    std::vector<uint32_t> open;
    uint32_t key = 0;
    bool hasKey = false;
    int line = 0;
};

} // namespace engine
