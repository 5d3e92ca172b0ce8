/*
 * Measures what an item costs while it is carried and when the game decides where it goes on
 * release. Cafe builds a small scene from JSON instead of loading a game scene: a camera, the
 * shared parameters, items and receivers. Each benchmark runs once with only the nearby things and
 * once with many distant ones added, so the difference shows what distant things cost. One
 * benchmark calls the decision directly, the other drives a real drag through touches and frames.
 */
#include "app/Types.h"
#include "engine/core/PerRun.h"
#include "engine/core/Random.h"
#include "engine/frame/Frame.h"
#include "engine/input/Touches.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "engine/time/Curve.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/InteractionsController.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

using namespace engine;
using VidorudIvode::ItemDraggable;

namespace {

/// Ten items and ten receivers near the finger. With isFull, more are added further off, for a total of 300 items and
/// 200 receivers.
class Cafe {
public:
    explicit Cafe(bool isFull)
    {
        // Has to precede the first Make, which builds components from their type names.
        town::RegisterTypes(Types::Known());
        Screen::SetSize({1920, 1080});
        Random::Seed(1); // same nearby layout in both variants
        Make(R"({"components": {"Camera": {"size": 5.4}}})");
        auto& params = *Make(R"({"components": {"ItemEvents": {}, "BaseZHolder": {}, "GlobalParams": {}}})")
                            .Get<VidorudIvode::GlobalParams>();
        // Set by field name through reflection. The parameters then refer to `tuning`, which this
        // object owns.
        FieldByName(ValueOf(params), "selectedParams").As<Ref<VidorudIvode::GlobalParamsSO>>() = tuning;
        tuning.followSpeedCurve = Curve::Constant(1);
        for (int i = 0; i < 10; ++i) {
            // Nearby things are made before any distant ones, so the extra random numbers of the
            // full scene cannot shift them.
            Thing(Near());
            Shelf(Near());
        }
        carried = &Thing({0, -1.5f}); // in front of all others
        // The condition includes isFull, so the loop ends at once in the small scene. Distant
        // things start at x = 4, while nearby ones stay within 1 of the origin.
        for (int i = 10; isFull && i < 300; ++i)
            Thing(Far());
        for (int i = 10; isFull && i < 200; ++i)
            Shelf(Far());
        // Half a second of frames lets the new objects settle before a benchmark uses them.
        for (int i = 0; i < 30; ++i)
            Frame::Step(1 / 60.0);
    }
    ~Cafe() { Frame::Quit(); }

    ItemDraggable& Carried() { return *carried; }

private:
    static Vec2 Near() { return {Random::Number(-1.0f, 1.0f), Random::Number(-1.0f, 1.0f)}; }
    static Vec2 Far() { return {Random::Number(4.0f, 30.0f), Random::Number(-5.0f, 5.0f)}; }

    static Object& Make(const std::string& json)
    {
        // Throws std::bad_variant_access if the text does not parse, so a typo in the JSON stops
        // the run here.
        const auto document = std::get<Document>(Document::Parse(json));
        TreeReader reader(&Scenes::Active(), {});
        Object& object = reader.Build(document.Root(), nullptr);
        // References are settled only when the whole tree exists, and the object is woken after
        // that.
        reader.Finish();
        Lifecycle::Wake({&object});
        return object;
    }
    static ItemDraggable& Thing(Vec2 at)
    {
        // Doubled braces are how fmt writes a single one; only the two {} in the position are
        // filled in. The children are the body that is touched, a flat strip for the ground and
        // the item's own placement.
        return *Make(fmt::format(R"({{"position": [{}, {}], "components": {{
                "ItemDraggable": {{}}, "ItemID": {{}}, "SortingGroup": {{}}, "OrderController": {{}}, "Body": {{}},
                "DragController": {{}}, "InteractionsController": {{}}}}, "children": [
            {{"components": {{"BoxCollider": {{"offset": [0, 0.5], "isTrigger": true}}, "BoundsCollider": {{}},
                "ClickPointerEvents": {{}}, "TriggerEnterComponent": {{}}}}}},
            {{"components": {{"BoxCollider": {{"size": [1, 0.25], "isTrigger": true}}, "GroundCollider": {{}},
                "TriggerEnterComponent": {{}}}}}},
            {{"components": {{"PlacementSelf": {{}}}}}}]}})",
                                 at.x, at.y))
                    .Get<ItemDraggable>();
    }
    static void Shelf(Vec2 at)
    {
        // The paths start at the last child, so "../Area" and "../Items" name its siblings.
        // Renaming either child means changing the path too.
        Make(fmt::format(R"({{"position": [{}, {}], "components": {{"ItemBase": {{}}, "ItemID": {{}}}}, "children": [
            {{"layer": "Overlap", "tag": "Overlap", "components": {{
                "BoxCollider": {{"size": [2, 1], "isTrigger": true}}, "OverlapCollider": {{}}, "OverlapInteraction": {{}}}}}},
            {{"name": "Area", "components": {{"BoxCollider": {{"size": [2, 0]}}, "PlacementCollider": {{}}}}}},
            {{"name": "Items", "components": {{"ItemsContainer": {{"itemsParent": "."}}}}}},
            {{"components": {{"PlacementWithinArea": {{"placementArea": "../Area", "areaContainer": "../Items"}}}}}}]}})",
                         at.x, at.y));
    }

    engine::Run run;
    VidorudIvode::GlobalParamsSO tuning;
    ItemDraggable* carried;
};

void DropDecision(benchmark::State& state)
{
    Cafe cafe(state.range(0) != 0);
    ItemDraggable& item = cafe.Carried();
    for (auto _ : state) {
        item.FindNewPlacement();
        // Ends the interaction that the search may have started, so each round begins from the
        // same state.
        item.StopActivePlacementInteraction();
    }
}
BENCHMARK(DropDecision)->ArgName("full")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void FrameWhileCarrying(benchmark::State& state)
{
    Cafe cafe(state.range(0) != 0);
    // Touches are given in screen pixels, while the scene is laid out in world units.
    const auto pixel = [](Vec2 world) { return Camera::Main()->WorldToScreen(world); };
    // Presses slightly above the item's position, the direction in which its box is offset.
    Touches::Down(0, pixel(cafe.Carried().GetTransform().Position().XY() + Vec2{0, 0.1f}));
    // The finger rests for half a second, so that picking up the item is not part of the timed
    // frames.
    for (int i = 0; i < 30; ++i)
        Frame::Step(1 / 60.0);
    float way = 0;
    for (auto _ : state) {
        way += 0.1f;
        // The sine keeps the finger between x = -1 and 1, among the nearby things. At 0.1 per
        // frame, one swing there and back takes about 63 frames.
        Touches::Move(0, pixel({std::sin(way), 0.5f}));
        Frame::Step(1 / 60.0);
    }
    // If the item was never picked up or was dropped on the way, the times would describe idle
    // frames, so the run is reported as failed.
    if (!cafe.Carried().IsDragging())
        state.SkipWithError("No item is being dragged");
}
BENCHMARK(FrameWhileCarrying)->ArgName("full")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

} // namespace
