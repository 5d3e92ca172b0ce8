#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// A balance that tips by the number of items in each pan, stacked ones included.
class ScienceScalesControllers final : public engine::Component {
public:
    /// The index of the pose shown; -1 before the first change.
    int LatestAnim() const { return latestAnim; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    struct ScaleAnimInfo {
        engine::Vec3 MainRot;
        engine::Vec3 LeftPos;
        engine::Vec3 RightPos;
        void Fields(engine::FieldVisitor& f);
    };

    void OnItemCountChangeAction(ItemBase& item);
    void UpdateScalesVisual(const ScaleAnimInfo& pose);

    engine::Ref<ItemsContainer> leftSideContainer;
    engine::Ref<ItemsContainer> rightSideContainer;
    std::vector<ScaleAnimInfo> animInfos; // from left-heavy to right-heavy
    float animDuration = 0;
    engine::Ref<engine::Object> balanceObj;
    engine::Ref<engine::Object> leftObj;
    engine::Ref<engine::Object> rightObj;

    int latestAnim = -1;
};

} // namespace VidorudIvode
