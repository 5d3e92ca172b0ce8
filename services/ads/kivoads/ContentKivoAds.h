#pragma once

#include "services/devtools/console/ConsoleTab.h"

#include <vector>

namespace Kivorra::Utils::Debug {

/// The console's "KivoAds" tab: capping switches, ad filters, the target campaign, and cached ads shown by hand.
class ContentKivoAds final : public ConsoleTab {
public:
    void OnAddFilter();
    void OnRemoveFilter();
    void OnSetTargetCampaign();
    void OnClearTargetCampaign();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Draw() override;

private:
    bool CheckInput(const std::string& input, const char* success, const char* failure);
    void Refresh();
    void DrawCapping();
    static void DrawCachedAds();

    bool campaignCapping = false;
    bool creativeCapping = false;
    bool gameCapping = false;
    std::string inputAdFilter;
    std::string inputTargetCampaign;
    std::vector<std::string> adFilters;
    std::string targetCampaign;
    std::string actionMessage;
    bool hasActionFailed = false;
};

} // namespace Kivorra::Utils::Debug
