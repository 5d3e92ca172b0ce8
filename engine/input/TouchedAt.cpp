#include "engine/input/TouchedAt.h"

#include "engine/core/Lists.h"
#include "engine/input/AnswersWhereSeen.h"
#include "engine/input/Pointer.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawnAt.h"
#include "engine/render/Renderer.h"
#include "engine/render/SortingGroup.h"
#include "engine/scene/Object.h"

#include <algorithm>

namespace engine {

namespace {

constexpr float kFinger = 0.2f;

uint32_t LayersInView()
{
    const Camera* camera = Camera::Main();
    return camera ? camera->layerMask : Layers::kAll;
}

/// The bodies around the object, from the outermost inwards, and the object itself.
std::vector<const Object*> Nesting(const Object& object)
{
    std::vector<const Object*> nesting{&object};
    for (const Object* at = object.Parent(); at; at = at->Parent())
        if (const Body* body = at->Get<Body>(); body && body->IsTouchedAsOne())
            nesting.push_back(at);
    std::ranges::reverse(nesting);
    return nesting;
}

/// Compares the depths of the outermost bodies that the two do not share, as those are drawn one behind the other.
bool IsBehind(const Object& object, const Object& other)
{
    const std::vector<const Object*> a = Nesting(object), b = Nesting(other);
    const auto [inA, inB] = std::ranges::mismatch(a, b);
    const auto depth = [](const Object& part) { return part.GetTransform().Position().z; };
    return depth(inA == a.end() ? object : **inA) > depth(inB == b.end() ? other : **inB);
}

/// Whether each is in a body that the other is not in, as two things on a shelf are.
bool AreSeparate(const Object& object, const Object& other)
{
    const std::vector<const Object*> a = Nesting(object), b = Nesting(other);
    const auto [inA, inB] = std::ranges::mismatch(a, b);
    return a.end() - inA > 1 && b.end() - inB > 1;
}

/// At equal depth the newest wins, as it is drawn on top.
Object* Nearest(const std::vector<Object*>& oldestFirst)
{
    Object* nearest = nullptr;
    for (Object* object : oldestFirst)
        if (!nearest || !IsBehind(*object, *nearest))
            nearest = object;
    return nearest;
}

std::vector<Object*> TakersAt(Vec2 point, uint32_t layers)
{
    std::vector<Collider*> colliders;
    Physics::OverlapPoint(colliders, point, layers);
    std::vector<Object*> takers;
    for (const Collider* collider : colliders)
        if (Pointers::TakesTouches(collider->GetObject()))
            AddOnce(takers, &collider->GetObject());
    return takers;
}

bool HasPicture(const Object& object)
{
    return std::ranges::any_of(object.GetAllInChildren<Renderer>(), &Renderer::HidesWhatIsBehind);
}

/// A collider that takes touches, and the part of the scene that shows it.
struct Target {
    Object* object;
    const Object* part; // null if the collider's body has no picture

    explicit Target(Object* object) : object(object), part(object)
    {
        while (part && !HasPicture(*part))
            part = part->Get<Body>() ? nullptr : part->Parent();
    }
};

/// The thing that the picture belongs to, if it shows a target: the outermost part that does, or what is drawn with it
/// as a unit. Null if it shows none.
const Object* WholeAround(const Renderer& picture, const std::vector<Target>& targets)
{
    const Object* whole = nullptr;
    for (const Object* at = &picture.GetObject(); at; at = at->Parent())
        if (std::ranges::find(targets, at, &Target::part) != targets.end())
            whole = at;
    const SortingGroup* unit = SortingGroup::Outermost(picture.GetObject());
    return whole && unit && whole->IsUnder(unit->GetObject()) ? &unit->GetObject() : whole;
}

/// Whether the picture shows one of several things that the whole holds, and the touch reaches another of them: a
/// finger is wider than the point that their colliders are asked for.
bool IsOfNeighbour(const Renderer& picture, const Object& whole, const std::vector<Target>& targets)
{
    const std::vector<const Object*> nesting = Nesting(picture.GetObject());
    if (nesting.size() < 2)
        return false;
    const Object& thing = **(nesting.end() - 2);
    return std::ranges::none_of(targets, [&](const Target& target) { return target.object->IsUnder(thing); }) &&
           std::ranges::any_of(targets, [&](const Target& target) {
               return target.part && target.part->IsUnder(whole) && AreSeparate(*target.object, picture.GetObject());
           });
}

/// Colliders may reach beyond their pictures, so that small things are easy to hit, but the thing that is drawn in
/// front comes first. Of its own parts, and of what it holds, the nearest collider wins.
Object* FindSeen(const std::vector<Object*>& takers, const std::vector<const Renderer*>& drawn)
{
    const std::vector<Target> targets(takers.begin(), takers.end());
    for (const Renderer* picture : drawn)
        if (const Object* whole = WholeAround(*picture, targets); whole && !IsOfNeighbour(*picture, *whole, targets)) {
            std::vector<Object*> parts;
            for (const Target& target : targets)
                if (target.part && target.part->IsUnder(*whole) && !AreSeparate(*target.object, picture->GetObject()))
                    parts.push_back(target.object);
            return Nearest(parts);
        }
    return nullptr;
}

const Object* BodyAround(const Object* at)
{
    while (at && !at->Get<Body>())
        at = at->Parent();
    return at;
}

/// The target of what is in front at the point, if none of its own colliders is there.
Object* FindBeyondColliders(const std::vector<Object*>& takers, Vec2 point)
{
    const std::vector<const Renderer*> drawn = DrawnAt(point, 0, LayersInView());
    const Object* body = drawn.empty() ? nullptr : BodyAround(&drawn.front()->GetObject());
    const auto* answers = body ? body->Get<AnswersWhereSeen>() : nullptr;
    Object* target = answers ? answers->Target() : nullptr;
    const bool isReached = std::ranges::find(takers, body, BodyAround) != takers.end();
    const auto* collider = target && !isReached ? target->Get<Collider>() : nullptr;
    return collider && collider->IsOn() && Pointers::TakesTouches(*target) ? target : nullptr;
}

} // namespace

Object* TouchedAt(Vec2 point, uint32_t layers)
{
    const std::vector<Object*> takers = TakersAt(point, layers);
    if (Object* beyond = FindBeyondColliders(takers, point))
        return beyond;
    Object* nearest = Nearest(takers);
    if (takers.size() < 2 || !Target(nearest).part)
        return nearest;
    Object* seen = FindSeen(takers, DrawnAt(point, kFinger, LayersInView()));
    return seen ? seen : nearest;
}

Object* TouchedAmong(const std::vector<const Renderer*>& pictures, Vec2 point)
{
    const std::vector<const Renderer*> drawn = DrawnAmong(pictures, point, kFinger, LayersInView());
    return drawn.empty() ? nullptr : FindSeen(TakersAt(point, Layers::kAll), drawn);
}

} // namespace engine
