#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A thing in a scene: a name, a place, components and children. Its parent owns it, or its scene.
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
    void SetParent(Object* newParent, Place place = Place::KeepInWorld); // none: the scene's root
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    bool IsUnder(const Object& other) const; // or the same
    /// A parent comes before its children, and they before its next sibling.
    bool ComesBefore(const Object& other) const;
    Object* FindChild(std::string_view path) const; // "Shelf/Cup"; ".." goes up, a leading "/" starts at the top
    std::string Path() const;                       // "/Room/Shelf/Cup"

    /// Itself switched on, and in effect: all its parents too.
    bool IsActiveItself() const { return activeItself; }
    bool IsActive() const { return active; }
    void SetActive(bool on);
    bool IsBeingDestroyed() const; // it or a parent
    /// Stands for copies to come, in no scene, and none of its components lives.
    bool IsTemplate() const { return scene == nullptr; }

    int Layer() const { return layer; }
    void SetLayer(int newLayer);
    const std::string& Tag() const { return tag; }
    void SetTag(std::string newTag) { tag = std::move(newTag); }

    const std::vector<Component*>& Components() const { return components; }
    template <class T>
    T& Add();
    Component& Add(const TypeEntry& type);

    template <class T>
    T* Get() const;
    template <class T>
    T* GetInParents() const;
    template <class T>
    T* GetInChildren(bool alsoInactive = false) const;
    template <class T>
    std::vector<T*> GetAllInChildren(bool alsoInactive = false) const;

    ~Object() override = default; // for Lifecycle: others call Destroy

private:
    friend class Component;
    friend class Lifecycle;
    friend class ObjectCopier;
    friend class Scene;
    friend class Scenes;
    friend class Transform;
    friend class TreeReader;

    Object(std::string name, Scene* scene) : name(std::move(name)), transform(*this), scene(scene) {}

    Component& Attach(const TypeEntry& type); // without waking it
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
    mutable int siblingIndex = 0; // where it was found last
    bool activeItself = true;
    bool active = false; // becomes true when it is woken
    bool destroying = false;
    bool hearsMoves = false; // some component has the hook Moved
};

/// A copy of an object with all in it, awake when the call returns (if the original is active
/// itself). Copies are named after the original, with kCopySuffix.
inline constexpr std::string_view kCopySuffix = " (copy)";
Object& Copy(const Object& original, Object* parent = nullptr);
Object& Copy(const Object& original, Vec3 position, Object* parent = nullptr);

/// The same component in a copy of its object.
template <class T>
T& Copy(const T& original, Object* parent = nullptr);

/// Takes effect at the end of the frame; until then all of it works.
void Destroy(Object& object);
void Destroy(Component& component);
/// Gone for everyone within the call; only the memory stays until the end of the frame.
void DestroyNow(Object& object);

Object& NewObject(std::string name, Object* parent = nullptr);

} // namespace engine

#include "engine/scene/Object.inl"
