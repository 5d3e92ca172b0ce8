/*
 * Turns JSON text into a Document without building the library's own tree. The parser pulls
 * characters through CountingIterator and reports what it finds to Handler, which passes it on to
 * the Builder. Both work on the `line` variable in Parse: the iterator raises it at a newline, and
 * the handler stamps its current value on the nodes. A handler method that returns false stops the
 * parse.
 */
#include "engine/reflection/Document.h"

#include <nlohmann/json.hpp>

#include <limits>

namespace engine {

namespace {

/// Text iterator that counts the lines the parser has consumed.
class CountingIterator {
public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    CountingIterator() = default;
    CountingIterator(const char* at, int* line) : at(at), line(line) {}
    reference operator*() const { return *at; }
    CountingIterator& operator++()
    {
        *line += *at++ == '\n';
        return *this;
    }
    CountingIterator operator++(int)
    {
        CountingIterator before = *this;
        ++*this;
        return before;
    }
    bool operator==(const CountingIterator& o) const { return at == o.at; }

private:
    const char* at = nullptr;
    int* line = nullptr;
};

/// SAX handler; nlohmann::json dictates the method names.
class Handler {
public:
    explicit Handler(const int& line) : line(line) {}

    bool null() { return At(), builder.Null(), true; }
    bool boolean(bool value) { return At(), builder.Bool(value), true; }
    bool number_integer(int64_t value) { return At(), builder.Whole(value), true; }
    bool number_unsigned(uint64_t value)
    {
        At();
        // The library reports non-negative integers here. 9223372036854775807 still fits and stays
        // whole, 9223372036854775808 becomes a floating-point number.
        if (value <= uint64_t(std::numeric_limits<int64_t>::max()))
            builder.Whole(static_cast<int64_t>(value));
        else
            builder.Number(static_cast<double>(value));
        return true;
    }
    bool number_float(double value, const std::string&) { return At(), builder.Number(value), true; }
    bool string(std::string& value) { return At(), builder.Text(value), true; }
    bool binary(std::vector<uint8_t>&) { return false; }
    bool start_object(size_t) { return Deeper() && (At(), builder.BeginMap(), true); }
    bool key(std::string& value) { return builder.Key(value), true; }
    bool end_object() { return --depth, builder.End(), true; }
    bool start_array(size_t) { return Deeper() && (At(), builder.BeginList(), true); }
    bool end_array() { return --depth, builder.End(), true; }
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& e)
    {
        error = e.what();
        const size_t syntax = error.find("syntax error"); // strip the library's error id and position
        // "[json.exception.out_of_range.406] number overflow parsing '1e999'" has no syntax part,
        // so the text after "] " is kept.
        error.erase(0, syntax != error.npos ? syntax : error.find("] ") + 2);
        return false;
    }

    Document::Builder builder;
    // This text stands when Deeper() stops the parse, since the library does not call parse_error
    // after a handler method returns false.
    std::string error = "nested too deeply";

private:
    void At() { builder.SetLine(line); }
    // Counts the open maps and lists: 199 levels pass, the 200th fails. The end methods count down
    // again.
    bool Deeper() { return ++depth < 200; } // readers recurse; prevents a stack overflow on hostile input

    const int& line;
    int depth = 0;
};

} // namespace

std::variant<Document, ParseError> Document::Parse(std::string_view json)
{
    int line = 1;
    Handler handler(line);
    const CountingIterator begin(json.data(), &line), end(json.data() + json.size(), &line);
    // The two flags make further text after the value an error and let comments pass. After a
    // failure, `line` tells how far the iterator came.
    if (!nlohmann::json::sax_parse(begin, end, &handler, nlohmann::json::input_format_t::json, true, true))
        return ParseError{line, handler.error};
    return handler.builder.Finish();
}

} // namespace engine
