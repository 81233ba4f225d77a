#pragma once
// Words that nobody wants to read in the chat: content/chat/ng_words.txt has a pattern for each, a line long.
//
//   ValidateNGWord::Instance().ReplaceNgWords(comment, "#")
#include <memory>
#include <string>

namespace game {

class ValidateNGWord {
 public:
  static const ValidateNGWord& Instance();   // reads the list on first use
  explicit ValidateNGWord(const std::string& lines);   // empty ones, and what is no pattern, are skipped
  ~ValidateNGWord();

  bool IsMatchNgWords(const std::string& text) const;
  // Also where a word only shows once another is gone.
  std::string ReplaceNgWords(const std::string& text, const std::string& replacement) const;

 private:
  struct Patterns;
  std::unique_ptr<const Patterns> patterns_;
};

}  // namespace game
