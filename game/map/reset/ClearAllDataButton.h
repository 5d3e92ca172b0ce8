#pragma once

#include "engine/ui/Control.h"

namespace VidorudIvode {

// Buttons for a full reset.

/// Deletes the records and settings, so that the town is as before the first launch.
class ClearAllDataButton final : public engine::Component {
public:
    static void ClearAllData();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    engine::Ref<engine::Button> btnClear;
};

/// Opens the confirmation popup for the full reset.
class ClearDataPopup final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    void OpenClearDataPopup() { popup->SetActive(true); }

    engine::Ref<engine::Button> btnClearData;
    engine::Ref<engine::Object> popup;
};

} // namespace VidorudIvode
