#pragma once

#include "services/ads/AdData.h"
#include "services/devtools/console/ConsoleTab.h"

#include <memory>
#include <vector>

namespace Kivorra {

/// One row of the "Ads" tab: an ad unit of the mediation core.
class AdServiceData {
public:
    explicit AdServiceData(std::shared_ptr<AdData> ad);

    const AdData& Ad() const { return *adData; }
    std::string Title() const;
    /// Shows a loaded ad under the keyword "debug_console", past the core's timers.
    void ShowAd();
    void TogleAdService();
    void Draw();

private:
    std::shared_ptr<AdData> adData;
    std::shared_ptr<AdLocation> debugLocation;
};

/// The "Ads" tab: the state of the mediation core and of each of its units, the privacy answers, the last ad's result.
class ContentAds final : public ConsoleTab {
public:
    std::vector<AdServiceData>& Rows() { return rows; }
    /// Why there are no rows yet; empty once there are.
    std::string Status() const;
    void SetLastAdInfo(std::string text) { lastAdInfoText = std::move(text); }
    const std::string& LastAdInfo() const { return lastAdInfoText; }

    void Fields(engine::FieldVisitor& f) override;
    void Update() override;
    void Draw() override;

private:
    std::vector<AdServiceData> rows;
    std::string lastAdInfoText;
};

} // namespace Kivorra
