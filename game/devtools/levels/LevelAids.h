#pragma once

#include "game/core/names/SceneNames.h"
#include "game/devtools/CheatControls.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Switches the sway of all buildings on the town map. Starts as off, whatever the buildings do.
class SwayDebug final : public CheatButtonBase {
public:
    void OnButtonClick() override;
    void Draw() override;
};

/// A list of frame rates. The first is applied when the control is created.
class TargetFramerateController final : public CheatControl {
public:
    /// An option that is not an integer changes nothing.
    void Select(size_t option);

    void Draw() override;
    void Fields(engine::FieldVisitor& f) override;
    void Created() override { Select(0); }

private:
    std::vector<std::string> options;
    size_t selected = 0;
};

/// Logs the ids of the items that are saved for a scene.
class SceneItemsDebug final : public engine::Component {
public:
    void PrintAllCurrentSceneDraggableItems();
    void Fields(engine::FieldVisitor& f) override;

private:
    SceneNames sceneName = SceneNames::VerurEvezMain;
};

/// Shows in its fields what AutoSerializerItems finds below its object.
class TestAutoSerializeUtil final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<BoundsCollider> boundsCol;
    engine::Ref<GroundCollider> groundCol;
    std::vector<engine::Ref<ActionBase>> actionsList;
};

} // namespace VidorudIvode
