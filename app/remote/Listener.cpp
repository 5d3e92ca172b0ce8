/*
 * Records raised events by leaving a callback on the event fields of a component. Add sends an
 * EventWatcher through the component's fields; from then on the callbacks append to the list that
 * Listener::Take empties.
 */
#include "app/remote/Listener.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Types.h"
#include "engine/time/Time.h"

using namespace engine;

namespace town {

namespace {

class EventWatcher final : public FieldVisitor {
public:
    EventWatcher(std::shared_ptr<std::vector<HeardEvent>> heard, std::string component, int id)
        : heard(std::move(heard)), component(std::move(component)), id(id)
    {
    }

private:
    void Visit(const FieldName& name, Value value) override
    {
        if (value.Kind() != ValueType::Kind::Event)
            return;
        // The callback owns a share of the list and a prepared entry, because the watcher is gone
        // once Add returns. The frame is filled in only when the event is raised.
        value.Type<EventType>()
            .event(value.data)
            .Watch([heard = heard, event = HeardEvent{component, std::string(name.code), id}] {
                heard->push_back(event);
                heard->back().frame = Time::Frame();
            });
    }
    void VisitShown(const FieldName& name, Value value) override { Visit(name, value); }

    std::shared_ptr<std::vector<HeardEvent>> heard;
    std::string component;
    int id;
};

} // namespace

void HeardEvent::Fields(FieldVisitor& f)
{
    f("component", component);
    f("event", event);
    f("id", id);
    f("frame", frame);
}

void Listener::Add(Component& component, int id)
{
    EventWatcher watcher(heard, std::string(component.Type().ShortName()), id);
    component.Fields(watcher);
}

} // namespace town
