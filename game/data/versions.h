#pragma once
// What the server says of one master table.
#include <string>

#include "engine/core/fields.h"

namespace game {

struct Versions {
  std::string data_name;   // "items"
  std::string file_url;
  int version = 1;
  int size = 0;            // bytes to fetch
  FIELDS(data_name, file_url, version, engine::NotInJson(size))
};

}  // namespace game
