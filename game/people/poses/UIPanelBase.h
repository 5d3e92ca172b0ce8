/*
 * Gives rows of buttons a common switch and a staggered entrance and exit. TogglePanel passes the
 * request to the derived class, which can use ShowButtons and HideButtons to spread the delays.
 */
#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace InfluencerMode {

/// A row of buttons of the pose panel.
class UIPanelBase : public engine::Component {
public:
    // Public because the controller also waits this long before it shrinks the icon.
    static constexpr float ENABLE_ANIMATION_DURATION = 0.22f;

    void TogglePanel(bool enable, bool animated) { enable ? EnablePanel(animated) : HidePanel(animated); }

protected:
    virtual void EnablePanel(bool animated) = 0;
    virtual void HidePanel(bool animated) = 0;

    /// One after the other, from the first.
    template <class Button>
    static void ShowButtons(const std::vector<engine::Ref<Button>>& buttons, bool animated)
    {
        for (float before = 0; const engine::Ref<Button>& button : buttons) {
            button->ToggleButton(true, animated ? ENABLE_ANIMATION_DURATION : 0, kShowDelay * before);
            // Inactive buttons take no turn: for active, inactive, active the delays are 0, 0.05
            // and 0.05 seconds.
            before += button->GetObject().IsActiveItself() ? 1 : 0;
        }
    }
    /// One after the other, from the last.
    template <class Button>
    static void HideButtons(const std::vector<engine::Ref<Button>>& buttons)
    {
        // Counting down makes the last button leave first: three active ones wait 0.0225, 0.015
        // and 0.0075 seconds.
        for (auto left = static_cast<float>(buttons.size()); const engine::Ref<Button>& button : buttons) {
            button->ToggleButton(false, kHideDuration, kHideDelay * left);
            left -= button->GetObject().IsActiveItself() ? 1 : 0;
        }
    }

private:
    static constexpr float kShowDelay = 0.05f;
    static constexpr float kHideDuration = 0.055f;
    static constexpr float kHideDelay = 0.0075f;
};

} // namespace InfluencerMode
