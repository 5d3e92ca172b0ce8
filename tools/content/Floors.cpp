#include "tools/content/Floors.h"

#include "engine/scene/Scenes.h"
#include "game/placement/floor/GridGround.h"
#include "tools/content/Trees.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace content {

using VidorudIvode::GridGround;

void BakeFloor(const engine::Scene& scene, const std::string& source, std::vector<Product>& products)
{
    for (const engine::Object* root : scene.Roots())
        if (auto* grid = root->GetInChildren<GridGround>(true); grid && grid->GetObject().IsActiveItself()) {
            const auto asset = std::get<engine::Document>(engine::Document::Parse(
                fmt::format(R"({{"type": "BakedGridAsset", "gridDataBytes": [{}]}})", fmt::join(grid->Bake(), ", "))));
            products.push_back(
                {"resources", GridGround::BakedPath(scene.Name()), "data", BuildData(asset.Root()).Bytes(), source});
        }
}

} // namespace content
