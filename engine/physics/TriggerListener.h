#pragma once

namespace engine {

class Collider;

/// What a component implements to hear whom the colliders on its object meet, where one of the two
/// is a trigger. Every enter is followed by one exit: when they part, or one is switched off or
/// destroyed. Handlers may do anything, also take a step of physics.
class TriggerListener {
public:
    virtual void TriggerEnter(Collider&) {}
    virtual void TriggerExit(Collider&) {}

protected:
    ~TriggerListener() = default;
};

/// Also hears, with every step of physics, of all that it still touches.
class TriggerStayListener {
public:
    virtual void TriggerStay(Collider&) {}

protected:
    ~TriggerStayListener() = default;
};

} // namespace engine
