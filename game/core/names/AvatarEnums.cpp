/*
 * Maps skeleton parts to renderer layers with a fixed switch.
 */
#include "game/core/names/AvatarEnums.h"

namespace VidorudIvode {

// The layer differs from the enum value: LegLeft is 5 but gives 6. The three custom parts share
// layer 0.
int SkeletonPartNameExtensions::GetLayerIndex(SkeletonPartName part)
{
    using enum SkeletonPartName;
    switch (part) {
    case Custom1:
    case Custom2:
    case Custom3:
        return 0;
    case HairBack:
        return 1;
    case LegRight:
        return 4;
    case LegLeft:
        return 6;
    case HandUpperLeft:
        return 8;
    case HandLowerLeft:
        return 9;
    case PalmLeft:
        return 10;
    default:
        return -1;
    }
}

} // namespace VidorudIvode
