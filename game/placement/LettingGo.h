#pragma once

#include "game/items/Forward.h"
#include "game/people/hands/Forward.h"

namespace VidorudIvode {

// What the game sets down lands on furniture or on the floor: nobody reaches for it, and people stay on their feet.
// These make exceptions for as long as they live.

/// The item's next drop also asks hands, mouths and seats, as when a finger lets go.
class [[nodiscard]] LettingGo {
public:
    explicit LettingGo(const ItemBase& dropped);
    ~LettingGo();
    LettingGo(const LettingGo&) = delete;
    LettingGo& operator=(const LettingGo&) = delete;

    /// For the drop decision: true once for each instance, since whoever takes the item may set it down again.
    static bool Consume(const ItemBase& dropped);

private:
    const ItemBase& item;
};

/// One person may take what is set down meanwhile: whoever holds that thing also takes what comes out of it.
class [[nodiscard]] HandingOver {
public:
    /// A thing that stays needs its hand: only the other one takes what comes out.
    enum class Held { Leaves, Stays };

    explicit HandingOver(const ItemBase& held, Held then = Held::Leaves);
    /// For an action that moves on what a finger has just let go: whoever it was let go on.
    static HandingOver UnderFinger(const ItemDraggable& dropped);
    ~HandingOver();
    HandingOver(const HandingOver&) = delete;
    HandingOver& operator=(const HandingOver&) = delete;

    static bool IsTo(const ItemBase& person);

private:
    HandingOver(const ItemBase* person, HandPlacementBase* keptHand);

    HandPlacementBase* keptHand;
    bool wasBlocked;
};

/// That person may also be set down on a free seat.
class [[nodiscard]] Seating {
public:
    explicit Seating(const ItemBase& person);
    ~Seating();
    Seating(const Seating&) = delete;
    Seating& operator=(const Seating&) = delete;

    static bool IsOf(const ItemBase& person);
};

} // namespace VidorudIvode
