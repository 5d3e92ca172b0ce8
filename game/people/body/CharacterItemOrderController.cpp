/*
 * Copies the order of one sorting group, plus one, to another, on the frames where the first one's
 * order has changed.
 */
#include "game/people/body/CharacterItemOrderController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"

#include <utility>

namespace VidorudIvode {

void CharacterItemOrderController::Fields(engine::FieldVisitor& f)
{
    f("sortingGroup", sortingGroup);
    f("parentSortingGroup", parentSortingGroup);
}

void CharacterItemOrderController::Validate()
{
    if (!sortingGroup)
        sortingGroup = Get<engine::SortingGroup>();
}

void CharacterItemOrderController::Update()
{
    if (!sortingGroup || !parentSortingGroup)
        return;
    const int order = parentSortingGroup->Order();
    // The remembered order starts at 0, so a parent that begins at 0 causes no write; its later
    // change to 5 sets 6 here.
    if (std::exchange(lastParentSortOrder, order) != order)
        sortingGroup->SetOrder(order + 1);
}

} // namespace VidorudIvode
