#pragma once

#include "engine/render/Camera.h"
#include "engine/ui/UiRect.h"
#include "game/core/MonoSingleton.h"
#include "game/hints/NewTagIndicator.h"

#include <vector>

namespace VidorudIvode {

/// Assigns an edge arrow to each off-screen tag, as long as the pool has free ones.
class NewTagIndicatorManager final : public MonoSingleton<NewTagIndicatorManager> {
public:
    void RegisterTag(NewTagDisplay& tag);
    void UnregisterTag(NewTagDisplay& tag);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    void AssignArrows();
    NewTagIndicator* ArrowOf(const NewTagDisplay& tag) const;
    NewTagIndicator* TakeFreeArrow() const;
    float HeightFor(float screenY, const std::vector<float>& used) const;
    static void ReturnToPool(NewTagIndicator* arrow);

    engine::Ref<NewTagIndicator> indicatorPrefab;
    engine::Ref<engine::Object> indicatorParent;
    engine::Ref<engine::UiRect> canvasRectTransform;
    float screenEdgeOffset = 50; // margin at the top and bottom, in pixels of the canvas
    float updateInterval = 0.1f;
    float minYSpacing = 30; // also in pixels of the canvas
    int poolSize = 3;
    engine::Ref<engine::Camera> mainCamera;

    std::vector<engine::Ref<NewTagDisplay>> activeTags;
    std::vector<engine::Ref<NewTagIndicator>> indicatorPool;
    double lastUpdateTime = 0;
};

} // namespace VidorudIvode
