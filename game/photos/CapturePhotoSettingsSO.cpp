/*
 * Names the capture settings for the field visitor and reports values that cannot be used.
 * FindFaults returns the first fault it meets, or an empty list.
 */
#include "game/photos/CapturePhotoSettingsSO.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void CapturePhotoSettingsSO::Fields(engine::FieldVisitor& f)
{
    f("Width", Width);
    f("Height", Height);
    f("RenderTextureDepth", RenderTextureDepth);
    f("RenderTextureFormat", RenderTextureFormat);
}

std::vector<std::string> CapturePhotoSettingsSO::FindFaults() const
{
    // Height is also the divisor in Aspect.
    if (Width < 1 || Height < 1)
        return {"a capture needs a Width and a Height"};
    if (RenderTextureDepth > 24)
        return {"render targets have at most 24 depth bits"};
    return {};
}

} // namespace VidorudIvode
