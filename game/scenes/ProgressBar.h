#pragma once

#include "engine/core/Event.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiText.h"

namespace VidorudIvode {

/// A fill image with a percentage label.
class ProgressBar final : public engine::Component {
public:
    float Value() const { return value; }
    void SetValue(float newValue) { value = newValue; }

    engine::Event<float> OnChange; // every frame until it is full, with the percentage
    engine::Event<> OnDone;        // once, in the frame after it is full

    void Refresh();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override { Refresh(); }

private:
    engine::Ref<engine::UiImage> fillImage;
    engine::Ref<engine::UiText> fillText;
    float value = 0;
    bool isDone = false;
};

} // namespace VidorudIvode
