#include "engine/assets/Asset.h"
#include "engine/reflection/Records.h"

#include <charconv>
#include <cmath>

namespace engine {

void WriteText(std::string& out, std::string_view text)
{
    static constexpr char digits[] = "0123456789abcdef";
    out += '"';
    for (const char c : text)
        switch (c) {
        case '"':
            out += "\\\"";
            break;
        case '\\':
            out += "\\\\";
            break;
        case '\n':
            out += "\\n";
            break;
        case '\r':
            out += "\\r";
            break;
        case '\t':
            out += "\\t";
            break;
        default:
            if (static_cast<unsigned char>(c) < 0x20) {
                out += "\\u00";
                out += digits[c >> 4];
                out += digits[c & 15];
            } else {
                out += c;
            }
        }
    out += '"';
}

void WriteNumber(std::string& out, double value, bool isDouble)
{
    if (!std::isfinite(value)) { // JSON has no such numbers
        out += value > 0 ? "\"Infinity\"" : value < 0 ? "\"-Infinity\"" : "\"NaN\"";
        return;
    }
    char digits[32];
    const auto end = isDouble ? std::to_chars(digits, digits + sizeof digits, value).ptr
                              : std::to_chars(digits, digits + sizeof digits, static_cast<float>(value)).ptr;
    const std::string_view text(digits, static_cast<size_t>(end - digits));
    out += text;
    if (text.find_first_of(".e") == text.npos)
        out += ".0";
}

namespace {

class RecordWriter final : public FieldVisitor {
public:
    RecordWriter(std::string& out, EnumsAs enums) : out(out), enums(enums) {}

private:
    void Visit(const FieldName& name, Value value) override
    {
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
        const std::string_view name = enums == EnumsAs::Names ? type.names().Name(whole) : std::string_view{};
        if (name.empty())
            out += std::to_string(whole);
        else
            WriteText(out, name);
        break;
    }
    case Record: {
        out += '{';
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
        if (const Referable* target = value.Type<ReferenceType>().get(value.data))
            WriteText(out, DisplayName(*target));
        else
            out += "null";
        break;
    case Event:
        out += "null";
        break;
    }
}

} // namespace engine
