#pragma once

#include "engine/assets/Asset.h"

namespace VidorudIvode {

/// A sort of food: fruit, coffee, milk. Two of one name are the same.
class ItemResourceSO final : public engine::Asset {
public:
    bool operator==(const ItemResourceSO& other) const { return Name() == other.Name(); }
};

} // namespace VidorudIvode
