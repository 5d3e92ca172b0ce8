#pragma once

namespace Kivorra {

/// The age gate and the consent to data collection. Until a player answers, they count as a child who gave no consent.
class PrivacySettings {
public:
    /// Applies the configuration's overrides, then the stored answers, which win over them.
    static void Init();

    /// For a consent screen, before the first configuration is applied: allows the setters, and makes the ads wait
    /// until PrivacySettingsCollected and, with `lockPrivacyInit`, UnlockPrivacyInit have been called.
    static void WaitForPrivacySettings(bool lockPrivacyInit, bool autoShowConsentPopup);
    static void UnlockPrivacyInit();

    // These do nothing without WaitForPrivacySettings.
    static void SetAgeOverKidsProtectionLimit(bool isOver);
    static void SetDataCollectionConsent(bool consents);
    static void SetUserAge(int age);
    static void PrivacySettingsCollected();

    static bool AgeOverKidsProtectionLimit();
    static bool ConsentToCollectData();
    static int UserAge();
    static bool IsPrivacySettingsCollected();
    static bool IsPrivacyInitLocked();
    static bool ShowNativePrivacyPopup(); // the consent popup should open by itself
};

} // namespace Kivorra
