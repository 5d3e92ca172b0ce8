#pragma once

#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace VidorudIvode {

/// Base of singleton components. A second instance destroys its own object when it is created. Overrides of Created or
/// Destroyed must call the base first.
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
        if (Instance() == this) // a duplicate must not clear the instance
            *instance = nullptr;
    }

private:
    static inline engine::PerRun<engine::Ref<T>> instance;
};

/// A singleton that can be used before its Created has run: until then, Instance searches the loaded scenes on every
/// call.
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
