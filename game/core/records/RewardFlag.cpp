/*
 * Stores the flag as text through RecordFiles: Set writes "1", and text that is no whole number
 * counts as unset.
 */
#include "game/core/records/RewardFlag.h"

#include "game/core/records/RecordFiles.h"
#include "services/base/Kivorra.h"
#include "services/base/MathUtils.h"

namespace VidorudIvode {

bool RewardFlag::IsSet() const { return Kivorra::MathUtils::ParseWhole(RecordFiles::Value(key)).value_or(0) != 0; }

void RewardFlag::Set() const { RecordFiles::SetValue(key, "1"); }

} // namespace VidorudIvode
