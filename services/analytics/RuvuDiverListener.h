#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace Kivorra {

/// The client that takes reports to the maker.
class IRuvuDiverBaseListener {
public:
    virtual ~IRuvuDiverBaseListener() = default;
    virtual void TrackCustomEvent(const std::string& eventName, const std::string& category, const std::string& action,
                                  const std::string& label, std::optional<double> value,
                                  const std::function<void(int result)>& onSent) = 0;
    virtual void TrackPageView(const std::string& label, std::optional<int> timeSpent) = 0;
};

/// Hands reports to the one client. While there is none they are dropped.
class RuvuDiverListener {
public:
    static void SetListener(std::shared_ptr<IRuvuDiverBaseListener> listener);

    static void TrackCustomEvent(const std::string& eventName, const std::string& category, const std::string& action,
                                 const std::string& label, std::optional<double> value,
                                 const std::function<void(int result)>& onSent);
    static void TrackPageView(const std::string& label, std::optional<int> timeSpent);
};

} // namespace Kivorra
