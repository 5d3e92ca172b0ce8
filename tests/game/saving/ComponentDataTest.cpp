/*
 * Runs an item's loading and saving of single components against data that fails. The fixture
 * builds a thing from JSON with two children that each carry a Mood, and gathers log lines in one
 * string. A test either hands the item a record or asks it to save, then compares the moods and
 * the logged text.
 */
#include "engine/core/Log.h"
#include "game/core/records/SavableComponent.h"
#include "game/saving/SavableStaticItem.h"
#include "tests/support/Stage.h"

#include <stdexcept>

using namespace VidorudIvode;

namespace {

struct MoodData {
    int mood = 0;
    void Fields(engine::FieldVisitor& f) { f("mood", mood); }
};

/// Cannot be saved below 0.
class Mood final : public engine::Component, public SavableComponent<MoodData> {
public:
    MoodData State() const override { return mood < 0 ? throw std::runtime_error("too sad") : MoodData{mood}; }
    void Restore(const MoodData& record) override { mood = record.mood; }
    void Fields(engine::FieldVisitor& f) override { f("mood", mood); }

    int mood = 1;
};

class ComponentDataTest : public Stage {
protected:
    ComponentDataTest()
    {
        // Added after the members are built, so whatever building the thing logs is not in `log`.
        engine::Log::OnLine().Add(&thing, [this](const engine::LogLine& line) { log += line.text + "\n"; });
    }
    static engine::Object& MakeThing()
    {
        engine::Types::Known().Add<Mood>();
        return Make(R"({"name": "Thing", "children": [
            {"name": "First", "components": {"Mood": {}}}, {"name": "Second", "components": {"Mood": {}}}],
            "components": {"SavableStaticItem": {"id": "Thing_1", "componentsData": {"SecondMood": "Second"}}}})");
    }

    std::string log;
    // Has to stay above the three references below, which are initialized from it in the order of
    // declaration.
    engine::Object& thing = MakeThing();
    SavableStaticItem& item = *thing.Get<SavableStaticItem>();
    Mood& first = *thing.FindChild("First")->Get<Mood>();
    Mood& second = *thing.FindChild("Second")->Get<Mood>();
};

TEST_F(ComponentDataTest, UnreadableDataIsReportedAndTheNextComponentStillGetsItsOwn)
{
    SavableStaticItemData record;
    record.id = "Thing_1";
    // This JSON breaks off after the colon. The first Mood therefore keeps its default of 1, while
    // the entry after it must still arrive as 3.
    record.SetComponentJSON("Mood", R"({"mood":)");
    record.SetComponentJSON("SecondMood", R"({"mood":3})");
    item.OnLoaded(record);
    EXPECT_EQ(first.mood, 1);
    EXPECT_EQ(second.mood, 3);
    EXPECT_THAT(log, testing::HasSubstr(R"({"mood":)"));
    EXPECT_THAT(log, testing::HasSubstr("Corrupted item id: Thing_1, componentsData[Mood]"));
}

TEST_F(ComponentDataTest, AnObjectThatCannotBeSavedIsReported)
{
    second.mood = -1;
    item.TrySaveData();
    // Compares the whole log, so a second line would fail too.
    EXPECT_EQ(log, "Saving failed for Thing object: too sad\n");
}

} // namespace
