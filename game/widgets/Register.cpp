/*
 * Adds the widget component types to the engine's type table, from buttons and panels to scroll
 * views, followers and sprite helpers. One function does all of it in a single pass over the table
 * it is given, with one Add call per class, and keeps no state of its own. Where a component's
 * order matters, it is set explicitly on what Add returns, as for HoseRenderer.
 */
#include "game/widgets/Register.h"

#include "engine/scene/Types.h"
#include "game/widgets/CustomDressUpSafeArea.h"
#include "game/widgets/DisableOnAwake.h"
#include "game/widgets/ExpandingList.h"
#include "game/widgets/Followers.h"
#include "game/widgets/HoseRenderer.h"
#include "game/widgets/Locks.h"
#include "game/widgets/LogMessages.h"
#include "game/widgets/MemoryUsageUtils.h"
#include "game/widgets/ScrollRectExtended.h"
#include "game/widgets/SpriteSheetAnimation.h"
#include "game/widgets/SpritesSortingOrderContainer.h"
#include "game/widgets/SwipeDetection.h"
#include "game/widgets/WorldCenterPosition.h"
#include "game/widgets/buttons/ButtonOnClick.h"
#include "game/widgets/buttons/ClickCounter.h"
#include "game/widgets/buttons/Clickable2D.h"
#include "game/widgets/buttons/PressRelay.h"
#include "game/widgets/buttons/SecondTapGuard.h"
#include "game/widgets/buttons/SettingsToggle.h"
#include "game/widgets/buttons/SpriteButton.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"
#include "game/widgets/panels/CollapsableSidebar.h"
#include "game/widgets/panels/PanelsController.h"
#include "game/widgets/panels/PopupPanel.h"
#include "game/widgets/panels/SceneUIManager.h"
#include "game/widgets/panels/SettingsPopUp.h"
#include "game/widgets/panels/SimplePanels.h"

// A new widget class needs its include above and its own Add here. A header may bring several
// classes: SettingsToggle.h declares SettingsToggle, MusicToggle and SFXToggle, and each has its
// line.
void VidorudIvode::RegisterWidgets(engine::Types& types)
{
    types.Add<ButtonOnClick>();
    types.Add<Clickable2D>();
    types.Add<ClickCounter>();
    types.Add<CollapsableSidebar>();
    types.Add<CustomDressUpSafeArea>();
    types.Add<DisableOnAwake>();
    types.Add<FuelPumpVisualTransformFollower>();
    types.Add<HoseRenderer>().SetOrder(200); // after the components that move its ends
    types.Add<InfiniteCell>();
    types.Add<LockAnchors>();
    types.Add<LockPosition>();
    types.Add<LogMsgOnDisable>();
    types.Add<LogMsgOnEnable>();
    types.Add<MemoryUsageUtils>();
    types.Add<MusicToggle>();
    types.Add<NoRotationApplier>();
    types.Add<PanelsController>();
    types.Add<ParallaxLayer>();
    // PopUpPanel and PopupPanel differ only in the case of one letter but are two separate types,
    // so neither line is a duplicate.
    types.Add<PopUpPanel>();
    types.Add<PopupPanel>();
    types.Add<PressRelay>();
    types.Add<PositionInCameraView>();
    types.Add<PositionInRelationToUIElement>();
    types.Add<SceneUIManager>();
    types.Add<ScrollRectExtended>();
    types.Add<ScrollViewContentExpand>();
    types.Add<SecondTapGuard>();
    types.Add<SettingsPopUp>();
    types.Add<SettingsToggle>();
    types.Add<SFXToggle>();
    types.Add<SimpleScaleIn>();
    types.Add<SplineContainerHelper>();
    types.Add<SpriteButton>();
    types.Add<SpriteSheetAnimation>();
    types.Add<SpritesSortingOrderContainer>();
    // SwipeDetection is a base class with its own entry; used directly, it recognises swipes but
    // its empty OnSwipe does nothing with them.
    types.Add<SwipeDetection>();
    types.Add<TransformFollower>();
    types.Add<UpdateLogRow>();
    types.Add<VerticalGridInfiniteScrollView>();
    types.Add<WorldCenterPosition>();
}
