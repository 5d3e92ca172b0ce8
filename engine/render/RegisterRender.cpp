#include "engine/render/RegisterRender.h"

#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Types.h"

namespace engine {

void RegisterRender(Types& types)
{
    types.Add<Camera>();
    types.Add<SpriteRenderer>();
    Sprite::AddKinds();
}

} // namespace engine
