#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace VidorudIvode {

class AnimationsController;
class ClickActionStateChanger;
class MoonlitManorMusicBook;

/// The organ and the ghost who plays it. Its clip follows the page that was open when it was switched on.
class MoonlitManorPipeOrgan final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnStateChanged(int state, bool playerClicked);
    void StartPlaying();

    engine::Ref<ClickActionStateChanger> organStateChanger;
    engine::Ref<MoonlitManorMusicBook> musicBook;
    engine::Ref<AnimationsController> ghostAnimationsController;
    std::string ghostIdleAnimation;
    std::string ghostActiveAnimation;
    engine::Ref<AnimationsController> organAnimationsController;
    std::string organPlayAnimation1;
    std::string organPlayAnimation2;
    std::string organPlayAnimation3;
};

} // namespace VidorudIvode
