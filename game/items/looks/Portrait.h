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

/// Renders chosen objects in isolation, fully lit. They are moved to another layer until the Portrait is destroyed, so
/// use it as a local variable.
class Portrait {
public:
    /// `layer` must be otherwise unused.
    explicit Portrait(int layer) : layer(layer) {}
    ~Portrait();
    Portrait(const Portrait&) = delete;
    Portrait& operator=(const Portrait&) = delete;

    void Add(engine::Object& object); // children are not included
    /// Renders `view`, extended as needed to match the aspect ratio of the texture.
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
