/*
 * Turns one line of JSON into one call on the running game and answers with one line of JSON.
 * Answer parses the request, looks up its "do" text in a table of member functions and lets the
 * chosen handler write into a Reply, which counts as a success until Fail is called. Handlers that
 * advance time do so through Frames and then report the clock through TellTime. The rest act on
 * the game's services at once, without running a frame, so their effects may show only after a
 * later "step".
 */
#include "app/remote/Remote.h"

#include "engine/assets/Assets.h"
#include "engine/platform/Files.h"
#include "engine/platform/Links.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/time/Time.h"
#include "game/saving/shipped/ShippedContents.h"
#include "game/scenes/ScenesManagement.h"
#include "services/base/SavedData.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

using namespace engine;
using Kivorra::SavedData;
using VidorudIvode::ScenesManagement;
using VidorudIvode::ShippedContents;

namespace town {

namespace {

// In seconds, 86400. At 60 frames per second this caps one request at 5184000 frames, which fits
// an int.
constexpr double kLongestStep = 24 * 3600;

// Gives the sound system's record a Fields method, so that a list of them can be written as JSON.
// It adds no data of its own, so a plain Playing is enough to initialise it.
struct PlayingSound : Sound::Playing {
    void Fields(FieldVisitor& f)
    {
        f("clip", clip);
        f("group", group);
        f("volume", volume);
        f("position", position);
    }
};

} // namespace

struct Remote::Command {
    std::string_view name;
    void (Remote::*run)(Node request, Reply& reply);
};

// Searched from the front for an exact match. A new command needs a row here as well as its
// declaration in the class.
const Remote::Command Remote::kCommands[] = {
    {"step", &Remote::Step},     {"now", &Remote::Now},       {"focus", &Remote::Focus},   {"pause", &Remote::Pause},
    {"resume", &Remote::Resume}, {"quit", &Remote::Quit},     {"find", &Remote::Find},     {"get", &Remote::Get},
    {"set", &Remote::Set},       {"listen", &Remote::Listen}, {"heard", &Remote::Heard},   {"spawn", &Remote::Spawn},
    {"scene", &Remote::Scene},   {"saved", &Remote::Saved},   {"touch", &Remote::Touch},   {"tap", &Remote::Tap},
    {"drag", &Remote::Drag},     {"type", &Remote::Type},     {"sounds", &Remote::Sounds}, {"shot", &Remote::Shot},
    {"ship", &Remote::Ship},     {"link", &Remote::Link},
};

std::string Remote::Answer(std::string_view request)
{
    Reply reply;
    const auto parsed = Document::Parse(request);
    // Parse yields either a document or an error, so text that is not JSON ends here, before any
    // command is looked up.
    if (const auto* fault = std::get_if<ParseError>(&parsed)) {
        reply.Fail("not JSON: " + fault->message);
        return reply.Text();
    }
    // The name below is only a view of text, so the parsed document has to stay alive until the
    // handler has returned.
    const Node root = std::get<Document>(parsed).Root();
    const std::string_view name = root["do"].Text();
    const auto command = std::ranges::find(kCommands, name, &Command::name);
    // The order decides which error is given: after a quit, even an unknown command hears that the
    // game has quit. A pause refuses just the commands that run frames, so "resume" and "get"
    // still work. The last test must come before the call, since an unknown name leaves the end
    // iterator, which must not be dereferenced.
    if (game.HasQuit())
        reply.Fail("the game has quit");
    else if (game.IsPaused() && (name == "step" || name == "tap" || name == "drag"))
        reply.Fail("the game is paused: send \"resume\" first");
    else if (command == std::end(kCommands))
        reply.Fail(fmt::format("there is no command \"{}\"", name));
    else
        (this->*command->run)(root, reply);
    return reply.Text();
}

// Stops early if the game quits during a frame, so callers cannot assume that the full count has
// passed. A count of zero runs nothing.
void Remote::Frames(int count)
{
    while (count-- > 0 && !game.HasQuit())
        game.Step(1 / kFramesPerSecond);
}

void Remote::TellTime(Reply& reply) const
{
    // Rounds to whole microseconds, so 1/60 of a second is told as 0.016667.
    const double time = std::round(Time::SinceStart() * 1e6) / 1e6; // hide accumulated rounding error
    reply.Add("time", time).Add("frame", Time::Frame());
}

void Remote::Step(Node request, Reply& reply)
{
    // "seconds" wins if both are given, and with neither a single frame runs: 1.5 seconds become
    // 90 frames. The fallback of -1 fails the range check below.
    const double frames = request["seconds"]  ? request["seconds"].Number(-1) * kFramesPerSecond
                          : request["frames"] ? request["frames"].Number(-1)
                                              : 1;
    // Negating the whole range also refuses NaN, for which both comparisons are false.
    if (!(frames >= 0 && frames <= kLongestStep * kFramesPerSecond))
        return reply.Fail("\"step\" needs \"seconds\" or \"frames\", at most one day");
    Frames(static_cast<int>(std::lround(frames)));
    TellTime(reply);
}

void Remote::Now(Node request, Reply& reply)
{
    const auto utc = ReadUtc(std::string(request["utc"].Text()));
    if (!utc)
        return reply.Fail("\"utc\" must be a time such as 2026-06-01T10:00:00Z");
    Time::SetDeviceUtc(*utc);
}

void Remote::Focus(Node request, Reply&) { game.SetFocus(request["on"].Bool(true)); }
void Remote::Pause(Node, Reply&) { game.SetPaused(true); }
void Remote::Resume(Node, Reply&) { game.SetPaused(false); }
void Remote::Quit(Node, Reply&) { game.Quit(); }

void Remote::Link(Node request, Reply& reply)
{
    if (!request["url"].IsText())
        return reply.Fail("\"link\" needs a \"url\"");
    Links::OnReceived()(std::string(request["url"].Text()));
}

void Remote::Scene(Node request, Reply& reply)
{
    if (const Node name = request["name"]) {
        if (!Assets::Exists("Scenes/" + std::string(name.Text())))
            return reply.Fail(fmt::format("there is no scene \"{}\"", name.Text()));
        ScenesManagement::Instance()->LoadScene(std::string(name.Text()));
    }
    // Asked after the load request, so the same reply tells whether a change is under way. Until
    // it ends, the name may still be that of the old scene.
    const bool isChanging = ScenesManagement::Instance()->IsLoading() || Scenes::IsChanging();
    reply.Add("name", Scenes::Active().Name()).Add("changing", isChanging);
}

/// Saved values are strings; the request may give an integer or a string.
void Remote::Saved(Node request, Reply& reply)
{
    const Node value = request["value"];
    const std::string_view key = request["key"].Text();
    // Checked before the write, so a refused request leaves the saved value as it was. The integer
    // 5 is stored as the text "5", while 1.5 is refused.
    if (!request["key"].IsText() || (value && !value.IsText() && value.GetKind() != Node::Kind::Whole))
        return reply.Fail("\"saved\" needs a \"key\"; a \"value\" must be a string or an integer");
    if (value)
        SavedData::SetString(key, value.IsText() ? std::string(value.Text()) : std::to_string(value.Whole()));
    // Also reached after a write, so the reply shows what is stored now. A missing key gives null,
    // which the client can tell from an empty string.
    if (SavedData::HasKey(key))
        reply.Add("value", SavedData::GetString(key));
    else
        reply.AddJson("value", "null");
}

void Remote::Sounds(Node, Reply& reply)
{
    std::vector<PlayingSound> sounds;
    for (const Sound::Playing& playing : Sound::AllPlaying())
        sounds.push_back({playing});
    reply.Add("sounds", sounds);
}

void Remote::Shot(Node request, Reply& reply)
{
    const std::string file(request["file"].Text());
    const std::vector<char> png = Screen::Read().ToPng(Image::Alpha::Drop);
    if (const std::error_code error = Files::Write(file, {png.data(), png.size()}))
        reply.Fail(fmt::format("\"{}\" cannot be written: {}", file, error.message()));
}

void Remote::Ship(Node request, Reply& reply)
{
    const std::string file(request["file"].Text());
    if (file.empty())
        return reply.Fail("\"ship\" needs a \"file\"");
    // Describes the scene that is active at this moment, so a client must first load the one it
    // wants and step until the change is over.
    if (const std::error_code error = Files::Write(file, ShippedContents::Describe(Scenes::Active())))
        reply.Fail(fmt::format("{}: {}", file, error.message()));
}

} // namespace town
