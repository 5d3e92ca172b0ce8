/*
 * Runs a tray's clearing trip as a chain of callbacks: click, end of the click animation, way out,
 * clearing, wait, way back. hasSequenceStarted blocks further clicks until the way back begins; a
 * click after that starts the next run while the tray is still moving. At the far end items of the
 * listed types are destroyed, and the draggable things they directly carry are put back through
 * the placement first.
 */
#include "game/food/machines/CafeteriaRobotController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::Ref;
using engine::Tween;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

constexpr auto CLICK_AUDIO_CLIP = AudioClipName::SFX_CafeteriaRobotClick;
constexpr auto OUT_AUDIO_CLIP = AudioClipName::SFX_CafeteriaRobotOut;
constexpr auto IN_AUDIO_CLIP = AudioClipName::SFX_CafeteriaRobotIn;
constexpr float IN_AUDIO_CLIP_DELAY = 0.2f;

} // namespace

void CafeteriaRobotController::Fields(engine::FieldVisitor& f)
{
    f("container", container);
    f("placement", placement);
    f("clickHandler", clickHandler);
    f("moveVisual", moveVisual);
    f("startPosition", startPosition);
    f("endPosition", endPosition);
    f("moveTimer", moveTimer);
    f("delayReturn", delayReturn);
    f("animController", animController);
    f("clickAnim", clickAnim);
    f("idleAnim", idleAnim);
    f("movingStartAnim", movingStartAnim);
    f("movingEndAnim", movingEndAnim);
    f("movingBackAnim", movingBackAnim);
    f("itemDestroyableTypes", itemDestroyableTypes);
}

void CafeteriaRobotController::Started() { clickHandler->OnClick.Add(this, &CafeteriaRobotController::OnClick); }

void CafeteriaRobotController::OnClick()
{
    if (hasSequenceStarted)
        return;
    // Set before the animation starts, so a second click during it cannot queue another MoveOut().
    hasSequenceStarted = true;
    animController->SetAnimation(clickAnim, 0).SetOnComplete(this, [this](engine::TrackEntry&) { MoveOut(); });
    SoundSystem::PlayAt(CLICK_AUDIO_CLIP, *this);
    RuvuDiverAnalytics::ReportFirstUse(RuvuDiverAnalytics::Stats::USED_BOB);
}

void CafeteriaRobotController::MoveOut()
{
    // A click on the way back leads here while that move may still run; without the cancel, two
    // moves would steer moveVisual at once.
    Tween::Cancel(moveTweenId);
    moveTweenId = Tween::Move(*moveVisual, endPosition->GetTransform().Position(), moveTimer).OnComplete(this, [this] {
        ClearTray();
        Tween::Call(*this, delayReturn, [this] { MoveHome(); });
    });
    SoundSystem::PlayAt(OUT_AUDIO_CLIP, *this);
    animController->SetAnimation(movingBackAnim, 0).SetLoop(true);
}

void CafeteriaRobotController::MoveHome()
{
    // Released at the start of the return, not on arrival, so the tray can be sent out again from
    // halfway.
    hasSequenceStarted = false;
    moveTweenId =
        Tween::Move(*moveVisual, startPosition->GetTransform().Position(), moveTimer).OnComplete(this, [this] {
            if (!hasSequenceStarted) // else the click clip plays, and its end starts the next run
                animController->PlayThenLoop(movingEndAnim, idleAnim, 0);
        });
    animController->SetAnimation(movingStartAnim, 0).SetLoop(true);
    Tween::Call(*this, IN_AUDIO_CLIP_DELAY, [this] { SoundSystem::PlayAt(IN_AUDIO_CLIP, *this); });
}

/// Innermost items first, so that a cleared item carries only items that are kept.
void CafeteriaRobotController::ClearTray()
{
    // Say a plate holds a cake and a toy lies on the cake. Reversed, the toy comes first and is
    // kept, then the cake hands the toy to the tray and is destroyed, and the plate follows.
    std::vector<ItemBase*> items = container->GetAllItemsInside(false);
    std::ranges::reverse(items);
    for (ItemBase* item : items) {
        if (!IsClearable(*item))
            continue;
        // Walks a copy of the contents, because PutBackOnTray() takes items out of the very
        // container being emptied. Null entries and items that are not draggable are passed over.
        for (const Ref<ItemsContainer>& inside : item->GetContainers())
            for (const Ref<ItemBase>& kept : inside->GetItemsCopy())
                if (auto* draggable = kept ? kept->As<ItemDraggable>() : nullptr)
                    PutBackOnTray(*draggable);
        // Has to come after the loop above, which moves the kept items off this one.
        item->DestroyItem(false, true);
    }
}

// The order matters: the old placement interaction is ended and the item leaves its container
// before the tray's placement takes it over.
void CafeteriaRobotController::PutBackOnTray(ItemDraggable& item)
{
    item.StopActivePlacementInteraction();
    item.GetOrderController()->ResetOrder(item); // takes it out of its container
    item.StartInteractionFromOutside(*placement);
}

/// What a shut box hides is packed, and stays.
bool CafeteriaRobotController::IsClearable(const ItemBase& item) const
{
    // An item without this flag is kept whatever its type, and so is one whose type is not in
    // itemDestroyableTypes.
    const auto* flag = item.GetActionOfType<ActionDraggableDestroyable>();
    return flag && item.GetObject().IsActive() &&
           std::ranges::find(itemDestroyableTypes, flag->DestroyableType()) != itemDestroyableTypes.end();
}

} // namespace VidorudIvode
