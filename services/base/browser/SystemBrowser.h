#pragma once

#include "services/base/browser/IKivoInAppBrowser.h"

namespace Kivorra::IABrowser {

/// Hands pages to the desktop's own browser. That never reports back, so each page counts as closed at once.
/// There is no embedded view.
class SystemBrowser final : public IKivoInAppBrowser {
public:
    explicit SystemBrowser(IKivoInAppBrowserListener& listener) : listener(listener) {}

    void OpenURL(const std::string& url, DisplayOptions options) override;
    /// Desktops may drop the query of a file address, so it also replaces "{{query}}" in the page.
    void OpenLocalFile(const std::string& path, DisplayOptions options) override;
    void LoadHTML(const std::string& html, DisplayOptions options) override;

private:
    IKivoInAppBrowserListener& listener;
};

} // namespace Kivorra::IABrowser
