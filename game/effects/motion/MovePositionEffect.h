#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Each tap moves an object to the next of several positions.
class MovePositionEffect final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnClick();
    void PlayMoveSound();

    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<engine::Object> objectToMove;
    std::vector<engine::Ref<engine::Object>> movePositions;
    float moveDuration = 1;
    std::vector<SoundSystem::AudioClipName> audioClips; // one per position
    size_t currentPositionIndex = 0;
    int moveTweenId = -1;
    std::string audioSourceId; // sound of the last move
};

} // namespace VidorudIvode
