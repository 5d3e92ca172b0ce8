#pragma once

#include "engine/reflection/Records.h"
#include "engine/scene/Object.h"

#include <utility>
#include <vector>

namespace engine {

/// Deep-copies an object without calling any hook. References into the copied tree are redirected
/// to the copy; all others are kept.
class ObjectCopier final : public ReferenceMap {
public:
    Object& Run(const Object& original, Scene* scene, Object* parent);
    Referable* Copied(Referable* original) override;

private:
    Object& CopyTree(const Object& original, Scene* scene);
    void Number(const Referable& original, Referable& copy);

    uint32_t stamp = 0;
    std::vector<Referable*> copies;
    std::vector<std::pair<Component*, Component*>> components;
};

} // namespace engine
