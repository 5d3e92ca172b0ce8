#pragma once

#include "engine/reflection/Enum.h"

namespace VidorudIvode::HomeCustomization {

/// The tabs of the catalogue. WallsFloors is the first; it lists a category across all rooms.
ENGINE_ENUM(RoomType, WallsFloors = 0, Bathroom = 1, Bedroom = 2, Kitchen = 3, Livingroom = 4, Childroom = 5,
            Corridor = 6, Terrace = 7, Outdoor = 8)

ENGINE_ENUM(DecorCategory, None = 0, Wallpapers = 1, Flooring = 2, Paint = 3, Appliances = 4, Beds = 5,
            CabinetsCounters = 6, Chairs = 7, Sinks = 8, Dressers = 9, Hangables = 10, Lights = 11, Rugs = 12,
            Shelves = 13, Sofas = 14, StovesOvens = 15, Tables = 16, Toilets = 17, TubsShowers = 18, Item = 19,
            Electronics = 20, Storage = 21, Plants = 22, Utensil = 23, WallDecor = 24, PetEssetials = 25, Curtains = 26,
            Mirrors = 27, Grill = 29)

} // namespace VidorudIvode::HomeCustomization
