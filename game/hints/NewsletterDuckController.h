#pragma once

#include "engine/ui/Control.h"
#include "game/hints/HintAnimation.h"

namespace VidorudIvode {

/// Shows a hint on the newspaper button when an update has brought a new issue.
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
