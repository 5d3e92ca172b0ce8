#pragma once

#include "engine/core/Delegate.h"
#include "services/deeplinking/RouteArguments.h"

#include <array>
#include <compare>
#include <string>
#include <utility>
#include <vector>

namespace Kivorra::DeepLinking {

/// The links that a controller answers. In lower case: it is compared exactly with a link's canonical form.
struct DLControllerAttribute {
    std::string scheme = "quarndl";
    std::string authority;

    auto operator<=>(const DLControllerAttribute&) const = default;
};

/// A path and the method that it calls, with the query's name for each of the method's parameters:
///
///     RouteMethodInstance("open", this, &Controller::OpenScene, {"sceneName", "loadMode"})
struct RouteMethodInstance {
    template <class C, class... Args>
    RouteMethodInstance(std::string path, C* controller, void (C::*routed)(Args...),
                        std::array<const char*, sizeof...(Args)> names)
        : route(std::move(path)), method(controller, [=](const Uri::Query& query) {
              [&]<size_t... I>(std::index_sequence<I...>) {
                  (controller->*routed)(ArgumentFrom<std::remove_cvref_t<Args>>(query, names[I])...);
              }(std::index_sequence_for<Args...>());
          })
    {
    }

    std::string route;
    engine::Delegate<const Uri::Query&> method;
};

/// What a component implements to be registered with DeepLinkingManager.
class IDeepLinkController {
public:
    virtual DLControllerAttribute ControllerAttribute() const = 0;
    /// Of equal routes the first is called.
    virtual std::vector<RouteMethodInstance> Routes() = 0;

protected:
    ~IDeepLinkController() = default;
};

} // namespace Kivorra::DeepLinking
