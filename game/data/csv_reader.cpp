#include "game/data/csv_reader.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/device/files.h"

namespace game {
namespace {

constexpr char kQuote = '"';

std::string_view Trim(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r\n\v\f";
  size_t first = text.find_first_not_of(kBlanks);
  return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

}  // namespace

void TextFieldParser::SetSource(std::string_view text) {
  text_ = text;
  next_ = 0;
  next_line_ = 1;
}

bool TextFieldParser::AtComment(std::string_view line) const {
  return std::any_of(m_commentTokens.begin(), m_commentTokens.end(),
                     [&](auto& token) { return line.starts_with(token); });
}

std::string_view TextFieldParser::NextLine() {
  size_t end = std::min(text_.find('\n', next_), text_.size());
  std::string_view line = text_.substr(next_, end - next_);
  next_ = end + 1;
  ++next_line_;
  return line;
}

bool TextFieldParser::EndOfData() {
  while (next_ < text_.size()) {
    size_t here = next_;
    std::string_view line = NextLine();
    if (line.empty() || AtComment(line)) continue;
    next_ = here;
    --next_line_;
    return false;
  }
  return true;
}

const std::vector<std::string_view>& TextFieldParser::ReadFields() {
  if (EndOfData()) throw MalformedLineException("nothing data.");
  fields_.clear();
  line_ = next_line_;
  bool quoted = false;
  do {
    if (next_ > text_.size()) throw MalformedLineException("not found end quoation.");
    SplitLine(NextLine(), quoted);
  } while (quoted);
  return fields_;
}

// A row that spans lines goes on in its last field. That and what is added had quotes, so both are kept.
void TextFieldParser::SplitLine(std::string_view line, bool& quoted) {
  size_t at = 0;
  bool goes_on = quoted;
  do {
    fields_.push_back(ReadField(line, at, quoted));
    if (std::exchange(goes_on, false)) {
      const std::string more = std::move(kept_.back());
      kept_.pop_back();
      fields_.pop_back();
      fields_.back() = kept_.back().append(more);
    }
  } while (at < line.size());
}

size_t TextFieldParser::DelimiterAt(std::string_view line, size_t at) const {
  for (auto& delimiter : m_delimiters)
    if (line.substr(at).starts_with(delimiter)) return delimiter.size();
  return 0;
}

std::string_view TextFieldParser::ReadField(std::string_view line, size_t& at, bool& quoted) {
  size_t begin = at;
  if (!quoted) {
    while (at < line.size() && !(m_hasFieldsEnclosedInQuotes && line[at] == kQuote)) {
      size_t delimiter = DelimiterAt(line, at);
      if (delimiter) {
        std::string_view field = line.substr(begin, at - begin);
        at += delimiter;
        return m_trimWhiteSpace ? Trim(field) : field;
      }
      ++at;
    }
  }
  if (quoted || at < line.size()) {
    at = begin;
    std::string field = ReadQuotedField(line, at, quoted);
    return kept_.emplace_back(m_trimWhiteSpace ? std::string(Trim(field)) : std::move(field));
  }
  std::string_view field = line.substr(begin, at - begin);
  return m_trimWhiteSpace ? Trim(field) : field;
}

std::string TextFieldParser::ReadQuotedField(std::string_view line, size_t& at, bool& quoted) {
  std::string field;
  while (at < line.size()) {
    if (size_t delimiter = quoted ? 0 : DelimiterAt(line, at)) {
      at += delimiter;
      return field;
    }
    char c = line[at++];
    if (c != kQuote) field += c;
    else if (!quoted) quoted = true;
    else if (at < line.size() && line[at] == kQuote) field += line[at++];
    else quoted = false;
  }
  if (quoted) field += '\n';   // the line's end belongs to the quoted text
  return field;
}

bool Grid::IsEmptyLine(int row) const {
  for (int column = 0; column < Width(row); ++column)
    if (!At(row, column).empty()) return false;
  return true;
}

std::optional<Grid> CsvReader::Analyze(std::string text, CsvFault* fault) {
  Grid grid;
  if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
  grid.text_ = std::make_unique<const std::string>(std::move(text));
  grid.parser_ = std::make_unique<TextFieldParser>(*grid.text_);
  TextFieldParser& parser = *grid.parser_;
  parser.m_delimiters = {","};
  parser.m_hasFieldsEnclosedInQuotes = true;
  parser.m_trimWhiteSpace = false;
  try {
    while (!parser.EndOfData()) {
      auto& fields = parser.ReadFields();
      grid.cells_.insert(grid.cells_.end(), fields.begin(), fields.end());
      grid.starts_.push_back(grid.cells_.size());
      grid.lines_.push_back(parser.LineNumber());
      grid.columns_ = std::max(grid.columns_, static_cast<int>(fields.size()));
    }
  } catch (const MalformedLineException& e) {
    if (fault) *fault = {parser.LineNumber(), e.what()};
    return std::nullopt;
  }
  return grid;
}

std::optional<Grid> CsvReader::AnalyzeFromResource(const std::string& path) {
  auto text = engine::ReadContent(path);
  return text ? Analyze(std::move(*text)) : std::nullopt;
}

void CsvReader::DumpLog(const Grid& grid) {
  for (int row = 0; row < grid.rows(); ++row) {
    std::string line;
    for (int column = 0; column < grid.columns(); ++column) line.append(grid.At(row, column)).append(" | ");
    engine::LogInfo(line);
  }
}

}  // namespace game
