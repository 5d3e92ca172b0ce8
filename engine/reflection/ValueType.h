/*
 * Describes C++ types at run time, so that generic code can read and write fields without knowing
 * them. TypeOf picks a descriptor for a type at compile time: a kind, some flags and a table of
 * plain functions that take the value as a void pointer. ValueOf pairs such a descriptor with the
 * address of a field. Users first look at Kind() and then cast to the matching descriptor with
 * Type(), or to the value itself with As(); neither cast is checked.
 */
#pragma once

#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/reflection/Dictionary.h"
#include "engine/reflection/Enum.h"

#include <limits>
#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

namespace engine {

class Asset;
class FieldVisitor;
struct Color;

/// Type descriptor for reading, writing and copying fields. There is one constant instance per C++ type.
struct ValueType {
    enum class Kind : uint8_t { Bool, Whole, Number, Text, Enum, Record, List, Map, Reference, Event };

    // Tells which derived descriptor this is. Bool and Text have none of their own and use
    // ValueType itself.
    Kind kind;
    // Records, lists and maps are marked false whatever they hold, because TypeOf does not look
    // inside them.
    bool plain; // contains no references or events, so assignment copies it
    // Null for types that cannot be assigned, so it must be tested before use.
    void (*copy)(void* to, const void* from);
};

/// A pointer to a value, with its type descriptor.
struct Value {
    void* data = nullptr;
    // Null in an empty Value, so `data` has to be tested before Kind() or Type() is used.
    const ValueType* type = nullptr;

    ValueType::Kind Kind() const { return type->kind; }
    // T must be exactly the type that the descriptor was made for; a void pointer cannot be
    // adjusted to a base class.
    template <class T>
    T& As() const
    {
        return *static_cast<T*>(data);
    }
    // Call it only after Kind() has confirmed that D fits.
    template <class D>
    const D& Type() const
    {
        return static_cast<const D&>(*type);
    }
};

struct WholeType : ValueType { // int, long, unsigned …
    int64_t (*get)(const void*);
    bool (*set)(void*, int64_t); // false, and unchanged, when out of range
};
struct NumberType : ValueType { // float, double
    double (*get)(const void*);
    // Narrows to float without a range check; TryRead does the checking before it calls this.
    void (*set)(void*, double);
    // Lets the writer choose the digits that suit a float.
    bool isDouble;
};
struct EnumType : ValueType {
    int (*get)(const void*);
    // Accepts numbers that have no name, so a caller that cares must look them up in `names`
    // first.
    void (*set)(void*, int);
    const EnumNames& (*names)();
};
struct RecordType : ValueType {
    // Calls the record's Fields with the given visitor. What happens to the members is up to the
    // visitor.
    void (*fields)(void*, FieldVisitor&);
    bool isColor; // may be written as text
};
struct ListType : ValueType {
    // A function and not a reference, because TypeOf is not constexpr and could not be called
    // while a constant table is built.
    const ValueType& (*element)();
    size_t (*size)(const void*);
    // New elements get default values. Growing may move the old ones, so pointers from `at` must
    // be fetched again afterwards.
    void (*resize)(void*, size_t);
    // The index is not checked and must be below `size`.
    void* (*at)(void*, size_t);
};
// Entries are reached by index, from 0 to size - 1, not by key. That way an entry can be added
// first and its key filled in afterwards.
struct MapType : ValueType {
    const ValueType& (*keyType)();
    const ValueType& (*valueType)();
    size_t (*size)(const void*);
    void (*clear)(void*);
    void* (*add)(void*); // appends a default-constructed entry
    void* (*key)(void*, size_t);
    void* (*value)(void*, size_t);
};
struct ReferenceType : ValueType {
    Referable* (*get)(const void*);
    // Null is accepted and clears the reference.
    bool (*set)(void*, Referable*); // false, and unchanged, when the target is of another type
    // The test that `set` makes, without changing anything, except that null is refused here.
    bool (*accepts)(Referable*);
    bool isAsset; // referenced by asset path rather than object path
    const std::type_info& (*wanted)();
};
struct EventType : ValueType {
    EventBase& (*event)(void*);
};

// Declared ahead of its definition because ValueOf needs it.
template <class T>
const ValueType& TypeOf();

template <class T>
Value ValueOf(T& field)
{
    // Const is removed so that const and mutable fields share one descriptor. The result is
    // writable even if the field was const, so whoever passes a const object must only read
    // through it.
    return {const_cast<std::remove_const_t<T>*>(&field), &TypeOf<std::remove_const_t<T>>()};
}

namespace detail {

template <class T>
inline constexpr bool isVector = false;
// Matches vectors with the standard allocator. One with another allocator would end up in the
// record branch of TypeOf and fail its assertion.
template <class T>
inline constexpr bool isVector<std::vector<T>> = true;
template <class T>
inline constexpr bool isDictionary = false;
template <class K, class V>
inline constexpr bool isDictionary<Dictionary<K, V>> = true;

template <class T>
void Copy(void* to, const void* from)
{
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}
// Two overloads, so that a getter, which receives a const pointer, cannot write by mistake.
template <class T>
const T& In(const void* data)
{
    return *static_cast<const T*>(data);
}
template <class T>
T& In(void* data)
{
    return *static_cast<T*>(data);
}

} // namespace detail

// The order of the branches matters: bool also satisfies std::integral and must be caught before
// it, and the record branch takes whatever is left.
template <class T>
const ValueType& TypeOf()
{
    using namespace detail;
    using enum ValueType::Kind;
    constexpr auto copy = [] { // components and assets are only ever copied field by field
        if constexpr (std::is_copy_assignable_v<T>)
            return &detail::Copy<T>;
        else
            return static_cast<void (*)(void*, const void*)>(nullptr);
    }();
    if constexpr (std::same_as<T, bool>) {
        static constexpr ValueType type{Bool, true, copy};
        return type;
    } else if constexpr (std::integral<T>) {
        static constexpr WholeType type{{Whole, true, copy},
                                        [](const void* d) { return static_cast<int64_t>(In<T>(d)); },
                                        [](void* d, int64_t v) {
                                            // Compares by value across signedness, so -1 is
                                            // refused for an unsigned type instead of wrapping
                                            // round.
                                            if (!std::in_range<T>(v))
                                                return false;
                                            In<T>(d) = static_cast<T>(v);
                                            return true;
                                        }};
        return type;
    } else if constexpr (std::floating_point<T>) {
        static constexpr NumberType type{{Number, true, copy},
                                         [](const void* d) { return static_cast<double>(In<T>(d)); },
                                         [](void* d, double v) { In<T>(d) = static_cast<T>(v); },
                                         std::same_as<T, double>};
        return type;
    } else if constexpr (std::same_as<T, std::string>) {
        static constexpr ValueType type{Text, true, copy};
        return type;
    } else if constexpr (std::is_enum_v<T>) {
        // The value passes through int in both directions, whatever the underlying type of the
        // enum is.
        static constexpr EnumType type{{Enum, true, copy},
                                       [](const void* d) { return static_cast<int>(In<T>(d)); },
                                       [](void* d, int v) { In<T>(d) = static_cast<T>(v); },
                                       []() -> const EnumNames& { return NamesOf(T{}); }};
        return type;
    } else if constexpr (isRef<T>) {
        using Target = std::remove_pointer_t<decltype(std::declval<T>().Get())>;
        // Target must be a complete type wherever this is instantiated, because dynamic_cast needs
        // its definition.
        static constexpr ReferenceType type{{Reference, false, copy},
                                            [](const void* d) -> Referable* {
                                                // A Target that derives from Referable converts
                                                // directly. For others, such as an interface, the
                                                // object is asked at run time, and the result is
                                                // null if it is no Referable.
                                                Target* target = In<T>(d).Get();
                                                if constexpr (std::derived_from<Target, Referable>)
                                                    return target;
                                                else
                                                    return target ? dynamic_cast<Referable*>(target) : nullptr;
                                            },
                                            [](void* d, Referable* to) {
                                                // A null `to` gives a null target, which is stored.
                                                // A null target from a non-null `to` means the wrong
                                                // type, and the field is left alone.
                                                auto* target = dynamic_cast<Target*>(to);
                                                if (to && !target)
                                                    return false;
                                                In<T>(d) = target;
                                                return true;
                                            },
                                            [](Referable* to) { return dynamic_cast<Target*>(to) != nullptr; },
                                            std::derived_from<Target, Asset>,
                                            []() -> const std::type_info& { return typeid(Target); }};
        return type;
    } else if constexpr (isVector<T>) {
        using Element = typename T::value_type;
        // std::vector<bool> packs its elements into bits, so `at` would have no address to return.
        static_assert(!std::same_as<Element, bool>, "a list of bools has no addressable elements: use char or int");
        static constexpr ListType type{{List, false, copy},
                                       []() -> const ValueType& { return TypeOf<Element>(); },
                                       [](const void* d) { return In<T>(d).size(); },
                                       [](void* d, size_t size) { In<T>(d).resize(size); },
                                       [](void* d, size_t i) -> void* { return &In<T>(d)[i]; }};
        return type;
    } else if constexpr (isDictionary<T>) {
        static constexpr MapType type{{Map, false, copy},
                                      []() -> const ValueType& { return TypeOf<typename T::Key>(); },
                                      []() -> const ValueType& { return TypeOf<typename T::Value>(); },
                                      [](const void* d) { return In<T>(d).size(); },
                                      [](void* d) { In<T>(d).clear(); },
                                      [](void* d) -> void* { return &In<T>(d).Append(); },
                                      [](void* d, size_t i) -> void* { return &In<T>(d).At(i).first; },
                                      [](void* d, size_t i) -> void* { return &In<T>(d).At(i).second; }};
        return type;
    } else if constexpr (std::derived_from<T, EventBase>) {
        // The pointer is cast to T first and then converted to EventBase. Casting directly to
        // EventBase would be wrong if that base did not lie at the start of T.
        static constexpr EventType type{{Event, false, copy}, [](void* d) -> EventBase& { return In<T>(d); }};
        return type;
    } else {
        // Types without a branch of their own, such as raw pointers, end up here and fail with
        // this message instead of a long template error.
        static_assert(requires(T& t, FieldVisitor& f) { t.Fields(f); }, "a record needs a member Fields");
        static constexpr RecordType type{
            {Record, false, copy}, [](void* d, FieldVisitor& f) { In<T>(d).Fields(f); }, std::same_as<T, Color>};
        return type;
    }
}

} // namespace engine
