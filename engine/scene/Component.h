#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"
#include "engine/time/Routine.h"

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// One piece of behaviour on an object. Types derive from it, list their fields, and override the
/// moments that they care for (keep the overrides public: they are looked up when the type is
/// registered, and what is not overridden is never called).
class Component : public Referable {
public:
    /// The one list of what this type reads, stores and shows; the base's fields first.
    virtual void Fields(FieldVisitor&) {}

    /// Once for each template or scene, when its fields have been read: fill in what can be found,
    /// log what is set up wrong. Copies take the result over.
    virtual void Validate() {}

    virtual void Created() {}     // once, inside the call that makes the object, if that is active
    virtual void SwitchedOn() {}  // whenever the object or this component becomes active
    virtual void Started() {}     // once, before the first frame, when all of the scene is created
    virtual void PhysicsStep() {} // before each step of the collision shapes
    virtual void Update() {}      // every frame
    virtual void LateUpdate() {}  // every frame, when everything has moved and skeletons are posed
    virtual void SwitchedOff() {} // timed work has ended by now
    virtual void Destroyed() {}   // only if it was created
    virtual void Moved() {}       // the object's place in the world may have changed: note it, do no work

    /// The object, or one above it, has another parent or place among its siblings: note it, do no work.
    virtual void TreeChanged() {}

    virtual void Paused(bool) {} // the device puts the game aside, or takes it up again
    virtual void Focused(bool) {}
    virtual void Quitting() {}

    Object& GetObject() const { return *object; }
    Transform& GetTransform() const;
    Scene& GetScene() const;
    const std::string& Name() const; // of the object
    const TypeEntry& Type() const { return *type; }

    /// This as another of its types, or none.
    template <class T>
    T* As();

    // The first component of a type; T may be a base or an interface.
    template <class T>
    T* Get() const;
    template <class T>
    T* GetInParents() const; // here first; on inactive objects too
    template <class T>
    T* GetInChildren(bool alsoInactive = false) const; // here first, then depth first
    template <class T>
    std::vector<T*> GetAllInChildren(bool alsoInactive = false) const;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    /// Enabled, on an active object, and created.
    bool IsOn() const { return on; }
    bool IsBeingDestroyed() const;

    /// A component with nothing to do lets its PhysicsStep, Update and LateUpdate rest.
    void SetFrames(bool wanted);

    /// Timed work that ends with this component, or when it is switched off. The first part runs
    /// inside the call.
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
    int frameSlots[3] = {-1, -1, -1}; // its places in the lists of PhysicsStep, Update, LateUpdate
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
