#include "game/placement/LettingGo.h"

#include "engine/core/PerRun.h"
#include "game/items/ItemBase.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace VidorudIvode {

namespace {

// Both only within a call.
engine::PerRun<std::vector<const ItemBase*>> itemsLetGo;
engine::PerRun<std::vector<const ItemBase*>> holders;

} // namespace

LettingGo::LettingGo(const ItemBase& dropped) : item(dropped) { itemsLetGo->push_back(&dropped); }

LettingGo::~LettingGo() { Consume(item); }

bool LettingGo::Consume(const ItemBase& dropped) { return std::erase(*itemsLetGo, &dropped) > 0; }

HandingOver::HandingOver(const ItemBase& held, Held then)
    : keptHand(then == Held::Stays ? HandPlacementBase::Holding(held) : nullptr),
      wasBlocked(keptHand && std::exchange(keptHand->BlockInteraction, true))
{
    const ItemsContainer* hand = held.GetParentContainer();
    holders->push_back(hand ? hand->SelfItem() : nullptr);
}

HandingOver::~HandingOver()
{
    holders->pop_back();
    if (keptHand)
        keptHand->BlockInteraction = wasBlocked;
}

bool HandingOver::IsTo(const ItemBase& person) { return std::ranges::count(*holders, &person) > 0; }

} // namespace VidorudIvode
