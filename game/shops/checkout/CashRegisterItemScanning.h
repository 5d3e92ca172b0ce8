#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// The screen of the checkout, which shows what has just been scanned.
class CashRegisterItemScanning final : public engine::Component {
public:
    void ScanItem(ItemBase& item);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    enum class Screen { Default, Item, Error };

    void Show(Screen screen);

    engine::Ref<engine::Object> parent; // of the icon
    engine::Ref<engine::Object> itemIconPos;
    float autoDestroyScanVisual = 2; // seconds until the default screen returns
    float scanLightDuration = 0.2f;
    engine::Ref<engine::Object> defaultScreenRenderer;
    engine::Ref<engine::Object> itemScreenRenderer;
    engine::Ref<engine::Object> scannedItemLightRenderer;
    engine::Ref<engine::Object> errorScreenRenderer;

    engine::Ref<engine::Object> icon;
    int screenDelayTweenId = -1;
    int scanLightDelayTweenId = -1;
};

} // namespace VidorudIvode
