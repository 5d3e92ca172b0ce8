#pragma once

#include "engine/core/Vec.h"

#include <string>

namespace engine {
class FieldVisitor;
}

namespace VidorudIvode {

/// What is remembered of an item: a file of its own, named after its id.
struct SavableItemData {
    std::string id;
    std::string prefabName;
    engine::Vec3 position; // in the world, or in what it lies in
    bool isInsideOtherObject = false;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
