/*
 * Opens the console on its "Cheats" tab in a running game and works its controls from code.
 * StartWithTab has to come first, because the other helpers look the controls up in that tab.
 */
#pragma once

#include "engine/scene/FindAll.h"
#include "game/devtools/CheatControls.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/console/Console.h"
#include "tests/support/Calendar.h"

#include <gmock/gmock.h>

/// The real rooms with the console's "Cheats" tab. Controls go by "row/caption".
class Cheats : public Calendar {
protected:
    void StartWithTab(const std::string& scene, Moment day = Day(2026, 6, 1))
    {
        StartOn(day, scene);
        // The window is activated before its tab button is clicked, and the frames afterwards let
        // the tab take effect.
        Window().GetObject().SetActive(true);
        Window().GetButtonForTab("Cheats")->OnClick();
        Frames(2);
    }
    static Kivorra::Console& Window() { return Kivorra::DebugConsole::Instance()->GetConsole(); }
    // T is the component wanted from the control. The path must exist, as nothing checks for null.
    template <class T = VidorudIvode::CheatButton>
    static T& Control(const std::string& path)
    {
        return *Window().GetTab("Cheats")->FindChild(path)->Get<T>();
    }
    // Calls the click handler directly, so the button need not be scrolled into view.
    void Press(const std::string& path, double secondsToWait = 0.1)
    {
        Control(path).OnButtonClick();
        Wait(secondsToWait);
    }
};
