#pragma once

#include "engine/platform/Files.h"
#include "tools/support/TempFolder.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

/// Replaces xdg-open with a script that records the address, while this object exists.
class FakeLinkOpener {
public:
    FakeLinkOpener()
    {
        engine::Files::Write(folder / "xdg-open", "#!/bin/sh\necho \"$*\" > " + folder / "opened");
        std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms::owner_all);
        setenv("PATH", (folder.Path() + ":" + path).c_str(), 1);
    }
    ~FakeLinkOpener() { setenv("PATH", path.c_str(), 1); }

    /// Waits for the next address; empty when none comes.
    std::string TakeAddress() const
    {
        std::string opened;
        for (int i = 0; i < 500 && !opened.ends_with('\n'); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            engine::Files::Read(folder / "opened", opened);
        }
        std::filesystem::remove(folder / "opened");
        return opened.substr(0, opened.find('\n'));
    }

private:
    TempFolder folder;
    std::string path = std::getenv("PATH");
};
