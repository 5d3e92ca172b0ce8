/*
 * Exercises the shared service helpers through their public calls: parsing, dates, logging, frame
 * times, file access, queued calls, pools, observables and saved switches. File answers and queued
 * calls arrive only when a frame runs, so those tests collect them in a local vector, check that
 * it is still empty, call Frame() and then compare the whole order. Subscriptions are made with a
 * Referable as their owner. The last test also quits and launches the game again, to show that a
 * value comes from storage and not from memory.
 */
#include "services/base/FileWrapper.h"
#include "services/base/Indicators.h"
#include "services/base/KivoLogger.h"
#include "services/base/MainThreadExecutor.h"
#include "services/base/MathUtils.h"
#include "services/base/ObjectPool.h"
#include "services/base/Observable.h"
#include "services/base/SystemUtils.h"
#include "services/base/TimeUtils.h"
#include "tests/support/Launch.h"

#include <thread>

using namespace engine;
using namespace Kivorra;
using namespace Kivorra::Utils;
using testing::ElementsAre;

namespace {

class ServiceUtilsTest : public LaunchTest {
protected:
    // Owner for subscriptions that records what it hears in order. A bool is stored as 0 or 1,
    // which still compares equal to false or true in ElementsAre.
    struct Listener : Referable {
        void Hear(int value) { heard.push_back(value); }
        void HearSwitch(bool on) { heard.push_back(on); }
        std::vector<int> heard;
    };
};

struct Note {
    std::string text;
    int count = 0;
    // The names given here are the JSON keys, and their order is the order in the written file,
    // which the file test compares as literal text.
    void Fields(FieldVisitor& f)
    {
        f("text", text);
        f("count", count);
    }
};

} // namespace

TEST_F(ServiceUtilsTest, NumbersAreParsedInEveryLocale)
{
    // A lone comma or point is the decimal sign. When both occur, the last one is decimal and the
    // other groups digits, so "1.234,5" gives 1234.5. Rows that expect 7 get the fallback: a
    // repeated separator that fits neither reading, no number at all, or text after the number.
    for (const auto& [text, number] : std::initializer_list<std::pair<const char*, double>>{{"3,25", 3.25},
                                                                                            {"3.25", 3.25},
                                                                                            {"1,234.5", 1234.5},
                                                                                            {"1.234,5", 1234.5},
                                                                                            {" +1e3 ", 1000},
                                                                                            {"-,5", -0.5},
                                                                                            {"1,2,3", 7},
                                                                                            {"1.2,3.4", 7},
                                                                                            {"abc", 7},
                                                                                            {"", 7},
                                                                                            {"12 apples", 7}})
        EXPECT_EQ(MathUtils::ParseDouble(text, 7), number) << text;
    // Standard parsers accept "nan", but here it must give the fallback, as NaN would spread
    // through later sums.
    EXPECT_EQ(MathUtils::ParseFloat("nan", 7), 7);
    // The comparison is exact, so ToText has to write enough digits to restore the same double.
    for (const double number : {0.1, 1'780'308'000.0, 1e300, -2.5e-9, 0.0})
        EXPECT_EQ(MathUtils::ParseDouble(MathUtils::ToText(number)), number);
    EXPECT_EQ(MathUtils::ToText(1'780'308'000), "1780308000");
}

TEST_F(ServiceUtilsTest, VersionsConvertToTheirCodes)
{
    // Each later part takes three decimal digits: 1.12.3 gives 1 * 1,000,000 + 12 * 1,000 + 3. A
    // first part of 1234567 comes back as the code itself; multiplied by a million it would not
    // fit in an int. A missing or unreadable part gives 0.
    for (const auto& [version, code] : std::initializer_list<std::pair<const char*, int>>{
             {"1.12.3", 1'012'003}, {"2.10", 0}, {"1234567.0.0", 1'234'567}, {"a.b.c", 0}})
        EXPECT_EQ(SystemUtils::ConvertVersionStringToCode(version), code) << version;
    EXPECT_EQ(SystemUtils::ConvertVersionCodeToString(1'012'003), "1_12_3");
}

// With the clock at 1 June, 7 June is near enough to be taken as written, while 3 December is too
// far ahead and is read as 12 March. 25 June is too far ahead as well, but there is no month 25 to
// swap to, so the fallback is returned.
TEST_F(ServiceUtilsTest, DatesFarInTheFutureAreReadWithDayAndMonthSwapped)
{
    using namespace std::chrono;
    // One second after the epoch is a date that no row spells out, so getting it back proves that
    // the fallback was used.
    const SystemUtils::DateTime none(seconds(1));
    const auto on = [](int y, unsigned m, unsigned d) {
        return SystemUtils::DateTime(local_days(year(y) / month(m) / day(d)));
    };
    // The fixed clock reads 1 June 2026.
    for (const auto& [text, date] : std::initializer_list<std::pair<const char*, SystemUtils::DateTime>>{
             {"2026-05-31", on(2026, 5, 31)},
             {"25.12.2025 10:30", on(2025, 12, 25) + hours(10) + minutes(30)},
             {"2026-06-07", on(2026, 6, 7)},
             {"2026-12-03", on(2026, 3, 12)},
             {"2026-06-25", none},
             {"soon", none}})
        EXPECT_EQ(SystemUtils::DateTimeParse(text, none), date) << text;
}

TEST_F(ServiceUtilsTest, LogLinesNameTheirContextObject)
{
    using namespace Kivorra::Logging;
    struct Reader : Referable {
        std::string lines;
    } reader;
    engine::Log::OnLine().Add(&reader, [&](const LogLine& line) {
        reader.lines += fmt::format("{} {} {}\n", static_cast<int>(line.kind), line.text, line.about);
    });
    KivoLogger::LogWarning("late", "Train", &NewObject("Station"));
    KivoLogger::LogFormat(LogKind::Error, "{} minutes", 5);
    // The tag goes before the text and the path of the context object after it. The second call
    // has no object, so its line ends in a space.
    EXPECT_EQ(reader.lines, "2 Train: late /Station\n0 5 minutes \n");
    EXPECT_TRUE(KivoLogger::GetLogConfig().IsLogTypeEnabled(LogType::Exception));

    LogConfig config;
    ASSERT_TRUE(FromJson(R"({"selectedlogType": 3})", config));
    EXPECT_TRUE(config.IsLogTypeEnabled(LogType::Warning));
    // A combined type needs all its bits: the selected 3 contains 2 but not 4, and a partial match
    // is not enough.
    EXPECT_FALSE(config.IsLogTypeEnabled(static_cast<LogType>(2 | 4)));
}

TEST_F(ServiceUtilsTest, FrameTimesAreCapped)
{
    // The two limits differ: a step of 8 is reported as 5 by the plain value and as kMaxDelta by
    // the capped one.
    Time::Step(8);
    EXPECT_EQ(TimeUtils::UnscaledDeltaTime(), 5);
    EXPECT_EQ(TimeUtils::CappedUnscaledDeltaTime(), Time::kMaxDelta);
    // Even after a step of zero the capped time stays positive, so it can be used as a divisor.
    Time::Step(0);
    EXPECT_GT(TimeUtils::CappedUnscaledDeltaTime(), 0);
}

TEST_F(ServiceUtilsTest, FilesAreWrittenAndReadInOrder)
{
    NewObject("Files").Add<FileWrapper>();
    std::vector<std::string> answers;
    const auto note = [&](FileTaskCode code) { answers.emplace_back(NameOf(code)); };
    const auto noteText = [&](FileTaskCode code, const std::string& text) {
        answers.push_back(std::string(NameOf(code)) + " " + text);
    };
    const auto noteRecord = [&](const std::optional<Note>& read) { answers.push_back(read ? read->text : "none"); };
    const std::string file = temp / "file", record = temp / "record";
    // All these requests are queued before any frame runs. Order matters for the same file: the
    // second write replaces the first, the append extends it, and the read must see "second and
    // third".
    FileWrapper::WriteFileAsync(file, "first", note);
    FileWrapper::WriteFileAsync(file, "second", note);
    FileWrapper::AppendFileAsync(file, " and third", note);
    FileWrapper::ReadFileAsync(file, noteText);
    FileWrapper::Serialize(record, Note{"hello", 3}, note);
    FileWrapper::Deserialize<Note>(record, noteRecord);
    // The file now holds plain text instead of JSON, so the record comes back as an empty
    // optional.
    FileWrapper::Deserialize<Note>(file, noteRecord);
    FileWrapper::ReadFileAsync(temp / "nothing", noteText);
    FileWrapper::WriteFileAsync(temp / "no folder/file", "x", note);
    EXPECT_TRUE(answers.empty());
    // An empty path is answered inside the call, ahead of the requests still in the queue.
    FileWrapper::WriteFileAsync("", "x", note);
    FileWrapper::ReadFileAsync("", noteText);
    FileWrapper::Serialize("", Note(), note);
    FileWrapper::Deserialize<Note>("", noteRecord);
    // The exchange empties the vector, so the check after the frame sees only the queued answers.
    // The space after the second "FileNotFound" is noteText joining an empty text.
    EXPECT_THAT(std::exchange(answers, {}), ElementsAre("FileNotFound", "FileNotFound ", "FileNotFound", "none"));
    // A read without a callback must be accepted, and adds nothing to the answers.
    FileWrapper::ReadFileAsync(file, {});
    Frame();
    // One answer for each queued request, in the order of the calls. The last is an error because
    // the missing folder is not created for the write.
    EXPECT_THAT(answers, ElementsAre("Success", "Success", "Success", "Success second and third", "Success", "hello",
                                     "none", "FileNotFound ", "Error"));
    EXPECT_EQ(ReadFile("record"), R"({"text":"hello","count":3})");
}

TEST_F(ServiceUtilsTest, OtherThreadsCanQueueCallsForTheMainThread)
{
    std::vector<int> calls;
    // Joining the thread ensures that both outer calls are queued before the check, and lets this
    // thread read the vector without a lock.
    std::thread([&] {
        MainThreadExecutor::Execute([&] {
            calls.push_back(1);
            // Queued while the queue is being run, this call goes behind the one that adds 2, yet
            // still runs in the same frame.
            MainThreadExecutor::Execute([&] { calls.push_back(3); });
        });
        MainThreadExecutor::Execute([&] { calls.push_back(2); });
    }).join();
    EXPECT_TRUE(calls.empty());
    Frame();
    EXPECT_THAT(calls, ElementsAre(1, 2, 3));
}

TEST_F(ServiceUtilsTest, PoolsAreBoundedAndObservablesReportChanges)
{
    int made = 0, released = 0;
    // The last two numbers make one item up front and keep at most two. Three takes therefore need
    // two more items, which makes three in all.
    ObjectPool<int> pool([&] { return std::make_unique<int>(++made); }, {}, [&](int&) { ++released; }, 1, 2);
    EXPECT_EQ(made, 1);
    std::vector<std::unique_ptr<int>> taken;
    for (int i = 0; i < 3; ++i)
        taken.push_back(pool.Get());
    for (auto& item : taken)
        pool.Release(std::move(item));
    EXPECT_EQ(made, 3);
    // The release callback also runs for the third item, which finds the pool full and is not
    // kept.
    EXPECT_EQ(released, 3);
    EXPECT_EQ(pool.Count(), 2u);
    EXPECT_EQ(*pool.Get(), 2); // the last one kept

    Listener listener;
    Observable<int> number = 1;
    number.OnValueChanged.Add(&listener, [&](int value) { listener.Hear(value); });
    // The observable starts at 1, so setting 1 is no change, and neither is the second 2. Only 2
    // and 3 are reported.
    for (const int value : {1, 2, 2, 3})
        number.SetValue(value);
    EXPECT_THAT(listener.heard, ElementsAre(2, 3));
}

TEST_F(ServiceUtilsTest, ThePlayersSwitchesAreSaved)
{
    using namespace Kivorra::Indicators;
    SavedData::Init();
    // Value and Enabled are separate answers: with nothing changed yet, the Vibration switch is on
    // although Enabled is false.
    EXPECT_TRUE(IndicatorManager::GetController(IndicatorType::Vibration).Value());
    EXPECT_FALSE(IndicatorManager::GetController(IndicatorType::Vibration).Enabled());
    IndicatorController& sounds = IndicatorManager::GetController(IndicatorType::Sounds);
    Listener listener;
    sounds.OnValueChanged.Add(&listener, &Listener::HearSwitch);
    sounds.SetValue(false);
    sounds.SetValue(false);
    EXPECT_THAT(listener.heard, ElementsAre(false));
    // The stored number is inverted: 1 means that the switch is off.
    EXPECT_EQ(SavedData::GetInt("KivoIndicator_Sounds"), 1);
    Quit();
    Launch();
    SavedData::Init();
    // The controller is fetched anew after the relaunch, since the earlier reference belongs to
    // the run that has ended.
    EXPECT_FALSE(IndicatorManager::GetController(IndicatorType::Sounds).Value());
    EXPECT_TRUE(IndicatorManager::GetController(IndicatorType::Sounds).Enabled());
}
