#include "app/Types.h"
#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/render/Camera.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "tests/support/Play.h"

#include <filesystem>
#include <map>

namespace {

using Fields = std::map<std::string, std::string>; // component by component, as JSON

void AddFields(const engine::Object& object, const std::string& path, Fields& fields)
{
    int index = 0;
    for (engine::Component* component : object.Components())
        if (!component->As<engine::Camera>()) // layers are numbered in the order of their first use
            fields[path + "/" + std::string(component->Type().ShortName()) + "#" + std::to_string(index++)] =
                engine::ToJson(*component);
    index = 0;
    for (const engine::Object* child : object.Children())
        AddFields(*child, path + "/" + std::string(child->Name()) + "#" + std::to_string(index++), fields);
}

/// A room's fixed objects as its content sets them up, before anything starts.
Fields FixedThings(const std::string& room)
{
    engine::Scene scene(room);
    EXPECT_TRUE(engine::ReadScene(scene));
    Fields fields;
    int index = 0;
    for (const engine::Object* root : scene.Roots())
        AddFields(*root, std::to_string(index++), fields);
    engine::Lifecycle::DestroyNow(scene.Roots());
    engine::Lifecycle::Purge();
    return fields;
}

Fields FixedThingsAlone(const std::string& room)
{
    const engine::Run run;
    town::RegisterTypes(engine::Types::Known());
    std::string error;
    for (const auto& file : std::filesystem::directory_iterator(ContentFolder()))
        if (file.path().extension() == ".pack")
            engine::Assets::Open(engine::Pack::Open(file.path(), error));
    return FixedThings(room);
}

} // namespace

/// Plays three rooms and only reads the others, which loads their templates too and is much quicker.
TEST(VisitOrderTest, ARoomIsTheSameWhicheverRoomsCameBefore)
{
    std::map<std::string, Fields> alone;
    for (const std::string& room : AllRooms())
        alone[room] = FixedThingsAlone(room);
    Play play({.scene = "VerurEvezMain"});
    for (const char* room : {"ZudUveRavazoMain", "VerurEvezBakery"}) {
        play("scene", "name", room);
        play.SlowFrames(10);
    }
    for (const std::string& room : AllRooms())
        for (const auto& [component, fields] : FixedThings(room))
            EXPECT_EQ(fields, alone[room][component]) << component << " in " << room;
}
