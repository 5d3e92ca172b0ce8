/*
 * Drives the register's display: a default screen, the picture of a scanned item or an error, plus
 * a light that flashes for each scan. ScanItem switches the screen at once and leaves two delayed
 * calls behind, one that brings back the default screen and one that puts out the light. A new
 * scan restarts both delays, so the latest item sets the timing.
 */
#include "game/shops/checkout/CashRegisterItemScanning.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/sound/Sounds.h"

#include <utility>

using engine::Tween;

namespace VidorudIvode {

namespace {

constexpr int kIconSize = 64;

} // namespace

void CashRegisterItemScanning::Fields(engine::FieldVisitor& f)
{
    f("parent", parent);
    f("itemIconPos", itemIconPos);
    f("autoDestroyScanVisual", autoDestroyScanVisual);
    f("scanLightDuration", scanLightDuration);
    f("defaultScreenRenderer", defaultScreenRenderer);
    f("itemScreenRenderer", itemScreenRenderer);
    f("scannedItemLightRenderer", scannedItemLightRenderer);
    f("errorScreenRenderer", errorScreenRenderer);
}

void CashRegisterItemScanning::Created()
{
    Show(Screen::Default);
    scannedItemLightRenderer->SetActive(false);
}

void CashRegisterItemScanning::Show(Screen screen)
{
    // The icon is a copy made for one scan, so each change of screen destroys it and clears the
    // reference.
    if (icon)
        engine::Destroy(*std::exchange(icon, nullptr));
    defaultScreenRenderer->SetActive(screen == Screen::Default);
    // Screen::Error keeps the item screen active too, and adds the error picture to it.
    itemScreenRenderer->SetActive(screen != Screen::Default);
    errorScreenRenderer->SetActive(screen == Screen::Error);
}

void CashRegisterItemScanning::ScanItem(ItemBase& item)
{
    ItemSpriteRenderersOriginal* visuals = item.As<ItemDraggable>() ? item.GetItemSpriteRenderers() : nullptr;
    const bool hasVisuals = visuals && (visuals->HasVisuals() || visuals->SkeletonAnimation());
    Show(hasVisuals ? Screen::Item : Screen::Error);
    // Must come after Show, which would destroy the new icon at once.
    if (hasVisuals)
        icon = visuals->GetSpriteRendererCopy(itemIconPos->GetTransform().Position().XY(), parent.Get(), kIconSize)
                   .GetObject();
    // With a delay of 2 seconds, a scan made 1.5 seconds after the last one would otherwise lose
    // its picture after 0.5 seconds.
    Tween::Cancel(screenDelayTweenId);
    screenDelayTweenId = Tween::Call(*this, autoDestroyScanVisual, [this] { Show(Screen::Default); });

    scannedItemLightRenderer->SetActive(true);
    Tween::Cancel(scanLightDelayTweenId);
    scanLightDelayTweenId =
        Tween::Call(*this, scanLightDuration, [this] { scannedItemLightRenderer->SetActive(false); });
    SoundSystem::PlayAt(SoundSystem::AudioClipName::SFX_CashRegisterBeep, *this);
}

} // namespace VidorudIvode
