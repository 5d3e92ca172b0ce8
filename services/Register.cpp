#include "services/Register.h"

#include "engine/scene/Types.h"
#include "services/base/KivoLogger.h"
#include "services/base/ServiceSettings.h"

void RegisterServices(engine::Types& types)
{
    types.Add<Kivorra::ServiceSettings>();
    types.Add<Kivorra::Logging::LogConfig>();
}
