/*
 * Queues scene loads and unloads and carries them out in Step, between frames. Step first empties
 * the leaving scenes, then advances the front load: one call reads its objects into `next`, a
 * later call swaps that scene in and wakes it. The first scene in the list holds the persistent
 * objects and is spared by swaps and unloads. Destruction handlers may call back in here, so queue
 * entries and `next` are taken out of the shared state before objects are destroyed.
 */
#include "engine/scene/Scenes.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/UnloadNow.h"

#include <algorithm>
#include <cassert>

namespace engine {

namespace {

struct ScenesState {
    std::vector<std::unique_ptr<Scene>> scenes; // the first holds the persistent objects
    // Points into `scenes` and is set from construction on; the unique_ptrs keep its target in
    // place while the vector grows.
    Scene* active = nullptr;
    std::vector<std::shared_ptr<SceneLoad>> loads;
    std::unique_ptr<Scene> next; // read, but not yet awake
    std::vector<Ref<Scene>> leaving;
    Event<Scene&> onLoaded;
    Event<Scene&> onLeaving;
    Event<Scene&> onActiveChanged;

    ScenesState()
    {
        scenes.push_back(std::make_unique<Scene>("Kept"));
        scenes.push_back(std::make_unique<Scene>("Empty"));
        active = scenes.back().get();
    }
};

PerRun<ScenesState> scenesState;

std::vector<Object*> RootsIn(const std::vector<Scene*>& scenes)
{
    std::vector<Object*> roots;
    for (const Scene* scene : scenes)
        roots.insert(roots.end(), scene->Roots().begin(), scene->Roots().end());
    return roots;
}

/// Destroys all objects, including those that destruction handlers create.
void Empty(const std::vector<Scene*>& scenes)
{
    constexpr int kMostPasses = 100;
    // Handlers may add roots, so they are gathered afresh for each pass; 100 passes may run, and a
    // 101st trips the assertion.
    for (int pass = 0; !RootsIn(scenes).empty(); ++pass) {
        assert(pass < kMostPasses && "endless teardown: destroyed objects keep creating new ones");
        Lifecycle::DestroyNow(RootsIn(scenes));
    }
    Lifecycle::Purge();
}

void DropNext()
{
    // The slot is cleared before the teardown, and the local pointer keeps the scene alive until
    // its objects are gone.
    if (const auto next = std::exchange(scenesState->next, nullptr))
        Empty({next.get()});
}

} // namespace

Object& Scene::NewObject(std::string objectName, Object* parent)
{
    auto& object = *new Object(std::move(objectName), this);
    if (parent)
        parent->Adopt(object);
    else
        roots.push_back(&object);
    // A root starts active; a child starts with the effective state of its parent.
    object.active = !parent || parent->active;
    return object;
}

std::shared_ptr<SceneLoad> Scenes::Load(std::string name, SceneMode mode)
{
    auto load = std::make_shared<SceneLoad>();
    load->name = std::move(name);
    load->mode = mode;
    scenesState->loads.push_back(load);
    return load;
}

void Scenes::Unload(Scene& scene) { scenesState->leaving.emplace_back(scene); }

bool Scenes::IsChanging() { return !scenesState->loads.empty() || !scenesState->leaving.empty(); }

Scene& Scenes::Active() { return *scenesState->active; }

std::vector<Scene*> Scenes::All()
{
    std::vector<Scene*> all;
    for (const auto& scene : scenesState->scenes)
        all.push_back(scene.get());
    return all;
}

void Scenes::Keep(Object& root)
{
    if (IsKept(root))
        return;
    Scene& kept = *scenesState->scenes.front();
    root.SetParent(nullptr);
    // Must run before SetSceneOfAll, while root.scene still names the scene being left.
    std::erase(root.scene->roots, &root);
    kept.roots.push_back(&root);
    root.SetSceneOfAll(&kept);
    root.MarkTreeChanged();
}

bool Scenes::IsKept(const Object& object) { return object.scene == scenesState->scenes.front().get(); }

Event<Scene&>& Scenes::OnLoaded() { return scenesState->onLoaded; }
Event<Scene&>& Scenes::OnLeaving() { return scenesState->onLeaving; }
Event<Scene&>& Scenes::OnActiveChanged() { return scenesState->onActiveChanged; }

void Scenes::Step()
{
    const auto leave = [](Scene& scene) {
        scenesState->onLeaving(scene);
        scene.loaded = false;
        Empty({&scene});
        std::erase_if(scenesState->scenes, [&](const auto& s) { return s.get() == &scene; });
    };
    // Taking the whole list first leaves requests made by handlers for a later Step. Requests for
    // the active or the persistent scene are dropped.
    for (const Ref<Scene>& scene : std::exchange(scenesState->leaving, {}))
        if (scene && scene != scenesState->active && scene != scenesState->scenes.front().get())
            leave(*scene);

    if (scenesState->loads.empty())
        return;
    const std::shared_ptr<SceneLoad> load = scenesState->loads.front(); // one load at a time
    load->progress = 0.9f;
    if (load->held)
        return;
    if (!scenesState->next) { // the swap waits for the next frame, since it takes long enough by itself
        scenesState->next = std::make_unique<Scene>(load->name);
        // On success the load stays at the front, so a later Step finds `next` filled and does the
        // swap. On failure the load ends with progress 1 and the running scenes are untouched.
        if (ReadScene(*scenesState->next))
            return;
        DropNext();
        scenesState->loads.erase(scenesState->loads.begin());
        load->progress = 1;
        return;
    }
    auto scene = std::move(scenesState->next);
    scenesState->loads.erase(scenesState->loads.begin());

    if (load->mode == SceneMode::Single) {
        // `leave` erases from `scenes`, so the pointers are copied first, skipping the persistent
        // scene at index 0.
        std::vector<Scene*> old;
        for (size_t i = 1; i < scenesState->scenes.size(); ++i)
            old.push_back(scenesState->scenes[i].get());
        for (Scene* left : old)
            leave(*left);
    }
    Scene& arrived = *scenesState->scenes.emplace_back(std::move(scene));
    const bool becomesActive = load->mode == SceneMode::Single;
    if (becomesActive)
        scenesState->active = &arrived;
    // By now the scene is listed, and active if it replaces the others, so code that runs on
    // waking can find it.
    Lifecycle::Wake(arrived.Roots());
    load->progress = 1;
    if (becomesActive)
        scenesState->onActiveChanged(arrived);
    scenesState->onLoaded(arrived);
}

void UnloadScenesNow()
{
    scenesState->loads.clear();
    DropNext();
    for (Scene* scene : Scenes::All())
        Scenes::Unload(*scene); // Step spares the kept one
    // A fresh scene becomes active first, because Step would spare the old one for as long as it
    // is active.
    scenesState->active = scenesState->scenes.emplace_back(std::make_unique<Scene>("Empty")).get();
    Scenes::Step();
}

void Scenes::LeaveAll()
{
    DropNext();
    // The scenes themselves stay, so that destruction handlers still find an active scene.
    for (const auto& scene : scenesState->scenes)
        scene->loaded = false;
    std::vector<Scene*> scenes = All();
    std::ranges::reverse(scenes); // persistent objects are destroyed last
    Empty(scenes);
}

} // namespace engine
