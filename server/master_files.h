#pragma once
// The packed tables that clients fetch. They are made when somebody first asks, unless an earlier run has made them
// from the same content.
#include "game/data/packing/packed_tables.h"
#include "server/state.h"

namespace game::server {

std::shared_ptr<const PackedTables> MasterFiles(State& state);

// The game's picture bundles, below the data folder: "bundles/android/common/normal/flag1_3.abundle" is version 3 of
// one that all languages share. In place of "common" there may be "ja" or "en", in place of "normal" also "high".
std::string BundleFolder(const State& state);

}  // namespace game::server
