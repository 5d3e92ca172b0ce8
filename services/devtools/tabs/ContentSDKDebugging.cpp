#include "services/devtools/tabs/ContentSDKDebugging.h"

#include "services/devtools/SDKDebug.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

namespace Kivorra {

void ContentSDKDebugging::Draw()
{
    for (const SDKDebug::ServiceName& service : SDKDebug::ActivatedDebugServices()) {
        const bool isOn = SDKDebug::IsServiceInTestMode(service);
        ImGui::PushID(&service);
        if (isOn ? Widgets::Button("Enabled ", Widgets::kGreen) : Widgets::Button("Disabled", Widgets::kRed))
            SDKDebug::SetServiceTestMode(service, !isOn);
        ImGui::SameLine();
        Widgets::Label(engine::NameOf(service));
        ImGui::PopID();
    }
}

} // namespace Kivorra
