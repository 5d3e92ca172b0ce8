/*
 * Keeps the object tree: links, sibling order, paths and activity. An object stands in its
 * parent's children or, as a root, in its scene's roots, and Siblings picks that list for the code
 * that reorders or unlinks. SetParent and SetActive change the links or the flag first, then have
 * Lifecycle wake the tree or put it to rest if its effective state must change. Destruction is
 * left to Lifecycle too.
 */
#include "engine/scene/Object.h"

#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"

#include <algorithm>
#include <cassert>

namespace engine {

// A template's root has neither parent nor scene, so it must not get here.
std::vector<Object*>& Object::Siblings() const { return parent ? parent->children : scene->roots; }

int Object::SiblingIndex() const
{
    const auto& siblings = Siblings();
    const auto known = static_cast<size_t>(siblingIndex);
    // The cached index counts only if this object is really at that place. Otherwise one pass
    // renumbers all siblings, so asking each of them in turn stays cheap.
    if (known >= siblings.size() || siblings[known] != this)
        for (int i = 0; Object * sibling : siblings)
            sibling->siblingIndex = i++;
    return siblingIndex;
}

void Object::SetSiblingIndex(int index)
{
    auto& siblings = Siblings();
    std::erase(siblings, this);
    // Clamped to the size after the erase: in A, B, C, moving A to 5 gives min(5, 2) = 2 and the
    // order B, C, A.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    MarkTreeChanged();
}

bool Object::IsUnder(const Object& other) const
{
    for (const Object* at = this; at; at = at->parent)
        if (at == &other)
            return true;
    return false;
}

bool Object::ComesBefore(const Object& other) const
{
    const auto depthOf = [](const Object* at) {
        int depth = 0;
        while ((at = at->parent))
            ++depth;
        return depth;
    };
    const Object *a = this, *b = &other;
    const int depthA = depthOf(a), depthB = depthOf(b);
    // Lifts the deeper one to the depth of the other: with depths 4 and 2, a climbs two steps.
    for (int i = depthB; i < depthA; ++i)
        a = a->parent;
    for (int i = depthA; i < depthB; ++i)
        b = b->parent;
    // They meet if one is an ancestor of the other, or the same. The ancestor comes first, and an
    // object does not precede itself.
    if (a == b)
        return depthA < depthB;
    // Climbs in step until both are siblings or both are roots, whose parents are null.
    while (a->parent != b->parent) {
        a = a->parent;
        b = b->parent;
    }
    if (a->scene == b->scene)
        return a->SiblingIndex() < b->SiblingIndex();
    const std::vector<Scene*> scenes = Scenes::All();
    // Roots of different scenes follow the order of the scene list.
    return std::ranges::find(scenes, a->scene) < std::ranges::find(scenes, b->scene);
}

void Object::Adopt(Object& child)
{
    child.parent = this;
    children.push_back(&child);
}

void Object::SetSceneOfAll(Scene* newScene)
{
    scene = newScene;
    for (Object* child : children)
        child->SetSceneOfAll(newScene);
}

void Object::MarkTreeChanged()
{
    // Components that are off are not told.
    for (Component* component : components)
        if (component->Type().Has(hook::TreeChanged) && component->IsOn())
            component->TreeChanged();
    for (Object* child : children)
        child->MarkTreeChanged();
}

void Object::SetParent(Object* newParent, Place place)
{
    if (newParent == parent)
        return;
    assert(!(newParent && newParent->IsUnder(*this)) && "an object cannot be its own ancestor");
    // Taken before unlinking, while the old ancestors still determine it.
    const Affine world = transform.World();
    std::erase(Siblings(), this);
    if (newParent) {
        newParent->Adopt(*this);
        if (scene != newParent->scene)
            SetSceneOfAll(newParent->scene);
    } else {
        parent = nullptr;
        scene->roots.push_back(this);
    }
    if (place == Place::KeepInWorld) {
        const Transform* outer = transform.Outer();
        // Solves outer * local = world. Under a parent at x = 10 without rotation or scale, an
        // object at world x = 12 gets local x = 2.
        const Affine local = outer ? outer->World().Inverse() * world : world;
        transform.SetLocal(local.origin, local.Angles(), local.Scale());
    }
    transform.MarkMoved();
    MarkTreeChanged();

    // The new parent may differ in activity from the old one, so hooks run only if the effective
    // state changes, and after the links are complete.
    const bool shouldBeActive = activeItself && (!parent || parent->active) && scene;
    if (shouldBeActive && !active)
        Lifecycle::Wake({this});
    else if (!shouldBeActive && active)
        Lifecycle::PutToRest(*this);
}

Object* Object::FindChild(std::string_view path) const
{
    const Object* at = this;
    if (path.starts_with('/')) {
        path.remove_prefix(1);
        // In a template the path goes on from the top object's children, without naming that
        // object.
        while (at->parent)
            at = at->parent;
        if (scene) { // the first path segment names a scene root
            const std::string_view root = path.substr(0, path.find('/'));
            const auto found =
                std::ranges::find(scene->roots, root, [](Object* o) -> std::string_view { return o->name; });
            if (found == scene->roots.end())
                return nullptr;
            at = *found;
            // Drops the segment and its slash: "Room/Shelf/Cup" loses 5 characters. The min covers
            // a last segment, which has no slash.
            path.remove_prefix(std::min(root.size() + 1, path.size()));
        }
    }
    while (at && !path.empty()) {
        const std::string_view part = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(part.size() + 1, path.size()));
        if (part == "..") {
            // Going above a root gives null, which ends the loop and is returned.
            at = at->parent;
        } else if (part != ".") {
            const auto child =
                std::ranges::find(at->children, part, [](Object* o) -> std::string_view { return o->name; });
            at = child == at->children.end() ? nullptr : *child;
        }
    }
    return const_cast<Object*>(at);
}

std::string Object::Path() const { return (parent ? parent->Path() : std::string()) + "/" + name; }

void Object::SetActive(bool switchOn)
{
    if (activeItself == switchOn)
        return;
    activeItself = switchOn;
    // Under an inactive parent only the flag is stored; waking the parent reads it later.
    if (!scene || (parent && !parent->active))
        return;
    if (switchOn)
        Lifecycle::Wake({this});
    else
        Lifecycle::PutToRest(*this);
}

bool Object::IsBeingDestroyed() const
{
    for (const Object* at = this; at; at = at->parent)
        if (at->destroying)
            return true;
    return false;
}

void Object::SetLayer(int newLayer)
{
    layer = newLayer;
    transform.MarkMoved(); // makes colliders and renderers pick up the new layer
}

Component& Object::Attach(const TypeEntry& type)
{
    Component& component = *type.MakeComponent();
    component.object = this;
    component.type = &type;
    components.push_back(&component);
    // Stays true once one component has the hook, whatever is attached afterwards.
    hearsMoves = hearsMoves || type.Has(hook::Moved);
    return component;
}

Component& Object::Add(const TypeEntry& type)
{
    Component& component = Attach(type);
    // On an inactive object this returns at once, and Created waits until the object is activated.
    Lifecycle::Wake(component);
    return component;
}

void Destroy(Object& object) { Lifecycle::Destroy(object); }
void Destroy(Component& component) { Lifecycle::Destroy(component); }
void DestroyNow(Object& object) { Lifecycle::DestroyNow({&object}); }

Object& NewObject(std::string name, Object* parent)
{
    return (parent ? parent->GetScene() : Scenes::Active()).NewObject(std::move(name), parent);
}

} // namespace engine
