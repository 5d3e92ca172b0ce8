#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/Checked.h"
#include "engine/reflection/Enum.h"

namespace VidorudIvode {

/// The pixel formats that the engine can render into.
ENGINE_ENUM(RenderTargetFormat, Rgba8 = 0)

/// The size and format of a photo or a live view.
class CapturePhotoSettingsSO final : public engine::Asset, public engine::Checked {
public:
    float Aspect() const { return static_cast<float>(Width) / static_cast<float>(Height); }

    int Width = 0; // pixels
    int Height = 0;
    int RenderTextureDepth = 0; // depth-buffer bits needed; the engine's render targets have 24
    RenderTargetFormat RenderTextureFormat = RenderTargetFormat::Rgba8;

    void Fields(engine::FieldVisitor& f) override;
    std::vector<std::string> FindFaults() const override;
};

} // namespace VidorudIvode
