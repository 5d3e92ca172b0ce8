#include "game/saving/shipped/ShippedContents.h"

#include "engine/scene/Scenes.h"
#include "game/items/ItemBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"

#include <fmt/format.h>

#include <cmath>

namespace VidorudIvode {

namespace {

using Rows = std::vector<std::string>;

float Rounded(float coordinate) { return std::round(coordinate * 100) / 100 + 0.0f; } // + 0: no "-0"

Rows RowsIn(const SavableStaticContainer& holder, const std::string& on);

std::string RowOf(const SavableItem& item, const std::string& where)
{
    std::string row = fmt::format(R"({{"is": "{}")", item.PrefabName());
    if (item.IsAvatarPrefab())
        row += fmt::format(R"(, "id": "{}")", item.OriginalID());
    const engine::Vec3 at =
        item.IsInsideOtherObject() ? item.GetTransform().LocalPosition() : item.GetTransform().Position();
    row += fmt::format(R"({}, "at": [{}, {}])", where, Rounded(at.x), Rounded(at.y));
    if (const Rows held = RowsIn(item, {}); !held.empty())
        row += fmt::format(R"(, "holds": [{}])", fmt::join(held, ", "));
    return row + "}";
}

Rows RowsIn(const SavableStaticContainer& holder, const std::string& on)
{
    Rows rows;
    for (size_t i = 0; i < holder.Containers().size(); ++i) {
        const ItemsContainer* container = holder.Containers()[i].container.Get();
        if (!container)
            continue;
        std::string path = ShippedContents::PlacePath(holder, i);
        if (path.ends_with("/Items"))
            path.resize(path.rfind('/'));
        const std::string place = i == 0 ? "" : fmt::format(R"(, "place": "{}")", path);
        for (const engine::Ref<ItemBase>& item : container->GetItemsCopy())
            if (item && item->GetSavableItem())
                rows.push_back(RowOf(*item->GetSavableItem(), on + place));
    }
    return rows;
}

} // namespace

std::string ShippedContents::Describe(const engine::Scene& scene)
{
    Rows rows;
    for (const engine::Object* root : scene.Roots())
        for (SavableStaticContainer* holder : root->GetAllInChildren<SavableStaticContainer>()) {
            const auto* item = holder->As<SavableItem>();
            if (!item)
                std::ranges::move(RowsIn(*holder, fmt::format(R"(, "on": "{}")", holder->OriginalID())),
                                  std::back_inserter(rows));
            else if (!item->IsInsideOtherObject())
                rows.push_back(RowOf(*item, {}));
        }
    return fmt::format("{{\"things\": [\n    {}\n]}}\n", fmt::join(rows, ",\n    "));
}

std::string ShippedContents::PlacePath(const SavableStaticContainer& holder, size_t index)
{
    const ItemsContainer* container = holder.Containers()[index].container.Get();
    const std::string path = container ? container->GetObject().Path() : std::string();
    return path.substr(std::min(path.size(), holder.GetObject().Path().size() + 1));
}

} // namespace VidorudIvode
