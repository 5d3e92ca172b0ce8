#pragma once

#include "engine/scene/Forward.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// The campaign that led to this install, as the store reports it. Unknown parts are empty.
struct InstallRefererData {
    std::string name;
    std::string medium;
    std::string source;

    /// From "utm_source=store&utm_medium=organic", which may be percent-encoded as a whole.
    static InstallRefererData Parse(std::string_view referrer);
    static std::optional<InstallRefererData> TryGetFromSavedData();
    void Save() const;

    std::string ToString() const;
    void Fields(engine::FieldVisitor& f);
};

namespace Kivorra {

/// A click on an ad for another app of the maker. The native library keeps it for that app's first run.
struct InstallTrackerData {
    std::string source; // where the click happened: "bundle id;version code;A/B test id;A/B variant id"
    std::string referrer;
    std::string keyword;   // the ad location
    std::string target;    // bundle id of the advertised app
    int64_t timestamp = 0; // seconds since 1970

    /// A click in this app, now.
    static InstallTrackerData OfClick(std::string keyword, std::string target, std::string referrer);

    // The parts of `source`; 0 for a number that is missing.
    std::string SourceBundleId() const;
    int SourceVersion() const { return SourceNumber(1); }
    int SourceABTestId() const { return SourceNumber(2); }
    int SourceABTestVariantId() const { return SourceNumber(3); }

    std::string ToJson() const;
    void Fields(engine::FieldVisitor& f);

private:
    int SourceNumber(size_t index) const;
};

} // namespace Kivorra
