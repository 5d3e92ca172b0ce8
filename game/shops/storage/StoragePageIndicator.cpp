/*
 * Shows the state of a page dot through two objects: Inactive shows bgGO alone, Active shows both,
 * and Hidden shows neither.
 */
#include "game/shops/storage/StoragePageIndicator.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"

namespace VidorudIvode {

void StoragePageIndicator::Fields(engine::FieldVisitor& f)
{
    f("activeGO", activeGO);
    f("bgGO", bgGO);
}

void StoragePageIndicator::SetState(StoragePageState state)
{
    activeGO->SetActive(state == StoragePageState::Active);
    bgGO->SetActive(state != StoragePageState::Hidden);
}

} // namespace VidorudIvode
