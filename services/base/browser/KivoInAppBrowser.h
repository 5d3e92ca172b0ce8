/*
 * Gives the app one interface for full-screen pages and an embedded view, whichever platform
 * browser is behind it. Calls are forwarded to the browser held here, while its reports come back
 * through the listener overrides and leave as events. A platform's own browser should be set
 * before pages are opened, since a replaced browser is destroyed.
 */
#pragma once

#include "engine/core/Event.h"
#include "services/base/browser/IKivoInAppBrowser.h"

#include <memory>

namespace Kivorra::IABrowser {

/// Shows web pages through the platform's browser, and raises its reports on the main thread, in order.
class KivoInAppBrowser final : public IKivoInAppBrowserListener {
public:
    // Creates the default browser, so forwarding works before SetBrowser is called. The forwarding
    // methods don't test the pointer, so SetBrowser must not be given null.
    KivoInAppBrowser();
    static KivoInAppBrowser& Instance();
    /// For a platform with a browser of its own; the default hands pages to the system's.
    void SetBrowser(std::unique_ptr<IKivoInAppBrowser> platformBrowser) { browser = std::move(platformBrowser); }

    // The default options are evaluated anew for each call, so a page follows the configuration of
    // that moment.
    void OpenURL(const std::string& url, DisplayOptions options = DisplayOptions::GetDefaultOptions());
    void OpenLocalFile(const std::string& path, DisplayOptions options = DisplayOptions::GetDefaultOptions());
    void LoadHTML(const std::string& html, DisplayOptions options = DisplayOptions::GetDefaultOptions());
    // This and the calls below have an effect only if the platform browser overrides them; the
    // interface's own versions do nothing.
    void CloseBrowser() { browser->CloseBrowser(); }
    void ExecuteJS(const std::string& script) { browser->ExecuteJS(script); }
    void ClearCache() { browser->ClearCache(); }
    void SetDisplayOptions(DisplayOptions options) { browser->SetDisplayOptions(options); }
    bool IsInAppBrowserOpened() const { return browser->IsInAppBrowserOpened(); }

    // The embedded view; see UIWebView.
    void Show(Margins margins) { browser->ShowSubview(margins); }
    void Resize(Margins margins) { browser->ResizeSubview(margins); }
    // Hiding leaves the cache alone; clearing it takes a separate ClearCache call.
    void Hide() { browser->HideSubView(false); }
    void OpenSubviewUrl(const std::string& url);
    void OpenSubviewHtml(const std::string& html) { browser->OpenSubviewHtml(html); }

    // Subscribers are called through MainThreadExecutor, not on the thread that reported.
    engine::Event<> BrowserClosedEvent;
    engine::Event<const std::string&> BrowserStartedLoadingEvent;
    engine::Event<const std::string&> BrowserFinishedLoadingEvent;
    engine::Event<const std::string&, const std::string&> BrowserFinishedLoadingWithErrorEvent; // url, error
    engine::Event<const std::string&, const std::string&> BrowserHttpResponseEvent;             // url, status code
    engine::Event<const std::string&> BrowserJSCallbackEvent;

    // The browser calls these overrides, possibly from another thread, so they must not raise the
    // events directly.
    void OnBrowserJSCallback(const std::string& callback) override;
    void OnBrowserFinishedLoading(const std::string& url) override;
    void OnBrowserStartedLoading(const std::string& url) override;
    void OnBrowserHttpResponse(const std::string& url, const std::string& statusCode) override;
    void OnBrowserFinishedLoadingWithError(const std::string& url, const std::string& error) override;
    void OnBrowserClosed() override;

private:
    std::unique_ptr<IKivoInAppBrowser> browser;
};

} // namespace Kivorra::IABrowser
