#include "engine/render/Register.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/RoundMask.h"
#include "engine/render/SortingGroup.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"

namespace engine {

namespace {

/// Placeholder for a missing template: an object that shows the missing-sprite pattern.
struct MissingThing {
    MissingThing()
    {
        // Parse returns a variant, and `std::get` throws if it does not hold a Document.
        const auto square = Document::Parse(R"({"name": "Missing", "components": {"SpriteRenderer": {}}})");
        thing.Read(std::get<Document>(square).Root(), {});
        thing.Get<SpriteRenderer>()->SetSprite(static_cast<Sprite*>(Assets::StandInFor(typeid(Sprite))));
    }
    Template thing;
};
PerRun<MissingThing> missingThing;

} // namespace

void RegisterRender(Types& types)
{
    types.AddBase<Renderer>();
    types.Add<Camera>().SetOrder(-1000); // early: other components use the main camera in Created
    types.Add<Material>();
    types.Add<RoundMask>();
    types.Add<SortingGroup>();
    types.Add<SpriteMask>();
    types.Add<SpriteRenderer>();
    Sprite::AddKinds();
    // Passed as a function, so `missingThing` is first touched when that function is called, not
    // while the types are still being added.
    Assets::AddStandIn(typeid(Template), []() -> Asset* { return &missingThing->thing; });
}

} // namespace engine
