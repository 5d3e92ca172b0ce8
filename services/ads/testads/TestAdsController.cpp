/*
 * Shows a test ad as a card copied from a prefab, through one controller per run. ShowAd fills in
 * the card's texts; its buttons call TestAdsEvents, which goes through Instance() to CloseAd, and
 * that removes the card and passes the completed flag to the callback set beforehand.
 */
#include "services/ads/testads/TestAdsController.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"

namespace Kivorra {

namespace {
engine::PerRun<engine::Ref<TestAdsController>> instance;
}

void TestAdsReferences::Fields(engine::FieldVisitor& f)
{
    f("textAdLocationName", textAdLocationName);
    f("textAdTypeName", textAdTypeName);
}

void TestAdsEvents::CloseCompleted() { TestAdsController::Instance()->CloseAd(true); }
void TestAdsEvents::CloseNotCompleted() { TestAdsController::Instance()->CloseAd(false); }

void TestAdsEvents::Fields(engine::FieldVisitor& f)
{
    f.Method("CloseCompleted", this, &TestAdsEvents::CloseCompleted);
    f.Method("CloseNotCompleted", this, &TestAdsEvents::CloseNotCompleted);
}

TestAdsController* TestAdsController::Instance() { return instance->Get(); }

void TestAdsController::Fields(engine::FieldVisitor& f)
{
    f({"testAdPrefab", "test_ad_prefab"}, testAdPrefab);
    f.Shown("showPanel", showPanel);
}

void TestAdsController::Created()
{
    // The first controller stays. A later one removes itself, so the open card and the callback
    // are not lost.
    if (*instance)
        engine::Destroy(*this);
    else
        *instance = this;
}

void TestAdsController::ShowAd(const std::string& adType, const std::string& locationKeyword)
{
    testAdsReferences = engine::Copy(*testAdPrefab, &GetObject()); // under this object it outlives a scene change
    testAdsReferences->textAdLocationName->SetText(locationKeyword);
    testAdsReferences->textAdTypeName->SetText(adType);
}

void TestAdsController::CloseAd(bool completed)
{
    if (!testAdsReferences) // two fingers on the two buttons
        return;
    // The reference is cleared before the callback runs, so a card that the callback opens is not
    // forgotten afterwards.
    engine::Destroy(std::exchange(testAdsReferences, nullptr)->GetObject());
    closeCallback(completed);
}

} // namespace Kivorra
