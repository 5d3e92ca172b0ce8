/*
 * Saves, restores, uploads and deletes game snapshots, first through the controller and then
 * through the two console panels. The fixture starts the game with one data file and one stored
 * value, and gathers what three controller events report in heard. A test acts, calls Heard to let
 * requests finish and take the messages, then compares Files with a tree read earlier. Local
 * snapshots lie inside the data folder, so that comparison covers them too. Stored values are left
 * out of it and are checked through SavedData.
 */
#include "services/devtools/DebugConsole.h"
#include "services/devtools/console/ConfirmationDialogPopup.h"
#include "services/devtools/console/Console.h"
#include "services/snapshots/GameSnapshotController.h"
#include "services/snapshots/tab/ContentSavedData.h"
#include "services/snapshots/tab/CreateSnapshotPopup.h"
#include "services/snapshots/tab/LoginForm.h"
#include "tests/support/FileTree.h"
#include "tests/support/Services.h"

#include <fmt/format.h>

#include <thread>

namespace fs = std::filesystem;
using namespace Kivorra::SavedDataManager;
using namespace Kivorra::Utils::Debug;
using namespace testing;
using Controller = GameSnapshotController;
using Kivorra::SavedData;
using enum SnapshotStorageType;

namespace {

const std::string kService = "/saved_data_manager/";
// Session token and bundle id, as they follow the address of upload, list and delete requests.
const std::string kQuery = "?SID=t0ken&bundle_id=com.kivorra.vidorudivode.free";

class SnapshotsTest : public ServicesTest {
protected:
    SnapshotsTest()
    {
        // The service address has to be set before Start launches the game.
        Set("snapshotService", server.Url(""));
        Start("app_config/data"); // the folder's own path must not exclude what is in it
        const auto note = [this](const Controller::Message& message) { heard.push_back(message.text); };
        Controller::MessageEvent().Add(&listener, note);
        Controller::NotAuthenticatedActionEvent().Add(&listener, note);
        Controller::FailedCommunicatingWithServerEvent().Add(&listener, [this] { heard.push_back("no server"); });
        WriteTree(data, {{"Data/Room/cup.data", "full"}});
        SavedData::SetInt("coins", 1);
    }

    /// The messages since the last call, once all requests are answered.
    std::vector<std::string> Heard()
    {
        // Emptying the list here means that each check sees only the messages of the step just
        // before it.
        Wait(0.2);
        return std::exchange(heard, {});
    }
    /// The data folder but for the store's files, which autosave rewrites.
    FileTree Files() const
    {
        // Files still being written in the background would make two reads of the same state
        // differ.
        engine::Background::Finish();
        FileTree tree = ReadTree(data);
        std::erase_if(tree, [](const auto& file) { return file.first.starts_with("saved_data"); });
        return tree;
    }
    void LogIn(const std::string& answer = R"({"status": "success", "SID": "t0ken"})")
    {
        server.Answer(kService + "login", answer);
        // The password contains a percent sequence on purpose. Sent unescaped, %41 would reach the
        // test as "A" once the server has unescaped it.
        Controller::Authenticate("dev", "p%41ssword", [](const auto&) {});
        // Discards the messages of the login, so tests begin with an empty list.
        Heard();
    }
    // Scripts the download and returns an online snapshot that points at it. The name holds an
    // ampersand and a space, which need escaping in an address.
    GameSnapshot Stored(const TestServer::Reply& download)
    {
        server.Answer("/files/", download);
        return {Online, 0, "a&b c", server.Url("/files/a.zip")};
    }
    static TestServer::Reply Typed(std::string type, std::string body)
    {
        return {.body = std::move(body), .headers = {{"Content-Type", std::move(type)}}};
    }
    // The window has to be active and the tab clicked before its panels are used. "Local" and
    // "Online" are both children of that one tab.
    static ContentSavedData& Panel(const char* name)
    {
        Kivorra::Console& window = Kivorra::DebugConsole::Instance()->GetConsole();
        window.GetObject().SetActive(true);
        window.GetButtonForTab("Saved Data")->OnClick();
        return *window.GetTab("Saved Data")->FindChild(name)->Get<ContentSavedData>();
    }
    static std::vector<std::string> Names(const ContentSavedData& panel)
    {
        std::vector<std::string> names;
        for (const SavedDataSnapshotEntry& entry : panel.Entries())
            names.push_back(entry.GetSnapshot().name);
        return names;
    }

    // Initialised before the constructor body runs, which already writes into this folder.
    const fs::path data = temp / "app_config/data";
    std::vector<std::string> heard;
};

} // namespace

TEST_F(SnapshotsTest, ALoadPutsTheFilesBackAndLeavesCachesAlone)
{
    WriteTree(data, {{"app_config.json", "then"}, {"cache/x.bin", "then"}});
    Controller::CreateSnapshot("one", Local);
    const GameSnapshot one = *Controller::GetLocalSnapshot("one");
    EXPECT_THAT(ReadTree(one.path), AllOf(Contains(Key("Data/Room/cup.data")), Not(Contains(Key("app_config.json")))));
    EXPECT_FALSE(fs::exists(one.path + "/cache"));

    WriteTree(data, {{"app_config.json", "now"}, {"cache/x.bin", "now"}});
    // Read after the config and the cache changed but before the game data does: a load has to
    // bring back cup.data, remove new.data and keep both "now" files.
    const FileTree expected = Files();
    WriteTree(data, {{"Data/Room/cup.data", "empty"}, {"Data/Room/new.data", "new"}});
    SavedData::SetInt("coins", 2);
    SavedData::SetInt("later", 1);
    // Load has to cope with this write still under way; if it landed late, coins would be 2 again
    // and "later" would return.
    SavedData::Save(); // still being written
    engine::Preferences::Set("preference", 1);
    Controller::Load(one);
    EXPECT_THAT(Heard(), ElementsAre("Saved data resetted", "Loaded 'one'"));
    EXPECT_EQ(Files(), expected);
    EXPECT_EQ(SavedData::GetInt("coins"), 1);
    EXPECT_FALSE(SavedData::HasKey("later"));
    EXPECT_FALSE(engine::Preferences::Has("preference"));

    Controller::ResetSavedData();
    // Only cup.data goes. The config, the cache and the files of snapshot "one" stay, hence one
    // file fewer.
    EXPECT_THAT(Files(), AllOf(Not(Contains(Key("Data/Room/cup.data"))), SizeIs(expected.size() - 1)));
    EXPECT_FALSE(SavedData::HasKey("coins"));
}

TEST_F(SnapshotsTest, BadNamesAndLostSnapshotsChangeNothing)
{
    // Logged in, so the online attempts are turned down for their names and not for a missing
    // session.
    LogIn();
    Controller::CreateSnapshot("one", Local);
    const FileTree before = Files();
    // Joined to the snapshot folder, "one/Data" would land inside an existing snapshot and
    // "../Data" in the live game data. A refused name produces no message either: the two heard
    // below come from the lost snapshot.
    for (const char* name : {"", ".", "..", "one/Data", "../Data", "a\\b"})
        for (const SnapshotStorageType storage : {Local, Online})
            Controller::CreateSnapshot(name, storage);
    const GameSnapshot lost{Local, 0, "lost", data / "game_snapshots/lost"};
    Controller::Load(lost);
    Controller::RemoveSnapshot(lost);
    EXPECT_THAT(Heard(), ElementsAre("Failed loading 'lost' snapshot. Path doesn't exist.",
                                     "Failed removing snapshot directory. Check console for details."));
    EXPECT_EQ(Files(), before);
    EXPECT_THAT(server.Requests(kService + "upload"), IsEmpty());
}

TEST_F(SnapshotsTest, ACopyThatFailsHalfwayKeepsTheOldSnapshotAndThePresentData)
{
    Controller::CreateSnapshot("one", Local);
    const GameSnapshot one = *Controller::GetLocalSnapshot("one");
    // Folders of 200 characters are added until the path has 3850 to 4050. The file name fills up
    // the rest: at 3900 it has 185 characters, and with the separator the whole path has 4086.
    // That is just under the 4096 bytes Linux allows, and the name stays below its limit of 255.
    const auto addUncopyableFile = [](fs::path folder) { // its path is too long for any longer folder
        while (folder.native().size() < 3850)
            folder /= std::string(200, 'd');
        WriteTree(folder, {{std::string(4085 - folder.native().size(), 'f'), "deep"}});
    };
    // The old snapshot says "full" and the present data "empty", so a half-done copy in either
    // direction would show in Files.
    WriteTree(data, {{"Data/Room/cup.data", "empty"}});
    addUncopyableFile(data);
    addUncopyableFile(one.path);
    const FileTree before = Files();

    Controller::CreateSnapshot("one", Local);
    Controller::Load(one);
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_EQ(Files(), before);
    // One failure for creating and one for loading.
    EXPECT_THAT(logged, Contains(HasSubstr("File name too long")).Times(2));
}

TEST_F(SnapshotsTest, NothingIsSentUnlessTheLastLoginSucceeded)
{
    // Tries each of the four online actions. Each must report the missing login, and the total
    // number of requests must equal the number of logins, so nothing else went out.
    const auto expectLoggedOut = [&] {
        const GameSnapshot stored = Stored({});
        Controller::GetSnapshots(Online, [](const auto& snapshots) { EXPECT_THAT(snapshots, IsEmpty()); });
        Controller::CreateSnapshot("one", Online);
        Controller::Load(stored);
        Controller::RemoveSnapshot(stored);
        EXPECT_THAT(Heard(), AllOf(SizeIs(4), Each("Not authenticated")));
        EXPECT_EQ(server.Requests().size(), server.Requests(kService + "login").size());
    };
    expectLoggedOut();
    // An empty or unreadable answer leaves the session of the first login in place.
    for (const char* answer : {R"({"status": "success", "SID": "t0ken"})", "", "<html>t0ken"}) {
        LogIn(answer);
        EXPECT_TRUE(Controller::HasSessionToken()); // only an answer that can be read replaces a login
    }
    // A readable refusal ends the session, even though it carries a token.
    LogIn(R"({"status": "failed", "SID": "t0ken"})");
    expectLoggedOut();
    // The server unescapes once.
    EXPECT_THAT(server.Requests()[0].headers,
                IsSupersetOf({Pair("login-username", "dev"), Pair("login-password", "p%41ssword")}));
    // Only the end of the password is searched for, so it is found whether or not %41 was escaped
    // or decoded.
    EXPECT_THAT(logged, Each(Not(AnyOf(HasSubstr("t0ken"), HasSubstr("ssword")))));
}

TEST_F(SnapshotsTest, ThePasswordFollowsNoRedirectionAndNeverTravelsUnencrypted)
{
    // The redirection leads back to the same server, so following it would add a second request to
    // the count below.
    server.Answer(kService + "login", {.status = 302, .headers = {{"Location", server.Url("/elsewhere")}}});
    Controller::Authenticate("dev", "secret", [](const auto&) {});
    EXPECT_THAT(Heard(), ElementsAre("no server"));

    // 127.0.0.1 as an IPv6 address: reaches the test server, but is none of the machine's trusted names.
    const std::string plain = Kivorra::TextUtils::Replace(server.Url(""), "127.0.0.1", "[::ffff:7f00:1]");
    Kivorra::ServiceSettings::Override(fmt::format(R"({{"snapshotService": "{}"}})", plain));
    Controller::Authenticate("dev", "secret", [](const auto&) {});
    EXPECT_THAT(Heard(), ElementsAre("no server"));
    EXPECT_THAT(logged, Contains(HasSubstr("needs an HTTPS address")));
    // The one request is the first login: neither the redirection nor the login over the plain
    // address reached the server.
    EXPECT_THAT(server.Requests(), SizeIs(1));
}

TEST_F(SnapshotsTest, AnUploadedSnapshotLoadsAgain)
{
    LogIn();
    const FileTree before = Files();
    server.Answer(kService + "upload", R"({"status": "success"})");
    Controller::CreateSnapshot("my town", Online);
    EXPECT_THAT(Heard(),
                ElementsAre("Creating 'my town' snapshot...", "Successfully uploaded game snapshot to server."));
    EXPECT_EQ(Files(), before);
    // The folder itself remains, but the files gathered for the upload are gone.
    EXPECT_TRUE(fs::is_empty(data / "game_snapshots"));
    const TestServer::Request upload = server.Requests(kService + "upload").at(0);
    EXPECT_EQ(upload.target, kService + "upload" + kQuery);
    ASSERT_THAT(upload.form, ElementsAre(FieldsAre("my town", "my town.zip", "application/zip", _)));

    Controller::ResetSavedData();
    Heard();
    // Feeds the uploaded bytes back as the download. The messages use the name of the snapshot
    // being loaded, not the one it was uploaded under.
    Controller::Load(Stored(Typed("application/zip", upload.form[0].content)));
    EXPECT_THAT(Heard(), ElementsAre("Loading 'a&b c' snapshot...", "Saved data resetted", "Loaded 'a&b c' snapshot"));
    EXPECT_EQ(Files(), before);
    EXPECT_EQ(SavedData::GetInt("coins"), 1);

    server.Answer(kService + "upload", R"({"status": "unauthenticated"})");
    Controller::CreateSnapshot("my town", Online);
    EXPECT_THAT(Heard(), ElementsAre(_, "Failed uploading to server"));
}

TEST_F(SnapshotsTest, ABadDownloadLeavesTheDataUntouched)
{
    LogIn();
    Controller::CreateSnapshot("one", Local);
    // Caches survive a load, so this folder occupies the place that the last case wants for a
    // file.
    WriteTree(data, {{"Data/cache/x.bin", "kept"}});
    // Files does not cover the store, and snapshot "one" was made with coins at 1; a value of 2
    // shows that no load touched it.
    SavedData::SetInt("coins", 2);
    const FileTree before = Files();
    const std::pair<TestServer::Reply, const char*> cases[] = {
        {{.status = 500}, "no server"},
        {Typed("application/json", R"({"status": "failed"})"), "Server failed to return a snapshot."},
        {Typed("application/json", R"({"status": "unauthenticated"})"), "Not authenticated"},
        {Typed("application/json; charset=utf-8", "{}"), "Unknown content-type for received file."},
        {Typed("application/zip", ""), "Server returned an empty file"},
        {Typed("application/zip", "no archive"), "Failed to load 'a&b c'"},
        {Typed("application/zip", ArchiveWithEntry("../x.txt")), "Failed to load 'a&b c'"},
        // Unpacks well, but cannot move in: a folder that outlasts the load has its place.
        {Typed("application/zip", ArchiveWithEntry("Data/cache")), "Failed to load 'a&b c'"},
    };
    for (const auto& [reply, message] : cases) {
        Controller::Load(Stored(reply));
        // Exactly two messages: a "Saved data resetted" between them would mean the data was
        // cleared before the download proved usable.
        EXPECT_THAT(Heard(), ElementsAre(_, message));
        EXPECT_EQ(Files(), before) << message;
        EXPECT_EQ(SavedData::GetInt("coins"), 2);
    }
    // An archive may bring entries for the snapshot folder, but the local snapshot there must keep
    // its own content.
    Controller::Load(Stored(Typed("application/zip", ArchiveWithEntry("game_snapshots/one/Data/Room/cup.data"))));
    Heard();
    EXPECT_EQ(Files().at("game_snapshots/one/Data/Room/cup.data"), "full");
}

TEST_F(SnapshotsTest, TheLocalPanelCreatesSortsAndDeletes)
{
    ContentSavedData& panel = Panel("Local");
    auto& popup = *panel.GetInChildren<CreateSnapshotPopup>(true);
    // Blank and slashed names are refused and "Cherry" loses its spaces. The second "apple"
    // replaces the first and becomes the newest, which puts it at the top of the list.
    for (const char* typed : {"apple", " Cherry ", "banana", "  ", "a/b", "apple"}) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20)); // the file system's clock is coarse
        popup.inputText = typed;
        popup.OnConfirmed();
    }
    EXPECT_THAT(Names(panel), ElementsAre("apple", "banana", "Cherry"));
    panel.SortBy(ContentSavedData::SortByParameter::Name, ContentSavedData::SortByOrder::DSC);
    // Letter case is ignored: by character code "Cherry" would sort before "apple" and so come
    // last here.
    EXPECT_THAT(Names(panel), ElementsAre("Cherry", "banana", "apple"));

    // Cancelling keeps "banana"; only the confirmed deletion of "Cherry" takes effect.
    panel.Entries()[1].OnClickDelete();
    panel.GetPopup()->Cancel();
    panel.Entries()[0].OnClickDelete();
    panel.GetPopup()->Confirm();
    EXPECT_THAT(Names(panel), ElementsAre("banana", "apple"));
    EXPECT_EQ(panel.InfoText().text, "Deleted 'Cherry' snapshot");
    // The other panel shows nothing about a deletion that was not its own.
    EXPECT_EQ(panel.GetObject().Parent()->FindChild("Online")->Get<ContentSavedData>()->InfoText().text, "");
}

TEST_F(SnapshotsTest, TheOnlinePanelLogsInListsAndDeletes)
{
    ContentSavedData& panel = Panel("Online");
    auto& form = *panel.GetInChildren<LoginForm>(true);
    const auto submit = [&](const char* password, const char* answer) {
        server.Answer(kService + "login", answer);
        form.username = "dev";
        form.password = password;
        form.Submit();
        Wait(0.3);
        return form.InfoMessage().text;
    };
    // A blank password is refused by the form itself, without a request.
    EXPECT_EQ(submit(" ", ""), "Username/password cannot be empty.");
    EXPECT_THAT(server.Requests(), IsEmpty());
    EXPECT_EQ(submit("wrong", R"({"status": "failed"})"), "Authentication failed.");
    // A failed login clears both fields.
    EXPECT_EQ(form.username + form.password, "");

    server.Answer(kService + "get" + kQuery, R"({"status": "success", "files": [
        {"name": "old", "creation_date": "2026-05-01 09:00:00", "url": "https://a"},
        {"name": "a&b c", "creation_date": "2026-05-02T12:30:00+02:00", "url": "https://b"}]})");
    EXPECT_EQ(submit("right", R"({"status": "success", "SID": "t0ken"})"), "Authenticated successfully.");
    Wait(0.5);
    EXPECT_FALSE(form.IsOn());
    ASSERT_THAT(Names(panel), ElementsAre("a&b c", "old"));
    // 12:30 at two hours ahead of UTC is shown as 10:30. The newer snapshot comes first although
    // the server listed it last.
    EXPECT_EQ(panel.Entries()[0].Label(), "2026-05-02 10:30:00 a&b c");

    server.Answer(kService + "delete" + kQuery + "&file=a%26b%20c", R"({"status": "success"})");
    // This answer names no files. The panel fetches the list again after a deletion, so "old"
    // disappears as well.
    server.Answer(kService + "get", R"({"status": "success"})");
    panel.Entries()[0].OnClickDelete();
    panel.GetPopup()->Confirm();
    Wait(0.3);
    EXPECT_EQ(panel.InfoText().text, "Deleted 'a&b c' snapshot");
    EXPECT_THAT(Names(panel), IsEmpty());

    server.Fail(kService + "get");
    panel.OnRefreshEntriesClicked();
    Wait(0.2);
    EXPECT_EQ(panel.InfoText().text, "Failed communicating with server.");
}
