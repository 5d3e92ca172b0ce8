/*
 * Adds the component types of avatar creation to the engine's type registry, with one Add call for
 * each class. The class is passed as a template argument, so the headers that define the classes
 * are included here.
 */
#include "game/people/creation/Register.h"

#include "engine/scene/Types.h"
#include "game/people/creation/AvatarCustomizationEventsTracker.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/creation/CustomizationAnimationsController.h"
#include "game/people/creation/CustomizationCameraController.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/creation/categories/CategorySelection.h"
#include "game/people/creation/categories/SubacategoryPreviewController.h"
#include "game/people/creation/cells/CellLayout.h"
#include "game/people/creation/cells/DressUpIcon.h"
#include "game/people/creation/cells/DressUpItem.h"
#include "game/people/creation/colors/ColorSlider.h"
#include "game/people/creation/colors/ColorTabsController.h"
#include "game/people/creation/colors/ColorsController.h"
#include "game/people/creation/selection/AvatarSelectionSceneManager.h"
#include "game/people/creation/selection/AvatarSelectionSlot.h"
#include "game/people/creation/selection/HorizontalCameraScroll.h"

void VidorudIvode::RegisterAvatarCreation(engine::Types& types)
{
    // The list is in byte order, with capitals before small letters, which is why
    // ColorTabsController comes before ColorsController. A new type goes in at its place.
    types.Add<AvatarCustomizationEventsTracker>();
    types.Add<AvatarHeightController>();
    types.Add<AvatarSelectionSceneManager>();
    types.Add<AvatarSelectionSlot>();
    types.Add<CategorySelection>();
    types.Add<ColorButton>();
    types.Add<ColorSlider>();
    types.Add<ColorTab>();
    types.Add<ColorTabsController>();
    types.Add<ColorsController>();
    types.Add<CustomPositionByDeltaSize>();
    types.Add<CustomizationAnimationsController>();
    types.Add<CustomizationCameraController>();
    types.Add<CustomizationController>();
    types.Add<DressUpIcon>();
    // Shares a header with DressUpIcon, as SubcategoryButton does with
    // SubacategoryPreviewController, so there are fewer headers above than types here.
    types.Add<DressUpIconPart>();
    types.Add<DressUpItem>();
    types.Add<HorizontalCameraScroll>();
    types.Add<ProportionalScaleUI>();
    types.Add<SubacategoryPreviewController>();
    types.Add<SubcategoryButton>();
}
