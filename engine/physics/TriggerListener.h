#pragma once

namespace engine {

class Collider;

/// Interface for components that receive the trigger contacts of their object's colliders. Each enter is followed by
/// exactly one exit: on separation, or when either collider is switched off or destroyed. Handlers may do anything,
/// including Physics::Sync.
class TriggerListener {
public:
    virtual void TriggerEnter(Collider&) {}
    virtual void TriggerExit(Collider&) {}

protected:
    ~TriggerListener() = default;
};

/// Called on every physics step for each ongoing contact.
class TriggerStayListener {
public:
    virtual void TriggerStay(Collider&) {}

protected:
    ~TriggerStayListener() = default;
};

} // namespace engine
