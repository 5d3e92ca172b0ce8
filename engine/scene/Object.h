#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A node of a scene: a name, a transform, components and children. Owned by its parent or its scene.
class Object final : public Referable {
public:
    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }

    Transform& GetTransform() { return transform; }
    const Transform& GetTransform() const { return transform; }
    Scene& GetScene() const { return *scene; }

    Object* Parent() const { return parent; }
    const std::vector<Object*>& Children() const { return children; }
    enum class Place { KeepInWorld, KeepLocal };
    void SetParent(Object* newParent, Place place = Place::KeepInWorld); // null: a root of the scene
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    bool IsUnder(const Object& other) const; // or the same
    /// Depth-first order: a parent precedes its children, and they precede its next sibling.
    bool ComesBefore(const Object& other) const;
    Object* FindChild(std::string_view path) const; // "Shelf/Cup"; ".." goes up, a leading "/" starts at the top
    std::string Path() const;                       // "/Room/Shelf/Cup"

    /// The object's own flag, and whether it is effectively active (all ancestors too).
    bool IsActiveItself() const { return activeItself; }
    bool IsActive() const { return active; }
    void SetActive(bool on);
    bool IsBeingDestroyed() const; // true also when an ancestor is
    /// Part of a template: it is in no scene, and no lifecycle hook but Validate runs on it.
    bool IsTemplate() const { return scene == nullptr; }

    int Layer() const { return layer; }
    void SetLayer(int newLayer);
    const std::string& Tag() const { return tag; }

    const std::vector<Component*>& Components() const { return components; }
    template <class T>
    T& Add();
    Component& Add(const TypeEntry& type);
    template <class T>
    T& GetOrAdd();

    template <class T>
    T* Get() const;
    template <class T>
    T* GetInParents() const;
    template <class T>
    T* GetInChildren(bool alsoInactive = false) const;
    template <class T>
    std::vector<T*> GetAllInChildren(bool alsoInactive = false) const;

    ~Object() override = default; // only Lifecycle deletes objects: call Destroy

private:
    friend class Component;
    friend class Lifecycle;
    friend class ObjectCopier;
    friend class Scene;
    friend class Scenes;
    friend class Transform;
    friend class TreeReader;

    Object(std::string name, Scene* scene) : name(std::move(name)), transform(*this), scene(scene) {}

    Component& Attach(const TypeEntry& type); // without calling any hook
    void Adopt(Object& child);
    std::vector<Object*>& Siblings() const;
    void SetSceneOfAll(Scene* newScene);
    void MarkTreeChanged(); // for this and everything under it

    std::string name;
    std::string tag;
    Transform transform;
    Object* parent = nullptr;
    Scene* scene;
    std::vector<Object*> children;
    std::vector<Component*> components;
    int layer = 0;
    mutable int siblingIndex = 0; // cached; may be stale
    bool activeItself = true;
    bool active = false; // effective state, set by Lifecycle
    bool destroying = false;
    bool hearsMoves = false; // some component overrides Moved
};

/// A deep copy. If the original's own active flag is set, Created and SwitchedOn have run on return.
/// The copy is named after the original, plus kCopySuffix.
inline constexpr std::string_view kCopySuffix = " (copy)";
Object& Copy(const Object& original, Object* parent = nullptr);
Object& Copy(const Object& original, Vec3 position, Object* parent = nullptr);

/// Copies the component's object and returns the matching component of the copy.
template <class T>
T& Copy(const T& original, Object* parent = nullptr);

/// Deferred to the end of the frame; the object works until then.
void Destroy(Object& object);
void Destroy(Component& component);
/// References become null at once; the memory is freed at the end of the frame.
void DestroyNow(Object& object);

Object& NewObject(std::string name, Object* parent = nullptr);

} // namespace engine

#include "engine/scene/Object.inl"
