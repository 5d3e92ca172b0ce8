/*
 * Writes values as compact JSON, appended to a string that may already hold text. WriteValue
 * switches on the kind and calls itself for the elements of lists and maps; for a record it sends
 * a RecordWriter through the fields, which calls WriteValue again for each one it writes. Text and
 * numbers have functions of their own, which deal with what JSON cannot hold directly: control
 * characters, broken UTF-8, infinities and NaN.
 */
#include "engine/assets/Asset.h"
#include "engine/reflection/Records.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

namespace {

/// Byte length of the first UTF-8 character, or 0 if it is invalid.
size_t LetterLength(std::string_view text)
{
    // char may be signed, in which case bytes from 0x80 up would compare as negative.
    const auto byte = [&](size_t i) { return static_cast<unsigned char>(text[i]); };
    // The text must not be empty.
    const unsigned first = byte(0);
    // The first byte gives the length: 0xC3 starts a character of two bytes. 0x80 to 0xC1 cannot
    // start one, being either continuation bytes or overlong forms of ASCII.
    const size_t length = first < 0x80   ? 1
                          : first < 0xC2 ? 0
                          : first < 0xE0 ? 2
                          : first < 0xF0 ? 3
                          : first < 0xF5 ? 4
                                         : 0;
    // The character is cut off by the end of the text. The check also keeps the reads below within
    // bounds.
    if (length > text.size())
        return 0;
    for (size_t i = 1; i < length; ++i)
        if ((byte(i) & 0xC0) != 0x80)
            return 0;
    // Overlong encoding, surrogate, or above U+10FFFF.
    const bool isNone = (first == 0xE0 && byte(1) < 0xA0) || (first == 0xED && byte(1) >= 0xA0) ||
                        (first == 0xF0 && byte(1) < 0x90) || (first == 0xF4 && byte(1) >= 0x90);
    // ED A0 80 has well-formed bytes but would encode the surrogate U+D800, so it gives 0.
    return isNone ? 0 : length;
}

void WriteEscape(std::string& out, char c)
{
    static constexpr char digits[] = "0123456789abcdef";
    static constexpr std::string_view named = "\"\\\n\r\t";
    if (const size_t at = named.find(c); at != named.npos)
        (out += '\\') += "\"\\nrt"[at];
    else
        ((out += "\\u00") += digits[c >> 4]) += digits[c & 15];
}

} // namespace

void WriteText(std::string& out, std::string_view text)
{
    // Printable ASCII that needs no escape. The rest, including valid multi-byte characters, takes
    // the slower path below.
    const auto isPlain = [](char c) { return c >= ' ' && c <= '~' && c != '"' && c != '\\'; };
    out += '"';
    while (!text.empty()) {
        const auto plain = std::ranges::find_if_not(text, isPlain); // usually the whole string
        out.append(text.begin(), plain);
        text.remove_prefix(static_cast<size_t>(plain - text.begin()));
        if (text.empty())
            break;
        const char c = text.front();
        const size_t length = LetterLength(text);
        if (length == 0)
            out += "\uFFFD"; // one invalid byte must not make the whole file unparsable
        else if (length == 1 && (c == '"' || c == '\\' || static_cast<unsigned char>(c) < 0x20))
            WriteEscape(out, c);
        else
            out += text.substr(0, length);
        // An invalid byte has length 0, so at least one byte is skipped to keep the loop moving.
        // The bytes 61 FF 62 become "a", one replacement character and "b".
        text.remove_prefix(std::max<size_t>(length, 1));
    }
    out += '"';
}

void WriteNumber(std::string& out, double value, bool isDouble)
{
    if (!std::isfinite(value)) { // JSON has no NaN or infinity
        // NaN fails both comparisons and so reaches the last case. TryRead recognises these three
        // words.
        out += value > 0 ? "\"Infinity\"" : value < 0 ? "\"-Infinity\"" : "\"NaN\"";
        return;
    }
    // Enough for the longest shortest-form double, which takes 24 characters.
    char digits[32];
    // Shortest digits that read back to the same value. A float 0.1 must be printed as a float to
    // give 0.1; as a double it would give 0.10000000149011612.
    const auto end = isDouble ? std::to_chars(digits, digits + sizeof digits, value).ptr
                              : std::to_chars(digits, digits + sizeof digits, static_cast<float>(value)).ptr;
    const std::string_view text(digits, static_cast<size_t>(end - digits));
    out += text;
    // Keeps a whole value recognisable as floating-point: 3 becomes 3.0, while 1e+20 stays as it
    // is.
    if (text.find_first_of(".e") == text.npos)
        out += ".0";
}

namespace {

// Writes the members between the braces that WriteValue puts out. It leaves VisitShown and
// VisitCall at their empty defaults, so run-time state, getters and methods are not written.
class RecordWriter final : public FieldVisitor {
public:
    RecordWriter(std::string& out, EnumsAs enums) : out(out), enums(enums) {}

private:
    void Visit(const FieldName& name, Value value) override
    {
        // Must come before the comma, or a skipped event would leave a stray one.
        if (value.Kind() == ValueType::Kind::Event)
            return;
        if (!first)
            out += ',';
        first = false;
        WriteText(out, name.stored);
        out += ':';
        WriteValue(out, value, enums);
    }

    std::string& out;
    EnumsAs enums;
    bool first = true;
};

} // namespace

void WriteValue(std::string& out, const Value& value, EnumsAs enums)
{
    using enum ValueType::Kind;
    switch (value.Kind()) {
    case Bool:
        out += value.As<bool>() ? "true" : "false";
        break;
    case Whole:
        out += std::to_string(value.Type<WholeType>().get(value.data));
        break;
    case Number:
        WriteNumber(out, value.Type<NumberType>().get(value.data), value.Type<NumberType>().isDouble);
        break;
    case Text:
        WriteText(out, value.As<std::string>());
        break;
    case Enum: {
        const auto& type = value.Type<EnumType>();
        const int whole = type.get(value.data);
        // An empty name means that numbers were asked for or that this value has no name; both are
        // written as a number, which ReadEnum can take.
        const std::string_view name = enums == EnumsAs::Names ? type.names().Name(whole) : std::string_view{};
        if (name.empty())
            out += std::to_string(whole);
        else
            WriteText(out, name);
        break;
    }
    case Record: {
        out += '{';
        // A new writer for each record, so that the commas of a nested record do not depend on
        // those of the outer one.
        RecordWriter writer(out, enums);
        value.Type<RecordType>().fields(value.data, writer);
        out += '}';
        break;
    }
    case List: {
        const auto& type = value.Type<ListType>();
        out += '[';
        for (size_t i = 0, size = type.size(value.data); i < size; ++i) {
            if (i > 0)
                out += ',';
            WriteValue(out, {type.at(value.data, i), &type.element()}, enums);
        }
        out += ']';
        break;
    }
    case Map: {
        const auto& type = value.Type<MapType>();
        // A list of entries and not a JSON object, because keys may be of a type other than
        // string. ReadMap looks for this member name.
        out += "{\"_serializedList\":[";
        for (size_t i = 0, size = type.size(value.data); i < size; ++i) {
            out += i > 0 ? ",{\"Key\":" : "{\"Key\":";
            WriteValue(out, {type.key(value.data, i), &type.keyType()}, enums);
            out += ",\"Value\":";
            WriteValue(out, {type.value(value.data, i), &type.valueType()}, enums);
            out += '}';
        }
        out += "]}";
        break;
    }
    case Reference:
        // ReadReference takes the null as a cleared reference.
        if (const Referable* target = value.Type<ReferenceType>().get(value.data))
            WriteText(out, DisplayName(*target));
        else
            out += "null";
        break;
    case Event:
        // RecordWriter leaves out events that are fields, so this serves an event that is passed
        // in directly or is an element of a list, where something must stand between the commas.
        out += "null";
        break;
    }
}

} // namespace engine
