#pragma once

#include "engine/core/Rect.h"
#include "engine/scene/Component.h"

#include <memory>
#include <vector>

namespace engine {

class Body;
class Shape;

/// An object's collision shape, used for touches, overlap queries and triggers. All three ignore it while it is
/// switched off or scaled to zero area.
class Collider : public Component {
public:
    Collider();
    ~Collider() override;
    void Fields(FieldVisitor& f) override;

    /// A contact is reported only if at least one collider is a trigger; see TriggerListener.
    void SetTrigger(bool on);

    // In world space and always up to date, even while switched off.
    Rect Bounds() const;
    bool Contains(Vec2 point) const;
    Vec2 ClosestPoint(Vec2 to) const; // returns `to` if it is inside

    void SwitchedOn() override;
    void SwitchedOff() override;
    void Moved() override;

protected:
    /// Adds the collider's world-space geometry to `shape`.
    virtual void Cover(Shape& shape) const = 0;
    void ShapeChanged() { Moved(); }

private:
    friend class ColliderTree;
    friend class Contacts;
    friend class Physics;

    struct Contact {
        Collider* with;
        bool isTold; // TriggerEnter has been sent
    };

    /// Lower bound of `other` in `contacts`, which is sorted by seniority.
    std::vector<Contact>::iterator ContactsFrom(const Collider& other);
    Contact* FindContact(const Collider& other);
    /// Lower bound of `other` in `ignored`, which is sorted by index.
    std::vector<LifeId>::const_iterator IgnoredFrom(const Collider& other) const;
    bool Ignores(const Collider& other) const;

    const Shape& Covered() const;
    void Refresh() const;

    std::unique_ptr<Shape> shape;
    std::vector<Contact> contacts;
    std::vector<LifeId> ignored; // colliders
    Ref<Body> body;              // nearest Body in the parents; cached on move
    Rect searched;               // bounds at the last contact search
    int stepsPutOff = 0;         // steps by which that search has been deferred
    uint32_t seniority = 0;      // sequence number, assigned on first activation
    int leaf = -1;               // proxy id in the ColliderTree, or -1
    int layer = -1;              // at the last placing there
    bool isTrigger = false;
    bool hasMoved = false;   // queued for a tree update
    bool hasChanged = false; // queued for a contact search
    bool isUrgent = false;   // the search must not be deferred
};

} // namespace engine
