#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/Component.h"
#include "game/seasons/SeasonalEventSO.h"

namespace VidorudIvode {

/// The picture's version for the season, named like "Lake.Winter"; null if it has none.
engine::Sprite* PictureIn(SeasonalEvent season, const engine::Sprite& picture);

/// Shows the season on an image that outlives the scenes, such as the loading screen's. Pictures within a scene need
/// no component: SeasonalDecorationsController changes them all.
class SeasonalImage final : public engine::Component {
public:
    void Started() override;

private:
    void ShowSeason();
};

} // namespace VidorudIvode
