#pragma once

#include "engine/assets/Asset.h"

namespace VidorudIvode {

/// A food category: fruit, coffee, milk. Compared by name.
class ItemResourceSO final : public engine::Asset {
public:
    bool operator==(const ItemResourceSO& other) const { return Name() == other.Name(); }
};

} // namespace VidorudIvode
