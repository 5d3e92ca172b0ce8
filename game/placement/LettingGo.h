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

/// Whoever holds that thing takes what is set down meanwhile, such as what comes out of it: the hand that held it, or
/// the free one, wherever it would land. Nothing that somebody holds makes way for it.
class [[nodiscard]] HandingOver {
public:
    /// Packaging leaves, and its hand takes what was in it.
    enum class Held { Leaves, Stays };

    explicit HandingOver(const ItemBase& held, Held then = Held::Leaves);
    ~HandingOver();
    HandingOver(const HandingOver&) = delete;
    HandingOver& operator=(const HandingOver&) = delete;

    /// The hand to which the item goes; null if no hand is free.
    static HandPlacementBase* FindHandFor(ItemDraggable& item);
    static bool IsGoingOn();
    static bool IsTo(const ItemBase& person);
    /// Whether that hand holds, or held, what hands over.
    static bool IsFrom(const HandPlacementBase& hand);
    /// Whether a held thing makes way for nothing that is set down now.
    static bool Keeps(const ItemBase& held);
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
