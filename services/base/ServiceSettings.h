#pragma once

#include "engine/assets/Asset.h"

#include <string>
#include <string_view>
#include <vector>

namespace Kivorra {

/// URLs and keys of the services: the asset "ServiceSettings". An empty value keeps its service offline.
class ServiceSettings final : public engine::Asset {
public:
    /// As `serverTime`: use the device's clock instead of a time server.
    static constexpr std::string_view kDeviceClock = "device";

    /// A label that apps are published under.
    struct Account {
        std::vector<std::string> bundleIds; // apps that belong to it whatever their prefix
        std::string bundlePrefix;
        std::string privacyPolicy; // account 0 uses the maker's own page instead

        void Fields(engine::FieldVisitor& f);
    };

    static const ServiceSettings& Get();
    /// Overrides the fields in the JSON object for this run. Returns false if the text is not a JSON object.
    static bool Override(std::string_view json);

    std::string savedDataErrors; // URL; the bundle identifier is appended
    std::string serverTime;
    std::string appConfig; // ends with "/": the bundle identifier follows directly
    std::string appConfigSecondary;
    std::string analyticsConfig;   // URL; the bundle identifier is appended
    std::string privacyPolicy;     // the maker's own page
    std::string snapshotService;   // https, without a trailing "/"
    std::vector<Account> accounts; // by account number; 0 is the maker

    // Cipher parameters of the native value store. Changing any of them makes stored values unreadable.
    std::string cipherPassword;
    std::string cipherSalt;
    std::string cipherVector; // 16 bytes

    std::string consoleDigest; // SHA-512 of the phrase that opens the developer console, in lower-case hex

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace Kivorra
