#pragma once

#include "engine/reflection/Document.h"
#include "engine/reflection/Fields.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Turns the names that stand for references in a document into what they name.
class References {
public:
    /// None when there is no such thing.
    virtual Referable* Find(std::string_view name, const ReferenceType& type) = 0;
    /// "Lid/Hinge.Open". Without a target when there is none.
    virtual NamedMethod FindMethod(std::string_view name) = 0;

protected:
    ~References() = default;
};

struct Problem {
    int line;
    std::string text;
};

struct ReadOptions {
    References* references = nullptr; // without them only assets can be named
    std::vector<Problem>* problems = nullptr;
    bool strict = false; // keys that name no field, and numbers that name no enumerator, are problems
};

/// Fields that the document leaves out keep their values. A record may stand as a list of its
/// values in the order of its fields (a box as four numbers), a colour as text, an enumerator by
/// its name, one value in place of a list of one.
void ReadFields(const Value& record, Node from, const ReadOptions& options = {});
void ReadValue(const Value& value, Node from, const ReadOptions& options);

enum class EnumsAs { Whole, Names };

/// Compact JSON, keys in the order of the fields.
void WriteValue(std::string& out, const Value& value, EnumsAs enums = EnumsAs::Whole);
void WriteText(std::string& out, std::string_view text);
void WriteNumber(std::string& out, double value, bool isDouble = true);

/// Copies between two values of one type. References go through `map`, if there is one, so that
/// those inside a copied tree point into the copy.
class ReferenceMap {
public:
    virtual Referable* Copied(Referable* original) = 0;

protected:
    ~ReferenceMap() = default;
};
void CopyValue(const Value& to, const Value& from, ReferenceMap* map = nullptr);

template <class T>
std::string ToJson(const T& record)
{
    std::string out;
    WriteValue(out, ValueOf(const_cast<T&>(record)));
    return out;
}

/// False, with the record as it was, when the text is no JSON of that form at all.
bool ReadJson(const Value& record, std::string_view json);

template <class T>
bool FromJson(std::string_view json, T& record)
{
    return ReadJson(ValueOf(record), json);
}

} // namespace engine
