#pragma once

#include "engine/core/Color.h"
#include "services/devtools/SDKDebug.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Kivorra {

/// One row of a console list: its first line, or after a click its whole text.
class LogEntry {
public:
    /// A colour tag at the start of the text takes the place of `color`. With a `filter`, the row is only shown while
    /// that service is in test mode.
    explicit LogEntry(std::string text, engine::Color color = engine::kWhite,
                      std::optional<SDKDebug::ServiceName> filter = {});

    const std::string& FullText() const { return fullText; }
    const std::string& ShortText() const { return shortText; }
    void UpdateText(std::string text);
    int Counter() const { return counter; }
    void IncreaseCounter() { ++counter; }

    bool IsDebugLog() const { return filter.has_value(); }
    bool IsVisible() const;
    bool ShowsFullText() const { return showFull; }
    uint64_t Serial() const { return serial; } // rises with each row of any list

    void CopyToClipboard();
    void Draw();

private:
    std::string fullText; // without colour tags
    std::string shortText;
    engine::Color color;
    std::optional<SDKDebug::ServiceName> filter;
    uint64_t serial;
    int counter = 1;
    bool showFull = false;
    double copiedUntil = 0; // game time
};

} // namespace Kivorra
