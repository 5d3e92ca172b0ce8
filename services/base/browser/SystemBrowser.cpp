/*
 * Hands pages to the system's own browser. A content page has its query filled in and then goes
 * the way of any HTML: it is written to a file, which is opened by its URL. The system's browser
 * reports nothing back, so each request ends with one closed report, whether it succeeded or not.
 */
#include "services/base/browser/SystemBrowser.h"

#include "engine/assets/Assets.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Links.h"
#include "engine/platform/Web.h"
#include "services/base/KivoLogger.h"
#include "services/base/TextUtils.h"

#include <algorithm>
#include <filesystem>

using engine::Web;

namespace Kivorra::IABrowser {

void SystemBrowser::OpenURL(const std::string& url, DisplayOptions)
{
    if (!engine::Links::Open(url))
        Logging::KivoLogger::LogError("Could not open " + url);
    // Reported after a failure too, so that a caller waiting for the page to close can go on.
    listener.OnBrowserClosed();
}

void SystemBrowser::OpenLocalFile(const std::string& path, DisplayOptions options)
{
    // Without a '?', find returns npos, and substr would throw at that position. The minimum turns
    // it into the length, which gives the whole path and an empty query.
    const size_t question = std::min(path.find('?'), path.size());
    const auto page = engine::Assets::Bytes(path.substr(0, question));
    if (page.empty()) {
        engine::Assets::ReportMissing(path.substr(0, question));
        return listener.OnBrowserClosed();
    }
    // Escape the whole query, so that it cannot break out of its string or element in the page.
    const std::string query = Web::Escape(path.substr(question));
    LoadHTML(TextUtils::Replace({page.begin(), page.end()}, "{{query}}", query), options);
}

void SystemBrowser::LoadHTML(const std::string& html, DisplayOptions options)
{
    std::error_code error;
    // The file name is fixed, so each page replaces the one before. The path is made absolute
    // because a file URL needs it.
    const std::string file = std::filesystem::absolute(engine::Folders::Get().preferences + "/page.html", error);
    if (error || (error = engine::Files::Write(file, html))) {
        Logging::KivoLogger::LogError(fmt::format("Could not write {}: {}", file, error.message()));
        return listener.OnBrowserClosed();
    }
    // Escaping also encodes the slashes, which are restored here so that the URL keeps its
    // folders.
    OpenURL("file://" + TextUtils::Replace(Web::Escape(file), "%2F", "/"), options);
}

} // namespace Kivorra::IABrowser
