/*
 * Sorts animations into groups by comparing enum values. The range tests depend on declaration
 * order: everything declared between the two named ends belongs to the group.
 */
#include "game/core/names/AnimationName.h"

namespace VidorudIvode {

using enum AnimationName;

bool AnimationNameExtensions::IsSocialBodyAnimation(AnimationName name)
{
    return (name >= Social01Body && name <= Social04Body) || name == Social05Body || name == Social06Body;
}

bool AnimationNameExtensions::IsDrinkWithLiquidAnimation(AnimationName name)
{
    // Listed one by one because the values are scattered from 1000 to 1078 with unrelated items
    // between them.
    return name == ItemDrinking || name == ItemDrinkingSipping || name == ItemDrinkBig || name == ItemDrinkingBigFull ||
           name == ItemDrinkingFull;
}

bool AnimationNameExtensions::IsPaperCutoutAnimation(AnimationName name)
{
    return name >= CutoutFigure && name <= CutoutStar;
}

bool AnimationNameExtensions::IsOrigamiAnimation(AnimationName name)
{
    return name >= OrigamiButterfly && name <= OrigamiPlane;
}

bool AnimationNameExtensions::IsDrawingOnPaperAnimation(AnimationName name)
{
    return name >= DrawingDog && name <= DrawingSpace;
}

} // namespace VidorudIvode
