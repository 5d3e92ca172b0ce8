/*
 * Pins the order and lifetime rules of a singleton base, two kinds of events and a runner for
 * delayed calls. The tests with components open an engine::Run, register the component type, move
 * time on with Frame::Step and end with Frame::Quit, while the event tests need none of this.
 */
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "game/core/MonoSingleton.h"
#include "game/core/PriorityEvent.h"
#include "game/core/StickyEvent.h"
#include "game/core/WaitAndDo.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;

namespace {

class Boss final : public MonoSingleton<Boss> {};

} // namespace

TEST(MonoSingletonTest, ADuplicateIsDestroyedAndTheFirstStaysTheInstance)
{
    engine::Run run;
    engine::Types::Known().Add<Boss>();
    Boss& first = engine::NewObject("First").Add<Boss>();
    // A Ref turns empty once its object is destroyed, so the duplicate can still be asked about
    // after the step; a plain reference would dangle.
    const engine::Ref<Boss> second = engine::NewObject("Second").Add<Boss>();
    engine::Frame::Step(0.01);
    EXPECT_FALSE(second);
    EXPECT_EQ(Boss::Instance(), &first);
    engine::Destroy(first.GetObject());
    engine::Frame::Step(0.01);
    EXPECT_EQ(Boss::Instance(), nullptr);
    engine::Frame::Quit();
}

TEST(StickyEventTest, LateSubscribersAreCalledAtOnce)
{
    struct Listener : engine::Referable {
        StickyEvent* event = nullptr;
        int calls = 0;
        void Hear() { ++calls; }
        void SubscribeToo() { event->Subscribe(this, &Listener::Hear); }
    };
    StickyEvent event;
    Listener early, late;
    early.event = &event;
    event.Subscribe(&early, &Listener::SubscribeToo); // subscribes from inside the raise
    event.Invoke();
    // The event already counts as raised while its handlers run, so the handler added from inside
    // is called, and only once.
    EXPECT_EQ(early.calls, 1);
    event.Subscribe(&late, &Listener::Hear);
    event.Subscribe(&late, &Listener::Hear);
    event.Unsubscribe(&late, &Listener::Hear);
    event.Invoke();
    // Two subscriptions give two immediate calls, one of them is then removed, and the second
    // raise adds one more: 2 + 1 = 3.
    EXPECT_EQ(late.calls, 3);
    event.Clear();
    // Clear also forgets that the event was raised, so this subscription is not answered at once.
    event.Subscribe(&late, &Listener::Hear);
    EXPECT_EQ(late.calls, 3);
}

TEST(PriorityEventTest, EachHandlerIsCalledOnceEvenIfTheListChanges)
{
    struct Listener : engine::Referable {
        std::vector<std::string>* heard;
        PriorityEvent<int>* event;
        void First(int) { heard->push_back("first"); }
        void LeavesAndInvites(int)
        {
            heard->push_back("leaves");
            event->Unsubscribe({this, &Listener::LeavesAndInvites});
            event->Unsubscribe({this, &Listener::Never});
            event->Subscribe({this, &Listener::Before}, -5);
        }
        void Never(int) { heard->push_back("never"); }
        void Before(int) { heard->push_back("before"); }
        void Last(int) { heard->push_back("last"); }
    };
    std::vector<std::string> heard;
    PriorityEvent<int> event;
    Listener listener;
    listener.heard = &heard;
    listener.event = &event;
    event.Subscribe({&listener, &Listener::Last}, 10);
    event.Subscribe({&listener, &Listener::First}, 0);
    event.Subscribe({&listener, &Listener::LeavesAndInvites}, 0);
    event.Subscribe({&listener, &Listener::Never}, 0);
    event.Invoke(1);
    // Lower numbers go first and equal ones in the order of subscription. Never is removed before
    // its turn; Before arrives with -5 when the handlers at 0 are already under way, and is still
    // called ahead of Last at 10.
    EXPECT_THAT(heard, testing::ElementsAre("first", "leaves", "before", "last"));
}

TEST(WaitAndDoTest, DelayedCallsCanBeCancelledAndEndWithTheScene)
{
    engine::Run run;
    engine::Types::Known().Add<WaitAndDo>();
    std::string heard;
    const auto say = [&](char letter) { return [&heard, letter] { heard += letter; }; };
    WaitAndDo& runner = WaitAndDo::Instance();
    runner.Wait(0.5f, say('a'));
    runner.Stop(runner.Wait(0.5f, say('b')));
    runner.WaitNextFrame(say('c'));
    EXPECT_EQ(heard, "");
    engine::Frame::Step(0.25);
    EXPECT_EQ(heard, "c");
    engine::Frame::Step(0.25);
    EXPECT_EQ(heard, "ca");
    runner.Wait(0.25f, say('d'));
    // The waiting 'd' goes down with its runner. The steps after this add up to 0.31 seconds, more
    // than its 0.25, so it would be heard if it had survived. Instance then supplies a new runner
    // for 'e'.
    engine::Destroy(runner.GetObject());
    engine::Frame::Step(0.01);
    WaitAndDo::Instance().Wait(0.3f, say('e'));
    engine::Frame::Step(0.3);
    EXPECT_EQ(heard, "cae");
    engine::Frame::Quit();
}
