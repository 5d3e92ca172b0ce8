#pragma once

#include "app/Game.h"
#include "app/remote/Remote.h"
#include "tests/support/Rooms.h"
#include "tools/support/TempFolder.h"

#include <gtest/gtest.h>

#include <filesystem>

/// Runs the game in this process, driven by remote commands:
///
///     Play play({.scene = "VerurEvezMain"});
///     play("step", "seconds", 1.5);
///     const int64_t cup = play("find", "name", "I_12_0_Cup")["objects"][0]["id"].Whole();
///     EXPECT_EQ(play("get", "id", cup, "component", "ItemID", "field", "mainId")["value"].Whole(), 12);
///
/// Folders that the options leave out are temporary and are deleted with this object.
class Play {
public:
    explicit Play(town::GameOptions options = {}) : game(Complete(options, temp)), remote(game) {}

    class Answer {
    public:
        explicit Answer(std::string text)
            : text(std::move(text)), document(std::get<engine::Document>(engine::Document::Parse(this->text)))
        {
        }
        engine::Node operator[](std::string_view key) const { return document.Root()[key]; }
        bool IsOk() const { return (*this)["ok"].Bool(); }
        std::string text;

    private:
        engine::Document document;
    };

    /// Sends a command with key-value arguments. A failed command fails the test.
    template <class... Members>
    Answer operator()(std::string_view command, const Members&... members)
    {
        std::string request = "{\"do\":";
        engine::WriteText(request, command);
        Write(request, members...);
        Answer answer = Line(request + "}");
        EXPECT_TRUE(answer.IsOk()) << request << "}\n" << answer.text;
        return answer;
    }
    void Frames(int count) { (*this)("step", "frames", count); }
    /// Runs frames of the maximum delta time, as on a device that is busy loading.
    void SlowFrames(int count)
    {
        while (count-- > 0)
            game.Step(1);
    }
    /// Sends a raw line, which may be invalid.
    Answer Line(std::string_view line) { return Answer(remote.Answer(line)); }

private:
    static town::GameOptions Complete(town::GameOptions options, const TempFolder& temp)
    {
        options.remote = true;
        if (options.scene.empty())
            options.scene = "VerurEvezMain"; // a room full of things
        if (!options.now)
            options.now = 1'780'308'000'000; // a Monday in June, ten o'clock
        if (!options.zone)
            options.zone = 0;
        if (options.folders.data.empty())
            options.folders.data = temp / "data";
        if (options.folders.preferences.empty())
            options.folders.preferences = temp / "preferences";
        if (options.folders.content.empty())
            options.folders.content = ContentFolder();
        return options;
    }

    static void Write(std::string&) {}
    template <class T, class... Rest>
    static void Write(std::string& request, std::string_view key, const T& value, const Rest&... rest)
    {
        request += ',';
        engine::WriteText(request, key);
        request += ':';
        if constexpr (std::is_convertible_v<T, std::string_view>)
            engine::WriteText(request, value);
        else
            engine::WriteValue(request, engine::ValueOf(value));
        Write(request, rest...);
    }

    TempFolder temp;
    town::Game game;
    town::Remote remote;
};
