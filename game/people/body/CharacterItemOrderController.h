#pragma once

#include "engine/scene/Component.h"

namespace engine {
class SortingGroup;
}

namespace VidorudIvode {

/// Keeps a sorting group one step above another, from that one's first change of order on.
class CharacterItemOrderController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Update() override;

private:
    engine::Ref<engine::SortingGroup> sortingGroup;
    engine::Ref<engine::SortingGroup> parentSortingGroup;
    int lastParentSortOrder = 0;
};

} // namespace VidorudIvode
