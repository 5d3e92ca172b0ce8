#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/rewards/ShootData.h"

#include <vector>

namespace engine {
class SplineFollower;
}

namespace RewardsStation {

ENGINE_ENUM(MeterState, None = -1, NoGift, SimpleGift, GoldenShot)

/// The running arrow, the golden zone and the shoot button. Positions are fractions of the meter's path.
class RewardsMeter final : public engine::Component {
public:
    static constexpr float GOLDEN_SHOT_MIN_COF = 0.1f;
    static constexpr float GOLDEN_SHOT_MAX_COF = 0.947f;
    static constexpr const char* GOLDEN_SHOT_SAVE_KEY = "rewards_golden_shot_cof"; // -1: no zone

    /// The stretch of the meter that belongs to a platform.
    struct MeterData {
        PlatformType platform = PlatformType::Green;
        float meterStartValue = 0;
        float meterEndValue = 0;

        bool DoesContainValue(float value) const { return meterStartValue <= value && value <= meterEndValue; }
        float GetRangeCof(float value) const;
        void Fields(engine::FieldVisitor& f);
    };

    void UpdateState(MeterState state);
    void PauseArrow();
    void MoveArrow();
    void ResetArrow();
    /// The first stretch that holds the position; null if none does.
    const MeterData* GetHitMeterData(float value) const;
    /// The centre of the golden zone.
    const ShootData& GoldenShotData() const { return goldenShotData; }
    /// Raised in every state.
    engine::Event<const ShootData&> OnShootButtonClicked;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    struct ButtonData {
        MeterState State = MeterState::None;
        engine::Ref<engine::Object> VisualGO;

        void Fields(engine::FieldVisitor& f);
    };

    void SetupGoldenShot();
    void OnButtonClicked();

    float goldenShotErrorMargin = 0.06f;
    std::vector<MeterData> meterData;
    std::vector<ButtonData> buttonsData;
    engine::Ref<engine::SplineFollower> arrowSpline; // must loop
    engine::Ref<engine::SplineFollower> goldenShotSpline;
    engine::Ref<VidorudIvode::ClickHandler> clickHandler;

    MeterState currentState = MeterState::None;
    float goldenShotCof = -1;
    ShootData goldenShotData;
};

} // namespace RewardsStation
