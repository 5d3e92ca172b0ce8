/*
 * Steps through a list of sprites in a routine, showing them on a SpriteRenderer or, failing that,
 * a UiImage. PlayAnimation activates the object and starts the routine, which deactivates or
 * destroys the object when it ends. The isAnimating flag links these steps: it tells Created
 * whether playback has already been requested.
 */
#include "game/widgets/SpriteSheetAnimation.h"

#include "engine/core/Log.h"
#include "engine/time/Time.h"

#include <algorithm>

namespace VidorudIvode {

void SpriteSheetAnimation::Fields(engine::FieldVisitor& f)
{
    f("framesPerSecond", framesPerSecond);
    f("fpsDependent", fpsDependent);
    f("sprites", sprites);
    f("spriteRend", spriteRend);
    f("image", image);
    f("DestroyAfterFinish", destroyAfterFinish);
    f.Getter("IsAnimating", this, &SpriteSheetAnimation::IsAnimating);
    f.Method("PlayAnimation", this, &SpriteSheetAnimation::PlayAnimation);
    f.Method("StopAnimation", this, &SpriteSheetAnimation::StopAnimation);
}

void SpriteSheetAnimation::Validate()
{
    // Fills only empty references, so a renderer or image chosen by hand is kept.
    if (!spriteRend)
        spriteRend = Get<engine::SpriteRenderer>();
    if (!image)
        image = Get<engine::UiImage>();
}

void SpriteSheetAnimation::Created()
{
    if (!isAnimating)
        GetObject().SetActive(false);
}

void SpriteSheetAnimation::PlayAnimation()
{
    if (sprites.empty())
        return engine::LogInfo("{} cannot play animation with 0 sprites", Name());
    // Must be set before SetActive: if activation runs Created for the first time, Created would
    // otherwise switch the object off again.
    isAnimating = true;
    GetObject().SetActive(true);
    StopAllRoutines();
    StartRoutine(Run());
}

engine::Routine SpriteSheetAnimation::Run()
{
    const float delay = 1 / framesPerSecond;
    // Relies on PlayAnimation having refused an empty list; with no sprites the subtraction would
    // wrap round to a huge index.
    const size_t last = sprites.size() - 1;
    size_t index = 0;
    while (index < last) {
        Show(sprites[index].Get());
        // Advances by the whole frames that fit in the last update, but by at least one. At 30
        // frames per second the delay is about 0.033 s, so an update of 0.12 s gives 3.6 and moves
        // on 3 sprites.
        index += fpsDependent ? std::max<size_t>(1, static_cast<size_t>(engine::Time::Delta() / delay)) : 1;
        co_await engine::Seconds(delay);
    }
    // The loop stops short of the last sprite, so it is shown here even when a skip jumps past it,
    // and a single sprite still gets its full delay.
    Show(sprites.back().Get());
    co_await engine::Seconds(delay);
    isAnimating = false;
    if (destroyAfterFinish)
        Destroy(GetObject());
    GetObject().SetActive(false);
}

void SpriteSheetAnimation::Show(engine::Sprite* picture)
{
    if (spriteRend)
        spriteRend->SetSprite(picture);
    else if (image)
        image->SetSprite(picture);
}

void SpriteSheetAnimation::StopAnimation()
{
    isAnimating = false;
    GetObject().SetActive(false);
}

} // namespace VidorudIvode
