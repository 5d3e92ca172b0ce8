/*
 * Tilts a carried pourer by its distance from the vessels registered with it, and starts or stops
 * the pouring for each. Vessels enter and leave currInteractions through ActionChemistryHolder,
 * and Update switches its own frames off once that list is empty. Pose, particles and reach are
 * all worked out from the same flat distance between spout and vessel.
 */
#include "game/locations/school/chemistry/ActionChemistryRotate.h"

#include "engine/core/Lists.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"
#include "game/locations/school/chemistry/ChemistryActions.h"

#include <cmath>

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

void ActionChemistryRotate::VisualPosition::Fields(engine::FieldVisitor& f)
{
    f("LocalPosition", LocalPosition);
    f("LocalRotation", LocalRotation);
}

void ActionChemistryRotate::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("chemistryProvide", chemistryProvide);
    f("ingredients", ingredients);
    f("fillParticles", fillParticles);
    f("fillingPosition", fillingPosition);
    f("visual", visual);
    f("liquid", liquid);
    f("defaultVisualPosition", defaultVisualPosition);
    f("fillVisualPosition", fillVisualPosition);
}

void ActionChemistryRotate::Validate()
{
    FlagAction::Validate();
    // With ingredients set, chemistryProvide may be null, which is why the other methods test it
    // before use.
    if (!ingredients)
        AutoSerializerItems::Require(chemistryProvide, *this, "chemistryProvide");
    AutoSerializerItems::Require(fillParticles, *this, "fillParticles");
}

void ActionChemistryRotate::AddChemistryHolder(ActionChemistryHolder& holder)
{
    engine::AddOnce(currInteractions, holder);
    // Wakes Update, which may have switched its frames off while no vessel was near.
    SetFrames(true);
}

void ActionChemistryRotate::RemoveChemistryHolder(ActionChemistryHolder& holder)
{
    std::erase(currInteractions, &holder);
    // Empty references have to go too, or the list would not count as empty and the pourer would
    // stay tilted.
    std::erase(currInteractions, nullptr);
    if (chemistryProvide && holder.SelfItem())
        chemistryProvide->StopAction(*holder.SelfItem());
    if (currInteractions.empty() && !IsBeingDestroyed())
        MoveBack();
}

void ActionChemistryRotate::Update()
{
    // Handles vessels that vanished without a call to RemoveChemistryHolder. The pose goes back
    // only if this very erasure emptied the list, so it happens once.
    if (std::erase(currInteractions, nullptr) > 0 && currInteractions.empty())
        MoveBack();
    if (currInteractions.empty())
        return SetFrames(false);
    if (!selfItem->IsDragging())
        return;
    if (!HasSomethingToPour()) {
        // MoveBack stops the particles, so this test keeps it from starting the tween afresh in
        // every frame.
        if (fillParticles->IsPlaying())
            MoveBack(); // it has poured its last portion
        return;
    }
    TiltTowards(FindNearestHolder());
    if (!chemistryProvide)
        return;
    // Repeated starts do no harm, as ActionChemistryProvide skips a vessel it has served. The stop
    // makes it forget the vessel, so one that leaves the reach and comes back gets another
    // portion.
    for (const Ref<ActionChemistryHolder>& holder : currInteractions)
        if (IsWithinReach(*holder))
            chemistryProvide->StartAction(*holder->SelfItem());
        else
            chemistryProvide->StopAction(*holder->SelfItem());
}

// Without ingredients the supply does not run out. With them it must be a chemical, so a vessel
// that holds some other liquid does not tilt.
bool ActionChemistryRotate::HasSomethingToPour() const { return !ingredients || ingredients->HasChemical(); }

/// Only where the stream falls into the vessel.
bool ActionChemistryRotate::IsWithinReach(const ActionChemistryHolder& holder) const
{
    constexpr float kHalfMouth = 0.75f;
    const engine::Vec2 spout = fillingPosition->GetTransform().Position().XY(),
                       mouth = holder.FillCenterPosition().XY();
    // Both tests must pass. With a threshold of 2, a spout 0.5 to the side and 1 above is in
    // reach; one 1 to the side at the same height is not, although it is nearer.
    return DistanceTo(holder) <= holder.FillThreshold && std::abs(spout.x - mouth.x) <= kHalfMouth;
}

bool ActionChemistryRotate::IsPouringInto(const ActionChemistryHolder& holder) const
{
    return chemistryProvide && chemistryProvide->IsWorkingOn(*holder.SelfItem());
}

/// Without z, which only orders items and is far apart for a carried and a resting one.
float ActionChemistryRotate::DistanceTo(const ActionChemistryHolder& holder) const
{
    return Distance(holder.FillCenterPosition().XY(), fillingPosition->GetTransform().Position().XY());
}

/// The first holder within pouring reach wins over a nearer one, so the pourer does not waver between two.
const ActionChemistryHolder& ActionChemistryRotate::FindNearestHolder() const
{
    // The list must not be empty, or the last line would follow a null pointer; Update returns
    // before it gets here in that case.
    const ActionChemistryHolder* best = nullptr;
    for (const Ref<ActionChemistryHolder>& holder : currInteractions) {
        const float distance = DistanceTo(*holder);
        if (best && distance >= DistanceTo(*best))
            continue;
        best = holder.Get();
        // Ends the search at a holder that is close enough. If both limits are 1, holders at 0.9
        // and 0.5, in this order, give the first.
        if (distance <= holder->FillThreshold || distance <= holder->RotationMaxMinDistance.y)
            break;
    }
    return *best;
}

void ActionChemistryRotate::TiltTowards(const ActionChemistryHolder& holder)
{
    // A move back that is still running would overwrite the pose set here.
    Tween::Cancel(moveBackTweenId);
    const float distance = DistanceTo(holder);
    const auto [start, full] = holder.RotationMaxMinDistance;
    // With start 3 and full 1, a distance of 2 gives (2 - 3) / (1 - 3) = 0.5, half tilted, while 4
    // gives -0.5, which is clamped to 0. Equal limits would divide by zero, so they mean no tilt.
    ShowPose(defaultVisualPosition, fillVisualPosition,
             start == full ? 0 : engine::Clamp01((distance - start) / (full - start)));

    // Each branch acts only on a change, so a running stream is not restarted, and it keeps the
    // colour it had when it began.
    if (distance <= start && !fillParticles->IsPlaying()) {
        if (ingredients)
            fillParticles->SetStartColor(ingredients->Ingredient()->Color);
        fillParticles->Play();
    } else if (distance > start && fillParticles->IsPlaying())
        fillParticles->Stop();
}

void ActionChemistryRotate::ShowPose(const VisualPosition& from, const VisualPosition& to, float t)
{
    for (const Ref<engine::Object>& part : {visual, liquid})
        if (part) {
            part->GetTransform().SetLocalPosition(Lerp(from.LocalPosition, to.LocalPosition, t));
            // Angles are blended as plain numbers, not by the shorter way round: from 350 to 10
            // the middle is 180.
            part->GetTransform().SetLocalAngles(Lerp(from.LocalRotation, to.LocalRotation, t));
        }
}

void ActionChemistryRotate::MoveBack()
{
    fillParticles->Stop();
    // Starts from the pose shown now, so a tilt broken off halfway does not jump. Unlike liquid,
    // visual is needed here.
    const VisualPosition from{visual->GetTransform().LocalPosition(), visual->GetTransform().LocalAngles()};
    Tween::Cancel(moveBackTweenId);
    moveBackTweenId = Tween::Value(*this, 0.0f, 1.0f, BACK_TO_DEFAULT_DURATION,
                                   [this, from](float t) { ShowPose(from, defaultVisualPosition, t); });
}

} // namespace VidorudIvode
