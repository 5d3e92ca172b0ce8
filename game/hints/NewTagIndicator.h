#pragma once

#include "engine/input/Pointer.h"
#include "engine/reflection/Enum.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/map/IntroManager.h"

namespace engine {
class Camera;
}

namespace VidorudIvode {

class NewTagDisplay;

ENGINE_ENUM(TagIndicatorSide, Left = 0, Right = 1)

/// An arrow at the screen edge that points to an off-screen tag. Tapping it rotates the town to the tag.
class NewTagIndicator final : public engine::Component, public engine::PointerTarget {
public:
    void SetupIndicator(NewTagDisplay& tag, float screenY, TagIndicatorSide newSide, const engine::UiRect* canvas,
                        engine::Camera& camera);
    NewTagDisplay* AssociatedTag() const { return associatedTag.Get(); }

    void PointerClick(const engine::PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Update() override;

private:
    void OnIntroStateChanged(IntroState state);
    void PlaceArrow(const engine::UiRect* canvas);
    float AlphaAt(float pixelsBeyond) const;

    engine::Ref<engine::UiImage> indicatorImage;
    engine::Ref<engine::UiRect> rectTransform;
    engine::Ref<engine::CanvasGroup> wholeArrow;
    float fadeThresholdPixels = 150;
    float minAlpha = 0.2f; // with the tag right at the edge
    float maxAlpha = 1;    // with the tag far off-screen
    float xOffsetFromEdge = 20;
    engine::Ref<engine::Sprite> leftSprite;
    engine::Ref<engine::Sprite> rightSprite;
    float fadeDuration = 0.3f;
    float scrollDuration = 0.8f;
    float edgeOffsetNormalized = 0.15f; // where a tap brings the tag, as a fraction of the view's width

    engine::Ref<NewTagDisplay> associatedTag;
    engine::Ref<engine::Camera> mainCamera;
    TagIndicatorSide side = TagIndicatorSide::Left;
    float targetScreenY = 0;
    bool isActive = false;
    bool isIntroFadedOut = false;
    int fadeTweenId = -1;
};

} // namespace VidorudIvode
