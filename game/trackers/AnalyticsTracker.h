#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

#include <string_view>

namespace VidorudIvode {

/// Base of the components that report one gameplay event to analytics. A tracker only listens.
class AnalyticsTracker : public engine::Component {
public:
    /// When a tracker listens. Saved items are restored between creation and start.
    enum class Hook { FromCreation, FromStart, WhileEnabled };

    void Created() override;
    void Started() override;

    /// Calls the handler with the event's arguments, until this tracker is destroyed.
    template <class... Args, class Handler>
    void Listen(engine::Event<Args...>& event, Handler handler)
    {
        event.Add(this, [this, handler](Args... args) {
            if (hook != Hook::WhileEnabled || IsOn())
                handler(args...);
        });
    }

    /// Logs a setup error if a watched reference is missing. Such a tracker sends nothing.
    void Require(bool isSet, std::string_view field) const;

protected:
    explicit AnalyticsTracker(Hook hook) : hook(hook) {}

    /// Called once, to `Listen` to the watched components.
    virtual void Subscribe() = 0;

private:
    Hook hook;
};

} // namespace VidorudIvode
