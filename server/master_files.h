#pragma once
// The packed tables that clients fetch. They are made when somebody first asks, unless an earlier run has made them
// from the same content.
#include "game/data/packing/packed_tables.h"
#include "server/state.h"

namespace game::server {

std::shared_ptr<const PackedTables> MasterFiles(State& state);

}  // namespace game::server
