#pragma once

#include "engine/core/Rect.h"
#include "engine/scene/Component.h"

#include <memory>
#include <vector>

namespace engine {

class Body;
class Shape;

/// The part of the world that an object takes up: for fingers, for queries, and to meet others.
/// Switched off, or squashed until it covers nothing, it is not there for any of them.
class Collider : public Component {
public:
    Collider();
    ~Collider() override;
    void Fields(FieldVisitor& f) override;

    /// Two colliders report that they meet if one of them is a trigger: see TriggerListener.
    bool IsTrigger() const { return isTrigger; }
    void SetTrigger(bool on);

    // In the world as it is now, and whether switched on or not.
    Rect Bounds() const;
    bool Contains(Vec2 point) const;
    Vec2 ClosestPoint(Vec2 to) const; // the same point, if it lies inside

    void SwitchedOn() override;
    void SwitchedOff() override;
    void Moved() override;

protected:
    /// Adds all that it covers in the world.
    virtual void Cover(Shape& shape) const = 0;
    void ShapeChanged() { Moved(); }

private:
    friend class ColliderTree;
    friend class Contacts;
    friend class Physics;

    struct Contact {
        Collider* with;
        bool isTold; // its listeners have heard of it
    };

    /// Its contacts are sorted by the other's seniority: where that one's is, or would be.
    std::vector<Contact>::iterator ContactsFrom(const Collider& other);
    Contact* FindContact(const Collider& other);

    const Shape& Covered() const;
    void Refresh() const;

    std::unique_ptr<Shape> shape;
    std::vector<Contact> contacts;
    std::vector<Ref<Collider>> ignored;
    Ref<Body> body;         // the nearest above it, when it last moved
    Rect searched;          // its bounds when its contacts were last searched
    int stepsPutOff = 0;    // since that search was due
    uint32_t seniority = 0; // counts up in the order of their first being switched on
    int leaf = -1;          // its place in the tree
    bool isTrigger = false;
    bool hasMoved = false;   // the tree has yet to hear of it
    bool hasChanged = false; // its contacts are to be looked at
    bool isUrgent = false;   // with the next step, however little it has moved
};

} // namespace engine
