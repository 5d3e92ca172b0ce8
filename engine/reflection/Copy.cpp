/*
 * Deep-copies a reflected value by switching on its kind and recursing through records, lists and
 * maps. A record is walked twice: Collector lists the source's fields, then Copier pairs each
 * target field with the listed one at the same position. With a reference map, references and the
 * targets of wired methods are replaced by what the map returns for them; without one they are
 * copied as they are.
 */
#include "engine/reflection/Records.h"

#include <cassert>

namespace engine {

namespace {

class Collector final : public FieldVisitor {
public:
    explicit Collector(std::vector<Value>& values) : values(values) {}

private:
    void Visit(const FieldName&, Value value) override { values.push_back(value); }

    std::vector<Value>& values;
};

/// Relies on two visits of the same type seeing the same fields in the same order.
class Copier final : public FieldVisitor {
public:
    Copier(std::vector<Value>& from, size_t next, ReferenceMap* map) : from(from), next(next), map(map) {}

private:
    void Visit(const FieldName&, Value value) override
    {
        assert(next < from.size() && from[next].type == value.type &&
               "the list in Fields must not depend on field values");
        // Taken by value: copying a nested record pushes onto the same vector, which may
        // reallocate and leave a reference dangling.
        const Value original = from[next++];
        if (value.type->plain)
            value.type->copy(value.data, original.data);
        else
            CopyValue(value, original, map);
    }

    std::vector<Value>& from;
    size_t next;
    ReferenceMap* map;
};

} // namespace

void CopyValue(const Value& to, const Value& from, ReferenceMap* map)
{
    using enum ValueType::Kind;
    switch (to.Kind()) {
    case Record: {
        // Entries from `base` up belong to this call. If an outer record has three fields at 0 to
        // 2, a record nested in it starts at 3 and is cut off again before the outer walk goes on.
        // As all calls share the stack, copies must not run on two threads at once.
        static std::vector<Value> values; // stack shared by nested records
        const size_t base = values.size();
        Collector collector(values);
        from.Type<RecordType>().fields(from.data, collector);
        Copier copier(values, base, map);
        to.Type<RecordType>().fields(to.data, copier);
        values.resize(base);
        break;
    }
    case List: {
        const auto& type = to.Type<ListType>();
        // Without a map there is no reference to redirect inside the elements, and plain ones hold
        // none, so the list type copies the whole list at once.
        if (!map || type.element().plain) {
            type.copy(to.data, from.data);
            break;
        }
        const size_t size = type.size(from.data);
        type.resize(to.data, size);
        for (size_t i = 0; i < size; ++i)
            CopyValue({type.at(to.data, i), &type.element()}, {type.at(from.data, i), &type.element()}, map);
        break;
    }
    case Map: {
        const auto& type = to.Type<MapType>();
        // Starting from empty makes the entry added in round i land at index i, matching the
        // source.
        type.clear(to.data);
        for (size_t i = 0, size = type.size(from.data); i < size; ++i) {
            type.add(to.data);
            CopyValue({type.key(to.data, i), &type.keyType()}, {type.key(from.data, i), &type.keyType()}, map);
            CopyValue({type.value(to.data, i), &type.valueType()}, {type.value(from.data, i), &type.valueType()}, map);
        }
        break;
    }
    case Reference: {
        const auto& type = to.Type<ReferenceType>();
        // A null target, a missing map and a replacement that `set` turns down all end in copying
        // the original reference.
        Referable* target = map ? type.get(from.data) : nullptr;
        if (!target || !type.set(to.data, map->Copied(target)))
            type.copy(to.data, from.data);
        break;
    }
    case Event: { // copies wired methods only, not subscribers
        const auto& type = to.Type<EventType>();
        std::vector<NamedMethod> wired = type.event(from.data).Wired();
        for (NamedMethod& method : wired)
            if (map && method.target)
                method.target = map->Copied(method.target.Get());
        if (!wired.empty())
            type.event(to.data).Wire(std::move(wired));
        break;
    }
    default:
        to.type->copy(to.data, from.data);
    }
}

} // namespace engine
