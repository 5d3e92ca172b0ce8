#pragma once

#include <string>

namespace Kivorra::IABrowser {

struct DisplayOptions {
    bool navigationEnabled = false; // the user may follow links
    bool inputHtmlTagsEnabled = false;

    /// Navigation as the remote configuration allows it.
    static DisplayOptions GetDefaultOptions();
};

/// Whole pixels from each edge of the screen.
struct Margins {
    int top = 0;
    int bottom = 0;
    int left = 0;
    int right = 0;

    bool operator==(const Margins&) const = default;
};

/// What a platform's browser reports. May be called from any thread.
class IKivoInAppBrowserListener {
public:
    virtual ~IKivoInAppBrowserListener() = default;
    virtual void OnBrowserJSCallback(const std::string& callback) = 0;
    virtual void OnBrowserFinishedLoading(const std::string& url) = 0;
    virtual void OnBrowserStartedLoading(const std::string& url) = 0;
    virtual void OnBrowserHttpResponse(const std::string& url, const std::string& statusCode) = 0;
    virtual void OnBrowserFinishedLoadingWithError(const std::string& url, const std::string& error) = 0;
    virtual void OnBrowserClosed() = 0;
};

/// A platform's browser. An implementation overrides what its platform can do.
class IKivoInAppBrowser {
public:
    virtual ~IKivoInAppBrowser() = default;

    // Full screen
    virtual void OpenURL(const std::string& url, DisplayOptions options) = 0;
    /// `path` names a page of the content, and may have a query.
    virtual void OpenLocalFile(const std::string& path, DisplayOptions options) = 0;
    virtual void LoadHTML(const std::string& html, DisplayOptions options) = 0;
    virtual void CloseBrowser() {}
    virtual void ExecuteJS(const std::string& /*script*/) {}
    virtual void ClearCache() {}
    virtual void SetDisplayOptions(DisplayOptions) {}
    virtual bool IsInAppBrowserOpened() const { return false; }

    // Embedded in the interface
    virtual void ShowSubview(Margins) {}
    virtual void OpenSubviewUrl(const std::string& /*url*/) {}
    virtual void OpenSubviewHtml(const std::string& /*html*/) {}
    virtual void ResizeSubview(Margins) {}
    virtual void HideSubView(bool /*clearCache*/) {}
};

} // namespace Kivorra::IABrowser
