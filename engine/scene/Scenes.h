#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Object.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A set of objects that is loaded and unloaded together.
class Scene final : public Referable {
public:
    explicit Scene(std::string name) : name(std::move(name)) {}

    const std::string& Name() const { return name; }
    /// False as soon as unloading begins.
    bool IsLoaded() const { return loaded; }
    const std::vector<Object*>& Roots() const { return roots; }

    Object& NewObject(std::string name, Object* parent = nullptr);

private:
    friend class Object;
    friend class ObjectCopier;
    friend class Scenes;
    friend class TreeReader;

    std::string name;
    std::vector<Object*> roots;
    bool loaded = true;
};

enum class SceneMode { Single, Additive };

/// An asynchronous scene load.
class SceneLoad {
public:
    /// Stops at 0.9 while activation is held back; 1 when the scene is loaded.
    float Progress() const { return progress; }
    bool IsDone() const { return progress >= 1; }
    void HoldActivation(bool hold) { held = hold; }

private:
    friend class Scenes;
    std::string name;
    SceneMode mode = SceneMode::Single;
    float progress = 0;
    bool held = false;
};

/// The loaded scenes, and changes between them. A change takes place between frames: the old
/// scene's objects are destroyed, the new ones, which were read a frame earlier, are created,
/// OnLoaded is raised, and they start with the next frame.
class Scenes {
public:
    /// Content "Scenes/<name>". A scene that is missing or broken leaves the old one running.
    static std::shared_ptr<SceneLoad> Load(std::string name, SceneMode mode = SceneMode::Single);
    static void Unload(Scene& scene);
    static bool IsChanging();

    static Scene& Active();
    static std::vector<Scene*> All(); // including the scene of persistent objects

    /// Makes the object persist across scene loads. Only whole trees are kept.
    static void Keep(Object& root);
    static bool IsKept(const Object& object);

    static Event<Scene&>& OnLoaded();
    static Event<Scene&>& OnLeaving();
    static Event<Scene&>& OnActiveChanged();

    /// Between two frames.
    static void Step();
    static void LeaveAll();
};

} // namespace engine
