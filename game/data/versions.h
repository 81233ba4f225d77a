#pragma once
// What the server says of one master table.
#include <string>

namespace game {

struct Versions {
  std::string data_name;   // "items"
  std::string file_url;
  int version = 1;
  int size = 0;            // bytes to fetch
};

}  // namespace game
