/*
 * Declares a countdown that StartTimer arms and Update advances until the caller's action is due.
 */
#pragma once

#include "engine/text/Text.h"

#include <functional>

namespace VidorudIvode::VideoRecording {

/// The countdown before a recording: "3", "2", "1", "ACTION!", one second each.
class TimeCounter final : public engine::Component {
public:
    void StartTimer(std::function<void()> onTimerEnd);

    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    void Show(std::string text);

    engine::Ref<engine::Text> timeText;

    std::function<void()> onTimerEndAction;
    bool isTimerRunning = false;
    float timer = 0;
    // The last count seen by Update, so that each number is animated once, not in every frame.
    int lastIntTimer = 0;
};

} // namespace VidorudIvode::VideoRecording
