#pragma once

#include "engine/reflection/Fields.h"
#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// Puts places back as they were at first.
class ResetDataController final : public MonoSingleton<ResetDataController> {
public:
    /// Asks the player whether he means it.
    bool IsPopupActive() const
    {
        return (popupResetAllData && popupResetAllData->IsActive()) ||
               (popupResetAreaData && popupResetAreaData->IsActive());
    }

    void Fields(engine::FieldVisitor& f) override
    {
        f("popupResetAllData", popupResetAllData);
        f("popupResetAreaData", popupResetAreaData);
    }

private:
    engine::Ref<engine::Object> popupResetAllData;
    engine::Ref<engine::Object> popupResetAreaData;
};

} // namespace VidorudIvode
