/*
 * Holds the fixed table of rooms and groups them by location. Each row names a first room, and
 * rows with the same first room form one location, which RoomsOfLocation collects by scanning the
 * table.
 */
#pragma once

#include "game/core/names/SceneNames.h"

#include <array>
#include <vector>

namespace VidorudIvode {

/// One playable room. Its location is known by its first room, to which the building on the town map leads.
struct Room {
    SceneNames scene;
    // Equal to scene in the row of the first room itself. That row need not come first: the
    // freezer of Zud Uve Ravazo precedes its main room.
    SceneNames firstRoom;
    // Can differ within one location: ParkPicnicArea belongs to ParkAreaMain but has a name of its
    // own.
    const char* areaName; // in analytics
    bool isHome = false;  // can be furnished from the catalogue
};

/// All rooms. The town map's reset and the lists of SceneNamesExtensions follow from this table.
inline constexpr auto kRooms = [] {
    using enum SceneNames;
    return std::to_array<Room>({
        {VerurEvezMain, VerurEvezMain, "Verur Evez"},
        {VerurEvezBakery, VerurEvezMain, "Verur Evez"},
        {VerurEvezStaffRoom, VerurEvezMain, "Verur Evez"},
        {ZudUveRavazoFreezer, ZudUveRavazoMain, "Zud Uve Ravazo"},
        {ZudUveRavazoMain, ZudUveRavazoMain, "Zud Uve Ravazo"},
        {ZudUveRavazoSecurity, ZudUveRavazoMain, "Zud Uve Ravazo"},
        {GlamMainArea, GlamMainArea, "Glam Studio"},
        {GlamStorageRoom, GlamMainArea, "Glam Studio"},
        {HomeAreaMain, HomeAreaMain, "Home Area 1", true},
        {DizerovEzavCafeteria, DizerovEzavFirstFloor, "Glimmos High"},
        {DizerovEzavScienceClassroom, DizerovEzavFirstFloor, "Glimmos High"},
        {DizerovEzavFirstFloor, DizerovEzavFirstFloor, "Glimmos High"},
        {DizerovEzavSecondFloor, DizerovEzavFirstFloor, "Glimmos High"},
        {DizerovEzavArtsClass, DizerovEzavFirstFloor, "Glimmos High"},
        {DizerovEzavStadium, DizerovEzavStadium, "Stadium"},
        {GlimmosGifts, GlimmosGifts, "Glimmos Gifts"},
        {ParkAreaMain, ParkAreaMain, "Park Area"},
        {ParkPicnicArea, ParkAreaMain, "Park Picnic Area"},
        {ZinnabelFirstFloor, ZinnabelFirstFloor, "Zinnabel"},
        {ZinnabelSecondFloor, ZinnabelFirstFloor, "Zinnabel"},
        {RiversideCottageFirstFloor, RiversideCottageFirstFloor, "Riverside Cottage", true},
        {RiversideCottageSecondFloor, RiversideCottageFirstFloor, "Riverside Cottage", true},
        {ParkSkateArea, ParkAreaMain, "Park Skate Area"},
        {HospitalFirstFloor, HospitalFirstFloor, "Hospital Area"},
        {HospitalSecondFloor, HospitalFirstFloor, "Hospital Area"},
        {HospitalRooftop, HospitalFirstFloor, "Hospital Area"},
        {MoonlitManorFirstFloor, MoonlitManorFirstFloor, "Moonlit Manor"},
        {MoonlitManorSecondFloor, MoonlitManorFirstFloor, "Moonlit Manor"},
    });
}();

// Keeps table order, so ParkAreaMain gives ParkAreaMain, ParkPicnicArea and ParkSkateArea. A room
// that is not the first of its location, such as ParkPicnicArea, gives an empty list.
inline std::vector<SceneNames> RoomsOfLocation(SceneNames firstRoom)
{
    std::vector<SceneNames> rooms;
    for (const Room& room : kRooms)
        if (room.firstRoom == firstRoom)
            rooms.push_back(room.scene);
    return rooms;
}

} // namespace VidorudIvode
