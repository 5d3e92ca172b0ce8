#pragma once

#include "engine/ui/Control.h"
#include "game/hints/HintAnimation.h"

namespace VidorudIvode {

/// Marks the button of the town's newspaper when an update has brought a new one.
class NewsletterDuckController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnButtonTapped();

    engine::Ref<HintAnimation> hintAnimation;
    engine::Ref<engine::Object> newsletterPopup;
    engine::Ref<engine::Button> btn;
};

} // namespace VidorudIvode
