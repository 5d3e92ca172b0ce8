/*
 * Answers the bridge's requests on platforms without the native library, feeding made-up replies
 * into KivoTools::TryInvokeEvent as if they were native events.
 */
#include "services/base/tools/KivoToolsDummy.h"

#include "engine/platform/Device.h"
#include "services/base/KivoLogger.h"
#include "services/base/tools/KivoTools.h"

namespace Kivorra {

namespace {

constexpr uint64_t kMebibyte = 1 << 20;

engine::Routine AnswerDeviceId()
{
    co_await engine::RealSeconds(1);
    // Looked up after the wait, not before, since the instance may be gone by then.
    if (KivoTools* tools = KivoTools::Instance())
        tools->TryInvokeEvent(IKivoToolsNativeBridge::kReceivedDeviceAppSetId, "DummyDeviceId");
}

} // namespace

void KivoToolsDummy::RequestDeviceId() { engine::StartRoutine(AnswerDeviceId()); }
// Answers within the call and needs an existing KivoTools instance.
void KivoToolsDummy::RequestInstallReferer() { KivoTools::Instance()->TryInvokeEvent(kReceivedInstallReferer, ""); }

int KivoToolsDummy::GetCurrentlyUsedMemory() { return int(engine::Device::UsedHeapBytes() / kMebibyte); }
int KivoToolsDummy::GetTotalAvailableMemory() { return int(engine::Device::SystemMemoryBytes() / kMebibyte); }

// The click is logged but not kept, so GetInstallTrackerByTarget will not return it.
void KivoToolsDummy::SaveInstallTracker(const InstallTrackerData& data)
{
    Logging::KivoLogger::Log("Saving Install tracker data:\n" + data.ToJson());
}

} // namespace Kivorra
