/*
 * Reads the free space of the data folder's disk and logs it in whole megabytes, with a warning
 * when it is low.
 */
#include "game/widgets/MemoryUsageUtils.h"

#include "engine/core/Log.h"
#include "engine/platform/Folders.h"

#include <filesystem>
#include <system_error>

namespace VidorudIvode {

namespace {

constexpr uint64_t LOW_MEMORY_THRESHOLD_MB = 50;
constexpr uint64_t kMegabyte = 1 << 20;

} // namespace

void MemoryUsageUtils::CheckAvailableSpace()
{
    std::error_code error;
    // Passing an error code makes a failed query fill it instead of throwing.
    const std::filesystem::space_info space = std::filesystem::space(engine::Folders::Get().data, error);
    if (error)
        engine::LogWarning("Available disk space is unknown: {}", error.message());
    else
        ReportAvailableSpace(space.available / kMegabyte);
}

void MemoryUsageUtils::ReportAvailableSpace(uint64_t megabytes)
{
    engine::LogInfo("Available disk space: {} MB", megabytes);
    if (megabytes < LOW_MEMORY_THRESHOLD_MB)
        engine::LogWarning("Low disk space! Available space is below {} MB.", LOW_MEMORY_THRESHOLD_MB);
}

} // namespace VidorudIvode
