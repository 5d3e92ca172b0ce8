#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Component.h"

#include <string>

namespace engine {
class Text;
class UiImage;
} // namespace engine

namespace VidorudIvode {
class PulsateOnceEffect;
}

namespace RewardsStation {

/// The bar on the cannon: the shots left, or the wait for the next gift.
class RewardsTimerBar final : public engine::Component {
public:
    static constexpr const char* SHOTS_LEFT_LABEL = "Shots Left: ";

    /// The bar fills as the time left runs down. Both in seconds.
    void ShowTimer(double displayTime, float fullDuration);
    void ShowNoInternetText() { Show("No Internet", 0); }
    void ShowGiftsLeft(int count) { Show(SHOTS_LEFT_LABEL + std::to_string(count), 1); }
    /// A running pulse is not restarted.
    void Pulsate();

    void Fields(engine::FieldVisitor& f) override;

private:
    void Show(std::string text, float progress);

    engine::Color startColor;
    engine::Color midColor;
    engine::Color endColor;
    engine::Ref<engine::UiImage> barImage;
    engine::Ref<engine::UiImage> highlightImage; // a shine, narrower than the bar
    engine::Ref<engine::Text> timerText;
    engine::Ref<VidorudIvode::PulsateOnceEffect> timerPulsateEffect;
};

} // namespace RewardsStation
