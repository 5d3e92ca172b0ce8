/*
 * Moves a panel between its closed and opened local x whenever its click state changer reports a
 * state. Created records the closed place and subscribes; after that OnStateChanged does all the
 * work. It reduces the state to one open flag, from which panel depth, the neighbour's clicks and
 * access to what lies behind all follow.
 */
#include "game/doors/SlidingDoorController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

using engine::Ref;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void SlidingDoorController::Fields(engine::FieldVisitor& f)
{
    f("doorParent", doorParent);
    f("boundsCollider", boundsCollider);
    f("openedXPos", openedXPos);
    f("clickActionStateChanger", clickActionStateChanger);
    f("shouldBlockOtherDoors", shouldBlockOtherDoors);
    f("otherDoorsClickPointerEvents", otherDoorsClickPointerEvents);
    f("closedBlockInteractions", closedBlockInteractions);
    f("containersBehindDoors", containersBehindDoors);
}

void SlidingDoorController::Created()
{
    // Wherever the panel stands at creation counts as closed. It is read before subscribing, so
    // that no report can send the panel to the default 0.
    xStartPos = GetTransform().LocalPosition().x;
    if (clickActionStateChanger)
        clickActionStateChanger->OnClickStateChanged.Add(this, &SlidingDoorController::OnStateChanged);
}

void SlidingDoorController::OnStateChanged(int state, bool playerClicked)
{
    const bool open = state != 0;
    TransformExtensions::SetLocalPositionX(GetTransform(), open ? openedXPos : xStartPos);
    if (doorParent)
        TransformExtensions::SetLocalPositionZ(doorParent->GetTransform(), open ? OFFSET_Z_VALUE : 0);
    if (shouldBlockOtherDoors && otherDoorsClickPointerEvents)
        otherDoorsClickPointerEvents->BlockPointerEvents = open;
    // State changes that do not come from the player's click stay silent.
    if (playerClicked)
        SoundSystem::PlayAt(AudioClipName::SFX_SlidingDoorOpen, *this); // the same slide either way

    // The flag is inverted here: state 0 gives open = false, so these interactions are blocked and
    // the containers' contents disabled.
    SetBlocked(closedBlockInteractions, !open);
    for (const Ref<ItemsContainer>& container : containersBehindDoors)
        if (container)
            SetAllInsideDisabled(*container, ItemDisableType::DisableInteractions, GetObject(), !open);
}

} // namespace VidorudIvode
