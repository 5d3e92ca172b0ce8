/*
 * Keeps the embedded browser view over a UI rectangle and passes values from the page on to this
 * component's listeners. Switching on claims a slot shared by the run, shows the view and
 * subscribes to the browser. LateUpdate then follows the rectangle, and switching off releases the
 * view and the slot. Links and HTML go straight to the shared browser, whichever instance they are
 * set on.
 */
#include "services/base/browser/UIWebView.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/ui/UiRect.h"
#include "services/base/KivoLogger.h"
#include "services/base/browser/KivoInAppBrowser.h"

#include <algorithm>

namespace Kivorra::IABrowser {

namespace {
engine::PerRun<engine::Ref<UIWebView>> currentInstance;
}

void UIWebView::SetLink(const std::string& url) { KivoInAppBrowser::Instance().OpenSubviewUrl(url); }
void UIWebView::SetHtml(const std::string& html) { KivoInAppBrowser::Instance().OpenSubviewHtml(html); }

void UIWebView::Fields(engine::FieldVisitor& f)
{
    UiGraphic::Fields(f);
    f("OnJsValueReceived", OnJsValueReceived);
}

void UIWebView::SwitchedOn()
{
    UiGraphic::SwitchedOn();
    if (*currentInstance) {
        Logging::KivoLogger::LogWarning("Only one instance can be active at the time. Disabling latest...");
        return GetObject().SetActive(false);
    }
    *currentInstance = this;
    margins = ComputeMargins();
    KivoInAppBrowser::Instance().Show(margins);
    KivoInAppBrowser::Instance().BrowserJSCallbackEvent.Add(this, &UIWebView::OnJsCallback);
}

void UIWebView::SwitchedOff()
{
    UiGraphic::SwitchedOff();
    // A refused instance never subscribed or showed anything, so it must not hide the view of the
    // one that holds the slot.
    if (*currentInstance != this)
        return;
    KivoInAppBrowser::Instance().BrowserJSCallbackEvent.Remove(this, &UIWebView::OnJsCallback);
    KivoInAppBrowser::Instance().Hide();
    *currentInstance = nullptr;
}

void UIWebView::LateUpdate()
{
    // The exchange stores the new margins and yields the old ones, so the view is resized only
    // when they differ.
    if (const Margins now = ComputeMargins(); std::exchange(margins, now) != now)
        KivoInAppBrowser::Instance().Resize(margins);
}

Margins UIWebView::ComputeMargins() const
{
    const auto* rect = Get<engine::UiRect>();
    if (!rect)
        return {};
    const auto corners = rect->WorldCorners();
    const auto [left, right] = std::ranges::minmax(corners, {}, &engine::Vec3::x);
    const auto [bottom, top] = std::ranges::minmax(corners, {}, &engine::Vec3::y);
    const engine::Vec2 screen = engine::Screen::Size();
    // Corners count from the bottom left, margins from each edge. On a 1000x800 screen, x 100 to
    // 900 and y 200 to 700 give top 100, bottom 200, left 100, right 100.
    return {int(screen.y - top.y), int(bottom.y), int(left.x), int(screen.x - right.x)};
}

} // namespace Kivorra::IABrowser
