#pragma once

#include "game/home/catalogue/DecorItemSO.h"

#include <algorithm>
#include <optional>

namespace VidorudIvode::HomeCustomization {

class DecorCategorySO final : public engine::Asset {
public:
    DecorCategory Category = DecorCategory::None;
    std::vector<engine::Ref<DecorItemSO>> DecorItems; // in catalogue order

    void Fields(engine::FieldVisitor& f) override;
};

/// The whole decor catalogue.
class DecorCategoriesSO final : public engine::Asset, public engine::Checked {
public:
    /// In catalogue order; empty slots are skipped with a warning.
    std::vector<DecorItemSO*> Entries() const;

    std::vector<std::string> FindFaults() const override;
    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<DecorCategorySO>> categories;
};

/// Which of the entries an item id (its template name) means: the one of exactly that name, else the
/// first whose name contains it.
std::optional<size_t> IndexOfItemId(const std::vector<DecorItemSO*>& entries, std::string_view id);

} // namespace VidorudIvode::HomeCustomization
