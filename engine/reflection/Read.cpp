/*
 * Fills existing C++ values from the nodes of a parsed document. ReadValue is the step that
 * everything passes through: it calls TryRead, which switches on the kind of the target, and
 * reports a mismatch at the node's line. Records, lists and maps lead back to ReadValue for their
 * parts, so a bad part is reported where it stands and the rest is still read. Problems are
 * collected in the options and do not stop the reading.
 */
#include "engine/assets/Asset.h"
#include "engine/core/Color.h"
#include "engine/reflection/Records.h"

#include <fmt/format.h>

#include <cmath>

namespace engine {

namespace {

constexpr double kLargestOfRecords = 1e6; // no place or size in a game is larger, but numbers in a damaged file may be

void Report(const ReadOptions& options, Node at, std::string text)
{
    // Without a problem list the message is dropped, and reading goes on in the same way.
    if (options.problems)
        options.problems->push_back({at.Line(), std::move(text)});
}

/// Reads the members of a map into the fields that they name.
class MapReader final : public FieldVisitor {
public:
    MapReader(Node from, const ReadOptions& options) : from(from), options(options) {}

    // Counts fields, not keys, so it is a quick first test. A map that holds both the stored and
    // the code name of one field gives false although both keys are known; ReportUnknownKeys then
    // settles it key by key.
    bool HasReadAll() const { return found == from.Size(); }

private:
    void Visit(const FieldName& name, Value value) override
    {
        // The stored name wins if both are present. A field with neither name in the map keeps its
        // value.
        Node member = from[name.stored];
        if (!member && name.stored != name.code)
            member = from[name.code];
        if (!member)
            return;
        ++found;
        ReadValue(value, member, options);
    }

    Node from;
    const ReadOptions& options;
    size_t found = 0;
};

// Assigns the values of a list to the fields in order. The position `next` carries over into
// nested records, so it must advance once for each value consumed.
class ListReader final : public FieldVisitor {
public:
    ListReader(Node from, const ReadOptions& options) : next(from.begin()), end(from.end()), options(options) {}
    bool HasReadAll() const { return next == end; }

private:
    void Visit(const FieldName&, Value value) override
    {
        // A list shorter than the record is accepted: the remaining fields keep their values.
        if (next == end)
            return;
        // For a record of two records with two numbers each, [1, 2, 3, 4] gives 1 and 2 to the
        // first and 3 and 4 to the second, as this same reader visits the inner fields. In [[1,
        // 2], [3, 4]] the next node is a list, so each inner record is read as a value of its own.
        if (value.Kind() == ValueType::Kind::Record && (*next).IsNumber())
            return value.Type<RecordType>().fields(value.data, *this); // nested record, flattened
        ReadValue(value, *next, options);
        ++next;
    }

    Node::Iterator next;
    Node::Iterator end;
    const ReadOptions& options;
};

class NameCollector final : public FieldVisitor {
public:
    std::vector<std::string_view> names;

private:
    void Visit(const FieldName& name, Value) override
    {
        names.push_back(name.code);
        names.push_back(name.stored);
    }
};

// Members listed with Shown are not collected, because NameCollector does not override VisitShown.
// Their keys therefore count as unknown, which matches MapReader, which does not read them either.
void ReportUnknownKeys(const Value& record, Node from, const ReadOptions& options)
{
    NameCollector known;
    record.Type<RecordType>().fields(record.data, known);
    for (const Node member : from)
        if (std::ranges::find(known.names, member.Key()) == known.names.end())
            Report(options, member, fmt::format("there is no field \"{}\"", member.Key()));
}

void ReadReference(const Value& value, Node from, const ReadOptions& options)
{
    const auto& type = value.Type<ReferenceType>();
    // Null and the empty string both clear the reference, and neither is a problem.
    if (from.GetKind() == Node::Kind::Null || (from.IsText() && from.Text().empty())) {
        type.set(value.data, nullptr);
        return;
    }
    if (!from.IsText())
        return Report(options, from, "a reference must be a string");
    Referable* target = options.references                             ? options.references->Find(from.Text(), type)
                        : type.isAsset || from.Text().starts_with('@') ? FindAssetFor(type, from.Text())
                                                                       : nullptr;
    // The null test must come first: `set` accepts null and would clear the field. As it is, a
    // name that is not found leaves the old target in place.
    if (!target || !type.set(value.data, target))
        Report(options, from, fmt::format("\"{}\" does not refer to anything of the expected type", from.Text()));
}

/// An event's value is a method name or a list of method names.
void ReadEvent(const Value& value, Node from, const ReadOptions& options)
{
    std::vector<NamedMethod> methods;
    const auto add = [&](Node name) {
        NamedMethod method = options.references ? options.references->FindMethod(name.Text()) : NamedMethod();
        if (method.target)
            methods.push_back(std::move(method));
        else
            Report(options, name, fmt::format("\"{}\" is not a method without parameters", name.Text()));
    };
    if (from.IsText())
        add(from);
    for (const Node name : from)
        add(name);
    // Names that could not be resolved have been reported and left out. Wire is called even if no
    // method remains.
    value.Type<EventType>().event(value.data).Wire(std::move(methods));
}

void ReadMap(const Value& value, Node from, const ReadOptions& options)
{
    const auto& type = value.Type<MapType>();
    // Old entries are dropped, not merged with those in the document.
    type.clear(value.data);
    // Appends a default entry first and then reads into it in place, so an entry without a value
    // keeps the default one.
    const auto add = [&](auto&& readKey, Node entryValue) {
        type.add(value.data);
        const size_t last = type.size(value.data) - 1;
        readKey(Value{type.key(value.data, last), &type.keyType()});
        if (entryValue)
            ReadValue({type.value(value.data, last), &type.valueType()}, entryValue, options);
    };
    // The form that WriteValue produces: a list of objects with "Key" and "Value". Without such a
    // list, the members of the object themselves are taken as entries.
    if (const Node stored = from["_serializedList"]; stored.IsList()) {
        for (const Node entry : stored)
            add([&](const Value& key) { ReadValue(key, entry["Key"], options); }, entry["Value"]);
        return;
    }
    for (const Node member : from) {
        Document::Builder builder; // JSON keys are strings, whatever the key type
        builder.SetLine(member.Line());
        builder.Text(member.Key());
        // Wrapping the key in a small document lets ReadValue treat it like other text, so an
        // enumerator's name can be a key. The document must outlive the call that reads its root.
        const Document keyDocument = builder.Finish();
        add([&](const Value& key) { ReadValue(key, keyDocument.Root(), options); }, member);
    }
}

/// Reads a name or a number. Saves from other versions may hold numbers that have no name here.
bool ReadEnum(const Value& value, Node from, const ReadOptions& options)
{
    const auto& type = value.Type<EnumType>();
    if (const auto named = from.IsText() ? type.names().Value(from.Text()) : std::nullopt) {
        type.set(value.data, *named);
        return true;
    }
    // Also reached by text that names no enumerator; the kind test below then rejects it. With
    // enumerators 0 to 3, a stored 7 is kept normally but refused in strict mode.
    const int64_t number = from.Whole();
    if (from.GetKind() != Node::Kind::Whole || !std::in_range<int>(number) ||
        (options.strict && type.names().Name(static_cast<int>(number)).empty()))
        return false;
    type.set(value.data, static_cast<int>(number));
    return true;
}

// Declared early because TryRead and ReadListOfOne call each other.
bool TryRead(const Value& value, Node from, const ReadOptions& options);

/// Reads a single value as a one-element list. On a type mismatch the list is unchanged.
bool ReadListOfOne(const Value& list, Node from, const ReadOptions& options)
{
    const auto& type = list.Type<ListType>();
    const size_t size = type.size(list.data);
    // The value is read into an extra element at the end, so a failed read cannot touch the old
    // ones. With three elements the list grows to four and index 3 is read; on success that is
    // copied to index 0 and the list shrinks to one, otherwise it returns to three.
    type.resize(list.data, size + 1);
    const Value read{type.at(list.data, size), &type.element()};
    // TryRead and not ReadValue, so that a mismatch is reported once, by the caller.
    const bool fits = TryRead(read, from, options);
    if (fits && size > 0)
        CopyValue({type.at(list.data, 0), &type.element()}, read);
    type.resize(list.data, fits ? 1 : size);
    return fits;
}

/// False if the node does not match the value's type.
bool TryRead(const Value& value, Node from, const ReadOptions& options)
{
    using enum ValueType::Kind;
    switch (value.Kind()) {
    case Bool:
        if (from.GetKind() != Node::Kind::Bool)
            return false;
        value.As<bool>() = from.Bool();
        return true;
    case Whole:
        // A number outside the range of the field's type fails here: 300 for an 8-bit field leaves
        // the old value.
        return from.GetKind() == Node::Kind::Whole && value.Type<WholeType>().set(value.data, from.Whole());
    case Number: {
        // The three words are what WriteNumber writes for values that JSON cannot express.
        const std::string_view text = from.Text();
        if (!from.IsNumber() && text != "Infinity" && text != "-Infinity" && text != "NaN")
            return false;
        const double number = text == "Infinity" ? INFINITY : text == "-Infinity" ? -INFINITY : from.Number(NAN);
        const auto& type = value.Type<NumberType>();
        // Written as a negated comparison so that NaN is refused too. Doubles are exempt, and
        // strict mode skips the test.
        if (!options.strict && !type.isDouble && !(std::abs(number) <= kLargestOfRecords))
            return false;
        type.set(value.data, number);
        return true;
    }
    case Text:
        if (!from.IsText())
            return false;
        value.As<std::string>() = from.Text();
        return true;
    case Enum:
        return ReadEnum(value, from, options);
    case Record:
        if (from.IsText() && value.Type<RecordType>().isColor)
            return Color::Parse(from.Text(), value.As<Color>());
        if (!from.IsMap() && !from.IsList())
            return false;
        // From here on problems are reported further down, so the result is true even if some
        // fields did not fit.
        ReadFields(value, from, options);
        return true;
    case List: {
        const auto& type = value.Type<ListType>();
        if (from.GetKind() == Node::Kind::Null)
            return type.resize(value.data, 0), true;
        if (!from.IsList())
            return ReadListOfOne(value, from, options);
        type.resize(value.data, 0); // reset the old elements to their defaults
        // The full size is set before the first element is read, because growing the list later
        // could move elements that are being filled. An element that does not fit keeps its
        // default and its place.
        type.resize(value.data, from.Size());
        size_t i = 0;
        for (const Node element : from)
            ReadValue({type.at(value.data, i++), &type.element()}, element, options);
        return true;
    }
    case Map:
        if (!from.IsMap())
            return false;
        ReadMap(value, from, options);
        return true;
    case Reference:
        ReadReference(value, from, options);
        return true;
    case Event:
        if (!from.IsText() && !from.IsList())
            return false;
        ReadEvent(value, from, options);
        return true;
    }
    return false;
}

} // namespace

// Too many values in a list are reported in either mode, since the surplus has no key to show what
// it was. Unknown keys of a map are reported in strict mode only.
void ReadFields(const Value& record, Node from, const ReadOptions& options)
{
    const auto& type = record.Type<RecordType>();
    if (from.IsList()) {
        ListReader reader(from, options);
        type.fields(record.data, reader);
        if (!reader.HasReadAll())
            Report(options, from, "more values than the record has fields");
        return;
    }
    MapReader reader(from, options);
    type.fields(record.data, reader);
    if (options.strict && !reader.HasReadAll())
        ReportUnknownKeys(record, from, options);
}

void ReadValue(const Value& value, Node from, const ReadOptions& options)
{
    if (!TryRead(value, from, options))
        Report(options, from,
               from.IsText() ? fmt::format("\"{}\" is not a valid value for this field", from.Text())
                             : std::string("the value has the wrong type for this field"));
}

bool ReadJson(const Value& record, std::string_view json)
{
    const auto parsed = Document::Parse(json);
    const auto* document = std::get_if<Document>(&parsed);
    // A record needs an object at the root, although ReadFields would also take a list. Other
    // kinds accept what TryRead accepts.
    if (!document || (record.Kind() == ValueType::Kind::Record && !document->Root().IsMap()))
        return false;
    // Default options hold no problem list, so a true result means that the text was parsed, not
    // that each value fitted its field.
    ReadValue(record, document->Root(), {});
    return true;
}

} // namespace engine
