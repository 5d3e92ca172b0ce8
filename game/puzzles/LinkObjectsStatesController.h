#pragma once

#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

#include <string>

namespace VidorudIvode {

class ClickActionStateChanger;

/// Names the SavedData key of a state that several props share.
class StateDataLinkSO final : public engine::Asset {
public:
    std::string SaveName;

    void Fields(engine::FieldVisitor& f) override;
};

/// Starts a prop in the state that the player last chose on any prop with the same link, in whatever scene.
class LinkObjectsStatesController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnClickStateChanged(int state, bool playerClicked);

    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
    engine::Ref<StateDataLinkSO> stateDataLinkInfo;
};

} // namespace VidorudIvode
