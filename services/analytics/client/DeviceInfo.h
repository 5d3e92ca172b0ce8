#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"

#include <memory>
#include <string_view>

namespace Kivorra::RuvuDiverPackage {

/// In lower case: the names go into the event records.
ENGINE_ENUM(DeviceType, phone = 0, tablet = 1, desktop = 2)

class IDeviceInfo {
public:
    virtual ~IDeviceInfo() = default;
    virtual DeviceType GetDeviceType() const = 0;
};

/// Tells phones, tablets and emulators apart by what Android reports.
class AndroidDeviceInfo final : public IDeviceInfo {
public:
    AndroidDeviceInfo(std::string_view model, engine::Vec2 pixels, float dpi, bool isHandheld);
    DeviceType GetDeviceType() const override { return type; }

private:
    DeviceType type;
};

class DeviceInfo {
public:
    /// A desktop, unless the platform has set its own classification.
    static DeviceType GetDeviceType();
    static void Set(std::unique_ptr<IDeviceInfo> info);
};

} // namespace Kivorra::RuvuDiverPackage
