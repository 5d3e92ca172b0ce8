/*
 * Sets up a small running game for each test and shuts it down afterwards. The constructor
 * registers the types, sets the screen size and then builds the camera, managers and scrolling
 * area through Make, which turns JSON into live objects. Tests add their own objects the same way
 * and drive them with touches given in world units. Input is queued for the next frame, so a test
 * has to run frames to see its effect.
 */
#pragma once

#include "app/Types.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/input/Touches.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "tests/support/Frames.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <cmath>

/// A bare room: the camera sees 19.2 by 10.8 units around the origin, in an area of 60. Objects are built from the same
/// JSON as in content.
class Stage : public testing::Test {
public:
    // Gives write access to a field found by its reflected name, private ones included. The name
    // is looked up at run time, so renaming a field in the game breaks a test when it runs, not
    // when it compiles.
    template <class T, class Record>
    static T& Field(Record& record, std::string_view name)
    {
        return engine::FieldByName(engine::ValueOf(record), name).template As<T>();
    }

protected:
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;
    using ItemDraggable = VidorudIvode::ItemDraggable;

    Stage()
    {
        // Has to come before the first Make, which finds component types by the names in the JSON.
        town::RegisterTypes(engine::Types::Known());
        engine::Screen::SetSize({1920, 1080});
        // The size is half the visible height: 2 * 5.4 = 10.8 units on 1080 pixels, so one unit is
        // 100 pixels and the width is 1920 / 100 = 19.2 units.
        Make(R"({"name": "Camera", "components": {"Camera": {"size": 5.4}}})");
        Make(R"({"name": "Managers", "components": {"ItemEvents": {}, "BaseZHolder": {}}})");
        Make(R"({"name": "Area", "position": [0, 0, 1000], "components": {
            "BoxCollider": {"size": [54, 20]}, "AreaBoundsManager": {"areaBoundsCol": "."}, "ScrollController": {}}})");
        auto& params = engine::NewObject("Tuning").Add<VidorudIvode::GlobalParams>();
        Field<engine::Ref<VidorudIvode::GlobalParamsSO>>(params, "selectedParams") = tuning;
        tuning.followSpeedCurve = engine::Curve::Constant(1);
        Frames(1);
    }
    // Quits while `tuning` and `run` still exist, since members are destroyed after this body.
    // Members of a derived fixture are already gone by then, so callbacks that use them must be
    // removed in its own destructor.
    ~Stage() override { engine::Frame::Quit(); }

    // Counts 60 frames to a second, rounded to the nearest: 0.33 gives 19.8, so 20 frames run.
    static void Seconds(float seconds) { Frames(static_cast<int>(std::lround(seconds * 60))); }

public:
    /// Builds and activates an object from JSON. Any problem in the JSON fails the test.
    static engine::Object& Make(const std::string& json)
    {
        const auto document = engine::Document::Parse(json);
        // Reports the JSON first, because std::get below throws if parsing failed.
        EXPECT_TRUE(std::holds_alternative<engine::Document>(document)) << json;
        std::vector<engine::Problem> problems;
        engine::TreeReader reader(&engine::Scenes::Active(), {.problems = &problems, .strict = true});
        engine::Object& object = reader.Build(std::get<engine::Document>(document).Root(), nullptr);
        reader.Finish();
        // Reported problems don't stop the function: the object is still woken and returned.
        for (const engine::Problem& problem : problems)
            ADD_FAILURE() << problem.text;
        // Waking comes last, so that components start with the whole tree built.
        engine::Lifecycle::Wake({&object});
        return object;
    }

    /// A 1 by 1 draggable with its pivot at the bottom. `children` and `set` are inserted into its JSON.
    static ItemDraggable& Thing(const std::string& name, Vec2 at, const std::string& children = "",
                                const std::string& set = "")
    {
        // Doubled braces are literal ones for fmt. `children` is a comma-separated list of objects
        // without brackets, placed after Floor, and `set` holds members without their outer
        // braces. The Bounds box is raised by half a unit, so a thing at (2, -3) has its middle at
        // (2, -2.5).
        return *Make(fmt::format(R"({{"name": "{}", "position": [{}, {}], "components": {{
                "ItemDraggable": {{}}, "ItemID": {{}}, "SortingGroup": {{}}, "OrderController": {{}}, "Body": {{}},
                "DragController": {{}}, "InteractionsController": {{}}}},
            "children": [
                {{"name": "Bounds", "components": {{
                    "BoxCollider": {{"offset": [0, 0.5], "isTrigger": true}},
                    "BoundsCollider": {{}}, "ClickPointerEvents": {{}}, "TriggerEnterComponent": {{}}}}}},
                {{"name": "Ground", "components": {{
                    "BoxCollider": {{"size": [1, 0.25], "isTrigger": true}},
                    "GroundCollider": {{}}, "TriggerEnterComponent": {{}}}}}},
                {{"name": "Floor", "components": {{"PlacementSelf": {{}}}}}}{}{}], "set": {{{}}}}})",
                                 name, at.x, at.y, children.empty() ? "" : ", ", children, set))
                    .Get<ItemDraggable>();
    }

    // Touch input at a world point, converted with the current camera. Takes effect in the next frame.
protected:
    // The conversion happens at the time of the call. If the camera scrolls later, a resting
    // finger keeps its pixel and so points at another place in the world.
    static Vec2 Pixel(Vec2 world) { return engine::Camera::Main()->WorldToScreen(world); }
    static void Down(Vec2 world, int finger = 0) { engine::Touches::Down(finger, Pixel(world)); }
    static void Move(Vec2 world, int finger = 0) { engine::Touches::Move(finger, Pixel(world)); }
    static void Up(Vec2 world, int finger = 0) { engine::Touches::Up(finger, Pixel(world)); }

    // Declared before `tuning`, so it is destroyed after it.
    engine::Run run;
    VidorudIvode::GlobalParamsSO tuning;
};
