#pragma once

#include "engine/assets/Asset.h"

#include <string>

namespace Kivorra {

/// Where the maker's servers are: the content "ServiceSettings". An empty address keeps its service quiet.
class ServiceSettings final : public engine::Asset {
public:
    static const ServiceSettings& Get();

    std::string savedDataErrors; // its query ends with the key that takes the bundle's identifier
    std::string serverTime;
    std::string privacyPolicy; // a page for parents

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace Kivorra
