/*
 * Lets the panel's headers name one another without including one another, and fixes the category
 * numbers that the buttons, the controller and the remembered last category share. The numbers
 * jump from 8 to 100.
 */
#pragma once

#include "engine/reflection/Enum.h"

namespace engine {
class Button;
class Sprite;
class UiImage;
class UiRect;
} // namespace engine

namespace InfluencerMode {

/// The last four serve the indicators only.
ENGINE_ENUM(CategoryType, Social = 0, Emote = 1, Pose = 2, ItemLeft = 3, ItemRight = 4, Placement = 5,
            ClothesRemove = 6, ResetAnimations = 7, BothArms = 8, PoseUpper = 100, PoseLower = 101, PoseBody = 102,
            StylingItems = 103)

class AnimationPanel;
class AnimationSelectionButton;
class CategoriesController;
class CategoryButtonBase;
class InfluencerModeAvatar;
class PagesController;

} // namespace InfluencerMode
