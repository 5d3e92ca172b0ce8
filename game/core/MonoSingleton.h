#pragma once

#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace VidorudIvode {

/// A manager of which one lives at a time. A second one destroys its own object when it is
/// created. Managers that override Created or Destroyed call these first.
template <class T>
class MonoSingleton : public engine::Component {
public:
    static T* Instance() { return instance->Get(); }

    void Created() override
    {
        if (Instance() && Instance() != this)
            engine::Destroy(GetObject());
        else
            *instance = static_cast<T*>(this);
    }
    void Destroyed() override
    {
        if (Instance() == this) // a duplicate leaves the first one its place
            *instance = nullptr;
    }

private:
    static inline engine::PerRun<engine::Ref<T>> instance;
};

/// The same for managers that others may ask for before they are created: until then each question
/// looks for one in the loaded scenes.
template <class T>
class MonoSingletonLazy : public MonoSingleton<T> {
public:
    static T* Instance()
    {
        T* known = MonoSingleton<T>::Instance();
        return known ? known : Search();
    }

private:
    static T* Search()
    {
        for (engine::Scene* scene : engine::Scenes::All())
            for (engine::Object* root : scene->Roots())
                if (T* found = root->GetInChildren<T>())
                    return found;
        return nullptr;
    }
};

} // namespace VidorudIvode
