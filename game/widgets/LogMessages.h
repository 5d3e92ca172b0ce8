#pragma once

#include "engine/scene/Component.h"
#include "game/core/log/Log.h"

namespace VidorudIvode {

// Debug helpers that log when their object is switched on or off.

class LogMsgOnEnable final : public engine::Component {
public:
    void SwitchedOn() override { Log::Message(Name() + " got enabled...", {0, 1, 0, 1}, this); }
};

class LogMsgOnDisable final : public engine::Component {
public:
    void SwitchedOff() override { Log::Message(Name() + " got disabled...", {0, 1, 0, 1}, this); }
};

} // namespace VidorudIvode
