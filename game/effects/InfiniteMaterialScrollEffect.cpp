/*
 * Slides a texture by adding to the material's `_Offset` in a coroutine, once a frame. A nonzero
 * `scrollCoroutine` marks the loop as started, so a second start is ignored and can't double the
 * speed.
 */
#include "game/effects/InfiniteMaterialScrollEffect.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/time/Time.h"

#include <cmath>
#include <utility>

namespace VidorudIvode {

void InfiniteMaterialScrollEffect::Fields(engine::FieldVisitor& f)
{
    f("spriteRenderer", spriteRenderer);
    f("scrollSpeed", scrollSpeed);
    f("autoStart", autoStart);
    f.Method("StartInfiniteScroll", this, &InfiniteMaterialScrollEffect::StartInfiniteScroll);
    f.Method("StopInfiniteScroll", this, &InfiniteMaterialScrollEffect::StopInfiniteScroll);
}

void InfiniteMaterialScrollEffect::SwitchedOn()
{
    if (autoStart)
        StartInfiniteScroll();
}

void InfiniteMaterialScrollEffect::StartInfiniteScroll()
{
    if (scrollCoroutine == 0)
        scrollCoroutine = StartRoutine(Scroll());
}

// The id is zeroed as it is handed over, or the next start would be refused.
void InfiniteMaterialScrollEffect::StopInfiniteScroll() { StopRoutine(std::exchange(scrollCoroutine, 0)); }

engine::Routine InfiniteMaterialScrollEffect::Scroll()
{
    for (; spriteRenderer; co_await engine::NextFrame()) {
        engine::Material& material = spriteRenderer->OwnMaterial();
        const engine::Vec2 offset = material.GetVector("_Offset") + scrollSpeed * engine::Time::Delta();
        // Keeping only the fraction stops the offset from growing until floats lose precision:
        // 0.98 + 0.05 becomes 0.03. A negative offset keeps its sign.
        material.SetVector("_Offset", {std::fmod(offset.x, 1.0f), std::fmod(offset.y, 1.0f)});
    }
}

} // namespace VidorudIvode
