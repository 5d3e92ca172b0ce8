/*
 * Pictures a chosen set of objects by putting them alone on one layer and rendering just that
 * layer with a temporary camera. Add must come before Take; the destructor puts back the layers
 * and light that Add changed.
 */
#include "game/items/looks/Portrait.h"

#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "game/lights/LitColorBase.h"

#include <algorithm>

using engine::Object;
using LightsSystem::LitColorBase;

namespace VidorudIvode {

void Portrait::Add(Object& object)
{
    // Recorded before SetLayer, as the destructor needs the former layer. Add an object once: a
    // second entry would record the portrait layer.
    sitters.push_back({object, object.Layer()});
    object.SetLayer(layer);
    if (auto* lit = object.Get<LitColorBase>())
        lit->OverrideLight(1);
}

Portrait::~Portrait()
{
    for (const Sitter& sitter : sitters) {
        sitter.object->SetLayer(sitter.layer);
        if (auto* lit = sitter.object->Get<LitColorBase>())
            lit->RemoveOverrideLight();
    }
}

std::shared_ptr<engine::Texture> Portrait::Take(const engine::Rect& view, int width, int height) const
{
    Object& object = engine::NewObject("PortraitCamera");
    object.SetActive(false); // so that it does not become the main camera
    object.GetTransform().SetPosition(view.Center());
    auto& camera = object.Add<engine::Camera>();
    const float aspect = static_cast<float>(width) / static_cast<float>(height);
    // A view 4 wide and 1 high in a 200 by 100 texture has aspect 2, so size = max(1, 4 / 2) / 2 =
    // 1.
    camera.SetSize(std::max(view.Height(), view.Width() / aspect) / 2);
    camera.layerMask = 1u << layer;
    camera.background = engine::kClear;
    auto picture = camera.Render(width, height);
    engine::DestroyNow(object);
    return picture;
}

} // namespace VidorudIvode
