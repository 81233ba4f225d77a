#pragma once
// The tables and texts as people write them, below content/, read and checked as a whole.
#include <map>
#include <string>
#include <vector>

namespace game {

struct TableSources {
  static constexpr const char* kLanguages[] = {"en", "ja"};

  // Each complaint names file, line and column.
  static TableSources Read(const std::string& content_folder, std::vector<std::string>& complaints);

  std::map<std::pair<std::string, std::string>, std::string> texts;   // by table and language, or "all"
  int rows = 0, links = 0;
};

}  // namespace game
