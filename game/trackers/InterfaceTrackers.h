#pragma once

#include "game/trackers/AnalyticsTracker.h"

namespace engine {
class Button;
}

namespace VidorudIvode {

/// Counts the openings of the town's newspaper.
class AnalyticsNewspaper final : public AnalyticsTracker {
public:
    AnalyticsNewspaper() : AnalyticsTracker(Hook::FromCreation) {}
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void Subscribe() override;

    engine::Ref<engine::Button> button; // by default the one on this object
};

} // namespace VidorudIvode

namespace RuvuDiverAnalytics {

/// Counts the openings of the pose panel. It belongs on an object that is active only while the panel is open.
class AnalyticsAnimationsInterface final : public engine::Component {
public:
    void SwitchedOn() override;
};

/// Counts the visits to the dress-up screen.
class AnalyticsCharacterCustomization final : public engine::Component {
public:
    void Started() override;
};

} // namespace RuvuDiverAnalytics
