/*
 * Drives the game through text requests and checks the answers. The RemoteTest fixture registers a
 * Lamp component and a template for it; one test then spawns, finds, reads, sets and calls it by
 * name, and another sends malformed or impossible requests. ShipTest writes a scene to a file and
 * looks for a few expected pieces of text.
 */
#include "engine/core/Color.h"
#include "engine/platform/Files.h"
#include "engine/scene/Types.h"
#include "engine/sound/Sound.h"
#include "tests/support/Play.h"
#include "tests/support/TestContent.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

// Has no fields of its own; it lets the tests address a Lamp by a base type.
class Breaker {
public:
    virtual ~Breaker() = default;
};

class Lamp final : public Component, public Breaker {
public:
    void Fields(FieldVisitor& f) override
    {
        f("watts", watts);
        f("tint", tint);
        f("hum", hum);
        f("OnFlashed", OnFlashed);
        f.Getter("IsBright", this, &Lamp::IsBright);
        f.Method("Flash", this, &Lamp::Flash);
    }
    // False at the default of 40 watts; the test sets 60 to turn it true.
    bool IsBright() const { return watts > 50; }
    void Flash() { OnFlashed(); }

    int watts = 40;
    Color tint;
    SoundGroup hum = SoundGroup::Ambient;
    Event<> OnFlashed;
};

class RemoteTest : public testing::Test {
protected:
    RemoteTest()
    {
        Types::Known().Add<Lamp>();
        Types::Known().AddBase<Breaker>();
        // The template sets tint alone, so watts keeps its 40.
        OpenContent("Items/I_30_0_Lamp", "template",
                    R"({"name": "I_30_0_Lamp", "components": {"Lamp": {"tint": "#FF0000"}}})");
        play("step", "frames", 2); // the first scene is loaded
    }

    Play play;
};

} // namespace

TEST_F(RemoteTest, SpawnsFindsReadsAndSetsObjects)
{
    const int64_t id = play("spawn", "template", "I_30_0_Lamp", "x", 2, "y", 1.5)["id"].Whole();
    // The same object is found by its name, by a base type and by its path, where the copy carries
    // a suffix.
    for (const auto& [key, value] :
         {std::pair("name", "I_30_0_Lamp"), std::pair("type", "Breaker"), std::pair("path", "/I_30_0_Lamp (copy)")}) {
        const auto answer = play("find", key, value);
        ASSERT_EQ(answer["objects"].Size(), 1u) << answer.text;
        EXPECT_EQ(answer["objects"][0]["id"].Whole(), id);
        EXPECT_EQ(answer["objects"][0]["world"][1].Number(), 1.5);
        EXPECT_EQ(answer["objects"][0]["components"][0].Text(), "Lamp");
    }

    // The fallback of true makes a missing value fail the test as well.
    EXPECT_FALSE(play("get", "id", id, "component", "Lamp", "field", "IsBright")["value"].Bool(true));
    // Breaker picks the component, yet watts is a field of Lamp.
    play("set", "id", id, "component", "Breaker", "field", "watts", "value", 60);
    EXPECT_TRUE(play("get", "id", id, "component", "Lamp", "field", "IsBright")["value"].Bool());
    EXPECT_EQ(play("get", "id", id, "component", "Lamp")["value"]["tint"]["g"].Number(1), 0);

    play("listen", "id", id, "component", "Lamp");
    play("step", "frames", 3);
    // Reading a method calls it, which raises OnFlashed.
    play("get", "id", id, "component", "Lamp", "field", "Flash");
    const auto heard = play("heard");
    // Frame 5 is the 2 frames of the fixture plus the 3 stepped above.
    EXPECT_EQ(heard.text, R"({"ok":true,"events":[{"component":"Lamp","event":"OnFlashed","id":1,"frame":5}]})");
    // The first request emptied the queue.
    EXPECT_EQ(play("heard")["events"].Size(), 0u);
}

TEST_F(RemoteTest, InvalidRequestsGetAnErrorAndTheGameKeepsRunning)
{
    // This lamp gets id 1, which the lines below use; 99 belongs to no object.
    play("spawn", "template", "I_30_0_Lamp");
    for (const char* line :
         {"", "{", "[1]", "{\"do\":7}", "{\"do\":\"fly\"}", R"({"do":"step","seconds":-1})",
          R"({"do":"step","frames":"x"})", R"({"do":"step","frames":1e300})",
          R"({"do":"get","id":99,"component":"Lamp"})", R"({"do":"get","id":1})",
          R"({"do":"get","id":1,"component":"Lamp","field":"volts"})",
          R"({"do":"set","id":1,"component":"Lamp","field":"watts"})",
          R"({"do":"set","id":1,"component":"Lamp","field":"watts","value":"many"})",
          R"({"do":"set","id":1,"component":"Lamp","field":"hum","value":99})",
          R"({"do":"set","id":1,"component":"Lamp","field":"IsBright","value":true})", R"({"do":"find","type":"Lamb"})",
          R"({"do":"spawn","template":"I_0"})", R"({"do":"scene","name":"Nowhere"})", R"({"do":"now","utc":"noon"})"}) {
        const auto answer = play.Line(line);
        EXPECT_FALSE(answer["ok"].Bool(true)) << line << "\n" << answer.text;
        EXPECT_FALSE(answer["error"].Text().empty()) << line;
    }
    // The fixture's 2 frames plus 0.5 * 60 = 30 make 32, so the failed requests advanced none.
    EXPECT_EQ(play("step", "seconds", 0.5)["frame"].Whole(), 32);
    EXPECT_TRUE(play("quit").IsOk());
    EXPECT_FALSE(play.Line(R"({"do":"step"})").IsOk());
}

TEST(ShipTest, WritesPeopleAndGarmentsAsTheyAre)
{
    // Declared before play, so it is removed after the game has ended.
    const TempFolder folder;
    const std::string file = folder / "Room.json";
    Play play({.scene = "VerurEvezStaffRoom"});
    play("step", "seconds", 1);
    play("ship", "file", file);
    std::string rows;
    // Read returns an error code, which is false on success.
    ASSERT_FALSE(Files::Read(file, rows));
    using testing::HasSubstr;
    EXPECT_THAT(rows,
                HasSubstr(R"({"garment": "Backpack:Blue", "on": "ChangingBench", "place": "Top", "at": [-1.7, 0]})"));
    EXPECT_THAT(rows, HasSubstr(R"("id": "Avatar_Pablo", "height": 0.2, "plays": ["IdleHoldItem", "ItemPouring")"));
    // State and held items are matched as one text, so their order and spacing count.
    EXPECT_THAT(rows, HasSubstr(R"("state": {"FlipOnDragController": {"isFlipped":true}}, )"
                                R"("holds": [{"is": "I_3085_0_CoffeePot", "place": "RightHand")"));
}
