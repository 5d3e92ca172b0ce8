#pragma once

#include "engine/time/Tween.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/core/MonoSingleton.h"

#include <memory>

namespace VidorudIvode {

class ItemBaseSO;

/// Slides the picture of a newly found garment in from the top, for three seconds or until the next touch.
class NewStylingItemNotification final : public MonoSingleton<NewStylingItemNotification> {
public:
    static void ShowNotification(ItemBaseSO& item, const std::string& avatarID);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    void SlideIn(std::shared_ptr<engine::Sprite> itemIcon);
    void SlideOut();
    engine::Tween SlideTo(engine::Vec2 position);

    engine::Ref<engine::UiRect> notificationRect; // laid out where it is shown
    engine::Ref<engine::UiImage> icon;
    float animationDuration = 0.4f;

    std::shared_ptr<engine::Sprite> picture;
    bool isShowing = false;
    float timer = 0;
    engine::Vec2 hiddenPosition;
    engine::Vec2 shownPosition;
    int slideTweenId = -1;
};

} // namespace VidorudIvode
