#pragma once

#include "game/devtools/CheatControls.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// A list of the rating prompt's A/B variants, and a button that stores the chosen one. An option's index is its
/// variant.
class CheatABTesting final : public CheatButton {
public:
    size_t Selected() const { return selected; }
    void Select(size_t option) { selected = option; }

    void OnButtonClick() override;
    void Draw() override;
    void Started() override;

private:
    std::vector<std::string> options;
    size_t selected = 0;
};

} // namespace VidorudIvode
