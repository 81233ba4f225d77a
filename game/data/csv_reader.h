#pragma once
// The tables' own kind of CSV: rows end at a line feed only, quotes may open anywhere inside a field, and the empty
// field after a row's last comma is dropped.
#include <deque>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace game {

struct MalformedLineException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Reads a text row by row. The text must outlive the parser, and the parser the fields that it returned.
class TextFieldParser {
 public:
  explicit TextFieldParser(std::string_view text) { SetSource(text); }

  std::vector<std::string> m_delimiters;      // tried in order
  std::vector<std::string> m_commentTokens;   // a line that begins with one of them is skipped
  bool m_hasFieldsEnclosedInQuotes = false;
  bool m_trimWhiteSpace = true;

  void SetSource(std::string_view text);
  bool EndOfData();                           // no further row
  // The next row; throws MalformedLineException when the text ends inside quotes.
  const std::vector<std::string_view>& ReadFields();
  int LineNumber() const { return line_; }    // from 1: where the row read last begins

 private:
  bool AtComment(std::string_view line) const;
  size_t DelimiterAt(std::string_view line, size_t at) const;
  std::string_view NextLine();
  void SplitLine(std::string_view line, bool& quoted);
  std::string_view ReadField(std::string_view line, size_t& at, bool& quoted);
  std::string ReadQuotedField(std::string_view line, size_t& at, bool& quoted);

  std::string_view text_;
  size_t next_ = 0;
  int next_line_ = 1, line_ = 0;
  std::vector<std::string_view> fields_;
  std::deque<std::string> kept_;              // fields that had quotes or span lines
};

// All cells of a text. A cell past the end of a shorter row reads as empty.
class Grid {
 public:
  int rows() const { return static_cast<int>(starts_.size()) - 1; }
  int columns() const { return columns_; }
  std::string_view At(int row, int column) const {
    size_t at = starts_[row] + column;
    return at < starts_[row + 1] ? cells_[at] : std::string_view();
  }
  int Width(int row) const { return static_cast<int>(starts_[row + 1] - starts_[row]); }
  int Line(int row) const { return lines_[row]; }   // from 1, in the text
  bool IsEmptyLine(int row) const;

 private:
  friend struct CsvReader;
  std::unique_ptr<const std::string> text_;
  std::unique_ptr<TextFieldParser> parser_;
  std::vector<std::string_view> cells_;
  std::vector<size_t> starts_{0};
  std::vector<int> lines_;
  int columns_ = 0;
};

struct CsvFault {
  int line = 0;   // where the row begins that can't be read
  std::string what;
};
struct CsvReader {
  static std::optional<Grid> Analyze(std::string text, CsvFault* fault = nullptr);   // none when it can't be read
  static std::optional<Grid> AnalyzeFromResource(const std::string& path);           // a text of the content
  static void DumpLog(const Grid& grid);
};

}  // namespace game
