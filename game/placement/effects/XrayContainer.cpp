/*
 * Switches a container on and off with the state of a click changer: state 0 disables it, and any
 * other state enables it. Items take part through their ActionXrayReceiver.
 */
#include "game/placement/effects/XrayContainer.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/ActionBase.h"
#include "game/items/actions/contact/Scanners.h"
#include "game/items/clicks/ClickActionStateChanger.h"

namespace VidorudIvode {

void XrayContainer::Fields(engine::FieldVisitor& f)
{
    ContainerActionBase::Fields(f);
    f("clickStateChanger", clickStateChanger);
}

void XrayContainer::Started()
{
    ContainerActionBase::Started();
    clickStateChanger->OnClickStateChanged.Add(this, &XrayContainer::OnClickStateChanged);
    // Applies the state that holds at the start, without waiting for a first change.
    OnClickStateChanged(clickStateChanger->CurrentState(), false);
}

ActionBase* XrayContainer::GetActionForItem(ItemBase& item) const { return item.GetActionOfType<ActionXrayReceiver>(); }

void XrayContainer::OnClickStateChanged(int state, bool) { state != 0 ? EnableContainer() : DisableContainer(); }

} // namespace VidorudIvode
