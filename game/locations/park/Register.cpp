/*
 * Adds the park's component types, from the skate ramp and DJ booth to the slide, swings and
 * trampoline, to the engine::Types that the caller passes in. It keeps no state of its own.
 */
#include "game/locations/park/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/park/SlideController.h"
#include "game/locations/park/Swings.h"
#include "game/locations/park/TrampolineController.h"
#include "game/locations/park/music/DJBoothController.h"
#include "game/locations/park/music/DJBoothDiscSpot.h"
#include "game/locations/park/music/DJBoothSpecialSpeaker.h"
#include "game/locations/park/skating/ActionRampDrag.h"
#include "game/locations/park/skating/ActionRampInteractionFromMiddle.h"
#include "game/locations/park/skating/RideableGearController.h"
#include "game/locations/park/skating/SkateRampController.h"
#include "game/locations/park/skating/SkateRampData.h"

// The entries stand in plain character order, so DJBoothController comes before DogSwingController
// because capitals sort first. One header can supply several entries: both swing controllers come
// from Swings.h.
void VidorudIvode::RegisterPark(engine::Types& types)
{
    types.Add<ActionRampDrag>();
    types.Add<ActionRampInteractionFromMiddle>();
    types.Add<DJBoothController>();
    types.Add<DJBoothDiscSpot>();
    types.Add<DJBoothSecret>();
    types.Add<DJBoothSpecialSpeaker>();
    types.Add<DogSwingController>();
    types.Add<GramophoneController>();
    types.Add<PicnicSwingController>();
    types.Add<RideableGearController>();
    types.Add<SkateRampController>();
    types.Add<SkateRampDefaultAnimationData>();
    types.Add<SkateRampEvent>();
    types.Add<SkateRampProgressEventDropKey>();
    types.Add<SlideController>();
    types.Add<TrampolineController>();
}
