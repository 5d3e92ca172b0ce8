#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {

/// What reacts to fingers, unless it is greyed out itself or with a group around it.
class Control : public Component, public PointerTarget {
public:
    void Fields(FieldVisitor& f) override;

    bool IsInteractable() const;
    void SetInteractable(bool on) { interactable = on; }

private:
    bool interactable = true;
};

/// Tells of clicks. How it looks while it is pressed is up to others.
class Button final : public Control {
public:
    void Fields(FieldVisitor& f) override;
    void PointerClick(const PointerEvent&) override { Click(); }

    void Click();
    Event<> OnClick;
};

/// Is on or off, and shows a mark while it is on.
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
