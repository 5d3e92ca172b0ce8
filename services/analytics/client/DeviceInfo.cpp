/*
 * Works out a device type from the model name and the screen size, and holds the IDeviceInfo that
 * the platform hands over through Set, which replaces an earlier one.
 */
#include "services/analytics/client/DeviceInfo.h"

#include "engine/core/PerRun.h"
#include "services/base/TextUtils.h"

#include <cmath>

namespace Kivorra::RuvuDiverPackage {

namespace {

constexpr float kLargestPhone = 6.5f; // inches

engine::PerRun<std::unique_ptr<IDeviceInfo>> platformInfo;

bool IsEmulator(std::string_view model)
{
    const std::string lower = TextUtils::ToLower(model);
    for (const char* mark : {"sdk", "emulator", "genymotion"})
        if (lower.find(mark) != lower.npos)
            return true;
    return false;
}

} // namespace

AndroidDeviceInfo::AndroidDeviceInfo(std::string_view model, engine::Vec2 pixels, float dpi, bool isHandheld)
{
    // 1600 x 2560 pixels at 320 dpi make a diagonal of about 9.4 inches, 1080 x 2400 at 420 dpi
    // about 6.3. The emulator test decides first, so a large emulator is still a desktop.
    const bool isLarge = std::hypot(pixels.x, pixels.y) / dpi > kLargestPhone;
    type = IsEmulator(model) ? DeviceType::desktop : isLarge && isHandheld ? DeviceType::tablet : DeviceType::phone;
}

DeviceType DeviceInfo::GetDeviceType()
{
    return *platformInfo ? (*platformInfo)->GetDeviceType() : DeviceType::desktop;
}

void DeviceInfo::Set(std::unique_ptr<IDeviceInfo> info) { *platformInfo = std::move(info); }

} // namespace Kivorra::RuvuDiverPackage
