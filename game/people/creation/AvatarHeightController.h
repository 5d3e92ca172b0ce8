#pragma once

#include "engine/skeleton/Forward.h"
#include "engine/skeleton/Tracks.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/AvatarEnums.h"
#include "game/people/creation/Forward.h"
#include "game/people/outfits/Forward.h"

#include <string_view>
#include <vector>

namespace VidorudIvode {

/// The slider of the dress-up screen. One value sets height and age; higher is smaller. It owns one
/// outfit handler for each age, of which one is shown.
class AvatarHeightController final : public MonoSingleton<AvatarHeightController> {
public:
    static constexpr float MAX_ADULT_ALPHA_VALUE = 1;
    static constexpr float MAX_ADULT_SLIDER_VALUE = 1.1f;
    static constexpr float TODDLER_SLIDER_VALUE = 1.5f;
    static constexpr float BABY_SLIDER_VALUE = 2;
    static constexpr std::string_view HEIGHT_ALPHA_ANIMATION_NAME = "05miscellaneous/height/height";
    static constexpr std::string_view TALLEST_ANIMATION_NAME = "05miscellaneous/height/tallest";

    /// The one way to give a skeleton a height. Pass the returned entry to the next call. A toddler's or
    /// baby's value changes nothing, and gives null.
    static engine::Tracks::Entry SetHeight(engine::Skeleton* skeleton, float alpha,
                                           engine::Tracks::Entry heightTrackEntry, float updateDelta);
    static float GetClampedAdultHeight(float value);

    float HeightValue() const;
    /// As if the player had moved the slider: it snaps, and may switch the age.
    void SetHeightValue(float value);
    /// Only for adults.
    void SetRandomHeight();
    /// The weight of the height pose.
    float AlphaValue() const;

    AttachmentsHandler& GetAttachmentsHandler() const { return *attachmentsHandler; }
    AttachmentsHandler* PreviousAttachmentsHandler() const { return previousAttachmentsHandler.Get(); }
    AvatarAgeCategory CurrentAgeCategory() const { return avatarAgeCategory; }

    engine::Event<AttachmentsHandler&, AvatarAgeCategory> OnAttachmentHandlerSwap;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    struct AvatarHeightData {
        engine::Ref<AttachmentsHandler> attachmentsHandler;
        float sliderSnapStep = 0; // the highest slider value of this age
        AvatarAgeCategory avatarType = AvatarAgeCategory::Adult;

        void Fields(engine::FieldVisitor& f);
    };

    void OnSliderValueChanged(float value);
    void SwitchAge(float value);
    void ToggleHeightSlider();
    void OnClick();

    engine::Ref<engine::Slider> slider;
    engine::Ref<engine::Skeleton> skeletonAnimation; // the adult's
    engine::Ref<AvatarHeightSavableComponent> avatarHeightSavableComponent;
    engine::Ref<engine::Button> btnHeightSlider;
    engine::Ref<engine::UiRect> sliderHandle;
    std::vector<AvatarHeightData> avatarsHandlers; // by ascending snap step
    engine::Ref<AttachmentsHandler> attachmentsHandler;

    engine::Ref<AttachmentsHandler> previousAttachmentsHandler;
    engine::Tracks::Entry heightTrackEntry;
    bool isHeightSliderActive = true;
    int moveTween = -1;
    float randomHeightValue = -1; // a height that the player did not choose
    AvatarAgeCategory avatarAgeCategory = AvatarAgeCategory::Adult;
};

} // namespace VidorudIvode
