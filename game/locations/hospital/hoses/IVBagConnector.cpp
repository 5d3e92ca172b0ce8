/*
 * Copies the stand's id between the connector and its saved record, unchanged.
 */
#include "game/locations/hospital/hoses/IVBagConnector.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void IVBagConnector::Restore(const IVBagData& record) { BagID = record.bagID; }

IVBagData IVBagConnector::State() const { return {BagID}; }

} // namespace VidorudIvode
