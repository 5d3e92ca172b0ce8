/*
 * Receives links from the platform and calls the controller method registered for their route. A
 * link must first match an enabled entry of the configuration; then its scheme and authority
 * select a list of routes, and its path selects one of them. Creation fills both tables before it
 * subscribes to links, because the handler reads them.
 */
#include "services/deeplinking/DeepLinkingManager.h"

#include "engine/core/PerRun.h"
#include "engine/platform/Links.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "services/base/PlatformUtils.h"

#include <algorithm>
#include <iterator>

using engine::Links;

namespace Kivorra::DeepLinking {

namespace {

constexpr auto kService = SDKDebug::ServiceName::DeepLinking;

engine::PerRun<engine::Ref<DeepLinkingManager>> instance;

} // namespace

DeepLinkingManager* DeepLinkingManager::Instance() { return instance->Get(); }

void DeepLinkingManager::Fields(engine::FieldVisitor& f)
{
    f("deep_link_config", config);
    f("controllers", controllers);
}

void DeepLinkingManager::Created()
{
    // The first manager stays; a later one is destroyed before it can subscribe and handle links
    // twice.
    if (*instance)
        return engine::DestroyNow(GetObject());
    *instance = this;
    SDKDebug::InitDebugService(kService);
    if (config)
        enabledDeepLinks = config->EnabledLinks(Utils::PlatformUtils::GetCurrentPlatformName("android"));
    for (const auto& controller : controllers)
        RegisterController(controller.Get());
    Links::OnReceived().Add(this, &DeepLinkingManager::HandleLink);
    engine::Scenes::Keep(GetObject());
    // The link that launched the app is handled last, once routes are registered. Empty text fails
    // to parse and is ignored.
    HandleLink(Links::LaunchLink());
}

void DeepLinkingManager::RegisterController(engine::Component* controller)
{
    if (!controller)
        return SDKDebug::Log(kService, "[DeepLinking] Error! Cannot register a null controller");
    const std::string_view type = controller->Type().ShortName();
    if (std::ranges::count(registeredControllers, controller, &engine::Ref<engine::Component>::Get) > 0)
        return SDKDebug::LogFormattedString(
            kService, "[DeepLinking] Warning! Deep link controller of type '{0}' already registered", type);
    // Recorded before the interface check, so a component that lacks the interface gets the
    // duplicate warning when it is registered again.
    registeredControllers.emplace_back(controller);

    auto* routed = controller->As<IDeepLinkController>();
    if (!routed)
        return SDKDebug::LogFormattedString(
            kService, "[DeepLinking] Error! Cannot register controller. Class '{0}' is missing DLControllerAttribute",
            type);
    // Controllers with the same scheme and authority share one list. Routes are appended, so on
    // equal paths the controller registered earlier answers.
    std::ranges::copy(routed->Routes(), std::back_inserter(controllerRoutes[routed->ControllerAttribute()]));
}

void DeepLinkingManager::HandleLink(const std::string& text)
{
    const auto link = Uri::Parse(text);
    if (!link || std::ranges::none_of(enabledDeepLinks, [&](const auto& entry) { return entry.Matches(*link); }))
        return;
    const auto routes = controllerRoutes.find({link->scheme, link->authority});
    const auto query = link->ParseQueryString();
    if (routes == controllerRoutes.end() || !query)
        return;
    for (const RouteMethodInstance& candidate : routes->second)
        if (Uri::TrimRoute(candidate.route) == link->Route())
            return candidate.method(*query);
}

} // namespace Kivorra::DeepLinking
