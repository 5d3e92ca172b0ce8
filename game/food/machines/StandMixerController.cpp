/*
 * Mixes the contents of a bowl some time after a press. OnPress starts the shaking, the sound and
 * a delayed call to Mix, which combines pairs until no recipe fits and then moves the remaining
 * sources aside. If not even one pair fits, the leftovers are replaced from the product list
 * instead. The bowl is read afresh for each step, because combining changes what lies in it.
 */
#include "game/food/machines/StandMixerController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/IdHolderSO.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/food/ItemResourceSO.h"
#include "game/food/recipes/ActionCombine.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/spawning/ItemChange.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

void StandMixerController::Product::Fields(engine::FieldVisitor& f)
{
    f("resource", resource);
    f("item", item);
}

void StandMixerController::Fields(engine::FieldVisitor& f)
{
    f("clickHandler", clickHandler);
    f("bowl", bowl);
    f("shakeEffect", shakeEffect);
    f("mixingDuration", mixingDuration);
    f("products", products);
}

void StandMixerController::Started()
{
    clickHandler->OnClick.Add(this, &StandMixerController::OnPress);
    // Otherwise food would combine as it is let go over the bowl.
    bowl->AddDisableStateToAllItemsInside(ItemDisableType::DisableInteractions, *this);
}

void StandMixerController::SwitchedOff()
{
    // Without this, Mix could still run on a mixer that has been switched off.
    Tween::Cancel(mixingTweenId);
    workingSound.Stop();
}

void StandMixerController::OnPress()
{
    // A press during mixing is ignored, so it neither restarts the time nor mixes twice.
    if (Tween::IsRunning(mixingTweenId))
        return;
    shakeEffect->SetShakeDuration(mixingDuration);
    shakeEffect->PlayShakeEffect();
    workingSound.Start(SoundSystem::AudioClipName::SFX_JuiceMachineWorking, *this);
    mixingTweenId = Tween::Call(*this, mixingDuration, [this] { Mix(); });
}

void StandMixerController::Mix()
{
    workingSound.Stop();
    if (!CombineTwo())
        return MixLeftovers();
    // A result may itself be part of another recipe, so pairs are sought until a pass finds none.
    while (CombineTwo())
        ;
    PutSourcesBeside();
}

/// A bag or a bottle that is not used up would hide what it has helped to make.
void StandMixerController::PutSourcesBeside()
{
    constexpr engine::Vec2 kBeside{3, 0.4f};
    for (const Ref<ItemBase>& item : bowl->GetItemsCopy()) {
        auto* source = item ? item->As<ItemDraggable>() : nullptr;
        const auto* action = source ? source->GetActionOfType<ActionCombine>() : nullptr;
        if (!action || !action->StaysAfterCombining())
            continue;
        // A source at (1, 2) is sent towards (4, 2.4).
        const engine::Vec2 from = source->GetTransform().Position().XY();
        source->FindPlacementAtTargetPos(from, from + kBeside);
    }
}

bool StandMixerController::CombineTwo()
{
    const auto items = bowl->GetItemsCopy();
    // Both orders of a pair are tried, since MixWith refuses a partner that stays after combining:
    // dough cannot mix with a lasting bag, but the bag can mix with the dough. The copies are
    // dropped after the first success, as the items in them may be used up.
    for (const Ref<ItemBase>& item : items)
        for (const Ref<ItemBase>& partner : items) {
            auto* action = item && item != partner ? item->GetActionOfType<ActionCombine>() : nullptr;
            if (action && partner && action->MixWith(*partner))
                return true;
        }
    return false;
}

void StandMixerController::MixLeftovers()
{
    for (const Ref<ItemBase>& item : bowl->GetItemsCopy()) {
        const auto* action = item ? item->GetActionOfType<ActionCombine>() : nullptr;
        if (!action || action->StaysAfterCombining())
            continue;
        // The first match wins, so an entry without a resource hides those listed after it and
        // belongs at the end.
        const auto product = std::ranges::find_if(products, [&](const Product& one) {
            return !one.resource || AreEqualAssets(one.resource.Get(), item->ResourceCategory());
        });
        // Food that already is the product is left alone, so pressing again does not replace it
        // with itself.
        if (product != products.end() && product->item &&
            !item->GetItemID().IsMatchingFullID(product->item->GetItemID()))
            AnnounceItemChange(ReplaceItemWith(*product->item, *item), *this);
    }
}

} // namespace VidorudIvode
