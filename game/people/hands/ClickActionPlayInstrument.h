#pragma once

#include "game/items/clicks/ClickActionBase.h"

#include <string>

namespace VidorudIvode {

/// A tap plays a few notes on the item, with the sound of the animation that plays it. Silent while its holder does.
class ClickActionPlayInstrument final : public ClickActionBase {
public:
    void SwitchedOff() override { CancelClickAction(); }

protected:
    void CancelClickAction() override;
    void ExecuteClickAction() override;

private:
    bool IsPlayedByHolder() const;

    std::string soundId;
    int stopTweenId = -1;
};

} // namespace VidorudIvode
