#pragma once

#include "engine/reflection/Document.h"
#include "engine/reflection/Fields.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Resolves the reference names in a document.
class References {
public:
    /// Null if not found.
    virtual Referable* Find(std::string_view name, const ReferenceType& type) = 0;
    /// Resolves a name like "Lid/Hinge.Open". The result's target is null if not found.
    virtual NamedMethod FindMethod(std::string_view name) = 0;

protected:
    ~References() = default;
};

struct Problem {
    int line;
    std::string text;
};

struct ReadOptions {
    References* references = nullptr; // if null, only assets can be referenced
    std::vector<Problem>* problems = nullptr;
    bool strict = false; // report unknown keys and enum values
};

/// Fields missing from the document keep their values. Shorthands: a record may
/// be a list of its values in field order (a Rect as four numbers), a colour a
/// string, an enumerator its name, and a one-element list a single value.
void ReadFields(const Value& record, Node from, const ReadOptions& options = {});
void ReadValue(const Value& value, Node from, const ReadOptions& options);

enum class EnumsAs { Whole, Names };

/// Compact JSON, keys in the order of the fields.
void WriteValue(std::string& out, const Value& value, EnumsAs enums = EnumsAs::Whole);
void WriteText(std::string& out, std::string_view text);
void WriteNumber(std::string& out, double value, bool isDouble = true);

/// Remaps references for CopyValue, which copies between two values of one type, so that references inside a copied
/// tree point into the copy.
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

/// Returns false and leaves the record unchanged if the text is invalid JSON, or not an object for a record.
bool ReadJson(const Value& record, std::string_view json);

template <class T>
bool FromJson(std::string_view json, T& record)
{
    return ReadJson(ValueOf(record), json);
}

} // namespace engine
