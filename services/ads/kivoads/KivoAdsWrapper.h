#pragma once

#include "engine/core/Event.h"
#include "services/ads/AdService.h"
#include "services/ads/kivoads/ConversionModel.h"
#include "services/ads/kivoads/KivoAdsEvent.h"

#include <map>

namespace Kivorra {

/// Plugs the maker's own ad network into the mediation core.
class KivoAdsWrapper final : public AdService {
public:
    KivoAdsWrapper();
    static void RegisterAdService();
    static engine::Event<const std::optional<ConversionModel>&>& ConversionModelUpdatedEvent();

    void Init() override;
    bool LoadAd(const std::shared_ptr<AdData>& ad, const AdPreferences&) override;
    /// Answers false for a panel, which is shown without taking the screen.
    bool ShowAd(const std::shared_ptr<AdData>& ad) override;
    void HidePanelAd(bool showAnimation) override;

    struct AdKind;

private:
    using Handler = void (KivoAdsWrapper::*)(const AdKind&, const std::string& message);

    void Subscribe(const AdKind& kind);
    void OnLoaded(const AdKind& kind, const std::string&);
    void OnOpened(const AdKind& kind, const std::string&);
    void OnClicked(const AdKind& kind, const std::string&);
    void OnCompleted(const AdKind&, const std::string&) { completed = true; }
    void OnClosed(const AdKind& kind, const std::string&);
    void OnNoFill(const AdKind& kind, const std::string&);
    void OnError(const AdKind& kind, const std::string& message);
    void OnCached(const AdKind& kind, const std::string&);
    void ReportLoad(const AdKind& kind, std::optional<std::string> failReason = {});

    bool completed = false; // the ad on screen has reached the point at which it pays out
    std::map<std::string_view, std::shared_ptr<AdData>> lastAdData; // by ad type
};

} // namespace Kivorra
