// Checks the tables and texts below content/ and makes of them what the game ships and what its server hands out.
#include <cstdio>

#include "engine/core/log.h"
#include "game/data/packing/packed_tables.h"
#include "game/data/packing/table_sources.h"

static int Check(const std::string& content) {
  std::vector<std::string> complaints;
  auto sources = game::TableSources::Read(content, complaints);
  for (size_t i = 0; i < complaints.size() && i < 60; ++i) printf("%s/%s\n", content.c_str(), complaints[i].c_str());
  printf("%zu tables, %d rows, %d links, %zu faults\n", sources.texts.size(), sources.rows, sources.links,
         complaints.size());
  return complaints.empty() ? 0 : 1;
}

int main(int count, char** arguments) {
  std::string verb = count > 2 ? arguments[1] : "", content = count > 2 ? arguments[2] : "";
  engine::PrintFrom(engine::LogLevel::Error);
  try {
    if (verb == "check" && count == 3) return Check(content);
    if (verb == "ship" && count == 3) return game::PackedTables::Ship(content), 0;
    if (verb == "ship-all" && count == 3) return game::PackedTables::ShipAll(content), 0;
    if (verb == "serve" && count == 4) return game::PackedTables::ReadOrMake(content, arguments[3]), 0;
  } catch (const std::exception& e) {
    fprintf(stderr, "%s\n", e.what());
    return 1;
  }
  fputs("pack_tables check CONTENT         says what is wrong with the tables\n"
        "pack_tables ship CONTENT          makes the copies that the game ships\n"
        "pack_tables ship-all CONTENT      adds copies of all tables, for a game without a server\n"
        "pack_tables serve CONTENT FOLDER  makes the files that its server hands out\n", stderr);
  return 2;
}
