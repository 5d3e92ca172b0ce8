#pragma once

#include "engine/scene/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace town {

struct HeardEvent {
    std::string component;
    std::string event;
    int id = 0;
    uint64_t frame = 0;
    void Fields(engine::FieldVisitor& f);
};

/// Notes the events of the components that it was told to listen to, in the order in which they come.
class Listener {
public:
    void Add(engine::Component& component, int id);
    std::vector<HeardEvent> Take() { return std::exchange(*heard, {}); }

private:
    // Shared with the events, which may outlive this.
    std::shared_ptr<std::vector<HeardEvent>> heard = std::make_shared<std::vector<HeardEvent>>();
};

} // namespace town
