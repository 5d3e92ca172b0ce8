#pragma once

#include "engine/reflection/Enum.h"

namespace VidorudIvode {

/// Every scene of the game, named like its content file. `_Start` has none: it stands for an unknown scene.
ENGINE_ENUM(SceneNames, AvatarSelection, AvatarCustomization, VerurEvezMain, VerurEvezBakery, VerurEvezStaffRoom,
            _Start, ZudUveRavazoMain, ZudUveRavazoFreezer, ZudUveRavazoSecurity, MainMap = 10, GlamMainArea,
            GlamStorageRoom, HomeAreaMain, DizerovEzavCafeteria, DizerovEzavScienceClassroom, DizerovEzavFirstFloor,
            DizerovEzavSecondFloor, DizerovEzavArtsClass, GlimmosGifts, VideoRecordingSettings, DizerovEzavStadium,
            ParkAreaMain, ParkPicnicArea, ZinnabelFirstFloor, ZinnabelSecondFloor, RiversideCottageFirstFloor,
            RiversideCottageSecondFloor, ParkSkateArea, HospitalFirstFloor, HospitalSecondFloor, HospitalRooftop,
            MoonlitManorFirstFloor, MoonlitManorSecondFloor)

} // namespace VidorudIvode
