#include "engine/core/Ref.h"

#include <vector>

namespace engine {

namespace lives {

// Never freed: a Ref that a test keeps from an earlier run must still read as null.
std::vector<uint32_t>& Table()
{
    static auto* table = new std::vector<uint32_t>(1);
    return *table;
}
std::vector<uint32_t>& Free()
{
    static auto* free = new std::vector<uint32_t>;
    return *free;
}
const uint32_t* generations = Table().data();

} // namespace lives

Referable::Referable()
{
    auto& table = lives::Table();
    auto& free = lives::Free();
    if (free.empty()) {
        life.index = static_cast<uint32_t>(table.size());
        table.push_back(1);
        lives::generations = table.data();
    } else {
        life.index = free.back();
        free.pop_back();
    }
    life.generation = table[life.index];
}

void Referable::EndLife()
{
    auto& table = lives::Table();
    if (life.index == 0 || table[life.index] != life.generation)
        return;
    ++table[life.index];
    lives::Free().push_back(life.index);
}

Referable::~Referable() { EndLife(); }

} // namespace engine
