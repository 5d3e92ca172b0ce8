/*
 * Registers the component types for clicks with the engine's type registry, in one call. The
 * feedback types have their own function, which is called at the end. Adding a type takes its full
 * header above and a line in the list.
 */
#include "game/items/clicks/Register.h"

#include "engine/scene/Types.h"
#include "game/items/clicks/ClickActionAnimationChanger.h"
#include "game/items/clicks/ClickActionBounce.h"
#include "game/items/clicks/ClickActionObjectChanger.h"
#include "game/items/clicks/ClickActionParticleStateChanger.h"
#include "game/items/clicks/ClickActionPositionChanger.h"
#include "game/items/clicks/ClickActionRandomStateToggle.h"
#include "game/items/clicks/ClickActionRotateStateChanger.h"
#include "game/items/clicks/ClickActionSpineAnimationToggle.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickActionToggleMusic.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/clicks/ClickRemoveFromPlacement.h"
#include "game/items/clicks/ToggleAnimationOnClickStateChange.h"
#include "game/items/clicks/ToggleClickActionOnInitialization.h"
#include "game/items/clicks/feedback/Register.h"

void VidorudIvode::RegisterItemClicks(engine::Types& types)
{
    types.Add<ClickPointerEvents>();
    types.Add<ClickHandler>();
    types.Add<ClickActionBounce>();
    // Registered as a component in its own right: without a derived class it still stores, saves
    // and reports a state.
    types.Add<ClickActionStateChanger>();
    types.Add<ClickActionAnimationChanger>();
    types.Add<ClickActionAnimationChangerWithTransition>();
    types.Add<ClickActionObjectChanger>();
    types.Add<ClickActionParticleStateChanger>();
    types.Add<ClickActionPositionChanger>();
    types.Add<ClickActionRandomStateToggle>();
    types.Add<ClickActionRotateStateChanger>();
    types.Add<ClickActionSpineAnimationToggle>();
    types.Add<ClickActionMultipleSpineAnimationToggle>();
    types.Add<ClickActionToggleMusic>();
    // Shares the fields of ClickActionToggleMusic but needs its own entry, because its start and
    // destruction differ.
    types.Add<ClickActionToggleMusicDraggable>();
    types.Add<ToggleAnimationOnClickStateChange>();
    types.Add<ToggleClickActionOnInitialization>();
    // Both the base and the box are registered. The box adds no members, so the two behave alike
    // and differ just in type.
    types.Add<ClickClosableContainerBase>();
    types.Add<ClickClosableContainerBox>();
    types.Add<ClickRemoveFromPlacement>();
    RegisterClickFeedback(types);
}
