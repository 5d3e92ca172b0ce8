#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

#include <string>
#include <vector>

namespace engine {
class UiImage;
}

namespace VidorudIvode {

class DigitRef;
class LockController;
class Popup;
class PressRelay;

/// The panel of a combination lock. It serves one lock at a time, so the locks of a room may share
/// it. Keep this component above `canvas`: it must run while the panel is hidden.
class LockCanvasBase : public engine::Component {
public:
    /// Opens the panel for a lock. A last setting that does not fit the wheels is replaced.
    void SetCode(const std::string& code, const std::string& lastSetting, LockController& lock);

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

protected:
    virtual size_t WheelCount() const = 0;
    virtual DigitRef& Wheel(size_t column) = 0;
    /// Shows the lock's state at once.
    virtual void ShowState(bool locked);
    virtual void Unlock();
    virtual void Lock();
    /// Scales the panel out after the delay, hides it and takes input again.
    engine::Routine Close(float delay, float duration);

    engine::Ref<engine::Object> lockRectTransform; // the shackle
    engine::Vec3 unlockPos;
    engine::Vec3 originalPos;
    bool blockInteraction = false;

private:
    void SetTrigger(PressRelay* relay, engine::UiImage* arrow, size_t column, int change);
    void SetLastCombinationLockCode(std::string setting);
    bool FitsWheels(const std::string& setting);
    std::string RandomSetting() const;
    void ChangeDigitBy(int change, size_t column);
    void UpdateCurrentCode();
    void TryApproveCode();

    engine::Ref<engine::Object> canvas;
    int maxDigits = 10; // a first setting draws values below this
    engine::Ref<Popup> scaleController;

    engine::Ref<LockController> currentLockController;
    std::string lockCode;
    std::string currentWrittenCode;
};

/// A panel whose wheels are all of one kind.
template <class WheelKind>
class LockCanvasGenericBase : public LockCanvasBase {
public:
    void Fields(engine::FieldVisitor& f) override
    {
        LockCanvasBase::Fields(f);
        f("digitRefs", digitRefs);
    }

protected:
    size_t WheelCount() const override { return digitRefs.size(); }
    DigitRef& Wheel(size_t column) override { return digitRefs[column]; }

private:
    std::vector<WheelKind> digitRefs;
};

} // namespace VidorudIvode
