#pragma once

#include "engine/core/Color.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

/// The outfit engine's interface to the dress-up screen. While one is open, catalogue items are worn
/// themselves instead of copies, so that colours chosen there stay on them.
class DressUpScreen {
public:
    /// Null outside the screen.
    static DressUpScreen* Current();
    /// The screen must be a component; it stops being current when it is destroyed.
    static void SetCurrent(DressUpScreen* screen);
    /// The colour slot that the player is changing; 0 outside the screen.
    static int SelectedColorSlot() { return Current() ? Current()->SelectedColorIndex() : 0; }

    virtual Category CurrentCategory() const = 0;
    virtual int SelectedColorIndex() const = 0;
    /// For analytics: a default item was put on.
    virtual void AddSelectedItem(std::string_view assetName) = 0;
    virtual void InitColorSlider(SkinData& worn, const std::string& name, engine::Color dark, engine::Color main,
                                 engine::Color light) = 0;
    /// Pushes the outfit onto the undo stack.
    virtual void SaveOutfits(const std::vector<std::shared_ptr<SkinData>>& worn, bool setModified) = 0;
    virtual void OnRandomOutfit(bool playFX) = 0;

protected:
    ~DressUpScreen() = default;
};

} // namespace VidorudIvode
