#pragma once

#include "engine/core/Log.h"

#include <algorithm>
#include <list>
#include <typeinfo>

namespace VidorudIvode {

/// A first-in, first-out pool of plain objects. It owns them all, and hands a freed one out again as it was left.
template <class T>
class ClassPooler {
public:
    /// The reference is valid for as long as the pool.
    T& GetClass()
    {
        if (notUsedClasses.empty())
            return usedClasses.emplace_back();
        usedClasses.splice(usedClasses.end(), notUsedClasses, notUsedClasses.begin());
        return usedClasses.back();
    }
    void MakeClassFree(const T& object)
    {
        const auto used = std::ranges::find_if(usedClasses, [&](const T& each) { return &each == &object; });
        if (used != usedClasses.end())
            notUsedClasses.splice(notUsedClasses.end(), usedClasses, used);
        else
            engine::LogInfo("Cannot make the class free because the used classes list does not contain this class: {}",
                            typeid(T).name());
    }
    void MakeAllObjectsFree() { notUsedClasses.splice(notUsedClasses.end(), usedClasses); }

    const std::list<T>& UsedClasses() const { return usedClasses; }

private:
    std::list<T> notUsedClasses;
    std::list<T> usedClasses;
};

} // namespace VidorudIvode
