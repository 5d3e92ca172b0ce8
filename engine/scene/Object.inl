#pragma once

#include <type_traits>

namespace engine {

namespace detail {
int NextCastIndex();
template <class T>
int CastIndex()
{
    static const int index = NextCastIndex();
    return index;
}
const TypeEntry& EntryOf(const std::type_info& type);
Component* ComponentInCopy(const Component& original, Object* parent);
} // namespace detail

template <class T>
T* Component::As()
{
    if constexpr (std::same_as<T, Component>)
        return this;
    else
        return static_cast<T*>(
            CastByOffset(detail::CastIndex<T>(), [](Component* c) -> void* { return dynamic_cast<T*>(c); }));
}

template <class T>
T* Object::Get() const
{
    for (Component* component : components)
        if (T* wanted = component->As<T>())
            return wanted;
    return nullptr;
}

template <class T>
T& Object::GetOrAdd()
{
    T* found = Get<T>();
    return found ? *found : Add<T>();
}

template <class T>
T* Object::GetInParents() const
{
    for (const Object* at = this; at; at = at->parent)
        if (T* wanted = at->Get<T>())
            return wanted;
    return nullptr;
}

template <class T>
T* Object::GetInChildren(bool alsoInactive) const
{
    if (!alsoInactive && !activeItself)
        return nullptr;
    if (T* wanted = Get<T>())
        return wanted;
    for (const Object* child : children)
        if (T* wanted = child->GetInChildren<T>(alsoInactive))
            return wanted;
    return nullptr;
}

template <class T>
std::vector<T*> Object::GetAllInChildren(bool alsoInactive) const
{
    std::vector<T*> all;
    const auto walk = [&](auto& self, const Object& at) -> void {
        if (!alsoInactive && !at.activeItself)
            return;
        for (Component* component : at.components)
            if (T* wanted = component->As<T>())
                all.push_back(wanted);
        for (const Object* child : at.children)
            self(self, *child);
    };
    walk(walk, *this);
    return all;
}

template <class T>
T& Object::Add()
{
    return static_cast<T&>(Add(detail::EntryOf(typeid(T))));
}

template <class T>
T* Component::Get() const
{
    return object->Get<T>();
}
template <class T>
T* Component::GetInParents() const
{
    return object->GetInParents<T>();
}
template <class T>
T* Component::GetInChildren(bool alsoInactive) const
{
    return object->GetInChildren<T>(alsoInactive);
}
template <class T>
std::vector<T*> Component::GetAllInChildren(bool alsoInactive) const
{
    return object->GetAllInChildren<T>(alsoInactive);
}

template <class T>
T& Copy(const T& original, Object* parent)
{
    return *static_cast<T*>(detail::ComponentInCopy(original, parent));
}

} // namespace engine
