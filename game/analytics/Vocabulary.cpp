#include "game/analytics/Vocabulary.h"

#include "engine/scene/Scenes.h"
#include "game/core/GlimmosAreas.h"

namespace RuvuDiverAnalytics {

std::string Categories::Category::ToString() const
{
    if (value != AREA_NAME_STRING)
        return value;
    using VidorudIvode::SceneNames;
    const auto scene = engine::FromName<SceneNames>(engine::Scenes::Active().Name());
    return VidorudIvode::GlimmosAreas::GetAreaName(scene.value_or(SceneNames::_Start));
}

std::string SubCategories::SubCategory::ToString() const
{
    return value == SUB_AREA_STRING ? engine::Scenes::Active().Name() : value;
}

} // namespace RuvuDiverAnalytics
