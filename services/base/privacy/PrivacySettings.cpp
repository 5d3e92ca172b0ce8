#include "services/base/privacy/PrivacySettings.h"

#include "engine/core/PerRun.h"
#include "services/ads/AdServices.h"
#include "services/base/KivoLogger.h"
#include "services/base/SavedData.h"
#include "services/base/config/AppConfig.h"

using Kivorra::Logging::KivoLogger;

namespace Kivorra {

namespace {

constexpr const char* AGE_OVER_KIDS_PROTECTION_LIMIT_KEY = "age_over_kids_protection_limit";
constexpr const char* GAVE_CONSENT_TO_COLLECT_DATA_KEY = "gave_consent_to_collect_data";
constexpr const char* AGE_PRIVACY_KEY = "age_privacy";
constexpr const char* PRIVACY_SETTINGS_COLLECTED_KEY = "privacy_settings_collected";

struct State {
    bool ageOverKidsProtectionLimit = false;
    bool consentToCollectData = false;
    int userAge = 1;
    bool isCollected = false;
    bool isInitLocked = false;
    bool showNativePrivacyPopup = false;
    bool allowToChangePrivacySettings = false;
    bool privacySettingsInitialized = false;
};
engine::PerRun<State> state;

bool IsAgeOverridden()
{
    return AppConfig::Settings().override_privacy_comp && AppConfig::Settings().override_age_settings;
}

bool IsDataOverridden()
{
    return AppConfig::Settings().override_privacy_comp && AppConfig::Settings().override_data_settings;
}

void ReadStored(const char* key, bool& answer) { answer = SavedData::GetInt(key, answer) > 0; }

} // namespace

void PrivacySettings::Init()
{
    if (IsAgeOverridden()) {
        state->ageOverKidsProtectionLimit = false;
        state->userAge = 1;
    }
    if (IsDataOverridden())
        state->consentToCollectData = false;
    if (!state->ageOverKidsProtectionLimit && state->consentToCollectData) { // a child cannot consent
        state->consentToCollectData = false;
        SetDataCollectionConsent(false);
    }
    ReadStored(AGE_OVER_KIDS_PROTECTION_LIMIT_KEY, state->ageOverKidsProtectionLimit);
    ReadStored(GAVE_CONSENT_TO_COLLECT_DATA_KEY, state->consentToCollectData);
    ReadStored(PRIVACY_SETTINGS_COLLECTED_KEY, state->isCollected);
    state->userAge = SavedData::GetInt(AGE_PRIVACY_KEY, state->userAge);
    state->privacySettingsInitialized = true;
}

void PrivacySettings::WaitForPrivacySettings(bool lockPrivacyInit, bool autoShowConsentPopup)
{
    if (state->privacySettingsInitialized)
        return KivoLogger::Log("PrivacySettings.WaitForPrivacySettings: Failed to initialize.");
    state->isInitLocked = lockPrivacyInit;
    state->allowToChangePrivacySettings = true;
    state->showNativePrivacyPopup = autoShowConsentPopup;
    AdServices::SetState(AdServices::State::WaitingForPrivacySettings);
    KivoLogger::Log("PrivacySettings.WaitForPrivacySettings: Initialized successfully!");
}

void PrivacySettings::UnlockPrivacyInit() { state->isInitLocked = false; }

void PrivacySettings::SetAgeOverKidsProtectionLimit(bool isOver)
{
    if (!state->allowToChangePrivacySettings)
        return;
    if (!IsAgeOverridden())
        state->ageOverKidsProtectionLimit = isOver;
    if (!isOver && !AppConfig::IsApplied()) { // a child is not asked for consent
        state->showNativePrivacyPopup = false;
        state->isCollected = true;
    }
    SavedData::SetInt(AGE_OVER_KIDS_PROTECTION_LIMIT_KEY, isOver);
}

void PrivacySettings::SetDataCollectionConsent(bool consents)
{
    if (!state->allowToChangePrivacySettings)
        return;
    if (!IsDataOverridden())
        state->consentToCollectData = consents;
    SavedData::SetInt(GAVE_CONSENT_TO_COLLECT_DATA_KEY, consents);
}

void PrivacySettings::SetUserAge(int age)
{
    if (!state->allowToChangePrivacySettings)
        return;
    if (!IsAgeOverridden())
        state->userAge = age;
    SavedData::SetInt(AGE_PRIVACY_KEY, age);
}

void PrivacySettings::PrivacySettingsCollected()
{
    if (!state->allowToChangePrivacySettings)
        return;
    state->isCollected = true;
    SavedData::SetInt(PRIVACY_SETTINGS_COLLECTED_KEY, 1);
}

bool PrivacySettings::AgeOverKidsProtectionLimit() { return state->ageOverKidsProtectionLimit; }
bool PrivacySettings::ConsentToCollectData() { return state->consentToCollectData; }
int PrivacySettings::UserAge() { return state->userAge; }
bool PrivacySettings::IsPrivacySettingsCollected() { return state->isCollected; }
bool PrivacySettings::IsPrivacyInitLocked() { return state->isInitLocked; }
bool PrivacySettings::ShowNativePrivacyPopup() { return state->showNativePrivacyPopup; }

} // namespace Kivorra
