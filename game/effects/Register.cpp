/*
 * Hands the component classes of the effects to the engine's type registry, one `Add` for each
 * class. It holds no state and reads nothing back, so its only input is the registry passed in by
 * the caller.
 */
#include "game/effects/Register.h"

#include "engine/scene/Types.h"
#include "game/effects/CustomParticle.h"
#include "game/effects/EffectsManager.h"
#include "game/effects/FadeBlinkingEffect.h"
#include "game/effects/FadeEffect.h"
#include "game/effects/HueChangeEffect.h"
#include "game/effects/InfiniteMaterialScrollEffect.h"
#include "game/effects/PressEffect.h"
#include "game/effects/TileSizeRecorder.h"
#include "game/effects/WarpText.h"
#include "game/effects/motion/CircleMovement.h"
#include "game/effects/motion/FloatingEffect.h"
#include "game/effects/motion/MovePositionEffect.h"
#include "game/effects/motion/MoveUpDownEffect.h"
#include "game/effects/motion/PendulumEffect.h"
#include "game/effects/motion/Popup.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/effects/motion/Pulsate.h"
#include "game/effects/motion/RotateAroundSelfEffect.h"
#include "game/effects/motion/ShakeEffect.h"

// The list is alphabetical, regardless of case, which makes a missing or doubled entry easy to
// spot. A new class needs its header above and a line here.
void VidorudIvode::RegisterEffects(engine::Types& types)
{
    types.Add<CircleMovement>();
    types.Add<CustomParticle>();
    types.Add<EffectsManager>();
    types.Add<FadeBlinkingEffect>();
    types.Add<FadeEffect>();
    types.Add<FloatingEffect>();
    // Shares a header with `FloatingEffect`, as `MultiplePositionRecorderControl` does with
    // `PositionRecorder` and `PulsateOnceEffect` with `Pulsate`. `DriftBounds` has no line, being
    // a plain struct inside its owners and not a component.
    types.Add<FloatingEffectPerlin>();
    types.Add<HueChangeEffect>();
    types.Add<InfiniteMaterialScrollEffect>();
    types.Add<MovePositionEffect>();
    types.Add<MoveUpDownEffect>();
    types.Add<MultiplePositionRecorderControl>();
    types.Add<PendulumEffect>();
    types.Add<Popup>();
    types.Add<PositionRecorder>();
    types.Add<PressEffect>();
    types.Add<Pulsate>();
    types.Add<PulsateOnceEffect>();
    types.Add<RotateAroundSelfEffect>();
    types.Add<ShakeEffect>();
    types.Add<TileSizeRecorder>();
    types.Add<TMPFadeBlinkingEffect>();
    types.Add<UiFadeBlinkingEffect>();
    types.Add<WarpText>();
}
