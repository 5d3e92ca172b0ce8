#pragma once

#include "engine/scene/Component.h"
#include "services/deeplinking/DeepLinkConfigObject.h"
#include "services/deeplinking/IDeepLinkController.h"

#include <map>
#include <string>
#include <vector>

namespace Kivorra::DeepLinking {

/// Routes the links that the platform hands to the app (engine::Links) to controllers, if the configuration enables
/// them. Links that are malformed or that nobody answers are ignored. The first manager stays for the whole run.
class DeepLinkingManager final : public engine::Component {
public:
    static DeepLinkingManager* Instance();

    /// The component must implement IDeepLinkController.
    void RegisterController(engine::Component* controller);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void HandleLink(const std::string& text);

    engine::Ref<DeepLinkConfigObject> config; // without one no link is routed
    std::vector<engine::Ref<engine::Component>> controllers;

    std::vector<DeepLinkData> enabledDeepLinks;
    std::vector<engine::Ref<engine::Component>> registeredControllers;
    std::map<DLControllerAttribute, std::vector<RouteMethodInstance>> controllerRoutes;
};

} // namespace Kivorra::DeepLinking
