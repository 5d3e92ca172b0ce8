#pragma once

#include "engine/core/Event.h"
#include "engine/ui/UiGraphic.h"
#include "services/base/browser/IKivoInAppBrowser.h"

namespace Kivorra::IABrowser {

/// Keeps the platform's embedded browser view over this rectangle. Only one can be active at a time.
class UIWebView final : public engine::UiGraphic {
public:
    void SetLink(const std::string& url);
    void SetHtml(const std::string& html);

    engine::Event<const std::string&> OnJsValueReceived;

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void LateUpdate() override;
    void Draw(engine::Painter&) const override {} // the platform draws the page

private:
    Margins ComputeMargins() const;
    void OnJsCallback(const std::string& value) { OnJsValueReceived(value); }

    Margins margins;
};

} // namespace Kivorra::IABrowser
