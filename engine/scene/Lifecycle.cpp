/*
 * Moves components through their states and calls their hooks. Wake creates a component, switches
 * it on and queues its first start; StartPending starts it and adds it to the frame lists that
 * PhysicsStep, Update and LateUpdate run. PutToRest takes it out again. Destroy only notes what is
 * doomed, and Purge later runs the last hooks and frees the memory. Hooks can create, move or
 * destroy objects, so trees are walked as copied lists of Refs, and the created, on and started
 * flags are set before the matching hook.
 */
#include "engine/scene/Lifecycle.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "engine/time/Routines.h"

#include <algorithm>
#include <queue>

namespace engine {

/// The components called in one frame phase. Those added during Run are first called in the next Run.
class FrameList {
public:
    FrameList(int slot, void (Component::*phase)()) : slot(slot), phase(phase) {}

    void Add(Component& component)
    {
        // The slot holds the component's index in members, or -1 when it is not listed, so a
        // repeated Add does nothing.
        int& place = component.frameSlots[slot];
        if (place >= 0)
            return;
        place = static_cast<int>(members.size());
        members.push_back(&component);
    }
    void Remove(Component& component)
    {
        int& place = component.frameSlots[slot];
        if (place < 0)
            return;
        // Leaves a null, because erasing here would shift members under a running loop and make
        // other components' slots wrong.
        members[static_cast<size_t>(place)] = nullptr;
        place = -1;
        ++gaps;
    }
    void Run()
    {
        // The count is taken once, which leaves members added by a hook for the next Run. Indexing
        // still works when push_back moves the storage.
        for (size_t i = 0, count = members.size(); i < count; ++i)
            if (Component* component = members[i])
                (component->*phase)();
        // Done after the loop, which needs fixed places. With 12 places, nulls included, the
        // fourth gap triggers it, as 4 > 12 / 4.
        if (gaps > members.size() / 4)
            Close();
    }

private:
    void Close()
    {
        std::erase(members, nullptr);
        // The erase moved the members behind each gap, so the slots must be written again.
        for (size_t i = 0; i < members.size(); ++i)
            members[i]->frameSlots[slot] = static_cast<int>(i);
        gaps = 0;
    }

    std::vector<Component*> members;
    size_t gaps = 0;
    int slot;
    void (Component::*phase)();
};

namespace {

struct PendingStart {
    int order;
    uint64_t sequence;
    Ref<Component> component;
    bool operator<(const PendingStart& o) const // reversed: priority_queue pops the greatest first
    {
        // Lower order first, then the earlier sequence: (0, 5), (-10, 9) and (0, 2) pop as (-10,
        // 9), (0, 2), (0, 5).
        return order != o.order ? order > o.order : sequence > o.sequence;
    }
};

struct LifecycleState {
    FrameList physics{0, &Component::PhysicsStep};
    FrameList update{1, &Component::Update};
    FrameList lateUpdate{2, &Component::LateUpdate};
    std::priority_queue<PendingStart> starts;
    uint64_t startSequence = 0;
    std::vector<Ref<Object>> doomed;
    std::vector<Ref<Component>> doomedComponents;
    std::vector<Object*> deadObjects; // unreachable, but their methods may still be on the stack
    std::vector<Component*> deadComponents;

    void FreeDead()
    {
        // Components go before objects, because they still point to their object.
        for (Component* component : std::exchange(deadComponents, {}))
            delete component;
        for (Object* object : std::exchange(deadObjects, {}))
            delete object;
    }
    ~LifecycleState() { FreeDead(); }
};

PerRun<LifecycleState> lifecycle;

// Walks the live child lists, parent first, so the call must not add, move or remove objects.
template <class F>
void ForEachObject(Object& root, F&& call)
{
    call(root);
    for (Object* child : root.Children())
        ForEachObject(*child, call);
}

std::vector<Ref<Component>> ComponentsIn(const std::vector<Object*>& roots)
{
    // A copy for running hooks over: a Ref turns null when its component is destroyed, so callers
    // test each one before use.
    std::vector<Ref<Component>> all;
    for (Object* root : roots)
        ForEachObject(*root, [&](Object& object) {
            for (Component* component : object.Components())
                all.emplace_back(component);
        });
    return all;
}

void CallAll(uint16_t hook, void (*call)(Component&))
{
    // Gathered from all scenes before the first call, since a hook may change the scenes. Whether
    // a component is on is tested only when its turn comes.
    std::vector<Ref<Component>> heard;
    for (Scene* scene : Scenes::All())
        for (const Ref<Component>& component : ComponentsIn(scene->Roots()))
            if (component->Type().Has(hook))
                heard.push_back(component);
    for (const Ref<Component>& component : heard)
        if (component && component->IsOn())
            call(*component);
}

} // namespace

void Lifecycle::SetFrames(Component& component, bool wanted)
{
    // Callers pass true only for a component that is on and marked as started, which keeps Update
    // from reaching it earlier.
    LifecycleState& s = *lifecycle;
    const auto set = [&](FrameList& list, uint16_t hook) {
        if (wanted && component.type->Has(hook))
            list.Add(component);
        else
            list.Remove(component);
    };
    set(s.physics, hook::PhysicsStep);
    set(s.update, hook::Update);
    set(s.lateUpdate, hook::LateUpdate);
}

void Lifecycle::Wake(Component& component)
{
    if (!component.object->active || component.destroying)
        return;
    if (!component.created) {
        // Set before the hook, so a Wake from inside Created does not call it again.
        component.created = true;
        if (component.type->Has(hook::Created))
            component.Created();
    }
    // Created may have disabled the component or deactivated its object.
    if (!component.enabled || component.on || !component.object->active || component.destroying)
        return;
    component.on = true;
    // Only a component that started earlier gets its frames back here; a new one waits for
    // StartPending.
    if (component.started && component.framesWanted)
        SetFrames(component, true);
    // A component switched on, off and on again before StartPending keeps its single queue entry.
    if (!component.started && !component.startQueued) {
        component.startQueued = true;
        lifecycle->starts.push({component.type->Order(), lifecycle->startSequence++, component});
    }
    if (component.type->Has(hook::SwitchedOn))
        component.SwitchedOn();
}

void Lifecycle::Wake(const std::vector<Object*>& roots)
{
    bool ordered = true;
    std::vector<Ref<Component>> waking;
    const auto gather = [&](auto& self, Object& object) -> void {
        if (!object.activeItself || (object.parent && !object.parent->active))
            return;
        // The whole tree is marked before the first hook runs, so Created finds objects further
        // down already active.
        object.active = true;
        for (Component* component : object.components) {
            waking.emplace_back(component);
            ordered = ordered && component->type->Order() == 0;
        }
        for (Object* child : object.children)
            self(self, *child);
    };
    for (Object* root : roots)
        gather(gather, *root);
    // Stable, so equal orders stay in tree order: 0, 0, -5 becomes -5 followed by the two zeros as
    // they were. Skipped when every order is 0.
    if (!ordered)
        std::ranges::stable_sort(waking, {}, [](const Ref<Component>& c) { return c->type->Order(); });
    for (const Ref<Component>& component : waking)
        if (component)
            Wake(*component);
}

void Lifecycle::PutToRest(Component& component)
{
    if (!component.on)
        return;
    // Cleared first, so a nested call returns at once. The started flag stays set, so Started is
    // not called a second time.
    component.on = false;
    SetFrames(component, false);
    Routines::StopAll(component);
    if (component.type->Has(hook::SwitchedOff))
        component.SwitchedOff();
}

void Lifecycle::PutToRest(Object& root)
{
    // Clears the flags of the whole tree before the first SwitchedOff, so a Wake on one of its
    // components from a handler returns early.
    ForEachObject(root, [](Object& object) { object.active = false; });
    for (const Ref<Component>& component : ComponentsIn({&root}))
        if (component && !component->object->active) // a handler may have reparented it
            PutToRest(*component);
}

void Lifecycle::StartPending()
{
    LifecycleState& s = *lifecycle;
    while (!s.starts.empty()) {
        // Copied and popped before the hook, because Started may push new entries; the loop takes
        // those as well.
        const Ref<Component> component = s.starts.top().component;
        s.starts.pop();
        if (!component)
            continue;
        component->startQueued = false;
        if (!component->on || component->started)
            continue; // queued again when it is switched on
        component->started = true;
        // Comes before Started, so a SetFrames(false) inside that hook takes the component out of
        // the lists again.
        if (component->framesWanted)
            SetFrames(*component, true);
        if (component->type->Has(hook::Started))
            component->Started();
    }
}

void Lifecycle::PhysicsStep() { lifecycle->physics.Run(); }
void Lifecycle::Update() { lifecycle->update.Run(); }
void Lifecycle::LateUpdate() { lifecycle->lateUpdate.Run(); }

void Lifecycle::Destroy(Object& object)
{
    if (object.destroying)
        return;
    // The flag keeps the object from being listed twice. Its hooks wait for Purge.
    object.destroying = true;
    lifecycle->doomed.emplace_back(object);
}

void Lifecycle::Destroy(Component& component)
{
    if (component.destroying)
        return;
    component.destroying = true;
    lifecycle->doomedComponents.emplace_back(component);
}

void Lifecycle::DestroyNow(const std::vector<Object*>& roots)
{
    // Works in three passes: switch off all roots, call Destroyed, then unlink. Refs are needed
    // because a hook in one pass may destroy a root of the next.
    std::vector<Ref<Object>> dying(roots.begin(), roots.end());
    for (const Ref<Object>& root : dying)
        if (root) {
            root->destroying = true;
            PutToRest(*root);
        }
    for (const Ref<Object>& root : dying) {
        if (!root)
            continue;
        for (const Ref<Component>& component : ComponentsIn({root.Get()}))
            if (component && component->created && component->object->IsUnder(*root)) {
                // Cleared before the hook, so a nested DestroyNow does not call Destroyed twice. A
                // component whose object was moved out of the tree is passed over by the IsUnder
                // test.
                component->created = false;
                if (component->type->Has(hook::Destroyed))
                    component->Destroyed();
            }
    }
    LifecycleState& s = *lifecycle;
    for (const Ref<Object>& ref : dying) {
        if (!ref)
            continue;
        Object& root = *ref;
        if (root.parent || root.scene) // a template's root has neither
            std::erase(root.Siblings(), &root);
        // Ends the references but keeps the memory until Purge. A later root inside this tree now
        // has a null Ref and is skipped.
        ForEachObject(root, [&](Object& object) {
            for (Component* component : object.components) {
                component->EndLife();
                s.deadComponents.push_back(component);
            }
            object.EndLife();
            s.deadObjects.push_back(&object);
        });
    }
}

void Lifecycle::Purge()
{
    LifecycleState& s = *lifecycle;
    // Destroyed hooks may doom more, so this repeats until both lists stay empty. Taking each list
    // out first lets hooks add to a fresh one.
    while (!s.doomed.empty() || !s.doomedComponents.empty()) {
        for (const Ref<Component>& component : std::exchange(s.doomedComponents, {})) {
            if (component)
                PutToRest(*component);
            // Tested again, because SwitchedOff may have destroyed the component.
            if (component && component->created && component->type->Has(hook::Destroyed))
                component->Destroyed();
            if (!component)
                continue; // a handler destroyed its object too
            // Must precede EndLife, after which the Ref no longer leads to the component.
            std::erase(component->object->components, component.Get());
            s.deadComponents.push_back(component.Get());
            component->EndLife();
        }
        std::vector<Object*> roots;
        for (const Ref<Object>& object : std::exchange(s.doomed, {}))
            if (object && !(object->parent && object->parent->IsBeingDestroyed())) // else destroyed with its parent
                roots.push_back(object.Get());
        DestroyNow(roots);
    }
    Routines::FreeEnded(); // before their owners are freed
    s.FreeDead();
}

void Lifecycle::Pause(bool paused)
{
    // CallAll takes a plain function pointer, so a lambda cannot capture the flag and each value
    // has its own.
    if (paused)
        CallAll(hook::Paused, [](Component& c) { c.Paused(true); });
    else
        CallAll(hook::Paused, [](Component& c) { c.Paused(false); });
}

void Lifecycle::Focus(bool focused)
{
    if (focused)
        CallAll(hook::Focused, [](Component& c) { c.Focused(true); });
    else
        CallAll(hook::Focused, [](Component& c) { c.Focused(false); });
}

void Lifecycle::Quit()
{
    CallAll(hook::Quitting, [](Component& c) { c.Quitting(); });
}

} // namespace engine
