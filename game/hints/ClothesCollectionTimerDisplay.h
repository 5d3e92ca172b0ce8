#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Text.h"
#include "engine/time/Routine.h"

namespace VidorudIvode {

class ClothesCollectionSettings;

/// The town map's countdown to the next clothes collection. It flickers on like a neon sign.
class ClothesCollectionTimerDisplay final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    engine::Routine Introduce();
    void SetAlpha(float alpha) const;

    engine::Ref<ClothesCollectionSettings> collectionSettings;
    engine::Ref<engine::Text> timerText; // inactive until its introduction
    float updateInterval = 1;            // seconds

    double nextUpdateTime = 0;
};

} // namespace VidorudIvode
