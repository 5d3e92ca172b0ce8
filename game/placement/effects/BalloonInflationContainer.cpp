/*
 * Starts the inflation of balloons that come into its container while it is switched on, and the
 * replace action of other items. The base class records the items and decides when to start them;
 * this class picks the action and runs it. A balloon drives its own tween and calls back at the
 * end for the particles. Nothing is interrupted when the container is switched off or the item
 * leaves.
 */
#include "game/placement/effects/BalloonInflationContainer.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/ActionBase.h"
#include "game/items/spawning/ReplaceActions.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/effects/ActionBalloonBase.h"

using engine::Ref;

namespace VidorudIvode {

namespace {

constexpr const char* BALLOON_INFLATION_EVENT_LABEL = "inflated_any_balloon_with_helium_cylinder";
constexpr float kShakeSeconds = 0.5f;

void TrackInflation()
{
    using namespace RuvuDiverAnalytics;
    RuvuDiverWrapper::SendOnceEvent({EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::INTERACTIONS,
                                     BALLOON_INFLATION_EVENT_LABEL});
}

} // namespace

void BalloonInflationContainer::Fields(engine::FieldVisitor& f)
{
    ContainerActionBase::Fields(f);
    f("inflationDuration", inflationDuration);
    f("shakeEffects", shakeEffects);
    f("useCustomParticles", useCustomParticles);
    f("customParticlesPrefab", customParticlesPrefab);
}

void BalloonInflationContainer::Started()
{
    ContainerActionBase::Started();
    // Entries are used unchecked, so the list must not hold empty references.
    for (const Ref<ShakeEffect>& shake : shakeEffects)
        shake->SetShakeDuration(kShakeSeconds);
}

// The balloon action goes first, so an item that also has a replace action is inflated rather than
// replaced at once. Null makes the base class keep no record of the item.
ActionBase* BalloonInflationContainer::GetActionForItem(ItemBase& item) const
{
    if (auto* balloon = item.GetActionOfType<ActionBalloonBase>())
        return balloon;
    return item.GetActionOfType<ActionReplace>();
}

void BalloonInflationContainer::StartActionForItem(ActionBase& action, ItemBase& item)
{
    item.AddDisableState(ItemDisableType::DisableDragging, item.GetObject()); // the balloon lifts it when it is full
    auto* balloon = action.As<ActionBalloonBase>();
    if (!balloon) {
        action.StartAction(item);
        return TrackInflation();
    }
    // This sets the small scale that the tween starts from; without it, a balloon already at {1,
    // 1} would show no growth.
    balloon->SetToDeflated();
    // The tween runs on the balloon, so this container may be gone when it ends; hence the check
    // on self.
    balloon->Inflate(inflationDuration, {1, 1}, [self = Ref(this)] {
        if (self)
            self->OnInflated();
    });
}

void BalloonInflationContainer::OnInflated()
{
    if (useCustomParticles && customParticlesPrefab)
        Copy(customParticlesPrefab->GetObject(), container->GetTransform().Position());
}

} // namespace VidorudIvode
