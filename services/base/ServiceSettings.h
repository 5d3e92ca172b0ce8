#pragma once

#include "engine/assets/Asset.h"

#include <string>
#include <string_view>
#include <vector>

namespace Kivorra {

/// Addresses and keys of the service layer: the content "ServiceSettings". An empty value keeps its service quiet.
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
    /// Replaces the fields that the JSON object names for this run. False when it is no JSON object.
    static bool Override(std::string_view json);

    std::string savedDataErrors; // its query ends with the key that takes the bundle's identifier
    std::string serverTime;
    std::string appConfig; // ends with "/": the bundle identifier follows directly
    std::string appConfigSecondary;
    std::string analyticsConfig;   // its query ends with the key that takes the bundle's identifier
    std::string privacyPolicy;     // the maker's own page
    std::string snapshotService;   // https, without a trailing "/"
    std::vector<Account> accounts; // by account number; 0 is the maker

    // The cipher of the native value store. Values can only be read back with the same three.
    std::string cipherPassword;
    std::string cipherSalt;
    std::string cipherVector; // 16 bytes

    std::string consoleDigest; // SHA-512 of the phrase that opens the developer console, in lower-case hex

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace Kivorra
