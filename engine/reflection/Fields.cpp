/*
 * Looks up the members of a record by name. The functions at the end pass a small visitor to the
 * record's `fields` function, which shows it one member after another, and the visitor keeps what
 * matches. AskByName and FieldByName resolve a dotted name one part at a time, by calling
 * themselves on the nested record. The value passed in must be of kind Record, because the cast to
 * RecordType is unchecked.
 */
#include "engine/reflection/Fields.h"

namespace engine {

namespace {

class Finder final : public FieldVisitor {
public:
    // "position.x" splits into name "position" and rest ".x". `rest` keeps its dot, so an empty
    // `rest` means that this is the last part. `name` must stay declared before `rest`, which is
    // cut by its length.
    Finder(std::string_view name, const NamedCall::TakeResult& take)
        : name(name.substr(0, name.find('.'))), rest(name.substr(this->name.size())), take(take)
    {
    }
    bool found = false;

private:
    void Visit(const FieldName& field, Value value) override
    {
        if (found || (field.code != name && field.stored != name))
            return;
        if (rest.empty()) {
            found = true;
            take(value);
        } else if (value.Kind() == ValueType::Kind::Record) {
            found = AskByName(value, rest.substr(1), take);
        }
    }
    void VisitShown(const FieldName& field, Value value) override { Visit(field, value); }
    void VisitCall(const FieldName& field, const NamedCall& call) override
    {
        if (found || field.code != name)
            return;
        if (rest.empty()) {
            // Set here and not in `take`, because a method that returns void passes on no value
            // but still counts as found.
            found = true;
            call.Run(take);
            return;
        }
        // The result exists only while Run executes, so the remaining name is resolved inside the
        // callback.
        call.Run([this](const Value& value) {
            if (value.Kind() == ValueType::Kind::Record)
                found = AskByName(value, rest.substr(1), take);
        });
    }

    std::string_view name;
    std::string_view rest;
    const NamedCall::TakeResult& take;
};

class CallFinder final : public FieldVisitor {
public:
    explicit CallFinder(std::string_view name) : name(name) {}
    bool found = false;

private:
    void Visit(const FieldName&, Value) override {}
    void VisitCall(const FieldName& field, const NamedCall&) override { found = found || field.code == name; }

    std::string_view name;
};

/// Finds fields only, not getters or methods.
class FieldFinder final : public FieldVisitor {
public:
    explicit FieldFinder(std::string_view name) : name(name) {}
    Value found;

private:
    void Visit(const FieldName& field, Value value) override
    {
        if (field.code == name || field.stored == name)
            found = value;
    }
    void VisitShown(const FieldName& field, Value value) override { Visit(field, value); }

    std::string_view name;
};

} // namespace

bool AskByName(const Value& record, std::string_view name, const NamedCall::TakeResult& take)
{
    Finder finder(name, take);
    record.Type<RecordType>().fields(record.data, finder);
    return finder.found;
}

bool HasCall(const Value& record, std::string_view name)
{
    CallFinder finder(name);
    record.Type<RecordType>().fields(record.data, finder);
    return finder.found;
}

Value FieldByName(const Value& record, std::string_view name)
{
    const size_t dot = name.find('.');
    FieldFinder finder(name.substr(0, dot));
    record.Type<RecordType>().fields(record.data, finder);
    // An unknown name leaves an empty Value with a null type, so this must return before Kind() is
    // called.
    if (dot == name.npos || !finder.found.data)
        return finder.found;
    return finder.found.Kind() == ValueType::Kind::Record ? FieldByName(finder.found, name.substr(dot + 1)) : Value();
}

} // namespace engine
