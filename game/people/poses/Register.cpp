/*
 * Adds the pose panel's component types to the engine's type registry in one call, so that the
 * caller need not know the single classes.
 */
#include "game/people/poses/Register.h"

#include "engine/scene/Types.h"
#include "game/people/poses/AnimationPanel.h"
#include "game/people/poses/AnimationSelectionButton.h"
#include "game/people/poses/CategoriesController.h"
#include "game/people/poses/CategoryButtonRemoveClothes.h"
#include "game/people/poses/CategoryButtons.h"
#include "game/people/poses/ClickActionAnimationSelection.h"
#include "game/people/poses/DataController.h"
#include "game/people/poses/InfluencerModeAvatar.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/people/poses/PagesController.h"

void VidorudIvode::RegisterPosePanel(engine::Types& types)
{
    // Found without a qualifier because the function itself belongs to this namespace, unlike the
    // panel's types below.
    types.Add<ClickActionAnimationSelection>();

    types.Add<InfluencerMode::AnimationPanel>();
    types.Add<InfluencerMode::AnimationSelectionButton>();
    types.Add<InfluencerMode::CategoriesController>();
    // The base is registered as a type of its own, next to the buttons derived from it.
    types.Add<InfluencerMode::CategoryButtonBase>();
    types.Add<InfluencerMode::CategoryButtonItem>();
    types.Add<InfluencerMode::CategoryButtonPlacement>();
    types.Add<InfluencerMode::CategoryButtonRemoveClothes>();
    types.Add<InfluencerMode::CategoryButtonReset>();
    types.Add<InfluencerMode::CategoryButtonSocial>();
    types.Add<InfluencerMode::CategoryButtonStylingItems>();
    types.Add<InfluencerMode::DataController>();
    types.Add<InfluencerMode::InfluencerModeAvatar>();
    types.Add<InfluencerMode::InfluencerModeController>();
    types.Add<InfluencerMode::PageIndicator>();
    types.Add<InfluencerMode::PagesController>();
    // Has no header of its own name among the includes; its declaration arrives through one of the
    // others.
    types.Add<InfluencerMode::SelectedCategoryIndicator>();
}
