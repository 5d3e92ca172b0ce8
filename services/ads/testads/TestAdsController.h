#pragma once

#include "engine/core/Delegate.h"
#include "engine/scene/Component.h"
#include "engine/text/Text.h"

#include <string>

namespace Kivorra {

/// On a test ad's card: the two texts that say which ad it stands for.
class TestAdsReferences final : public engine::Component {
public:
    engine::Ref<engine::Text> textAdLocationName;
    engine::Ref<engine::Text> textAdTypeName;

    void Fields(engine::FieldVisitor& f) override;
};

/// On a test ad's card: what its two buttons call.
class TestAdsEvents final : public engine::Component {
public:
    void CloseCompleted();
    void CloseNotCompleted();

    void Fields(engine::FieldVisitor& f) override;
};

/// Shows the card that stands in for a full-screen ad.
class TestAdsController final : public engine::Component {
public:
    static TestAdsController* Instance();

    void ShowAd(const std::string& adType, const std::string& locationKeyword);
    void CloseAd(bool completed);
    void SetCloseCallback(engine::Delegate<bool> callback) { closeCallback = std::move(callback); }

    // A test panel is only noted, not drawn.
    void ShowPanelAd() { showPanel = true; }
    void HidePanelAd() { showPanel = false; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Ref<TestAdsReferences> testAdPrefab;
    engine::Ref<TestAdsReferences> testAdsReferences; // the card on screen
    engine::Delegate<bool> closeCallback;
    bool showPanel = false;
};

} // namespace Kivorra
