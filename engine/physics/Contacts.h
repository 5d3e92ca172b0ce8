#pragma once

#include "engine/physics/Collider.h"

#include <array>
#include <deque>
#include <vector>

namespace engine {

/// Tracks trigger contacts. Only moved or changed colliders are checked, and listeners are called after all of them
/// have been updated.
class Contacts {
public:
    Contacts() { layersMet.fill(~0u); }
    static Contacts& Get();

    /// Queues a contact search for the next step.
    void NoteChanged(Collider& collider);
    /// Like NoteChanged, but a move of a pixel or two may be deferred for a few steps.
    void NoteMoved(Collider& collider);
    void Step();
    /// Updates the contacts of the colliders on and below `root` without a full step.
    void Refresh(const Object& root);
    /// Ends all contacts of a collider that is being switched off, and sends TriggerExit.
    void EndAll(Collider& collider);

    void Ignore(Collider& a, Collider& b, bool ignore);
    void LetLayersMeet(int a, int b, bool meet);

private:
    enum class Change { Enter, Stay, Exit };
    struct News {
        Change change;
        Ref<Collider> listening;
        Collider* other; // valid until the end of the frame, even if destroyed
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
    std::array<uint32_t, 32> layersMet; // per layer: mask of the layers it collides with
};

} // namespace engine
