/*
 * Registers Renderer as a base type, then the camera, material, sorting and sprite types, and last
 * lets Sprite add its own kinds.
 */
#include "engine/render/RegisterRender.h"

#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/SortingGroup.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Types.h"

namespace engine {

void RegisterRender(Types& types)
{
    types.AddBase<Renderer>();
    types.Add<Camera>();
    types.Add<Material>();
    types.Add<SortingGroup>();
    types.Add<SpriteMask>();
    types.Add<SpriteRenderer>();
    Sprite::AddKinds();
}

} // namespace engine
