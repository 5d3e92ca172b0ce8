#pragma once

#include "engine/physics/Collider.h"

#include <array>
#include <deque>
#include <vector>

namespace engine {

/// Who meets whom. Looks only at colliders that have moved or changed, and calls listeners only
/// when it is done with all of them.
class Contacts {
public:
    Contacts() { layersMet.fill(~0u); }
    static Contacts& Get();

    /// To be looked at with the next step.
    void NoteChanged(Collider& collider);
    /// The same, but a move of less than a pixel or two may wait a few steps.
    void NoteMoved(Collider& collider);
    void Step();
    /// Brings those on an object and below up to date, without a step.
    void Refresh(const Object& root);
    /// The collider is being switched off: all who have met it hear so at once.
    void EndAll(Collider& collider);

    void Ignore(Collider& a, Collider& b, bool ignore);
    void LetLayersMeet(int a, int b, bool meet);

private:
    enum class Change { Enter, Stay, Exit };
    struct News {
        Change change;
        Ref<Collider> listening;
        Collider* other; // its memory outlasts the frame, whatever becomes of it
    };

    bool MayMeet(const Collider& a, const Collider& b) const;
    static bool CanWait(const Collider& collider);
    void Update(Collider& collider);
    void Begin(Collider& a, Collider& b);
    void End(Collider& a, Collider& b);
    void QueueStays();
    void TellAll();
    void Tell(const News& news);

    std::vector<Ref<Collider>> changed;
    std::vector<Ref<Collider>> staying; // those with a TriggerStayListener
    std::deque<News> news;
    bool isTelling = false;
    std::array<uint32_t, 32> layersMet; // by layer, a mask
};

} // namespace engine
