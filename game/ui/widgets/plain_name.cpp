#include "game/ui/widgets/plain_name.h"

#include <regex>

namespace game {

std::string PlainName(std::string name) {
  static const std::regex mark("</?(b|i|color|size)(=[^<>]*)?>");
  for (std::string plain;; name = std::move(plain)) {   // what is left may be a mark again
    plain = std::regex_replace(name, mark, "");
    if (plain == name) return name;
  }
}

}  // namespace game
