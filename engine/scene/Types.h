#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Asset;

/// Bit flags: the lifecycle hooks that a type overrides.
namespace hook {
enum : uint16_t {
    Created = 1 << 0,
    SwitchedOn = 1 << 1,
    Started = 1 << 2,
    PhysicsStep = 1 << 3,
    Update = 1 << 4,
    LateUpdate = 1 << 5,
    SwitchedOff = 1 << 6,
    Destroyed = 1 << 7,
    Moved = 1 << 8,
    Paused = 1 << 9,
    Focused = 1 << 10,
    Quitting = 1 << 11,
    Validate = 1 << 12,
    TreeChanged = 1 << 13,
};
} // namespace hook

/// Run-time information on one component or asset type.
class TypeEntry {
public:
    const std::string& Name() const { return name; } // with its namespace
    std::string_view ShortName() const;
    bool Has(uint16_t bits) const { return (hooks & bits) != 0; }
    int Order() const { return order; }
    bool IsComponent() const { return makeComponent != nullptr; }
    bool IsAsset() const { return makeAsset != nullptr; }
    /// True for this type and for types derived from it.
    bool Matches(const Component& component) const { return matches && matches(component); }

    Component* MakeComponent() const;
    std::unique_ptr<Asset> MakeAsset() const;

    /// Execution order: lower numbers are created and started first. The default is 0.
    TypeEntry& SetOrder(int newOrder)
    {
        order = newOrder;
        return *this;
    }

private:
    friend class Types;
    friend class Component;

    std::string name;
    uint16_t hooks = 0;
    int order = 0;
    Component* (*makeComponent)() = nullptr;
    std::unique_ptr<Asset> (*makeAsset)() = nullptr;
    bool (*matches)(const Component&) = nullptr;
    mutable std::vector<int16_t> castOffsets; // by CastIndex
};

/// The registry of types that content may name. Each feature folder has one function that adds its own:
///
///     void RegisterItems(engine::Types& types)
///     {
///         types.Add<ItemID>();
///         types.Add<SavableItemsManager>().SetOrder(-100);
///     }
class Types {
public:
    template <class T>
    TypeEntry& Add()
    {
        TypeEntry& entry = Entry(TypeName<T>(), typeid(T));
        if constexpr (std::derived_from<T, Component>) {
            entry.makeComponent = []() -> Component* { return new T(); };
            entry.hooks = HooksOf<T>();
            entry.matches = IsOf<T>;
        } else {
            entry.makeAsset = []() -> std::unique_ptr<Asset> { return std::make_unique<T>(); };
        }
        return entry;
    }

    /// Registers an abstract base or an interface: it cannot be instantiated, but can be searched for.
    template <class T>
    void AddBase()
    {
        Entry(TypeName<T>(), typeid(T)).matches = IsOf<T>;
    }

    /// By short name, or by full name where two share the short one. Null for unknown and ambiguous names.
    const TypeEntry* Find(std::string_view name) const;
    const TypeEntry* Find(const std::type_info& type) const;
    const std::vector<std::unique_ptr<TypeEntry>>& All() const { return entries; }

    /// The types of the present run.
    static Types& Known();

private:
    TypeEntry& Entry(std::string_view name, const std::type_info& type);

    template <class T>
    static bool IsOf(const Component& component)
    {
        return dynamic_cast<const T*>(&component) != nullptr;
    }

    template <class T>
    static constexpr std::string_view TypeName()
    {
        constexpr std::string_view text = __PRETTY_FUNCTION__; // "… [T = game::items::ItemID]"
        constexpr size_t start = text.find("T = ") + 4;
        return text.substr(start, text.size() - start - 1);
    }

    /// A hook counts when its most derived declaration is not Component's own.
    template <class T>
    static constexpr uint16_t HooksOf()
    {
        constexpr auto bit = [](auto method, auto base, uint16_t value) {
            return std::same_as<decltype(method), decltype(base)> ? uint16_t(0) : value;
        };
        return bit(&T::Created, &Component::Created, hook::Created) |
               bit(&T::SwitchedOn, &Component::SwitchedOn, hook::SwitchedOn) |
               bit(&T::Started, &Component::Started, hook::Started) |
               bit(&T::PhysicsStep, &Component::PhysicsStep, hook::PhysicsStep) |
               bit(&T::Update, &Component::Update, hook::Update) |
               bit(&T::LateUpdate, &Component::LateUpdate, hook::LateUpdate) |
               bit(&T::SwitchedOff, &Component::SwitchedOff, hook::SwitchedOff) |
               bit(&T::Destroyed, &Component::Destroyed, hook::Destroyed) |
               bit(&T::Moved, &Component::Moved, hook::Moved) | bit(&T::Paused, &Component::Paused, hook::Paused) |
               bit(&T::Focused, &Component::Focused, hook::Focused) |
               bit(&T::Quitting, &Component::Quitting, hook::Quitting) |
               bit(&T::Validate, &Component::Validate, hook::Validate) |
               bit(&T::TreeChanged, &Component::TreeChanged, hook::TreeChanged);
    }

    std::vector<std::unique_ptr<TypeEntry>> entries;
    std::vector<std::pair<const std::type_info*, TypeEntry*>> byType;
    std::vector<const TypeEntry*> byShortName;
};

/// The component of exactly that type: "SpriteRenderer", or "SpriteRenderer#2" for the second of them.
Component* FindComponent(const Object& object, std::string_view name);

} // namespace engine
