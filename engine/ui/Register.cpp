/*
 * Adds the UI's component types to the given `types` and makes Canvas::Under a surface for
 * pointers.
 */
#include "engine/ui/Register.h"

#include "engine/input/Pointer.h"
#include "engine/scene/Types.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/Control.h"
#include "engine/ui/ListLayout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Timeline.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/UiText.h"

namespace engine {

void RegisterUi(Types& types)
{
    types.Add<Canvas>();
    types.Add<UiRect>();
    types.Add<CanvasGroup>();
    types.Add<ClipArea>();
    types.Add<UiImage>();
    types.Add<UiText>();
    types.Add<TouchArea>();
    types.Add<Button>();
    types.Add<Toggle>();
    types.Add<Slider>();
    types.Add<ScrollView>();
    types.Add<ListLayout>();
    types.Add<GridLayout>();
    types.Add<ContentFit>();
    types.Add<Timeline>();
    // This goes to Pointers, not to `types`, and its order matters: whatever should receive
    // pointers ahead of the UI has to be added before this call.
    Pointers::AddSurface(&Canvas::Under);
}

} // namespace engine
