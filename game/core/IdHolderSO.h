#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Fields.h"

#include <algorithm>
#include <compare>
#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

namespace VidorudIvode {

/// Compares assets by value. Null equals only null.
template <class T>
bool AreEqualAssets(const T* a, const T* b)
{
    return a == b || (a && b && *a == *b);
}

/// A data asset that saved records refer to by id. Two assets with the same id are the same thing.
class IdHolderSO : public engine::Asset {
public:
    static constexpr int ID_LENGTH = 6;

    const std::string& Id() const { return id; }
    bool operator==(const IdHolderSO& other) const { return id == other.id; }
    std::strong_ordering operator<=>(const IdHolderSO& other) const { return id <=> other.id; }
    /// Same id and same runtime type.
    bool Equals(const IdHolderSO* other) const { return other && typeid(*this) == typeid(*other) && *this == *other; }

    /// Logs an error for every id that several of the assets share. Null entries are skipped.
    static void ReportDuplicateIds(const std::vector<const IdHolderSO*>& assets);

    void Fields(engine::FieldVisitor& f) override { f("id", id); }

private:
    std::string id;
};

/// An ordered table of one kind of id asset.
template <class T>
class IdHoldersContainerSO : public engine::Asset {
public:
    const std::vector<engine::Ref<T>>& Items() const { return items; }
    void SetItems(std::vector<engine::Ref<T>> newItems) { items = std::move(newItems); }

    /// The first item with that id, or null.
    T* GetItemByID(const std::string& id) const
    {
        const auto found = std::ranges::find_if(items, [&](const auto& item) { return item && item->Id() == id; });
        return found == items.end() ? nullptr : found->Get();
    }

    bool ContainsItem(const IdHolderSO& wanted) const
    {
        return std::ranges::any_of(items, [&](const auto& item) { return wanted.Equals(item.Get()); });
    }

    void ValidateItemsIds() const
    {
        std::vector<const IdHolderSO*> assets;
        for (const engine::Ref<T>& item : items)
            assets.push_back(item.Get());
        IdHolderSO::ReportDuplicateIds(assets);
    }

    void Fields(engine::FieldVisitor& f) override { f("items", items); }

private:
    std::vector<engine::Ref<T>> items;
};

} // namespace VidorudIvode
