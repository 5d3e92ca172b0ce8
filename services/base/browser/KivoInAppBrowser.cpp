/*
 * Passes page requests to the current platform browser and brings its reports back to the main
 * thread as events. A request goes straight through on the calling thread. A report arrives
 * through the listener methods, which hand the matching event and its arguments to
 * MainThreadExecutor.
 */
#include "services/base/browser/KivoInAppBrowser.h"

#include "engine/core/PerRun.h"
#include "services/base/KivoLogger.h"
#include "services/base/MainThreadExecutor.h"
#include "services/base/browser/SystemBrowser.h"
#include "services/base/config/AppConfig.h"

namespace Kivorra::IABrowser {

namespace {

engine::PerRun<KivoInAppBrowser> instance;

template <class Event, class... Args>
void RaiseOnMainThread(Event& event, Args... args)
{
    // The lambda holds copies of the arguments, because the browser's strings may be gone by the
    // time it runs. The event is held by reference, so this object must still exist then.
    MainThreadExecutor::Execute([&event, args...] { event(args...); });
}

} // namespace

DisplayOptions DisplayOptions::GetDefaultOptions()
{
    // Navigation is read from the configuration at each call; HTML input tags stay disabled.
    return {.navigationEnabled = AppConfig::Settings().allow_webview_navigation};
}

// The default browser gets this object as its listener, so its reports come back to the methods
// below.
KivoInAppBrowser::KivoInAppBrowser() : browser(std::make_unique<SystemBrowser>(*this)) {}

KivoInAppBrowser& KivoInAppBrowser::Instance() { return *instance; }

void KivoInAppBrowser::OpenURL(const std::string& url, DisplayOptions options) { browser->OpenURL(url, options); }

void KivoInAppBrowser::OpenLocalFile(const std::string& path, DisplayOptions options)
{
    browser->OpenLocalFile(path, options);
}

void KivoInAppBrowser::LoadHTML(const std::string& html, DisplayOptions options) { browser->LoadHTML(html, options); }

void KivoInAppBrowser::OpenSubviewUrl(const std::string& url)
{
    Logging::KivoLogger::Log(url);
    browser->OpenSubviewUrl(url);
}

void KivoInAppBrowser::OnBrowserJSCallback(const std::string& callback)
{
    RaiseOnMainThread(BrowserJSCallbackEvent, callback);
}

void KivoInAppBrowser::OnBrowserFinishedLoading(const std::string& url)
{
    RaiseOnMainThread(BrowserFinishedLoadingEvent, url);
}

void KivoInAppBrowser::OnBrowserStartedLoading(const std::string& url)
{
    RaiseOnMainThread(BrowserStartedLoadingEvent, url);
}

void KivoInAppBrowser::OnBrowserHttpResponse(const std::string& url, const std::string& statusCode)
{
    RaiseOnMainThread(BrowserHttpResponseEvent, url, statusCode);
}

void KivoInAppBrowser::OnBrowserFinishedLoadingWithError(const std::string& url, const std::string& error)
{
    RaiseOnMainThread(BrowserFinishedLoadingWithErrorEvent, url, error);
}

void KivoInAppBrowser::OnBrowserClosed() { RaiseOnMainThread(BrowserClosedEvent); }

} // namespace Kivorra::IABrowser
