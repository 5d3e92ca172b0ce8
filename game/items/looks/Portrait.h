#pragma once

#include "engine/core/Rect.h"
#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"

#include <memory>
#include <vector>

namespace engine {
class Texture;
}

namespace VidorudIvode {

/// Takes a picture of some objects alone, in full light, whatever stands around them. They are out
/// of their place for as long as it lives: within one call.
class Portrait {
public:
    /// On a layer that nothing else is on.
    explicit Portrait(int layer) : layer(layer) {}
    ~Portrait();
    Portrait(const Portrait&) = delete;
    Portrait& operator=(const Portrait&) = delete;

    void Add(engine::Object& object); // without those below it
    /// Shows that part of the world, and more where the picture has another shape.
    std::shared_ptr<engine::Texture> Take(const engine::Rect& view, int width, int height) const;

private:
    struct Sitter {
        engine::Ref<engine::Object> object;
        int layer;
    };
    int layer;
    std::vector<Sitter> sitters;
};

} // namespace VidorudIvode
