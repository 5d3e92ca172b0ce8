/*
 * Maps the number of items in all containers of selfItem to a state, and tweens each part to the
 * height or angle of that state. Started works out the step of each part before it subscribes and
 * applies the first state, because GetValue depends on that step. ChangeScaleState counts and
 * picks the state, UpdateScaleState starts the tweens, and currentState carries the old state
 * between changes.
 */
#include "game/placement/addons/ScalesController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <cmath>

using engine::Ref;
using engine::Tween;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void ScalesController::StateChangeObject::Fields(engine::FieldVisitor& f)
{
    f("Object", Object);
    f("MaxMinValue", MaxMinValue);
}

void ScalesController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("animDuration", animDuration);
    f("statesAmount", statesAmount);
    f("changeObjectsPosY", changeObjectsPosY);
    f("changeObjectsRotationZ", changeObjectsRotationZ);
    f.Shown("currentState", currentState);
}

void ScalesController::Validate()
{
    // An assigned item is kept; the parents are searched only when there is none.
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
}

void ScalesController::Started()
{
    if (statesAmount < 2)
        return; // a single state never moves
    // There is one step fewer than there are states. With MaxMinValue (0.9, 0.1) and five states
    // the step is 0.2, so state 3 gives 0.3 and state 4 gives 0.1.
    for (auto* parts : {&changeObjectsPosY, &changeObjectsRotationZ})
        for (StateChangeObject& part : *parts)
            part.valueStep = (part.MaxMinValue.x - part.MaxMinValue.y) / static_cast<float>(statesAmount - 1);
    for (const Ref<ItemsContainer>& container : selfItem->GetContainers()) {
        container->OnItemPlacedToChain.Add(this, &ScalesController::OnItemPlacementCountChange);
        container->OnItemRemovedFromChain.Add(this, &ScalesController::OnItemPlacementCountChange);
    }
    ChangeScaleState(0);
}

void ScalesController::ChangeScaleState(float stepDuration)
{
    int count = 0;
    for (const Ref<ItemsContainer>& container : selfItem->GetContainers())
        count += static_cast<int>(container->GetAllItemsInside(false).size());
    // Items beyond the last state change nothing: with four states, six items still give state 3.
    const int newState = std::min(count, statesAmount - 1);
    if (newState == currentState)
        return;

    // The time grows with the distance: from state 1 to 3 at 0.2 seconds a step takes 0.4. Started
    // passes 0, so the first state takes no time. This call must come before currentState is
    // updated, because it reads the old state.
    UpdateScaleState(static_cast<float>(std::abs(newState - currentState)) * stepDuration, newState);
    currentState = newState;
    SoundSystem::PlayAt(AudioClipName::SFX_ScalesUse, *this);
}

void ScalesController::UpdateScaleState(float duration, int newState)
{
    for (StateChangeObject& part : changeObjectsPosY) {
        engine::Transform& transform = part.Object->GetTransform();
        Tween::Cancel(part.tweenId);
        // Starts from the present height, so a change in the middle of a tween carries on from
        // where the part is.
        part.tweenId = Tween::Value(*part.Object, transform.LocalPosition().y, part.GetValue(newState), duration,
                                    [&transform](float y) { TransformExtensions::SetLocalPositionY(transform, y); })
                           .Ease(engine::Ease::OutElastic);
    }
    for (StateChangeObject& part : changeObjectsRotationZ) {
        engine::Transform& transform = part.Object->GetTransform();
        Tween::Cancel(part.tweenId);
        // The turn starts at the angle of the old state, which currentState still holds here.
        part.tweenId = Tween::Value(*part.Object, part.GetValue(currentState), part.GetValue(newState), duration,
                                    [&transform](float z) { transform.SetAngles(transform.Angles().WithZ(z)); })
                           .Ease(engine::Ease::OutElastic);
    }
}

} // namespace VidorudIvode
