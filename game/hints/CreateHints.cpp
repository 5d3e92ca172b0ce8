/*
 * Holds back the hints that lead to the avatar selection until a delay has passed once for their
 * kind. The flags and the event are shared per type: the first hint switched on starts the timer,
 * and its end makes each subscribed hint of that kind check again whether it should show. The
 * saved numbers read in IsDue then decide.
 */
#include "game/hints/CreateHints.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/people/AvatarRoster.h"
#include "services/base/SavedData.h"

#include <map>

using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

constexpr HintMotion kMotion{
    .appearOffset = {0, -50}, .bounceOffset = {0, 10}, .hideOffset = {0, 50}, .hideDuration = 0.1f};

} // namespace

struct CreateHintBase::Shared {
    bool timerStarted = false;
    bool timerCompleted = false;
    engine::Event<> onChanged; // the delay is over, or a hint has left its place
};

CreateHintBase::CreateHintBase() : InterfaceHint(kMotion) {}

CreateHintBase::Shared& CreateHintBase::OfThisKind() const
{
    // Keyed by type, so avatar and baby hints run separate delays. The entry is created on first
    // use.
    static engine::PerRun<std::map<const engine::TypeEntry*, Shared>> byKind;
    return (*byKind)[&Type()];
}

void CreateHintBase::Fields(engine::FieldVisitor& f)
{
    InterfaceHint::Fields(f);
    f("delayBeforeShowing", delayBeforeShowing);
}

void CreateHintBase::Created()
{
    InterfaceHint::Created();
    OfThisKind().onChanged.Add(this, [this] { UpdateVisibility(); });
}

void CreateHintBase::SwitchedOn()
{
    InterfaceHint::SwitchedOn();
    Shared& shared = OfThisKind();
    if (ShouldForceShow() || shared.timerCompleted)
        UpdateVisibility();
    else if (!std::exchange(shared.timerStarted, true))
        engine::Tween::Call(*this, delayBeforeShowing, [this] {
            OfThisKind().timerCompleted = true;
            OfThisKind().onChanged();
        });
}

void CreateHintBase::SwitchedOff()
{
    InterfaceHint::SwitchedOff();
    OfThisKind().onChanged();
}

void CreateHintBase::Destroyed()
{
    // Clearing both flags makes the next hint of this kind to be switched on start a new delay.
    OfThisKind().timerStarted = OfThisKind().timerCompleted = false;
    InterfaceHint::Destroyed();
}

bool CreateAvatarUIHint::IsDue() const { return SavedData::GetInt("SceneVisited_AvatarSelection") != 1; }

bool CreateBabyUIHint::IsDue() const
{
    return SavedData::GetInt(AvatarRoster::EXISTING_AVATARS_COUNT_KEY) > 0 &&
           SavedData::GetInt("SceneVisited_V11_AvatarSelection") != 1;
}

} // namespace VidorudIvode
