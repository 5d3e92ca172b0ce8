/*
 * Turns the load on a tray into a looping clip and a small drop of two objects. Started notes the
 * rest heights, subscribes to the container's chain events and applies the first load without a
 * tween. Each later event counts the contents again, nested items included, so no running total
 * can drift.
 */
#include "game/placement/addons/RobotScalesController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "game/animation/AnimationsController.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <string>

using engine::Tween;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

// Caps both the clip and the drop: seven items count as five, which lowers the tray by 0.25.
constexpr int MAX_PLACED_ITEM_AMOUNT_REACTION = 5;
constexpr float SCALES_TOP_ADJUST_AMOUNT = 0.05f;
constexpr float SCALES_ADJUST_ANIM_DURATION = 0.2f;
constexpr const char* IDLE_ANIMATION_NAME = "00_idle";
constexpr const char* ANIMATION_WITH_ITEM_PREFIX = "01_item_0";
constexpr const char* ANIMATION_WITH_ITEM_SUFFIX = "_loop";
// The idle clip loops on track 0, so emptying this track leaves the idle loop running.
constexpr int kLoadTrack = 1;

void MoveToLocalY(engine::Object& object, float y, bool atOnce)
{
    if (atOnce)
        return TransformExtensions::SetLocalPositionY(object.GetTransform(), y);
    // A tween still running from the last change would otherwise go on pulling the object towards
    // its old height.
    Tween::CancelAll(object);
    Tween::MoveLocal(object, object.GetTransform().LocalPosition().WithY(y), SCALES_ADJUST_ANIM_DURATION)
        .Ease(engine::Ease::OutElastic);
}

} // namespace

void RobotScalesController::Fields(engine::FieldVisitor& f)
{
    f("itemsContainer", itemsContainer);
    f("scalesAnimController", scalesAnimController);
    f("scalesTop", scalesTop);
    f("placementComponent", placementComponent);
}

void RobotScalesController::Started()
{
    // Both heights must be read before the first update moves the objects, since every later
    // offset is taken from them.
    scalesTopOriginalYPos = scalesTop->GetTransform().LocalPosition().y;
    scalesPlacementOriginalYPos = placementComponent->GetTransform().LocalPosition().y;
    itemsContainer->OnItemPlacedToChain.Add(this, &RobotScalesController::OnItemPlacementChange);
    itemsContainer->OnItemRemovedFromChain.Add(this, &RobotScalesController::OnItemPlacementChange);
    scalesAnimController->SetAnimation(IDLE_ANIMATION_NAME, 0).SetLoop(true);
    UpdatePlacedItemAmount(true);
}

void RobotScalesController::UpdatePlacedItemAmount(bool onStartScene)
{
    const int amount =
        std::min(static_cast<int>(itemsContainer->GetAllItemsInside(false).size()), MAX_PLACED_ITEM_AMOUNT_REACTION);
    SetScalesAnimation(amount);
    AdjustScaleTopPos(amount, onStartScene);
}

void RobotScalesController::SetScalesAnimation(int itemsAmount)
{
    if (itemsAmount < 1) {
        scalesAnimController->SetEmptyAnimation(kLoadTrack);
    } else {
        // Three items give "01_item_03_loop". The prefix already holds the zero, so the number
        // must stay a single digit, which the cap ensures.
        const std::string name = ANIMATION_WITH_ITEM_PREFIX + std::to_string(itemsAmount) + ANIMATION_WITH_ITEM_SUFFIX;
        // When the load changes above the cap the name stays the same, so the loop is not
        // restarted and no sound is played.
        if (scalesAnimController->GetAnimationName(kLoadTrack) == name)
            return;
        scalesAnimController->SetAnimation(name, kLoadTrack).SetLoop(true);
    }
    SoundSystem::PlayAt(AudioClipName::SFX_ScalesUse, *this);
}

void RobotScalesController::AdjustScaleTopPos(int itemsAmount, bool onStartScene)
{
    const float offset = static_cast<float>(itemsAmount) * SCALES_TOP_ADJUST_AMOUNT;
    MoveToLocalY(*scalesTop, scalesTopOriginalYPos - offset, onStartScene);
    MoveToLocalY(*placementComponent, scalesPlacementOriginalYPos - offset, onStartScene);
}

} // namespace VidorudIvode
