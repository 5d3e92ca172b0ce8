/*
 * Keeps the exceptions to how things are set down as scoped objects, whose constructors add
 * entries to shared lists and whose destructors take them out again. The static methods answer
 * from these lists while such an object lives, and FindHandFor turns the recorded hand-overs into
 * a hand that can take an item. Hand-overs and seatings are removed from the back, so instances
 * must end in the reverse order of their creation, as locals do.
 */
#include "game/placement/LettingGo.h"

#include "engine/core/PerRun.h"
#include "game/items/ItemDraggable.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/placement/LandingView.h"
#include "game/placement/MakingRoom.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <ranges>
#include <vector>

namespace VidorudIvode {

namespace {

struct HandOver {
    const ItemBase* taker;
    HandPlacementBase* hand; // that holds the thing; null if that is no person's
    // Null for Held::Stays, so that Keeps then holds for the held thing as well.
    const ItemBase* leaving;
};

// Only within a call.
engine::PerRun<std::vector<const ItemBase*>> itemsLetGo;
engine::PerRun<std::vector<HandOver>> handOvers;
engine::PerRun<std::vector<const ItemBase*>> seated;

bool Takes(HandPlacementBase& hand, ItemDraggable& item)
{
    const auto* receiver = hand.GetInParents<OverlapInteraction>();
    return hand.CanInteractWith(item) && (!receiver || receiver->Admits(item, hand)) && LandingView::Shows(hand, item);
}

} // namespace

LettingGo::LettingGo(const ItemBase& dropped) : item(dropped) { itemsLetGo->push_back(&dropped); }

// Does nothing if the drop has already consumed the entry.
LettingGo::~LettingGo() { Consume(item); }

bool LettingGo::Consume(const ItemBase& dropped) { return std::erase(*itemsLetGo, &dropped) > 0; }

HandingOver::HandingOver(const ItemBase& held, Held then)
{
    const ItemsContainer* container = held.GetParentContainer();
    handOvers->push_back({container ? container->SelfItem() : nullptr, HandPlacementBase::Holding(held),
                          then == Held::Leaves ? &held : nullptr});
}

HandingOver::~HandingOver() { handOvers->pop_back(); }

HandPlacementBase* HandingOver::FindHandFor(ItemDraggable& item)
{
    if (item.IsAvatar() || MakingRoom::IsGoingOn()) // what makes room is put down
        return nullptr;
    // The innermost hand-over comes first, and in it the hand that held the thing before the
    // taker's other hands.
    for (const HandOver& each : std::views::reverse(*handOvers)) {
        if (each.hand && Takes(*each.hand, item))
            return each.hand;
        if (each.taker)
            for (auto* hand : each.taker->GetActionsOfType<HandPlacementBase>())
                if (Takes(*hand, item))
                    return hand;
    }
    return nullptr;
}

bool HandingOver::IsGoingOn() { return !handOvers->empty(); }

bool HandingOver::IsTo(const ItemBase& person) { return std::ranges::count(*handOvers, &person, &HandOver::taker) > 0; }

bool HandingOver::IsFrom(const HandPlacementBase& hand)
{
    return std::ranges::count(*handOvers, &hand, &HandOver::hand) > 0;
}

bool HandingOver::Keeps(const ItemBase& held)
{
    // With Held::Leaves the held thing itself is exempt, so that something else can take its
    // place.
    return IsGoingOn() && std::ranges::count(*handOvers, &held, &HandOver::leaving) == 0;
}

Seating::Seating(const ItemBase& person) { seated->push_back(&person); }

Seating::~Seating() { seated->pop_back(); }

bool Seating::IsOf(const ItemBase& person) { return std::ranges::count(*seated, &person) > 0; }

} // namespace VidorudIvode
