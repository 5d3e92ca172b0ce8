/*
 * Turns collider changes into trigger enter, stay and exit calls. Step refreshes the tree,
 * searches around the queued colliders that cannot wait, queues the stays and then delivers the
 * news. A contact is stored in the lists of both colliders, which Begin and End change together
 * and keep sorted by seniority. Handlers run only from TellAll, when no contact list is being
 * walked, so they may move, switch off or re-check colliders.
 */
#include "engine/physics/Contacts.h"

#include "engine/core/Lists.h"
#include "engine/core/PerRun.h"
#include "engine/physics/Body.h"
#include "engine/physics/ColliderTree.h"
#include "engine/physics/Shape.h"
#include "engine/physics/TriggerListener.h"
#include "engine/scene/Scenes.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

constexpr float kTremble = 0.05f;    // units, or the share of a large collider's size
constexpr int kMostStepsPutOff = 50; // one second

PerRun<Contacts> contacts;

template <class Listener>
void Call(const Object& object, void (Listener::*what)(Collider&), Collider& other)
{
    const std::vector<Component*>& components = object.Components();
    for (size_t i = 0; i < components.size(); ++i) // by index: a handler may add components
        if (auto* listener = components[i]->As<Listener>())
            (listener->*what)(other);
}

} // namespace

Contacts& Contacts::Get() { return *contacts; }

void Contacts::NoteChanged(Collider& collider)
{
    collider.isUrgent = true;
    NoteMoved(collider);
}

void Contacts::NoteMoved(Collider& collider)
{
    // The flag stays set while a search is deferred, so a collider that trembles in every frame is
    // not queued again.
    if (std::exchange(collider.hasChanged, true))
        return;
    changed.emplace_back(collider);
}

void Contacts::Step()
{
    ColliderTree::Get().Refresh();
    // The list is taken out first, so deferred colliders go into a fresh one for the next step.
    for (const Ref<Collider>& collider : std::exchange(changed, {})) {
        if (collider && CanWait(*collider)) {
            ++collider->stepsPutOff;
            changed.push_back(collider);
        } else if (collider) {
            Update(*collider);
        }
    }
    // Comes after the searches and before the telling: contacts that just ended get no stay, and
    // new ones get their first stay in a later step.
    QueueStays();
    TellAll();
}

void Contacts::Refresh(const Object& root)
{
    ColliderTree::Get().Refresh();
    for (Collider* collider : root.GetAllInChildren<Collider>())
        Update(*collider);
    TellAll();
}

/// Idle animations move colliders in every frame, by far too little to change what they touch.
bool Contacts::CanWait(const Collider& collider)
{
    // Compares with the bounds at the last search, not with the previous step, so a slow drift
    // adds up until it triggers a search.
    const Rect &now = collider.shape->Bounds(), &then = collider.searched;
    // The smaller side counts, but at least 1: a 4 by 10 box may shift by less than 0.2, a 0.5 by
    // 0.5 box by less than 0.05.
    const float tremble = kTremble * std::max(1.0f, std::min(then.Width(), then.Height()));
    return !collider.isUrgent && collider.stepsPutOff < kMostStepsPutOff && Distance(now.min, then.min) < tremble &&
           Distance(now.max, then.max) < tremble;
}

bool Contacts::MayMeet(const Collider& a, const Collider& b) const
{
    if (&a == &b || !(a.isTrigger || b.isTrigger))
        return false;
    if (!(layersMet[static_cast<size_t>(a.GetObject().Layer())] >> b.GetObject().Layer() & 1))
        return false;
    if (a.Ignores(b))
        return false;
    const Body *bodyA = a.body.Get(), *bodyB = b.body.Get();
    // Parts of one body do not touch each other. Two colliders without a body still can.
    if (bodyA && bodyA == bodyB)
        return false;
    return (!bodyA || bodyA->IsSimulated()) && (!bodyB || bodyB->IsSimulated());
}

// Searches anew and applies the difference to the stored contacts. Ends are queued before begins,
// so the exits from this search are told before its enters.
void Contacts::Update(Collider& collider)
{
    collider.hasChanged = collider.isUrgent = false;
    collider.stepsPutOff = 0;
    collider.searched = collider.shape->Bounds();
    std::vector<Collider*> met;
    // Without a proxy the list stays empty, which ends all contacts of a collider that has shrunk
    // to nothing.
    if (collider.leaf >= 0)
        ColliderTree::Get().Find(met, *collider.shape, Layers::kAll);
    // erase_if keeps the order by seniority that the binary search below needs.
    std::erase_if(met, [&](const Collider* other) { return !MayMeet(collider, *other); });

    // Collected first because End erases from the very list this loop walks.
    std::vector<Collider*> left;
    for (const Collider::Contact& contact : collider.contacts)
        if (!std::ranges::binary_search(met, contact.with->seniority, {}, &Collider::seniority))
            left.push_back(contact.with);
    for (Collider* other : left)
        End(collider, *other);
    for (Collider* other : met)
        if (!collider.FindContact(*other))
            Begin(collider, *other);
}

void Contacts::Begin(Collider& a, Collider& b)
{
    for (const auto& [listening, other] : {std::pair(&a, &b), std::pair(&b, &a)}) {
        // Inserting at the lower bound keeps the list sorted. isTold stays false until Tell
        // delivers the enter.
        listening->contacts.insert(listening->ContactsFrom(*other), {other, false});
        news.push_back({Change::Enter, listening, other});
    }
}

void Contacts::End(Collider& a, Collider& b)
{
    for (const auto& [listening, other] : {std::pair(&a, &b), std::pair(&b, &a)}) {
        const auto contact = listening->ContactsFrom(*other);
        // An exit is sent only to a side that was told of the enter. If a contact begins and ends
        // before delivery, its enter finds no contact in Tell and is dropped.
        if (contact->isTold)
            news.push_back({Change::Exit, listening, other});
        listening->contacts.erase(contact);
    }
}

void Contacts::EndAll(Collider& collider)
{
    // End removes the front entry from this list too, so the loop finishes.
    while (!collider.contacts.empty())
        End(collider, *collider.contacts.front().with);
    // During a delivery the news is left to the TellAll loop that is already running.
    if (!isTelling)
        TellAll();
}

void Contacts::QueueStays()
{
    std::erase_if(staying, [](const Ref<Collider>& c) { return !c || c->contacts.empty(); });
    for (const Ref<Collider>& collider : staying)
        for (const Collider::Contact& contact : collider->contacts)
            if (contact.isTold)
                news.push_back({Change::Stay, collider, contact.with});
}

void Contacts::TellAll()
{
    const bool wasTelling = std::exchange(isTelling, true);
    while (!news.empty()) { // re-entrant: a nested physics step drains the rest of the queue
        // Copied and popped before the call, since a handler may add news or drain the queue
        // through a nested step.
        const News next = news.front();
        news.pop_front();
        Tell(next);
    }
    // Restores the former value rather than false, so that a nested call does not end the outer
    // delivery's state.
    isTelling = wasTelling;
}

void Contacts::Tell(const News& next)
{
    Collider* listening = next.listening.Get();
    if (!listening || !listening->GetScene().IsLoaded())
        return;
    const Object& object = listening->GetObject();
    Collider::Contact* contact = listening->FindContact(*next.other);
    switch (next.change) {
    case Change::Enter:
        if (!contact || std::exchange(contact->isTold, true))
            return; // the contact ended before it was reported, or was already reported
        if (object.Get<TriggerStayListener>())
            AddOnce(staying, listening);
        return Call(object, &TriggerListener::TriggerEnter, *next.other);
    case Change::Stay:
        // Checked again because an earlier handler may have ended the contact after the stay was
        // queued.
        return contact && contact->isTold ? Call(object, &TriggerStayListener::TriggerStay, *next.other) : void();
    case Change::Exit:
        return Call(object, &TriggerListener::TriggerExit, *next.other);
    }
}

void Contacts::Ignore(Collider& a, Collider& b, bool ignore)
{
    for (const auto& [one, other] : {std::pair(&a, &b), std::pair(&b, &a)}) {
        auto place = one->IgnoredFrom(*other);
        if (place != one->ignored.end() && place->index == other->Life().index)
            place = one->ignored.erase(place); // the same, or a dead one that had its index
        if (ignore)
            one->ignored.insert(place, other->Life());
    }
    // Searching from one side is enough, as Begin and End update both colliders.
    NoteChanged(a);
}

// Sets the bit in both masks to keep the relation symmetric. Layers must be from 0 to 31, the size
// of the table and of each mask.
void Contacts::LetLayersMeet(int a, int b, bool meet)
{
    for (const auto& [one, other] : {std::pair(a, b), std::pair(b, a)}) {
        uint32_t& mask = layersMet[static_cast<size_t>(one)];
        mask = meet ? mask | 1u << other : mask & ~(1u << other);
    }
}

} // namespace engine
