/*
 * Keeps the player's privacy answers in memory, in privacyState, and mirrors them in SavedData. A
 * consent screen calls WaitForPrivacySettings before Init, which opens the setters; each setter
 * then updates both places. Init brings in the configuration's overrides and the saved answers,
 * and closes the time in which WaitForPrivacySettings is accepted. The getters only read memory.
 */
#include "services/base/privacy/PrivacySettings.h"

#include "engine/core/PerRun.h"
#include "services/ads/AdServices.h"
#include "services/base/KivoLogger.h"
#include "services/base/SavedData.h"
#include "services/base/config/AppConfig.h"

using Kivorra::Logging::KivoLogger;

namespace Kivorra {

namespace {

// Renaming one of these keys would lose the answers that players have already saved under it.
constexpr const char* AGE_OVER_KIDS_PROTECTION_LIMIT_KEY = "age_over_kids_protection_limit";
constexpr const char* GAVE_CONSENT_TO_COLLECT_DATA_KEY = "gave_consent_to_collect_data";
constexpr const char* AGE_PRIVACY_KEY = "age_privacy";
constexpr const char* PRIVACY_SETTINGS_COLLECTED_KEY = "privacy_settings_collected";

struct PrivacyState {
    bool ageOverKidsProtectionLimit = false;
    bool consentToCollectData = false;
    int userAge = 1;
    bool isCollected = false;
    bool isInitLocked = false;
    bool showNativePrivacyPopup = false;
    // Set only by WaitForPrivacySettings and not cleared again by Init, so the setters keep
    // working afterwards.
    bool allowToChangePrivacySettings = false;
    bool privacySettingsInitialized = false;
};
engine::PerRun<PrivacyState> privacyState;

bool IsAgeOverridden()
{
    return AppConfig::Settings().override_privacy_comp && AppConfig::Settings().override_age_settings;
}

bool IsDataOverridden()
{
    return AppConfig::Settings().override_privacy_comp && AppConfig::Settings().override_data_settings;
}

// Passes the current value as the default, so a missing entry changes nothing. A stored 1 gives
// true, a stored 0 gives false.
void ReadStored(const char* key, bool& answer) { answer = SavedData::GetInt(key, answer) > 0; }

} // namespace

void PrivacySettings::Init()
{
    // These resets touch memory alone; a saved answer replaces them further down.
    if (IsAgeOverridden()) {
        privacyState->ageOverKidsProtectionLimit = false;
        privacyState->userAge = 1;
    }
    if (IsDataOverridden())
        privacyState->consentToCollectData = false;
    // Clearing the flag in memory would not last, as ReadStored below could bring a saved consent
    // back. The setter therefore saves the refusal too, provided that changes are allowed.
    if (!privacyState->ageOverKidsProtectionLimit && privacyState->consentToCollectData) { // a child cannot consent
        privacyState->consentToCollectData = false;
        SetDataCollectionConsent(false);
    }
    ReadStored(AGE_OVER_KIDS_PROTECTION_LIMIT_KEY, privacyState->ageOverKidsProtectionLimit);
    ReadStored(GAVE_CONSENT_TO_COLLECT_DATA_KEY, privacyState->consentToCollectData);
    ReadStored(PRIVACY_SETTINGS_COLLECTED_KEY, privacyState->isCollected);
    privacyState->userAge = SavedData::GetInt(AGE_PRIVACY_KEY, privacyState->userAge);
    privacyState->privacySettingsInitialized = true;
}

void PrivacySettings::WaitForPrivacySettings(bool lockPrivacyInit, bool autoShowConsentPopup)
{
    // Once Init has run, a call leaves all state as it was and only logs.
    if (privacyState->privacySettingsInitialized)
        return KivoLogger::Log("PrivacySettings.WaitForPrivacySettings: Failed to initialize.");
    privacyState->isInitLocked = lockPrivacyInit;
    privacyState->allowToChangePrivacySettings = true;
    privacyState->showNativePrivacyPopup = autoShowConsentPopup;
    // Comes after the flags, so that whatever reacts to the new state finds them already set.
    AdServices::SetState(AdServices::State::WaitingForPrivacySettings);
    KivoLogger::Log("PrivacySettings.WaitForPrivacySettings: Initialized successfully!");
}

void PrivacySettings::UnlockPrivacyInit() { privacyState->isInitLocked = false; }

void PrivacySettings::SetAgeOverKidsProtectionLimit(bool isOver)
{
    if (!privacyState->allowToChangePrivacySettings)
        return;
    // An override shields only the value in memory. The player's real answer is saved below in
    // either case.
    if (!IsAgeOverridden())
        privacyState->ageOverKidsProtectionLimit = isOver;
    // The collected flag is set in memory only; PrivacySettingsCollected is what saves it.
    if (!isOver && !AppConfig::IsApplied()) { // a child is not asked for consent
        privacyState->showNativePrivacyPopup = false;
        privacyState->isCollected = true;
    }
    SavedData::SetInt(AGE_OVER_KIDS_PROTECTION_LIMIT_KEY, isOver);
}

void PrivacySettings::SetDataCollectionConsent(bool consents)
{
    if (!privacyState->allowToChangePrivacySettings)
        return;
    if (!IsDataOverridden())
        privacyState->consentToCollectData = consents;
    SavedData::SetInt(GAVE_CONSENT_TO_COLLECT_DATA_KEY, consents);
}

// Does not derive the age limit from the age, so a consent screen has to call
// SetAgeOverKidsProtectionLimit as well.
void PrivacySettings::SetUserAge(int age)
{
    if (!privacyState->allowToChangePrivacySettings)
        return;
    if (!IsAgeOverridden())
        privacyState->userAge = age;
    SavedData::SetInt(AGE_PRIVACY_KEY, age);
}

void PrivacySettings::PrivacySettingsCollected()
{
    if (!privacyState->allowToChangePrivacySettings)
        return;
    privacyState->isCollected = true;
    // Lets Init find the flag in a later run, so the player need not answer again.
    SavedData::SetInt(PRIVACY_SETTINGS_COLLECTED_KEY, 1);
}

bool PrivacySettings::AgeOverKidsProtectionLimit() { return privacyState->ageOverKidsProtectionLimit; }
bool PrivacySettings::ConsentToCollectData() { return privacyState->consentToCollectData; }
int PrivacySettings::UserAge() { return privacyState->userAge; }
bool PrivacySettings::IsPrivacySettingsCollected() { return privacyState->isCollected; }
bool PrivacySettings::IsPrivacyInitLocked() { return privacyState->isInitLocked; }
bool PrivacySettings::ShowNativePrivacyPopup() { return privacyState->showNativePrivacyPopup; }

} // namespace Kivorra
