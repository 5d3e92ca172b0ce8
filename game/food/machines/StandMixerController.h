#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/sound/Sounds.h"

#include <vector>

namespace VidorudIvode {

class ItemResourceSO;
class ShakeEffect;

/// Combines what lies in its bowl by the recipes. Food that fits none becomes the first product for its resource.
class StandMixerController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void SwitchedOff() override;

private:
    struct Product {
        engine::Ref<ItemResourceSO> resource; // none: any
        engine::Ref<ItemDraggable> item;

        void Fields(engine::FieldVisitor& f);
    };

    void OnPress();
    void Mix();
    bool CombineTwo();
    void MixLeftovers();
    void PutSourcesBeside();

    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ItemsContainer> bowl;
    engine::Ref<ShakeEffect> shakeEffect;
    float mixingDuration = 2;
    std::vector<Product> products;

    int mixingTweenId = -1;
    SoundSystem::LoopingSound workingSound;
};

} // namespace VidorudIvode
