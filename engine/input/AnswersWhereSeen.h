#pragma once

#include "engine/reflection/Fields.h"
#include "engine/scene/Component.h"

namespace engine {

/// Stands beside a Body whose picture moves out of its colliders, such as the legs of a person who sits. A touch on the
/// picture then reaches `target`, one of these colliders.
class AnswersWhereSeen final : public Component {
public:
    void Fields(FieldVisitor& f) override { f("target", target); }

    Object* Target() const { return target.Get(); }

private:
    Ref<Object> target;
};

} // namespace engine
