#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {

/// Base of UI controls. A control reacts only if it and its canvas groups are interactable.
class Control : public Component, public PointerTarget {
public:
    void Fields(FieldVisitor& f) override;

    bool IsInteractable() const;
    void SetInteractable(bool on) { interactable = on; }

private:
    bool interactable = true;
};

/// Raises OnClick. Pressed-state visuals are left to other components.
class Button final : public Control {
public:
    void Fields(FieldVisitor& f) override;
    void PointerClick(const PointerEvent&) override { Click(); }

    void Click();
    Event<> OnClick;
};

/// An on/off control that shows `mark` while it is on.
class Toggle final : public Control {
public:
    void Fields(FieldVisitor& f) override;
    void Created() override { ShowMark(); }
    void PointerClick(const PointerEvent&) override;

    bool IsSet() const { return isSet; }
    void Set(bool on);
    void SetSilently(bool on);
    Event<bool> OnChanged;

private:
    void ShowMark() const;

    bool isSet = false;
    Ref<Object> mark;
};

} // namespace engine
