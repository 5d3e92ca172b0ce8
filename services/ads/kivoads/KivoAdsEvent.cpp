/*
 * Derives an event's receiver name from the spelling of its id, except for two ids with fixed
 * names.
 */
#include "services/ads/kivoads/KivoAdsEvent.h"

#include "services/base/TextUtils.h"

namespace Kivorra {

std::string KivoAdsEvent::ReceiverName(EventId id)
{
    if (id == EventId::PODUCTION_APP_ID_REQUEST)
        return "RequestProductionAppId";
    if (id == EventId::LOGGED_MESSAGE)
        return "OnLoggedNativeMessageCallback";
    std::string name = "On";
    // CONVERSION_MODEL_UPDATE becomes "OnConversionModelUpdateCallback"; NOFILL alone gets a
    // second capital.
    for (const std::string_view word : TextUtils::Split(engine::NameOf(id), '_'))
        name += word == "NOFILL" ? "NoFill" : word.front() + TextUtils::ToLower(word.substr(1));
    return name + "Callback";
}

} // namespace Kivorra
