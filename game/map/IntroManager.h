#pragma once

#include "engine/reflection/Enum.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Timeline.h"
#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// What the map scene shows: the title screen, the playable town, or the transition between them.
ENGINE_ENUM(IntroState, Intro = 0, Map = 1, Transition = 2)

/// Switches between the title screen and the town. The scene starts on the title only once per run.
class IntroManager final : public MonoSingleton<IntroManager> {
public:
    IntroState State() const { return state; }
    engine::Event<IntroState> OnIntroStateChanged;

    void StartSequenceToMap();
    void StartSequenceToIntro();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void SetState(IntroState newState);
    void Show(float time);
    engine::Routine PlayBackwards();
    void ChangeStateAfterSequence(IntroState target);

    float speed = 2; // timeline speed, in both directions
    engine::Ref<engine::Timeline> timeline;
    engine::Ref<engine::CanvasGroup> introCanvasGroup;
    engine::Ref<engine::CanvasGroup> mapCanvasGroup;

    IntroState state = IntroState::Intro;
    float timelineFullDuration = 0;
    float sequenceAdjustedDuration = 0;
    int sequenceTweenId = -1;
    engine::RoutineId reverseCoroutine = 0;
};

} // namespace VidorudIvode
