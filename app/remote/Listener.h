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

/// Records the events of the added components in the order in which they are raised.
class Listener {
public:
    void Add(engine::Component& component, int id);
    std::vector<HeardEvent> Take() { return std::exchange(*heard, {}); }

private:
    // Shared with the event watchers, which may outlive this object.
    std::shared_ptr<std::vector<HeardEvent>> heard = std::make_shared<std::vector<HeardEvent>>();
};

} // namespace town
