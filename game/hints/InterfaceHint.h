#pragma once

#include "game/hints/BouncingHint.h"

namespace VidorudIvode {

/// A marker beside a button that obeys the take-over rule and the hint conditions. Its image is on a
/// child object, which is inactive while the hint is hidden.
class InterfaceHint : public BouncingHint {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void Update() override;

protected:
    using BouncingHint::BouncingHint;

    /// The kind's own rule, apart from the conditions.
    virtual bool IsDue() const = 0;
    virtual void OnHidden() {}

    void Show() override;
    void Hide() override; // fades out
    void UpdateVisibility() override;
};

} // namespace VidorudIvode
