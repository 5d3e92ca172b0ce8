#pragma once

#include <string>

namespace Kivorra {

/// Opens one web page at a time, or the no-connection page in its place.
class UrlOpener {
public:
    /// Does nothing while a page is up. Refuses anything but http and https.
    static void Show(const std::string& url);
};

} // namespace Kivorra
