#include "server/master_files.h"

#include "engine/device/files.h"
#include "server/web.h"

namespace game::server {
namespace {

WebReply SendTable(State& state, const WebAsk& ask) {
  auto path = engine::PathWithin(state.tables_folder, ask.rest);
  return path ? WebReply::File(*path) : WebReply::Missing();
}

// A bundle that isn't there is "forbidden": the game then looks in the folder that all languages share.
WebReply SendBundle(State& state, const WebAsk& ask) {
  auto path = state.bundles.Find(ask.rest);
  return path ? WebReply::File(*path, "application/octet-stream", 403) : WebReply::Missing(403);
}

const WebRoom tables("/tables/", SendTable), bundles("/resources/ast/", SendBundle);

}  // namespace

std::shared_ptr<const PackedTables> MasterFiles(State& state) {
  std::lock_guard lock(state.master_files_mutex);
  if (!state.master_files)
    state.master_files = std::make_shared<PackedTables>(PackedTables::ReadOrMake(state.content, state.tables_folder));
  return state.master_files;
}

}  // namespace game::server
