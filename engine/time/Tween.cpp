/*
 * Runs timed animations from one list that Tween::Step() advances. A factory such as Move()
 * appends a Running record through Start() and returns a Tween holding just its id; the chained
 * setters look the record up by that id and do nothing once it is over. Each step eases the
 * progress, hands it to the record's apply function and calls the callbacks. Cancelling and
 * finishing only mark a record as over; Step() removes it afterwards, because callbacks may cancel
 * or start tweens while the list is being walked.
 */
#include "engine/time/Tween.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Object.h"
#include "engine/time/Curve.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <deque>
#include <optional>

namespace engine {

namespace {

struct Running {
    int id = 0;
    // The life that ends the tween. For a component it is the component's own, while object is
    // that of the object it sits on, so CancelAll() and IsAnyOn() also find the tweens of
    // components.
    LifeId owner;
    LifeId object;
    float seconds = 0;
    std::function<void(float)> apply; // takes the eased progress
    engine::Ease ease = engine::Ease::Linear;
    float overshoot = kOvershoot;
    std::optional<Curve> curve;
    float delay = 0;
    std::function<void()> onStart;
    std::function<void()> onUpdate;
    std::function<void()> onComplete;
    int loops = 1;
    bool pingPong = false;
    bool unscaled = false;
    float passed = 0;
    bool backwards = false;
    bool over = false;

    bool IsOver() const { return over || !lives::IsAlive(owner); }

    // A curve wins over ease, whichever was set last.
    float Eased(float t) const { return curve ? curve->At(t) : ApplyEase(ease, t, overshoot); }

    void Apply(float t)
    {
        if (apply)
            apply(Eased(t));
        // apply may have cancelled the tween or destroyed its owner.
        if (onUpdate && !IsOver())
            onUpdate();
    }

    void Finish()
    {
        // Marked first, so that inside the completion the tween no longer counts as running.
        over = true;
        if (onComplete) {
            const auto call = std::move(onComplete);
            call();
        }
    }

    void Advance(float step)
    {
        // A step of 0.05 s against a delay of 0.02 s leaves 0.03 s for the animation itself, so no
        // time is lost.
        if (delay > 0) {
            delay -= step;
            if (delay > 0)
                return;
            step = -delay;
            delay = 0;
        }
        // Emptied before the call, so it runs once and not on each later step.
        if (onStart)
            std::exchange(onStart, {})();
        if (IsOver())
            return;
        passed += step;
        // With 0.5 s a pass, 3 loops and 1.2 s passed, two passes are taken off: 0.2 s and 1 loop
        // remain. A count of 0 is not lowered and so never reaches 1, which repeats for ever.
        // Without the test of seconds, a zero duration with endless loops would never leave this
        // loop.
        while (passed >= seconds && loops != 1 && seconds > 0) {
            passed -= seconds;
            loops -= loops > 0;
            backwards = pingPong && !backwards;
        }
        // A zero duration ends here at once, which also avoids dividing by it.
        const bool ended = passed >= seconds;
        const float t = ended ? 1 : passed / seconds;
        // An even number of ping-pong loops ends at progress 0, back where it began.
        Apply(backwards ? 1 - t : t);
        if (ended && !IsOver())
            Finish();
    }
};

struct TweensState {
    std::deque<Running> tweens; // by id; elements stay put while callbacks add more
    int lastId = 0;
};
PerRun<TweensState> tweensState;

Running* Find(int id)
{
    if (!tweensState.Exists())
        return nullptr;
    // The binary search needs ascending ids: Start() appends rising ones and Step() keeps their
    // order.
    const auto found = std::ranges::lower_bound(tweensState->tweens, id, {}, &Running::id);
    return found != tweensState->tweens.end() && found->id == id && !found->IsOver() ? &*found : nullptr;
}

int Start(const TweenOwner& owner, float seconds, std::function<void(float)> apply)
{
    TweensState& s = *tweensState;
    Running& tween = s.tweens.emplace_back();
    tween.id = ++s.lastId;
    tween.owner = owner.life;
    tween.object = owner.object.Life();
    tween.seconds = std::max(seconds, 0.0f);
    tween.apply = std::move(apply);
    return s.lastId;
}

template <class T>
int StartValue(const TweenOwner& owner, T from, T to, float seconds, std::function<void(T)> step)
{
    // At exactly 1 the end value is passed as it is, free of rounding in Lerp.
    return Start(owner, seconds, [=, step = std::move(step)](float t) { step(t == 1 ? to : Lerp(from, to, t)); });
}

/// Tweens a transform property. The start value is read on the first step, after any delay.
template <class Get, class Set>
int StartChange(const TweenOwner& owner, Vec3 to, float seconds, Get get, Set set)
{
    // object binds to the Object itself, not to the TweenOwner, which may be gone by the first
    // step. from is kept once it is read, so further loops start from the same value.
    return Start(owner, seconds, [&object = owner.object, to, get, set, from = std::optional<Vec3>()](float t) mutable {
        if (!from)
            from = get(object.GetTransform());
        set(object.GetTransform(), t == 1 ? to : Lerp(*from, to, t));
    });
}

} // namespace

TweenOwner::TweenOwner(Object& object) : object(object), life(object.Life()) {}
TweenOwner::TweenOwner(Component& component) : object(component.GetObject()), life(component.Life()) {}

Tween Tween::Move(TweenOwner owner, Vec3 to, float seconds)
{
    return Tween(StartChange(
        owner, to, seconds, [](Transform& t) { return t.Position(); }, [](Transform& t, Vec3 v) { t.SetPosition(v); }));
}

Tween Tween::MoveLocal(TweenOwner owner, Vec3 to, float seconds)
{
    return Tween(StartChange(
        owner, to, seconds, [](Transform& t) { return t.LocalPosition(); },
        [](Transform& t, Vec3 v) { t.SetLocalPosition(v); }));
}

Tween Tween::Scale(TweenOwner owner, Vec3 to, float seconds)
{
    return Tween(StartChange(
        owner, to, seconds, [](Transform& t) { return t.LocalScale(); },
        [](Transform& t, Vec3 v) { t.SetLocalScale(v); }));
}

Tween Tween::Rotate(TweenOwner owner, Vec3 to, float seconds)
{
    return Tween(StartChange(
        owner, to, seconds,
        [to](Transform& t) {
            const Vec3 from = t.LocalAngles();
            // Shifts the start instead of the end, so the last step sets exactly the angles asked
            // for. If the step from 350 to 10 is 20, the start becomes -10.
            return to - Vec3{AngleStep(from.x, to.x), AngleStep(from.y, to.y), AngleStep(from.z, to.z)};
        },
        [](Transform& t, Vec3 v) { t.SetLocalAngles(v); }));
}

Tween Tween::Value(TweenOwner owner, float from, float to, float seconds, std::function<void(float)> step)
{
    return Tween(StartValue(owner, from, to, seconds, std::move(step)));
}
Tween Tween::Value(TweenOwner owner, Vec2 from, Vec2 to, float seconds, std::function<void(Vec2)> step)
{
    return Tween(StartValue(owner, from, to, seconds, std::move(step)));
}
Tween Tween::Value(TweenOwner owner, Vec3 from, Vec3 to, float seconds, std::function<void(Vec3)> step)
{
    return Tween(StartValue(owner, from, to, seconds, std::move(step)));
}
Tween Tween::Value(TweenOwner owner, Color from, Color to, float seconds, std::function<void(Color)> step)
{
    return Tween(StartValue(owner, from, to, seconds, std::move(step)));
}

Tween Tween::Call(TweenOwner owner, float seconds, std::function<void()> call)
{
    // No apply function: only the time runs, then the completion makes the call. A later
    // OnComplete() would replace it.
    return Tween(Start(owner, seconds, {})).OnComplete(std::move(call));
}

Tween& Tween::Ease(engine::Ease ease, float overshoot)
{
    if (Running* tween = Find(id)) {
        tween->ease = ease;
        tween->overshoot = overshoot;
    }
    return *this;
}

Tween& Tween::Ease(const Curve& curve)
{
    if (Running* tween = Find(id))
        tween->curve = curve;
    return *this;
}

Tween& Tween::Delay(float seconds, std::function<void()> onStart)
{
    if (Running* tween = Find(id)) {
        tween->delay = seconds;
        tween->onStart = std::move(onStart);
    }
    return *this;
}

Tween& Tween::Unscaled()
{
    if (Running* tween = Find(id))
        tween->unscaled = true;
    return *this;
}

Tween& Tween::Loops(int times)
{
    if (Running* tween = Find(id))
        tween->loops = times;
    return *this;
}

Tween& Tween::PingPong()
{
    if (Running* tween = Find(id))
        tween->pingPong = true;
    return *this;
}

Tween& Tween::OnUpdate(std::function<void()> call)
{
    if (Running* tween = Find(id))
        tween->onUpdate = std::move(call);
    return *this;
}

Tween& Tween::OnComplete(std::function<void()> call)
{
    if (Running* tween = Find(id))
        tween->onComplete = std::move(call);
    return *this;
}

bool Tween::IsRunning(int id) { return Find(id) != nullptr; }

void Tween::Cancel(int id)
{
    if (Running* tween = Find(id))
        tween->over = true;
}

void Tween::CancelAll(const Object& owner)
{
    for (Running& tween : tweensState->tweens)
        if (tween.object == owner.Life())
            tween.over = true;
}

void Tween::CancelAll()
{
    for (Running& tween : tweensState->tweens)
        tween.over = true;
}

bool Tween::IsAnyOn(const Object& owner)
{
    return std::ranges::any_of(tweensState->tweens,
                               [&](const Running& t) { return t.object == owner.Life() && !t.IsOver(); });
}

int Tween::Count()
{
    return static_cast<int>(std::ranges::count_if(tweensState->tweens, [](const Running& t) { return !t.IsOver(); }));
}

void Tween::Step()
{
    TweensState& s = *tweensState;
    // The count is taken beforehand, so tweens started by callbacks wait for the next step.
    // Indices stay valid while the deque grows; iterators would not.
    for (size_t i = 0, count = s.tweens.size(); i < count; ++i)
        if (Running& tween = s.tweens[i]; !tween.IsOver())
            tween.Advance(tween.unscaled ? Time::UnscaledDelta() : Time::Delta());
    if (std::ranges::none_of(s.tweens, &Running::IsOver))
        return;
    // Destroy them only once the list is consistent: destructors of their captures may start tweens.
    std::deque<Running> ended = std::exchange(s.tweens, {});
    for (Running& tween : ended)
        if (!tween.IsOver())
            s.tweens.push_back(std::move(tween));
}

} // namespace engine
