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

  // The text of a table; `language` is "all" for one that is the same in every language.
  const std::string& Text(std::string_view table, std::string_view language) const;

  std::map<std::pair<std::string, std::string>, std::string, std::less<>> texts;   // by table and language
  int rows = 0, links = 0;
};

}  // namespace game
