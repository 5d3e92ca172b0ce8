#pragma once

#include "engine/reflection/ValueType.h"

#include <string_view>

namespace engine {

/// A field's name in code, and in saved records where that differs.
struct FieldName {
    std::string_view code;
    std::string_view stored;

    constexpr FieldName(const char* name) : code(name), stored(name) {}
    constexpr FieldName(const char* code, const char* stored) : code(code), stored(stored) {}
};

/// A getter or a method without parameters, to be called by name.
class NamedCall {
public:
    using TakeResult = std::function<void(Value)>;
    /// `take` is called with the result, if there is one.
    virtual void Run(const TakeResult& take) const = 0;

protected:
    ~NamedCall() = default;
};

/// Reflection. A type lists its members once:
///
///     void Door::Fields(FieldVisitor& f)
///     {
///         f("isLocked", isLocked);          // read from content, copied, saved, inspectable
///         f("OnOpened", OnOpened);          // an event that can be subscribed to by name
///         f.Shown("openings", openings);    // run-time state: inspectable, never saved or copied
///         f.Getter("IsOpen", this, &Door::IsOpen);
///         f.Method("Open", this, &Door::Open);
///     }
///
/// Everything that reads, writes, copies or inspects fields is a visitor.
class FieldVisitor {
public:
    template <class T>
    void operator()(FieldName name, T& field)
    {
        Visit(name, ValueOf(field));
    }
    template <class T>
    void Shown(FieldName name, T& field)
    {
        VisitShown(name, ValueOf(field));
    }
    template <class T, class C, class R>
    void Getter(FieldName name, const T* self, R (C::*getter)() const)
    {
        VisitCall(name, GetterCall<const C, R (C::*)() const>(self, getter));
    }
    template <class T, class C, class R>
    void Method(FieldName name, T* self, R (C::*method)())
    {
        VisitCall(name, GetterCall<C, R (C::*)()>(self, method));
    }

protected:
    ~FieldVisitor() = default;
    virtual void Visit(const FieldName& name, Value value) = 0;
    virtual void VisitShown(const FieldName&, Value) {}
    virtual void VisitCall(const FieldName&, const NamedCall&) {}

private:
    template <class C, class M>
    class GetterCall final : public NamedCall {
    public:
        GetterCall(C* self, M method) : self(self), method(method) {}
        void Run(const TakeResult& take) const override
        {
            using R = decltype((self->*method)());
            if constexpr (std::is_void_v<R>) {
                (self->*method)();
            } else if constexpr (std::is_pointer_v<R>) {
                Ref<std::remove_pointer_t<R>> result = (self->*method)();
                take(ValueOf(result));
            } else if constexpr (std::same_as<std::remove_cvref_t<R>, std::string_view>) {
                std::string result((self->*method)());
                take(ValueOf(result));
            } else {
                std::remove_cvref_t<R> result = (self->*method)();
                take(ValueOf(result));
            }
        }

    private:
        C* self;
        M method;
    };
};

/// Reads the named field, or calls the named getter or method, and passes the value to `take`. False if there is no
/// such member. Names may be nested: "position.x".
bool AskByName(const Value& record, std::string_view name, const NamedCall::TakeResult& take);

/// Whether the record has a getter or method of that name. Does not call it.
bool HasCall(const Value& record, std::string_view name);

/// Writable access to a field. Empty for getters and unknown names.
Value FieldByName(const Value& record, std::string_view name);

} // namespace engine
