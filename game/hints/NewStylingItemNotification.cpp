/*
 * Slides a notice with an item's icon into view, keeps it for a few seconds or until a press, and
 * slides it out again. ShowNotification fetches the icon and hands it to the single instance,
 * whose Update counts down. Both directions share one tween id, so a new slide replaces the one in
 * progress.
 */
#include "game/hints/NewStylingItemNotification.h"

#include "engine/core/Log.h"
#include "engine/input/Touches.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/core/names/AudioClipName.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/sound/Sounds.h"

using engine::Tween;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float kShownSeconds = 3;

} // namespace

void NewStylingItemNotification::Fields(engine::FieldVisitor& f)
{
    f("notificationRect", notificationRect);
    f("icon", icon);
    f("animationDuration", animationDuration);
    f.Shown("isShowing", isShowing);
}

void NewStylingItemNotification::Created()
{
    MonoSingleton::Created();
    shownPosition = notificationRect->Position();
    // The hidden place is one full height away: a notice 120 high that rests at y 0 hides at y
    // 120.
    hiddenPosition = shownPosition + Vec2(0, notificationRect->Size().y);
    notificationRect->SetPosition(hiddenPosition);
    notificationRect->GetObject().SetActive(false);
    SetFrames(false);
}

void NewStylingItemNotification::ShowNotification(ItemBaseSO& item, const std::string& avatarID)
{
    if (!Instance())
        return engine::LogError("NewStylingItemNotification instance is null.");
    std::shared_ptr<engine::Sprite> itemIcon = item.GetStylingItemIcon(avatarID, nullptr);
    // Without an icon nothing is shown and no sound plays.
    if (!itemIcon)
        return engine::LogError("Failed to get icon for item: {}", item.Name());
    engine::LogInfo("Showing notification for item: {}", item.Name());
    Instance()->SlideIn(std::move(itemIcon));
    SoundSystem::PlayEverywhere(SoundSystem::AudioClipName::UI_CollectionAddPopUp);
}

void NewStylingItemNotification::Update()
{
    // The countdown starts with the slide in, so the 3 seconds include that animation.
    timer -= engine::Time::Delta();
    if (timer <= 0 || engine::Touches::PrimaryPress())
        SlideOut();
}

void NewStylingItemNotification::SlideIn(std::shared_ptr<engine::Sprite> itemIcon)
{
    // The image gets a raw pointer, so picture keeps the sprite alive. Setting the new sprite
    // before replacing picture means the image does not point to a released one in between.
    icon->SetSprite(itemIcon.get());
    picture = std::move(itemIcon);
    timer = kShownSeconds;
    isShowing = true;
    SetFrames(true);
    notificationRect->GetObject().SetActive(true);
    // A notice that arrives while another is up starts from the hidden place again, with the full
    // time.
    notificationRect->SetPosition(hiddenPosition);
    SlideTo(shownPosition).Ease(engine::Ease::OutCubic);
}

void NewStylingItemNotification::SlideOut()
{
    isShowing = false;
    SetFrames(false);
    // The object stays active until the slide ends, or the notice would vanish at once.
    SlideTo(hiddenPosition).Ease(engine::Ease::InCubic).OnComplete([this] {
        notificationRect->GetObject().SetActive(false);
    });
}

Tween NewStylingItemNotification::SlideTo(Vec2 position)
{
    Tween::Cancel(slideTweenId); // or an earlier slide out would hide the new notice
    // Starts from the present position, so a press during the slide in turns the notice back
    // without a jump.
    const Tween slide = Tween::Value(*this, notificationRect->Position(), position, animationDuration,
                                     [this](Vec2 at) { notificationRect->SetPosition(at); });
    slideTweenId = slide;
    return slide;
}

} // namespace VidorudIvode
