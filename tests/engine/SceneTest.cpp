/*
 * Exercises scenes, templates, events, routines, tweens and JSON records through the engine's
 * public calls. Tests hand over content as JSON strings, step the frames themselves, and then look
 * at the resulting objects or at a shared log of lifecycle calls. Narrator writes that log, while
 * the other components here calculate values or create and destroy objects at awkward moments. The
 * fixture registers these types before a test opens content that names them, and shuts the engine
 * down afterwards. The tests of event lists, records and document bytes at the end use no fixture.
 */
#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "engine/scene/UnloadNow.h"
#include "engine/time/Curve.h"
#include "engine/time/Routines.h"
#include "engine/time/Tween.h"
#include "tests/support/Frames.h"
#include "tests/support/TestContent.h"

#include <gmock/gmock.h>

#include <regex>

using namespace engine;
using testing::ElementsAre;

namespace {

// Holds the log in call order. Several tests compare it as a whole, so they clear it first when
// their setup has already logged something.
PerRun<std::vector<std::string>> hooksCalled;

// Logs its lifecycle as "label hook". Its fields cover the kinds of values that content can set
// here: text, a reference, an event and a color.
class Narrator : public Component {
public:
    void Fields(FieldVisitor& f) override
    {
        f("label", label);
        f("friend", partner);
        f("OnTold", OnTold);
        f("tint", tint);
        // Makes Wave reachable by name, so content can wire an event to "Narrator.Wave". A plain
        // field such as label is refused there, as ContentErrorsNameTheirLine checks.
        f.Method("Wave", this, &Narrator::Wave);
    }
    void Wave() { Tell("waves"); }
    void Created() override { Tell("created"); }
    void SwitchedOn() override { Tell("on"); }
    void Started() override { Tell("started"); }
    void SwitchedOff() override { Tell("off"); }
    void Destroyed() override { Tell("destroyed"); }

    // Waits once for a frame and once for a time, so the log shows how far it got: "1" before the
    // first wait, "2" a frame later, "3" after a further 0.1 seconds.
    Routine Count()
    {
        Tell("1");
        co_await NextFrame();
        Tell("2");
        co_await Seconds(0.1f);
        Tell("3");
    }

    std::string label;
    Ref<Narrator> partner;
    Event<int> OnTold;
    Color tint;

private:
    // With an empty label the entry starts with a space, which is why tests that create a bare
    // Narrator expect strings such as " started".
    void Tell(const char* what) { hooksCalled->push_back(label + " " + what); }
};

class Manager final : public Narrator {};

// Derives its other values in Validate, which makes visible when validation ran and what it could
// see: side 3 must give area 9, and the counts take in the object itself as well as its children.
class Square final : public Component {
public:
    void Fields(FieldVisitor& f) override { f("side", side); }
    void Validate() override
    {
        area = side * side;
        squares = GetAllInChildren<Square>().size();
        narrators = GetAllInChildren<Narrator>().size();
    }
    int side = 1;
    int area = 0;
    size_t squares = 0;
    size_t narrators = 0;
};

/// Creates objects while it is being destroyed.
class Litterer final : public Component {
public:
    void SwitchedOff() override { NewObject("Litter").Add<Narrator>(); }
    void Destroyed() override { NewObject("Litter").Add<Narrator>(); }
};

/// Destroys its object when it is switched off.
class Root final : public Component {
public:
    void SwitchedOff() override { DestroyNow(GetObject()); }
};

class SceneTest : public testing::Test {
protected:
    // Registration comes first because content names components by type, and an unregistered name
    // is reported as an error.
    SceneTest()
    {
        Types::Known().Add<Narrator>();
        // The order of -1 puts Manager ahead of types without an explicit order, so its hooks run
        // first even if its object stands later in the scene.
        Types::Known().Add<Manager>().SetOrder(-1);
        Types::Known().Add<Square>();
        Types::Known().Add<Litterer>();
        Types::Known().Add<Root>();
        Assets::AddCoreKinds();
    }
    // The body of a destructor runs before the members are destroyed, so the engine quits while
    // run still exists.
    ~SceneTest() override { Frame::Quit(); }

    // Being a member, it is built before the constructor body, so the types are registered within
    // the run.
    engine::Run run;
};

// The two objects refer to each other by relative path: "Other" is a child of Pair, and ".." is
// the parent of Other. Tests use this to see where references lead after copying.
constexpr std::string_view kPair =
    R"({"name": "Pair", "components": {"Narrator": {"label": "a", "friend": "Other", "tint": "#FF0000"}},
    "children": [{"name": "Other", "position": [1, 2], "components": {"Narrator": {"label": "b", "friend": ".."}}}]})";

} // namespace

// Checks the order of hooks over a whole scene, and that overrides in a scene leave the template
// alone.
TEST_F(SceneTest, AllObjectsAreCreatedBeforeAnyStarts)
{
    OpenContent("Pair", "template", kPair);
    // Keys under "set" are paths from the extended object: "Other/Narrator.label" reaches a field
    // of the child's component, "Other/position" the child's own transform.
    OpenContent("Scenes/Home", "scene",
                R"({"objects": [{"extends": "Pair", "set": {"Other/Narrator.label": "c", "Other/position": [3, 4]}},
                            {"name": "M", "components": {"Manager": {"label": "m"}}},
                            {"name": "Asleep", "active": false, "components": {"Narrator": {"label": "z"}}}]})");
    Scenes::Load("Home");
    Frames(2);
    // Created and on come in pairs per component, and started follows once the last pair is done.
    // The label z is absent because its object is inactive.
    EXPECT_THAT(*hooksCalled, ElementsAre("m created", "m on", "a created", "a on", "c created", "c on", "m started",
                                          "a started", "c started"));
    Object& other = *Scenes::Active().Roots()[0]->FindChild("Other");
    // Pair stands at the origin, so the overridden local position [3, 4] is also the world
    // position. The template must still say [1, 2].
    EXPECT_EQ(other.GetTransform().Position(), (Vec3{3, 4}));
    EXPECT_EQ(Assets::Find<Template>("Pair")->Root().FindChild("Other")->GetTransform().LocalPosition(), (Vec3{1, 2}));

    hooksCalled->clear();
    Scenes::Load("Home");
    Frames(2);
    // Manager's order does not apply to unloading: Pair is listed first in the scene, so a is
    // switched off before m.
    EXPECT_EQ(hooksCalled->at(0), "a off"); // scene order
    EXPECT_EQ(hooksCalled->at(3), "a destroyed");
}

// Covers a load that is cancelled before its swap, and then several loads requested in one go.
TEST_F(SceneTest, ASceneSleepsUntilTheSwapAndMayBeCancelledOrFollowedByAnother)
{
    OpenContent("Scenes/Home", "scene", R"({"objects": [{"components": {"Narrator": {"label": "home"}}}]})");
    OpenContent("Scenes/Park", "scene", R"({"objects": [{"components": {"Narrator": {"label": "park"}}}]})");
    const auto load = Scenes::Load("Park");
    Frames(1);
    // Held back, the scene may finish loading but not become active, so Park's objects run no
    // hooks in the frames that follow.
    load->HoldActivation(true);
    Frames(2);
    // Drops the pending load as well. The frames after it would reveal a scene that still came
    // through.
    UnloadScenesNow();
    Frames(2);
    EXPECT_THAT(*hooksCalled, ElementsAre());

    // No content is opened for "Missing". It must be passed over without stopping Park, which
    // waits behind it.
    for (const char* name : {"Home", "Missing", "Park"})
        Scenes::Load(name);
    Frames(6);
    // Home lives through its whole cycle, started included, before Park's objects are created, so
    // a later request does not replace an earlier one.
    EXPECT_THAT(*hooksCalled, ElementsAre("home created", "home on", "home started", "home off", "home destroyed",
                                          "park created", "park on", "park started"));
}

TEST_F(SceneTest, ReferencesInsideACopyPointIntoIt)
{
    OpenContent("Pair", "template", kPair);
    // Copying a component copies the object that holds it, children included, and returns the
    // matching component of the copy.
    Narrator& copy = Copy(*Assets::Find<Template>("Pair")->Get<Narrator>());
    EXPECT_EQ(copy.Name(), "Pair (copy)");
    EXPECT_EQ(copy.tint, (Color{1, 0, 0, 1}));
    Narrator* other = copy.GetObject().FindChild("Other")->Get<Narrator>();
    // Compared by address: the partners must be the objects of this copy, not those of the
    // template, in both directions.
    EXPECT_EQ(copy.partner, other);
    EXPECT_EQ(other->partner, &copy);

    // The source has already had its references redirected once, so this shows that a second copy
    // redirects them again instead of pointing into the first.
    Narrator& again = Copy(copy); // of a live object too
    EXPECT_EQ(again.partner, again.GetObject().FindChild("Other")->Get<Narrator>());
}

TEST_F(SceneTest, EventsCallTheMethodsThatContentWiresToThem)
{
    OpenContent("Bell", "template",
                R"({"components": {"Narrator": {"label": "bell", "OnTold": ["Guest/Narrator.Wave", "Narrator.Wave"]}},
                                    "children": [{"name": "Guest", "components": {"Narrator": {"label": "guest"}}}]})");
    // Two copies in a row, since the wiring has to be carried over from a live object as well as
    // from the template.
    auto& bell = Copy(Copy(*Assets::Find<Template>("Bell")->Get<Narrator>()));
    bell.label = "copy";
    hooksCalled->clear();
    bell.OnTold(1);
    // The handlers run in the order in which content lists them. "copy" rather than "bell" proves
    // that the wiring leads to this copy. Wave takes no argument, so the event's number is
    // dropped.
    EXPECT_THAT(*hooksCalled, ElementsAre("guest waves", "copy waves"));
    // A wired target that is gone is skipped, and the rest of the list is still called.
    DestroyNow(*bell.GetObject().FindChild("Guest"));
    hooksCalled->clear();
    bell.OnTold(1);
    EXPECT_THAT(*hooksCalled, ElementsAre("copy waves"));
}

// The base refers to the template that extends it, so loading either one needs the other. Both
// must come out complete.
TEST_F(SceneTest, ATemplateMayReferToOneThatExtendsIt)
{
    // The loop runs the same content from both ends: Apple is loaded through its base, Pear
    // through the extending template. Separate names keep the second pass from finding templates
    // loaded by the first.
    for (const auto& [fruit, first] : {std::pair{"Apple", "Apple"}, {"Pear", "PeeledPear"}}) {
        const auto content = [&, name = fruit](const std::string& path, const char* json) {
            OpenContent(path + name, "template", std::regex_replace(json, std::regex("FRUIT"), name));
        };
        content("", R"({"components": {"Narrator": {"friend": "@PeeledFRUIT", "tint": "#FF0000"}},
                        "children": [{"name": "Leaf", "children": [{"name": "Bug"}]}],
                        "set": {"Leaf/position": [0, 1]}})");
        // Children are matched by name, so Leaf and Bug here change the inherited ones instead of
        // adding a second pair.
        content("Peeled", R"({"extends": "FRUIT", "components": {"Narrator": {"label": "peeled"}},
                              "children": [{"name": "Leaf", "position": [0, 2],
                                            "children": [{"name": "Bug", "position": [0, 3]}]}]})");
        ASSERT_TRUE(Assets::Find<Template>(first));
        const Narrator& peeled = *Assets::Find<Template>(std::string("Peeled") + fruit)->Get<Narrator>();
        EXPECT_EQ(Assets::Find<Template>(fruit)->Get<Narrator>()->partner, &peeled) << fruit;
        // The friend is inherited from the base and names the extending template, which therefore
        // refers to itself.
        EXPECT_EQ(peeled.partner, &peeled) << fruit;
        EXPECT_EQ(peeled.label, "peeled") << fruit;
        EXPECT_EQ(peeled.tint, (Color{1, 0, 0, 1})) << fruit;
        const Object& leaf = *peeled.GetObject().FindChild("Leaf");
        // The base moves Leaf to [0, 1] through "set", and the position given by the extending
        // template must win over that.
        EXPECT_EQ(leaf.GetTransform().LocalPosition(), (Vec3{0, 2})) << fruit;
        EXPECT_EQ(leaf.Children().size(), 1) << fruit;
        EXPECT_EQ(leaf.Children().front()->GetTransform().LocalPosition(), (Vec3{0, 3})) << fruit;
    }
}

TEST_F(SceneTest, ATemplateThatContainsItselfIsAnError)
{
    OpenContent("Hen", "template", R"({"extends": "Egg"})");
    OpenContent("Egg", "template", R"({"children": [{"extends": "Hen"}]})");
    std::vector<std::string> told;
    // Collects the problems as text with the path of the content, and has to be in place before
    // Load.
    Assets::Check([&](std::string_view path, const Problem& problem) {
        told.push_back(std::string(path) + ": " + problem.text);
    });
    Assets::Load("Hen");
    // Loading Hen needs Egg, which asks for Hen again while it is unfinished. The error is
    // reported once, at Egg, where the circle closes.
    EXPECT_THAT(told, ElementsAre("Egg: \"Hen\" is not a template, or contains itself"));
}

TEST_F(SceneTest, DestroyedObjectsWorkUntilTheFrameEnds)
{
    Narrator& narrator = NewObject("N").Add<Narrator>();
    const Ref<Narrator> ref = narrator;
    int told = 0;
    Event<int> event;
    // The handler is tied to narrator: it runs while narrator exists and is skipped once it is
    // gone, so told stays at 1 after the second call.
    event.Add(&narrator, [&](int by) { told += by; });
    // Destroy waits for the end of the frame, so the reference and the handler still work in the
    // lines that follow.
    Destroy(narrator.GetObject());
    event(1);
    EXPECT_TRUE(ref);
    Frames(1);
    EXPECT_FALSE(ref);
    EXPECT_EQ(ref, nullptr);
    event(1);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(hooksCalled->back(), " destroyed");
}

// Litterer adds objects both when it is switched off and when it is destroyed, so an unload that
// walks a fixed list once would leave some behind.
TEST_F(SceneTest, ObjectsCreatedDuringAnUnloadAreDestroyedToo)
{
    OpenContent("Scenes/Home", "scene", R"({"objects": []})");
    Scenes::Load("Home");
    Frames(2);
    NewObject("L").Add<Litterer>();
    Frames(1);
    Scenes::Load("Home");
    Frames(3);
    EXPECT_TRUE(Scenes::Active().Roots().empty());
}

TEST_F(SceneTest, DestroyHandlersMayDestroyMoreObjects)
{
    // Just the component is destroyed here. Its SwitchedOff then destroys the object in the middle
    // of that, which must leave no root behind.
    Destroy(NewObject("R").Add<Root>());
    OpenContent("Pair", "template", kPair);
    Object& pair = Assets::Find<Template>("Pair")->Root();
    // This object belongs to a template, not to a scene. Its removal also waits for the frame, and
    // later copies have to come without the child.
    Destroy(*pair.FindChild("Other"));
    Frames(1);
    EXPECT_TRUE(Scenes::Active().Roots().empty());
    EXPECT_TRUE(Copy(pair).Children().empty());
}

TEST_F(SceneTest, RoutinesWaitAndEndWithTheirComponent)
{
    Narrator& narrator = NewObject("N").Add<Narrator>();
    hooksCalled->clear();
    narrator.StartRoutine(narrator.Count());
    // A routine runs up to its first wait inside StartRoutine, before a frame has passed.
    EXPECT_THAT(*hooksCalled, ElementsAre(" 1"));
    Frames(1);
    // Started comes before the routine resumes, so code after the first NextFrame can rely on it.
    EXPECT_THAT(*hooksCalled, ElementsAre(" 1", " started", " 2"));
    Frames(7);
    EXPECT_EQ(hooksCalled->back(), " 3");

    hooksCalled->clear();
    narrator.StartRoutine(narrator.Count());
    // Switching the object off ends the routine for good: "2" would have been due in the next
    // frame.
    narrator.GetObject().SetActive(false);
    Frames(10);
    EXPECT_THAT(*hooksCalled, ElementsAre(" 1", " off"));
}

TEST_F(SceneTest, ARoutineMaySurviveTheFrameThatEndsItsOwner)
{
    Narrator& owner = NewObject("N").Add<Narrator>();
    bool hasFinished = false;
    // The pointers are parameters because a coroutine keeps copies of those in its own frame.
    // Captures would live in the lambda, a temporary that is gone after this statement.
    owner.StartRoutine([](Narrator* self, bool* finished) -> Routine {
        co_await NextFrame();
        DestroyNow(self->GetObject());
        // Asks for ended routines to be freed while this one, whose owner has just been destroyed,
        // is still running. Its frame must survive until it returns.
        Routines::FreeEnded();
        const std::string local(100, 'x'); // on the routine's own frame
        *finished = local.size() == 100;
    }(&owner, &hasFinished));
    Frames(2);
    EXPECT_TRUE(hasFinished);
}

TEST_F(SceneTest, TweensEndExactlyAndCancelSilently)
{
    Object& object = NewObject("O");
    object.GetTransform().SetPosition({1, 1});
    bool completed = false;
    // OutBack overshoots its target on the way, so the exact comparison with 3 below shows that
    // the last step sets the end value itself.
    const int id = Tween::Move(object, {2, 3}, 0.1f).Ease(Ease::OutBack).OnComplete([&] { completed = true; });
    Frames(3);
    EXPECT_TRUE(Tween::IsRunning(id));
    Frames(4);
    EXPECT_TRUE(completed);
    EXPECT_EQ(object.GetTransform().Position().y, 3.0f);

    bool called = false;
    // Even with a delay of 0 the call waits for a frame, which leaves time to cancel it.
    const int call = Tween::Call(object, 0, [&] { called = true; });
    Tween::Cancel(call);
    // Cancelling a tween twice, or the id 0, must have no effect.
    Tween::Cancel(call);
    Tween::Cancel(0);
    Frames(2);
    EXPECT_FALSE(called);
}

TEST_F(SceneTest, TweensAndRoutinesReleaseTheirCapturesSafely)
{
    Narrator& narrator = NewObject("N").Add<Narrator>();
    const auto held = [&] { // the deleter uses the component and starts a new tween
        // A shared_ptr runs its deleter even for a null pointer, so this is a callback for the
        // moment when the last copy is released.
        return std::shared_ptr<void>(nullptr, [&](void*) { Tween::Call(narrator, 0, [] {}); });
    };
    // Tweens of zero length end in the next frame. Releasing their 50 captures starts 50 new
    // tweens while the engine is clearing out the old ones, hence the count of 50 below.
    for (int i = 0; i < 50; ++i)
        Tween::Value(narrator, 0.0f, 1.0f, 0, [held = held()](float) {});
    Frames(1);
    EXPECT_EQ(Tween::Count(), 50);
    // The 9 seconds do not pass here, so it is the destruction of the owner that releases the
    // parameter, and the deleter then uses a component on its way out.
    narrator.StartRoutine([](std::shared_ptr<void>) -> Routine { co_await Seconds(9); }(held()));
    Destroy(narrator.GetObject());
    Frames(2);
    EXPECT_EQ(Tween::Count(), 0);
}

// Validate has to see the final fields and children of an object, not those of the template it
// came from.
TEST_F(SceneTest, InheritedComponentsAreValidatedWithTheirOverrides)
{
    OpenContent("Tile", "template", R"({"components": {"Square": {"side": 2}}})");
    OpenContent("Board", "template", R"({"extends": "Tile"})");
    OpenContent("Large", "template", R"({"extends": "Tile", "set": {"Square.side": 3}})");
    OpenContent("Scenes/Home", "scene", R"({"objects": [
        {"extends": "Tile", "set": {"Square.side": 4}},
        {"extends": "Tile", "children": [{"components": {"Square": {}}}]},
        {"extends": "Board", "components": {"Narrator": {}}}]})");
    Scenes::Load("Home");
    Frames(2);
    EXPECT_EQ(Assets::Find<Template>("Tile")->Get<Square>()->area, 4);
    EXPECT_EQ(Assets::Find<Template>("Large")->Get<Square>()->area, 9);
    EXPECT_EQ(Scenes::Active().Roots()[0]->Get<Square>()->area, 16);
    // The child's Square is added by the scene, so the inherited one on the parent must be
    // validated with it in place: one on itself and one below make 2.
    EXPECT_EQ(Scenes::Active().Roots()[1]->Get<Square>()->squares, 2u);
    EXPECT_EQ(Scenes::Active().Roots()[2]->Get<Square>()->narrators, 1u); // though only a component was added
}

// Lines count from 1, and a problem has to carry the line of the faulty entry, not that of the
// start of the text.
TEST_F(SceneTest, ContentErrorsNameTheirLine)
{
    struct Case {
        std::string_view json;
        int line;
        std::string_view part;
    };
    for (const Case& c :
         {Case{"{\"components\": {\n\"Narrator\": {\"lable\": 1}}}", 2, "no field \"lable\""},
          Case{"{\"components\": {\"Narrator\": {\n\"label\": 1}}}", 2, "wrong type"},
          Case{"{\"components\": {\"Narrator\": {\n\n\"friend\": \"Nobody\"}}}", 3, "\"Nobody\" does not refer"},
          Case{"{\"components\": {\"Narrator\": {\n\"OnTold\": \"Narrator.label\"}}}", 2, "is not a method"},
          Case{"{\n\"components\": {\"Narator\": {}}}", 2, "no component type \"Narator\""},
          Case{"{\n\"colour\": 1}", 2, "unknown key \"colour\""},
          Case{"{\n\"set\": {\"X/Narrator.label\": \"\"}}", 2, "matches no object"}}) {
        // These texts are valid JSON with faulty content, so std::get finds a Document. Text that
        // does not parse holds a ParseError instead, as checked last.
        const auto parsed = Document::Parse(c.json);
        std::vector<Problem> problems;
        Template asset;
        asset.Read(std::get<Document>(parsed).Root(), {.problems = &problems, .strict = true});
        // Asserted rather than expected, since the next lines read the first problem. It also
        // rules out follow-up errors from a single mistake.
        ASSERT_EQ(problems.size(), 1u) << c.json;
        EXPECT_EQ(problems[0].line, c.line) << c.json;
        EXPECT_THAT(problems[0].text, testing::HasSubstr(c.part));
    }
    const auto broken = Document::Parse("{\n\n\"a\": }");
    EXPECT_EQ(std::get<ParseError>(broken).line, 3);
}

// A raise works on the handlers that were present when it began: removals and additions show from
// the next raise on.
TEST(EventTest, HandlersMayChangeTheListWhileItIsCalled)
{
    struct Listener : Referable {
        Event<int>* event = nullptr;
        Listener* victim = nullptr;
        int heard = 0;
        void Once(int by)
        {
            heard += by;
            // For b this is a second removal, because a has already removed it. That must do no
            // harm.
            event->Remove(this, &Listener::Once);
            if (victim)
                event->Remove(victim, &Listener::Once); // still called in this raise
            event->Add(this, &Listener::Later);
        }
        void Later(int by) { heard += 100 * by; }
    };
    Event<int> event;
    Listener a, b, c;
    a.event = b.event = c.event = &event;
    a.victim = &b;
    for (Listener* l : {&a, &b, &c})
        event.Add(l, &Listener::Once);
    event(1);
    // A value of 101 here would mean that Later ran in the raise that added it.
    EXPECT_THAT((std::vector{a.heard, b.heard, c.heard}), ElementsAre(1, 1, 1));
    event(1);
    // Later adds 100 to the earlier 1. A Once left in the list would make it 102.
    EXPECT_THAT((std::vector{a.heard, b.heard, c.heard}), ElementsAre(101, 101, 101));
}

TEST(RecordsTest, JsonKeepsOrderAndExactNumbers)
{
    struct Record {
        float third = 1 / 3.0f;
        double tenth = 0.1;
        Dictionary<std::string, int> counts;
        std::vector<Vec2> path{{1, 2}};
        int state = 0;
        void Fields(FieldVisitor& f)
        {
            f("third", third);
            f("tenth", tenth);
            f("counts", counts);
            f("path", path);
            // Two names are given for one field, and the JSON is written under the second.
            f({"State", "<State>k__BackingField"}, state);
        }
    };
    Record record;
    // Inserted against the alphabet, so the text shows that entries keep their insertion order.
    record.counts["b"] = 2;
    record.counts["a"] = 1;
    const std::string json = ToJson(record);
    // Floats are written with the digits needed to read back the same value: 0.33333334 for a
    // float third, and 0.1 for the double.
    EXPECT_EQ(json, R"({"third":0.33333334,"tenth":0.1,"counts":{"_serializedList":[{"Key":"b","Value":2},)"
                    R"({"Key":"a","Value":1}]},"path":[{"x":1.0,"y":2.0}],"<State>k__BackingField":0})");
    Record read;
    // Moves the field off its default, so the comparison below proves that it was read. The path
    // keeps its default point, and equal JSON then shows that reading replaces a list instead of
    // appending.
    read.third = 0;
    ASSERT_TRUE(FromJson(json, read));
    EXPECT_EQ(read.third, 1 / 3.0f);
    EXPECT_EQ(ToJson(read), json);
    EXPECT_FALSE(FromJson("{\"third\":", read));
}

TEST(DocumentTest, DamagedBytesAreDetected)
{
    const std::vector<char> bytes = std::get<Document>(Document::Parse(R"({"cups": [1, "two", 3.5]})")).Bytes();
    EXPECT_EQ(Document::View(bytes)->Root()["cups"][1].Text(), "two");
    for (size_t i = 0; i < bytes.size(); ++i) {
        std::vector<char> damaged = bytes;
        // The shift is taken after the remainder, so one bit per byte is flipped, at a position
        // that moves along: byte 10 gets bit 2 flipped.
        damaged[i] ^= 1 << i % 8;
        EXPECT_FALSE(Document::View(damaged)) << i;
    }
    // Bytes cut short by one must be refused as well.
    EXPECT_FALSE(Document::View(std::span(bytes).first(bytes.size() - 1)));
}
