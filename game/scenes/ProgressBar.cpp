/*
 * Shows a progress value as a fill amount and a whole percentage, cut down and not rounded: 0.999
 * gives 99%.
 */
#include "game/scenes/ProgressBar.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void ProgressBar::Fields(engine::FieldVisitor& f)
{
    f.Shown("Value", value);
    f("OnChange", OnChange);
    f("OnDone", OnDone);
}

void ProgressBar::Created()
{
    fillImage = Get<engine::UiImage>();
    fillText = Get<engine::UiText>();
}

void ProgressBar::Refresh()
{
    // The call that fills the bar still raises OnChange. The next one raises OnDone and empties
    // both events, so later frames raise nothing for the old listeners.
    if (isDone) {
        OnDone();
        OnDone.Clear();
        OnChange.Clear();
        return;
    }
    const int percentage = static_cast<int>(value * 100);
    OnChange(static_cast<float>(percentage));
    fillImage->SetAmount(value);
    fillText->SetText(value > 1 ? " Done!" : std::to_string(percentage) + "%");
    isDone = value >= 1;
}

} // namespace VidorudIvode
