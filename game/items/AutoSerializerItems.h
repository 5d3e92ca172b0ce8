#pragma once

#include "engine/scene/Object.h"
#include "game/items/ItemBase.h"

#include <string_view>
#include <vector>

namespace VidorudIvode {

/// Finds the parts of an item, so that content need not list them.
class AutoSerializerItems {
public:
    /// The first T on the object and on each descendant, in tree order.
    /// Nested items and their children are skipped.
    template <class T>
    static std::vector<engine::Ref<T>> GetAllComponents(const engine::Object& parent, bool includeInactive = true)
    {
        std::vector<engine::Ref<T>> found;
        Collect(parent, includeInactive, found);
        return found;
    }

    /// The first T in the item that the component belongs to, or null.
    template <class T>
    static T* FindInItem(const engine::Component& component)
    {
        const ItemBase* item = component.GetInParents<ItemBase>();
        const auto found = item ? GetAllComponents<T>(item->GetObject()) : std::vector<engine::Ref<T>>();
        return found.empty() ? nullptr : found.front().Get();
    }

    /// Sets each reference that content has left empty to the item's first part of its type.
    template <class... T>
    static void Fill(const engine::Component& component, engine::Ref<T>&... references)
    {
        ((references = references ? references.Get() : FindInItem<T>(component)), ...);
    }

    /// Fills a reference that content left empty from the item, and logs an error if it has no such part.
    template <class T>
    static void Require(engine::Ref<T>& part, const engine::Component& component, std::string_view fieldName)
    {
        if (!part)
            part = FindInItem<T>(component);
        if (!part)
            ReportMissing(component, fieldName);
    }

private:
    static void ReportMissing(const engine::Component& component, std::string_view fieldName);

    template <class T>
    static void Collect(const engine::Object& at, bool includeInactive, std::vector<engine::Ref<T>>& found)
    {
        if (includeInactive || at.IsActiveItself())
            if (T* part = at.Get<T>())
                found.emplace_back(part);
        for (const engine::Object* child : at.Children())
            if (!child->Get<ItemBase>())
                Collect(*child, includeInactive, found);
    }
};

} // namespace VidorudIvode
