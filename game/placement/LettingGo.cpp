#include "game/placement/LettingGo.h"

#include "engine/core/PerRun.h"
#include "game/items/ItemDraggable.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace VidorudIvode {

namespace {

// Only within a call.
engine::PerRun<std::vector<const ItemBase*>> itemsLetGo;
engine::PerRun<std::vector<const ItemBase*>> takers;
engine::PerRun<std::vector<const ItemBase*>> seated;

} // namespace

LettingGo::LettingGo(const ItemBase& dropped) : item(dropped) { itemsLetGo->push_back(&dropped); }

LettingGo::~LettingGo() { Consume(item); }

bool LettingGo::Consume(const ItemBase& dropped) { return std::erase(*itemsLetGo, &dropped) > 0; }

HandingOver::HandingOver(const ItemBase* person, HandPlacementBase* keptHand)
    : keptHand(keptHand), wasBlocked(keptHand && std::exchange(keptHand->BlockInteraction, true))
{
    takers->push_back(person);
}

HandingOver::HandingOver(const ItemBase& held, Held then)
    : HandingOver(held.GetParentContainer() ? held.GetParentContainer()->SelfItem() : nullptr,
                  then == Held::Stays ? HandPlacementBase::Holding(held) : nullptr)
{
}

HandingOver HandingOver::UnderFinger(const ItemDraggable& dropped)
{
    return {dropped.GetInteractionsController()->FindPersonHere(), nullptr};
}

HandingOver::~HandingOver()
{
    takers->pop_back();
    if (keptHand)
        keptHand->BlockInteraction = wasBlocked;
}

bool HandingOver::IsTo(const ItemBase& person) { return std::ranges::count(*takers, &person) > 0; }

Seating::Seating(const ItemBase& person) { seated->push_back(&person); }

Seating::~Seating() { seated->pop_back(); }

bool Seating::IsOf(const ItemBase& person) { return std::ranges::count(*seated, &person) > 0; }

} // namespace VidorudIvode
