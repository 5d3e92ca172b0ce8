/*
 * Moves a sprite back and forth between two world positions in a coroutine. The ends are measured
 * once, on the first frame of the first run, and swapped on each arrival, so `targetPosition` is
 * where the sprite is heading. A stop leaves the sprite in place, and a new start carries on
 * towards that same end.
 */
#include "game/effects/motion/MoveUpDownEffect.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/core/MathHelper.h"

#include <utility>

using engine::Vec3;

namespace VidorudIvode {

void MoveUpDownEffect::Fields(engine::FieldVisitor& f)
{
    f("spriteRenderer", spriteRenderer);
    f("moveSpeed", moveSpeed);
    f("stopOffset", stopOffset);
    f("autoStart", autoStart);
    f.Method("StartMoveEffect", this, &MoveUpDownEffect::StartMoveEffect);
    f.Method("StopMoveEffect", this, &MoveUpDownEffect::StopMoveEffect);
}

void MoveUpDownEffect::Started()
{
    if (autoStart)
        StartMoveEffect();
}

void MoveUpDownEffect::StartMoveEffect()
{
    if (moveCoroutine == 0)
        moveCoroutine = StartRoutine(Move());
}

void MoveUpDownEffect::StopMoveEffect() { StopRoutine(std::exchange(moveCoroutine, 0)); }

void MoveUpDownEffect::Initialize()
{
    // Measuring again after a stop midway would shift the whole path.
    if (std::exchange(initialized, true))
        return;
    initialPosition = spriteRenderer->GetTransform().Position();
    // From y = 5 with a height of 2 and no offset, the other end is y = 3.
    targetPosition = initialPosition - Vec3(0, spriteRenderer->Size().y) + stopOffset;
}

engine::Routine MoveUpDownEffect::Move()
{
    constexpr float kArrived = 0.01f;
    for (; spriteRenderer; co_await engine::NextFrame()) {
        // Called inside the loop because it needs the renderer that the loop condition has just
        // checked.
        Initialize();
        engine::Transform& moved = spriteRenderer->GetTransform();
        // A tolerance is used since float positions need not match exactly.
        if (Distance(moved.Position(), targetPosition) <= kArrived)
            std::swap(initialPosition, targetPosition);
        moved.SetPosition(MathHelper::MoveTowards(moved.Position(), targetPosition, moveSpeed * engine::Time::Delta()));
    }
}

} // namespace VidorudIvode
