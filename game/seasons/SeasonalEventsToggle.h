#pragma once

#include "engine/scene/Component.h"
#include "game/seasons/SeasonalEventSO.h"

namespace VidorudIvode {

class SettingsToggle;

/// The decorations switch in the settings. It is offered only while its event is on.
class SeasonalEventsToggle final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnToggleChanged(bool on);

    engine::Ref<SettingsToggle> toggle;
    SeasonalEvent seasonalEvent = SeasonalEvent::None;
    engine::Ref<engine::Object> toggleParent;
};

} // namespace VidorudIvode
