#pragma once

#include "engine/core/Log.h"
#include "engine/core/Ref.h"

#include <string>

/// Collects the errors that the game logs while this exists. Declare it after the Play.
class ErrorLog : public engine::Referable {
public:
    ErrorLog() { engine::Log::OnLine().Add(this, &ErrorLog::Note); }

    /// One line for each error.
    const std::string& Text() const { return text; }

private:
    void Note(const engine::LogLine& line)
    {
        if (line.kind == engine::LogKind::Error)
            text += line.text + "\n";
    }

    std::string text;
};
