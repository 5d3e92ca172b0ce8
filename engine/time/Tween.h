#pragma once

#include "engine/core/Color.h"
#include "engine/core/Delegate.h"
#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"
#include "engine/time/Ease.h"

#include <functional>

namespace engine {

class Curve;

/// The object or component that a tween acts on. The tween ends when it is destroyed.
struct TweenOwner {
    TweenOwner(Object& object);
    TweenOwner(Component& component);
    Object& object;
    LifeId life;
};

/// An animated value, addressed by a positive id that is never reused:
///
///     tweenId = Tween::Scale(*this, {1.2f, 1.2f, 1}, 0.3f).Ease(Ease::OutBack).OnComplete([this] { Rest(); });
///     …
///     Tween::Cancel(tweenId);
///
/// It begins in the next frame's tween step and ends with its owner. The last step always
/// delivers the exact end. A cancelled tween never calls its completion.
class Tween {
public:
    static Tween Move(TweenOwner owner, Vec3 to, float seconds); // in the world
    static Tween MoveLocal(TweenOwner owner, Vec3 to, float seconds);
    static Tween Scale(TweenOwner owner, Vec3 to, float seconds);
    static Tween Rotate(TweenOwner owner, Vec3 to, float seconds); // local angles, the short way round each axis
    /// Animates any value: `step` receives it once a frame.
    static Tween Value(TweenOwner owner, float from, float to, float seconds, std::function<void(float)> step);
    static Tween Value(TweenOwner owner, Vec2 from, Vec2 to, float seconds, std::function<void(Vec2)> step);
    static Tween Value(TweenOwner owner, Vec3 from, Vec3 to, float seconds, std::function<void(Vec3)> step);
    static Tween Value(TweenOwner owner, Color from, Color to, float seconds, std::function<void(Color)> step);
    /// A delayed call; after 0 seconds it comes with the next tween step.
    static Tween Call(TweenOwner owner, float seconds, std::function<void()> call);

    Tween& Ease(engine::Ease ease, float overshoot = kOvershoot);
    Tween& Ease(const Curve& curve);
    Tween& Delay(float seconds, std::function<void()> onStart = {});
    Tween& Unscaled();       // ignores the time scale
    Tween& Loops(int times); // 0: for ever
    Tween& PingPong();       // every other loop runs backwards
    // These may capture the tween's own owner, and nothing that can die before it.
    Tween& OnUpdate(std::function<void()> call);
    Tween& OnComplete(std::function<void()> call);
    // For callbacks that belong to another object: the call is skipped once `callee` is destroyed.
    template <class T, class F>
    Tween& OnUpdate(T* callee, F call)
    {
        return OnUpdate(Delegate<>(callee, std::move(call)));
    }
    template <class T, class F>
    Tween& OnComplete(T* callee, F call)
    {
        return OnComplete(Delegate<>(callee, std::move(call)));
    }

    int Id() const { return id; }
    operator int() const { return id; }

    static bool IsRunning(int id);
    /// Unknown and finished ids are ignored.
    static void Cancel(int id);
    static void CancelAll(const Object& owner);
    static void CancelAll();
    static bool IsAnyOn(const Object& owner);
    static int Count();

    static void Step(); // once a frame

private:
    explicit Tween(int id) : id(id) {}
    int id;
};

} // namespace engine
