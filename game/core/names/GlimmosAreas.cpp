#include "game/core/names/GlimmosAreas.h"

namespace VidorudIvode {

const char* GlimmosAreas::GetAreaName(SceneNames scene)
{
    switch (scene) {
        using enum SceneNames;
    case AvatarSelection:
    case AvatarCustomization:
        return "Avatar";
    case VerurEvezMain:
    case VerurEvezBakery:
    case VerurEvezStaffRoom:
        return "Verur Evez";
    case _Start:
        return "Start";
    case ZudUveRavazoMain:
    case ZudUveRavazoFreezer:
    case ZudUveRavazoSecurity:
        return "Zud Uve Ravazo";
    case MainMap:
        return "Main Map";
    case GlamMainArea:
    case GlamStorageRoom:
        return "Glam Studio";
    case HomeAreaMain:
        return "Home Area 1";
    case DizerovEzavCafeteria:
    case DizerovEzavScienceClassroom:
    case DizerovEzavFirstFloor:
    case DizerovEzavSecondFloor:
    case DizerovEzavArtsClass:
        return "Glimmos High";
    case GlimmosGifts:
        return "Glimmos Gifts";
    case VideoRecordingSettings:
        return "Video Recording Settings Area";
    case DizerovEzavStadium:
        return "Stadium";
    case ParkAreaMain:
        return "Park Area";
    case ParkPicnicArea:
        return "Park Picnic Area";
    case ZinnabelFirstFloor:
    case ZinnabelSecondFloor:
        return "Zinnabel";
    case RiversideCottageFirstFloor:
    case RiversideCottageSecondFloor:
        return "Riverside Cottage";
    case ParkSkateArea:
        return "Park Skate Area";
    case HospitalFirstFloor:
    case HospitalSecondFloor:
    case HospitalRooftop:
        return "Hospital Area";
    case MoonlitManorFirstFloor:
    case MoonlitManorSecondFloor:
        return "Moonlit Manor";
    }
    return "InvalidScene";
}

} // namespace VidorudIvode
