/*
 * Checks how the engine deals with the system around it: work on other threads, files,
 * preferences, web requests and links to other apps. The fixture gives a run a temporary folder,
 * and can start another run on the same folder to see what survives. Background results arrive on
 * the test's thread when MainThread::Step is called, so tests wait for the work first and then
 * step. Two system functions are replaced for the whole program, and flags shared with the tests
 * steer or report what they do.
 */
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Links.h"
#include "engine/platform/MainThread.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Web.h"
#include "tests/support/FakeLinkOpener.h"
#include "tests/support/TestServer.h"
#include "tools/support/TempFolder.h"

#include <gmock/gmock.h>

#include <atomic>
#include <cerrno>
#include <csignal>
#include <cstdlib>
#include <dlfcn.h>
#include <fcntl.h>
#include <future>
#include <netdb.h>
#include <optional>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace engine;
using namespace std::chrono_literals;
using testing::ElementsAre;

namespace {

class PlatformTest : public testing::Test {
protected:
    PlatformTest() { Begin(); }

    /// Starts a new run with the same folders.
    void Begin()
    {
        run.reset();
        run.emplace();
        Folders::Set({.data = temp.Path(), .preferences = temp.Path(), .content = temp.Path()});
    }
    std::string ReadFile(std::string_view name) const
    {
        std::string content;
        // The file functions return an error, so a false result means success, here and in the
        // tests below.
        EXPECT_FALSE(Files::Read(temp / name, content));
        return content;
    }

    // Declared before the run, so it is destroyed after it: the folder still exists while the run
    // ends.
    TempFolder temp;
    std::optional<engine::Run> run;
};

WebAnswer Ask(WebRequest request)
{
    std::optional<WebAnswer> answer;
    // The callback writes to a local variable, so the answer has to be delivered by the step
    // below, before this function returns.
    Web::Send(std::move(request), [&](const WebAnswer& given) { answer = given; });
    MainThread::WaitForBegun();
    MainThread::Step();
    EXPECT_TRUE(answer);
    // EXPECT_TRUE does not leave the function, so a missing answer must still yield a value.
    return answer.value_or(WebAnswer());
}

constexpr std::string_view kUnansweredName = "unanswered.invalid";
// Atomic because the name is looked up on another thread while the test's thread polls the flag.
std::atomic<bool> isNameAsked = false;
bool hasHardLinks = true;

} // namespace

/// Replaces the system's function, to stand in for a name server that does not answer.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found)
{
    // The name may be null, as callers may ask for a service alone.
    if (name && name == kUnansweredName) {
        isNameAsked = true;
        // Much longer than the five seconds a run may take to end, so a run that waits for the
        // lookup fails its test.
        std::this_thread::sleep_for(20s);
        return EAI_AGAIN;
    }
    // RTLD_NEXT finds the definition that comes after this one; a plain call would end up here
    // again.
    static const auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return system(name, service, hints, found);
}

/// Replaces the system's function, to stand in for a disk without hard links.
extern "C" int link(const char* from, const char* to) noexcept
{
    // linkat does the same work under another name, so it does not lead back into this function.
    if (hasHardLinks)
        return linkat(AT_FDCWD, from, AT_FDCWD, to, 0);
    // The error that link reports where the file system has no hard links.
    errno = EPERM;
    return -1;
}

TEST_F(PlatformTest, WorkOnOnePathKeepsItsOrderAndResultsComeInTheOrderOfTheCalls)
{
    std::promise<void> secondPathDone;
    std::vector<std::string> work; // only path "a", whose jobs never overlap
    std::vector<int> results;
    const auto note = [&](int result) { results.push_back(result); };
    Background::Do(
        "a",
        [&] {
            // Blocks until the other path's job is done, which proves they run in parallel.
            EXPECT_EQ(secondPathDone.get_future().wait_for(10s), std::future_status::ready);
            work.push_back("first");
            return 1;
        },
        note);
    Background::Do("a", [&] { return work.push_back("second"), 2; }, note);
    Background::Do("b", [&] { return secondPathDone.set_value(), 3; }, note);
    // This waits for the jobs but delivers nothing: the results stay empty until the step.
    MainThread::WaitForBegun();
    EXPECT_TRUE(results.empty());
    MainThread::Step();
    EXPECT_THAT(work, ElementsAre("first", "second"));
    // Job 3 finished before job 1, yet its result comes last because it was asked for last.
    EXPECT_THAT(results, ElementsAre(1, 2, 3));

    // Finish also completes the work started by result callbacks.
    Background::Do(
        "a", [] { return 4; },
        [&](int) { Background::Do(temp / "last", [file = temp / "last"] { return Files::Write(file, "x"); }); });
    Background::Finish();
    EXPECT_EQ(ReadFile("last"), "x");
}

TEST_F(PlatformTest, AFileIsOldOrNewButNeverHalfWritten)
{
    // Different letters and lengths reveal a mixture as well as a torn file, and the size makes it
    // likely that the kill falls into the writing.
    const std::string texts[] = {std::string(3'000'000, 'a'), std::string(2'000'000, 'b')};
    ASSERT_FALSE(Files::Write(temp / "file", texts[0]));
    for (int i = 0; i < 10; ++i) {
        // The child writes without end, and it is the kill below that stops it.
        const pid_t writer = fork();
        if (writer == 0)
            for (int turn = 1;; ++turn)
                Files::Write(temp / "file", texts[turn % 2]);
        // From 3 to 18.3 milliseconds, to interrupt the writer at different points.
        std::this_thread::sleep_for(std::chrono::microseconds(3000 + 1700 * i));
        kill(writer, SIGKILL);
        // Once the child is reaped, nothing changes the file while it is read.
        waitpid(writer, nullptr, 0);
        const std::string left = ReadFile("file");
        ASSERT_TRUE(left == texts[0] || left == texts[1]) << left.size();
    }
    // A missing folder is reported as an error, not created.
    EXPECT_TRUE(Files::Write(temp / "no folder/file", ""));
}

TEST_F(PlatformTest, AReplacedFileStaysAsBackup)
{
    std::string last;
    for (const std::string text : {"1", "2", "3", "4", "5"}) {
        // From "4" on, link fails and the backup has to be made in another way, with the same
        // outcome.
        hasHardLinks = text < "4";
        ASSERT_FALSE(Files::Write(temp / "finished", text));
        ASSERT_FALSE(Files::Replace(temp / "file", temp / "finished", temp / "backup"));
        EXPECT_EQ(ReadFile("file"), text);
        EXPECT_FALSE(std::filesystem::exists(temp / "finished"));
        // In the first round there was no file to keep.
        if (!last.empty())
            EXPECT_EQ(ReadFile("backup"), last);
        last = text;
    }
    // The flag is global and would otherwise change the tests that follow.
    hasHardLinks = true;
}

TEST_F(PlatformTest, PreferencesOutliveTheRun)
{
    Preferences::Set("name", "Ida \"the cat\"\n");
    Preferences::Set("count", -3);
    // The first byte of a two-byte UTF-8 letter without its second. It is read back as the
    // replacement character.
    Preferences::Set("torn letter", "\xC3");
    Preferences::Set("gone", 1);
    Preferences::Delete("gone");
    Preferences::Flush();
    // Lets writing in the background end before the next run reads the file.
    Background::Finish();
    Begin();
    EXPECT_EQ(Preferences::Text("name"), "Ida \"the cat\"\n");
    EXPECT_EQ(Preferences::Whole("count"), -3);
    EXPECT_EQ(Preferences::Text("torn letter"), "\uFFFD");
    // A number does not answer a request for text, so the given default is returned.
    EXPECT_EQ(Preferences::Text("count", "other kind"), "other kind");
    EXPECT_FALSE(Preferences::Has("gone"));

    // Text cut off in the middle must not stop the run. The run starts without values and keeps
    // the damaged text under another name.
    ASSERT_FALSE(Files::Write(temp / "preferences.json", "{\"na"));
    Begin();
    EXPECT_FALSE(Preferences::Has("name"));
    EXPECT_EQ(ReadFile("preferences.json.damaged"), "{\"na");
}

TEST_F(PlatformTest, WebRequestsReportTheirOutcome)
{
    TestServer server;
    // Sent in capitals and asked for as "Date" below, since header names ignore case.
    server.Answer("/found", {.body = "hi", .headers = {{"DATE", "today"}}});
    server.Answer("/missing", {.status = 404, .body = "none"});
    server.Hang("/silent");

    const WebAnswer found = Ask({.url = server.Url("/found"), .headers = {{"X-Key", "7"}}});
    EXPECT_EQ(found.outcome, WebOutcome::Success) << found.error;
    EXPECT_EQ(found.Header("Date"), "today");
    EXPECT_EQ(found.body, "hi");
    EXPECT_EQ(server.Requests("/found").at(0).headers.at("X-Key"), "7");

    const WebAnswer missing =
        Ask({.url = server.Url("/missing"), .form = {{"photo", "a.zip", "application/zip", "PK"}}});
    // An answer with an error status still carries its status and body.
    EXPECT_EQ(missing.outcome, WebOutcome::ProtocolError) << missing.error;
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.body, "none");
    EXPECT_THAT(server.Requests("/missing").at(0).form,
                testing::ElementsAre(testing::FieldsAre("photo", "a.zip", "application/zip", "PK")));

    ASSERT_FALSE(Files::Write(temp / "secret", "secret"));
    // A port without a server, a local file and an address without a host. The file exists, so its
    // failure shows that web requests do not read local files.
    for (const std::string& url :
         {std::string("http://127.0.0.1:1/"), "file://" + temp / "secret", std::string("nonsense:")}) {
        const WebAnswer answer = Ask({.url = url});
        EXPECT_EQ(answer.outcome, WebOutcome::ConnectionError) << url;
        EXPECT_EQ(answer.body, "");
    }
    EXPECT_TRUE(Web::IsReachable(server.Url()));
    Web::SetOffline();
    EXPECT_FALSE(Web::IsReachable(server.Url()));
    // The server would leave this request hanging; offline it fails with its own error.
    EXPECT_EQ(Ask({.url = server.Url("/silent")}).error, "offline");

    Begin(); // a new run is online again
    EXPECT_EQ(Ask({.url = server.Url("/silent"), .timeout = 0.1f}).outcome, WebOutcome::ConnectionError);
    for (const std::string& url : {server.Url("/silent"), "http://" + std::string(kUnansweredName)})
        Web::Send({.url = url}, [](const WebAnswer&) { FAIL(); });
    // Ending the run is a real test only once the lookup has begun and blocks its thread.
    while (!isNameAsked)
        std::this_thread::yield();
    const auto end = std::chrono::steady_clock::now();
    run.reset(); // must not wait for the response
    EXPECT_LT(std::chrono::steady_clock::now() - end, 5s);
}

TEST_F(PlatformTest, ALongTransferMayOutlastTheTimeoutButNoAnswerItsLimit)
{
    TestServer server;
    const std::string body(5000, 'a');
    // With its pauses the answer takes longer than two seconds as a whole, though one pause is
    // shorter. The timeout therefore ends the plain request but not the long transfer.
    server.Answer("/", {.body = body, .pause = 500ms});
    EXPECT_EQ(Ask({.url = server.Url(), .timeout = 2}).outcome, WebOutcome::ConnectionError);
    EXPECT_EQ(Ask({.url = server.Url(), .timeout = 2, .isLongTransfer = true}).body, body);

    server.Answer("/", body);
    // The limit is inclusive: 5000 bytes pass at 5000, and at 4999 the body is dropped whole, not
    // cut.
    EXPECT_EQ(Ask({.url = server.Url(), .largestAnswer = 5000}).body, body);
    const WebAnswer larger = Ask({.url = server.Url(), .largestAnswer = 4999});
    EXPECT_EQ(larger.outcome, WebOutcome::ConnectionError);
    EXPECT_EQ(larger.error, "the answer is too large");
    EXPECT_EQ(larger.body, "");
}

TEST_F(PlatformTest, AddressesAreOpenedByOtherApps)
{
    const FakeLinkOpener opener;
    // Text that another program could take for an option is not an address.
    EXPECT_FALSE(Links::Open("--help"));
    EXPECT_TRUE(Links::Open("https://example.org/?a=1&b=$HOME"));
    // "&" and "$HOME" mean something to a shell, so they must arrive unchanged.
    EXPECT_EQ(opener.TakeAddress(), "https://example.org/?a=1&b=$HOME");
}
