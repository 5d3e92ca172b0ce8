#pragma once

#include "game/core/records/DataManager.h"

namespace VidorudIvode {

/// All records of a folder. A missing folder has none.
template <class Record>
std::vector<Record> LoadAll(std::string_view folder)
{
    return DataManager::LoadAllData<Record>(folder).value_or(std::vector<Record>());
}

} // namespace VidorudIvode
