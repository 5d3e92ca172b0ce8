/*
 * Opens a web address in the in-app browser and falls back to a local page when the network fails,
 * before or during the load. A flag lets one page through at a time, and the closing event clears
 * it. Two load handlers stay registered until a web address has loaded, so they also cover an
 * address reached from the local page.
 */
#include "services/base/browser/UrlOpener.h"

#include "engine/core/PerRun.h"
#include "engine/platform/Web.h"
#include "services/base/KivoLogger.h"
#include "services/base/browser/KivoInAppBrowser.h"

#include <algorithm>

using engine::Web;
using Kivorra::IABrowser::DisplayOptions;
using Kivorra::IABrowser::KivoInAppBrowser;

namespace Kivorra {

namespace {

constexpr std::string_view kNetworkErrors[] = {"net::ERR_INTERNET_DISCONNECTED", "net::ERR_NAME_NOT_RESOLVED",
                                               "net::ERR_CONNECTION_TIMED_OUT", "net::ERR_CONNECTION_ABORTED"};

engine::PerRun<bool> isPageUp;

void ShowNoConnectionPage(const std::string& url)
{
    // Escaping keeps the address whole inside redirectUrl; a bare "&" in it would start another
    // parameter.
    KivoInAppBrowser::Instance().OpenLocalFile("PrivacyPolicy/PrivacyPolicyNoWifi.html?redirectUrl=" + Web::Escape(url),
                                               {.navigationEnabled = true});
}

void OnFinishedLoading(const std::string& url);
void OnFinishedLoadingWithError(const std::string& url, const std::string& error);

void StopWatchingLoads()
{
    KivoInAppBrowser::Instance().BrowserFinishedLoadingEvent.Remove(&OnFinishedLoading);
    KivoInAppBrowser::Instance().BrowserFinishedLoadingWithErrorEvent.Remove(&OnFinishedLoadingWithError);
}

void OnFinishedLoading(const std::string& url)
{
    if (url.find("file:///") != url.npos) // the no-connection page, which must keep its link working
        return;
    // Once a web page is in, later load errors no longer bring up the local page, and that page's
    // display options give way to the defaults.
    StopWatchingLoads();
    KivoInAppBrowser::Instance().SetDisplayOptions(DisplayOptions::GetDefaultOptions());
}

void OnFinishedLoadingWithError(const std::string& url, const std::string& error)
{
    // Other errors leave the page and both handlers as they are.
    if (std::ranges::count(kNetworkErrors, error) == 0)
        return;
    KivoInAppBrowser::Instance().CloseBrowser();
    Logging::KivoLogger::Log("URL: " + url + "\n" + error);
    ShowNoConnectionPage(url);
}

void OnClosed()
{
    KivoInAppBrowser::Instance().BrowserClosedEvent.Remove(&OnClosed);
    *isPageUp = false;
}

} // namespace

void UrlOpener::Show(const std::string& url)
{
    if (!Web::IsWebAddress(url))
        return Logging::KivoLogger::LogWarning("Not a web address: '" + url + "'");
    if (std::exchange(*isPageUp, true))
        return;
    KivoInAppBrowser& browser = KivoInAppBrowser::Instance();
    // A page closed before it finished loading leaves its handlers behind. Removing them first
    // keeps them from being registered twice.
    StopWatchingLoads();
    browser.BrowserFinishedLoadingEvent.Add(&OnFinishedLoading);
    browser.BrowserFinishedLoadingWithErrorEvent.Add(&OnFinishedLoadingWithError);
    // Must come before the opening: a browser that reports the closing at once would otherwise
    // leave the flag set and block later calls.
    browser.BrowserClosedEvent.Add(&OnClosed);
    if (Web::IsReachable(url))
        browser.OpenURL(url);
    else
        ShowNoConnectionPage(url);
}

} // namespace Kivorra
