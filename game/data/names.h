#pragma once
// What a name has to pass. The game asks before it sends one, and the server before it takes one: both ask here.
#include <string>
#include <string_view>

namespace game {

bool SaysSomething(std::string_view name);   // more than blanks, or underscores, or commas, or dots

// As people read it: small or capital, narrow or wide letters are the same, and those that nobody sees aren't there.
class NameAsRead {
 public:
  explicit NameAsRead(std::string_view name);
  // As a word of its own, or anywhere, also across blanks. Nothing holds an empty word.
  bool Holds(std::string_view word, bool only_whole) const;

 private:
  std::u16string spaced_, compact_;
};

}  // namespace game
