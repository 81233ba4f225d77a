#include "server/master_files.h"

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "server/web.h"

namespace game::server {
namespace {

// Changes with any file that the packed tables are made of.
std::string StampOf(const std::string& content) {
  std::string stamp;
  for (std::string folder : {"/tables/", "/texts/"}) {
    for (auto& file : engine::ListFolder(content + folder)) {
      auto changed = std::filesystem::last_write_time(content + folder + file.name).time_since_epoch().count();
      stamp += file.name + " " + std::to_string(file.size) + " " + std::to_string(changed) + "\n";
    }
  }
  return stamp;
}

std::shared_ptr<const PackedTables> ReadOrMake(const std::string& content, const std::string& folder) {
  std::string stamp_file = folder + "/made_of.txt", stamp = StampOf(content);
  if (engine::ReadFile(stamp_file) == stamp) return std::make_shared<PackedTables>(PackedTables::Read(folder));
  auto made = std::make_shared<PackedTables>(PackedTables::Make(content, folder));
  if (auto error = engine::WriteFile(stamp_file, stamp)) engine::LogWarning(stamp_file + ": " + error.message());
  return made;
}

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
  if (!state.master_files) state.master_files = ReadOrMake(state.content, state.tables_folder);
  return state.master_files;
}

}  // namespace game::server
