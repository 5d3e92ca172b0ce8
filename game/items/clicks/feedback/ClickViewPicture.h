#pragma once

#include "engine/core/Vec.h"
#include "game/items/clicks/ClickActionBase.h"

#include <optional>

namespace VidorudIvode {

/// A tap opens a large view of a picture. The view closes by its own controls.
class ClickViewPicture : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    void CancelClickAction() override;
    void ExecuteClickAction() override;

private:
    engine::Ref<engine::Object> viewCanvas; // inactive until the tap
    engine::Ref<engine::Object> visualObj;  // the part of it that scales in
    float scaleDuration = 0;

    std::optional<engine::Vec3> originalScale;
    int scaleTweenId = -1;
};

} // namespace VidorudIvode
