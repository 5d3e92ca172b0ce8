#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"
#include "engine/time/Routine.h"

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// One piece of behaviour on an object. Derived types list their fields and override the
/// lifecycle hooks that they need. Keep the overrides public: they are detected when the type is
/// registered, and a hook that is not overridden is never called.
class Component : public Referable {
public:
    /// The only list of this type's fields, for content, copies, records and the remote. Call the base first.
    virtual void Fields(FieldVisitor&) {}

    /// Called once per template or scene, after the fields are read: look up missing references and
    /// log set-up errors. Copies inherit the result.
    virtual void Validate() {}

    virtual void Created() {}     // once, when the object first becomes active, inside the call that activates it
    virtual void SwitchedOn() {}  // whenever the object or this component becomes active
    virtual void Started() {}     // once, before the first update, after the whole scene is created
    virtual void PhysicsStep() {} // before each physics step
    virtual void Update() {}      // every frame
    virtual void LateUpdate() {}  // every frame, when everything has moved and skeletons are posed
    virtual void SwitchedOff() {} // its routines have already been stopped
    virtual void Destroyed() {}   // only if Created was called
    virtual void Moved() {}       // the world transform may have changed. Called very often: only set a dirty flag

    /// The object or an ancestor got a new parent or sibling index. Called very often: only set a dirty flag.
    virtual void TreeChanged() {}

    virtual void Paused(bool) {} // the app goes to the background (true) or returns
    virtual void Focused(bool) {}
    virtual void Quitting() {}

    Object& GetObject() const { return *object; }
    Transform& GetTransform() const;
    Scene& GetScene() const;
    const std::string& Name() const; // of the object
    const TypeEntry& Type() const { return *type; }

    /// A checked cast to a derived type or an interface; null if it is neither.
    template <class T>
    T* As();

    // The first component of a type; T may be a base or an interface.
    template <class T>
    T* Get() const;
    template <class T>
    T* GetInParents() const; // starts at this object; includes inactive objects
    template <class T>
    T* GetInChildren(bool alsoInactive = false) const; // starts at this object, then depth first
    template <class T>
    std::vector<T*> GetAllInChildren(bool alsoInactive = false) const;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    /// Enabled, on an active object, and created.
    bool IsOn() const { return on; }
    bool IsBeingDestroyed() const;

    /// Turns PhysicsStep, Update and LateUpdate off or on. An idle component should turn them off.
    void SetFrames(bool wanted);

    /// Starts a coroutine that ends when this component is destroyed or switched off. It runs up to
    /// its first wait inside the call.
    RoutineId StartRoutine(Routine routine);
    void StopRoutine(RoutineId id);
    void StopAllRoutines();

private:
    friend class Object;
    friend class ObjectCopier;
    friend class Lifecycle;
    friend class FrameList;
    friend class Types;
    friend class TreeReader;
    friend class TypeEntry;

    void* CastByOffset(int castIndex, void* (*cast)(Component*));

    Object* object = nullptr;
    const TypeEntry* type = nullptr;
    int frameSlots[3] = {-1, -1, -1}; // indices in the lists of PhysicsStep, Update and LateUpdate
    bool enabled : 1 = true;
    bool created : 1 = false;
    bool on : 1 = false;
    bool started : 1 = false;
    bool startQueued : 1 = false;
    bool framesWanted : 1 = true;
    bool destroying : 1 = false;
};

} // namespace engine

#include "engine/scene/Object.h"
