#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Object.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A set of objects that is loaded and left together.
class Scene final : public Referable {
public:
    explicit Scene(std::string name) : name(std::move(name)) {}

    const std::string& Name() const { return name; }
    /// False from the moment in which it is being left.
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

/// A scene on its way in the background.
class SceneLoad {
public:
    /// Up to 0.9 while activation is held back, 1 when the scene stands.
    float Progress() const { return progress; }
    bool IsDone() const { return progress >= 1; }
    bool HasFailed() const { return failed; }
    void HoldActivation(bool hold) { held = hold; }

private:
    friend class Scenes;
    std::string name;
    SceneMode mode = SceneMode::Single;
    float progress = 0;
    bool held = false;
    bool failed = false;
};

/// Which scenes there are, and the changes from one to the next. A change takes place between
/// frames: the old scene's objects go, those of the new one are created, OnLoaded is raised, and
/// with the next frame they start.
class Scenes {
public:
    /// Content "Scenes/<name>". A scene that is missing or broken leaves the old one running.
    static std::shared_ptr<SceneLoad> Load(std::string name, SceneMode mode = SceneMode::Single);
    static void Unload(Scene& scene);
    static bool IsChanging();

    static Scene& Active();
    static void SetActive(Scene& scene);
    static Scene* Find(std::string_view name);
    static std::vector<Scene*> All(); // the one of kept objects too

    /// From now on the object outlives its scene. Only whole trees are kept.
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
