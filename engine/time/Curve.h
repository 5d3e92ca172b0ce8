#pragma once

#include <vector>

namespace engine {

class FieldVisitor;

/// An animation curve: keys with an in and an out tangent. It is constant before its first and
/// after its last key, and 0 without keys.
class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        float inTangent = 0;
        float outTangent = 0;
        void Fields(FieldVisitor& f);
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys) : keys(std::move(keys)) {}
    static Curve Line(float t0, float v0, float t1, float v1);
    static Curve Constant(float value) { return Curve({{0, value, 0, 0}}); }

    void Fields(FieldVisitor& f);

    float At(float time) const;
    float FirstTime() const { return keys.empty() ? 0 : keys.front().time; }
    float LastTime() const { return keys.empty() ? 0 : keys.back().time; }
    const std::vector<Key>& Keys() const { return keys; }
    bool IsEmpty() const { return keys.empty(); }

private:
    std::vector<Key> keys; // by time
};

} // namespace engine
