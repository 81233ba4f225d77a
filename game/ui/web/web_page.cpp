/*
 * Turns the HTML of a page into blocks that can be laid out one by one. AddBlock sorts tags into
 * titles, items, tables and cards, which may hold blocks of their own; AddInline gathers the words
 * inside them into one string with markup and notes where links lie. Tags that neither knows are
 * passed through, so their contents still appear. Apart from this, FullAddress completes a link by
 * the address of the page it stands on.
 */
#include "game/ui/web/web_page.h"

#include <algorithm>

#include <pugixml.hpp>

#include "engine/core/log.h"

namespace game {

using Kind = WebBlock::Kind;
using pugi::xml_node;

// Both AddBlock and AddInline check it, which keeps a deeply nested page from using up the stack.
static constexpr int kDeepest = 30;   // tags within tags; what lies deeper isn't shown

// ---- words

// Runs of blanks count as one, and none at the beginning of a line.
static void AddWords(WebBlock& to, std::string_view words) {
  // Looks at the end of all text so far, so blanks are joined across calls too: "one " and then "
  // two" give "one two".
  for (char c : words) {
    const bool is_blank = c == ' ' || c == '\n' || c == '\r' || c == '\t';
    if (!is_blank) to.text += c;
    else if (!to.text.empty() && to.text.back() != ' ' && to.text.back() != '\n') to.text += ' ';
  }
}
static void EndLine(std::string& text) {
  while (text.ends_with(' ')) text.pop_back();
}

static void AddInline(WebBlock& to, xml_node node, int depth);
static void AddInside(WebBlock& to, xml_node node, int depth, std::string_view open = "", std::string_view close = "") {
  to.text += open;
  for (xml_node child : node) AddInline(to, child, depth + 1);
  to.text += close;
}
static void AddInline(WebBlock& to, xml_node node, int depth) {
  if (depth > kDeepest) return;
  const std::string_view tag = node.name();
  if (node.type() == pugi::node_pcdata || node.type() == pugi::node_cdata) return AddWords(to, node.value());
  if (tag == "br") return EndLine(to.text), void(to.text += '\n');
  if (tag == "strong") return AddInside(to, node, depth, "<b>", "</b>");
  if (tag == "em") return AddInside(to, node, depth, "<color=#5e5a6b><size=20>", "</size></color>");
  if (tag != "a") return AddInside(to, node, depth);
  // Positions are bytes in the finished text and include the colour tags: for "Help" at the very
  // beginning they are 0 and 27, from 15 for the opening tag, 4 for the word and 8 for the closing
  // one.
  const size_t begin = to.text.size();
  AddInside(to, node, depth, "<color=#0000ff>", "</color>");
  to.links.push_back({begin, to.text.size(), node.attribute("href").value()});
}

// ---- blocks

using Blocks = std::vector<WebBlock>;
static void AddBlock(Blocks& to, xml_node node, int depth);
static Blocks BlocksIn(xml_node node, int depth) {
  Blocks blocks;
  for (xml_node child : node) AddBlock(blocks, child, depth + 1);
  return blocks;
}

static WebBlock Picture(xml_node node) {
  // A missing or unreadable side reads as 0 and becomes 1; anything above 2000 becomes 2000.
  auto side = [node](const char* name) { return std::clamp(node.attribute(name).as_float(), 1.f, 2000.f); };
  return {.kind = Kind::Picture, .address = node.attribute("src").value(), .size = {side("width"), side("height")}};
}
// Words, and each picture among them on a place of its own.
static void AddText(Blocks& to, Kind kind, xml_node node, int depth, const std::string& mark = {}) {
  WebBlock block{.kind = kind, .mark = mark};
  auto finish = [&] {
    EndLine(block.text);
    // The block that follows has no mark, so an item "3." with words, a picture and more words
    // shows its number once. If the picture comes first, nothing is pushed here and the mark waits
    // for the words.
    if (!block.text.empty()) to.push_back(std::exchange(block, {.kind = kind}));
  };
  for (xml_node child : node) {
    if (std::string_view(child.name()) == "img") finish(), to.push_back(Picture(child));
    else AddInline(block, child, depth + 1);
  }
  finish();
}
static void AddItems(Blocks& to, xml_node list, int depth) {
  const bool counts = std::string_view(list.name()) == "ol";
  int number = 0;
  for (xml_node item : list.children("li"))
    AddText(to, Kind::Item, item, depth, counts ? std::to_string(++number) + "." : "•");
}
static WebBlock Table(xml_node node, int depth) {
  WebBlock table{.kind = Kind::Table};
  for (xml_node line : node.children("tr")) {
    WebBlock row{.kind = Kind::Row};
    for (xml_node cell : line) {
      row.inside.push_back({.kind = std::string_view(cell.name()) == "th" ? Kind::HeadCell : Kind::Cell});
      AddInside(row.inside.back(), cell, depth);
      EndLine(row.inside.back().text);
    }
    if (!row.inside.empty()) table.inside.push_back(std::move(row));
  }
  return table;
}

static void AddBlock(Blocks& to, xml_node node, int depth) {
  if (depth > kDeepest) return;
  const std::string_view tag = node.name(), look = node.attribute("class").value();
  if (tag == "h1") return AddText(to, Kind::Title, node, depth);
  if (tag == "h2") return AddText(to, Kind::Heading, node, depth);
  if (tag == "p") return AddText(to, Kind::Text, node, depth);
  if (tag == "ul" || tag == "ol") return AddItems(to, node, depth);
  if (tag == "hr") return to.push_back({.kind = Kind::Rule});
  if (tag == "img") return to.push_back(Picture(node));
  if (tag == "table") return to.push_back(Table(node, depth));
  // The class counts only for tags not dealt with above: a paragraph of class "card" stays a text.
  if (look == "card" || look == "note")
    return to.push_back({.kind = look == "card" ? Kind::Card : Kind::Note, .inside = BlocksIn(node, depth)});
  if (!tag.empty()) return std::ranges::move(BlocksIn(node, depth), std::back_inserter(to)), void();
  // Nodes without a name arrive here, such as words straight between blocks. Mere blanks between
  // two tags leave no text and make no block.
  WebBlock words;
  AddWords(words, node.value());
  if (!words.text.empty()) to.push_back(std::move(words));
}

std::vector<WebBlock> ReadWebPage(std::string_view html) {
  pugi::xml_document page;
  // The fragment flag keeps words that stand outside any tag. The last one keeps nodes of blanks
  // only: without it, two bold words with a space between them would run together.
  static constexpr unsigned kHow = pugi::parse_default | pugi::parse_fragment | pugi::parse_ws_pcdata;
  const auto read = page.load_buffer(html.data(), html.size(), kHow, pugi::encoding_utf8);
  if (read) return BlocksIn(page, 0);
  engine::LogWarning(std::string("a page can't be read: ") + read.description());
  return {};
}

// ---- addresses

static size_t EndOfScheme(std::string_view address) {
  // The result is the position of the colon, 6 for "mailto:", and 0 for none. A colon behind a
  // slash or question mark belongs to a path or query, which the test of the characters rules out.
  const size_t end = address.find(':');
  if (end == address.npos) return 0;
  const bool is_scheme = std::ranges::all_of(address.substr(0, end), [](unsigned char c) {
    return std::isalnum(c) || c == '+' || c == '-' || c == '.';
  });
  return is_scheme ? end : 0;
}
static std::string_view OriginOf(std::string_view address) {   // "https://host:port"; empty for none
  // The search for the end starts behind the two slashes, which would otherwise end the origin
  // themselves.
  const size_t host = address.find("://");
  return host == address.npos ? std::string_view() : address.substr(0, address.find_first_of("/?#", host + 3));
}
std::string FullAddress(std::string_view page, std::string_view link) {
  if (EndOfScheme(link)) return std::string(link);
  // Cut off first, since a slash in the query would be taken for the end of the folder below.
  page = page.substr(0, page.find_first_of("?#"));
  const std::string origin(OriginOf(page));
  if (link.starts_with("//")) return std::string(page.substr(0, EndOfScheme(page))) + ":" + std::string(link);
  if (link.starts_with('/')) return origin + std::string(link);
  if (link.empty() || link.starts_with('#')) return std::string(page);
  // On a page news/today.html of a host, the link next.html leads to news/next.html. If the page
  // is a bare origin, the last slash is the one before the host, position 7 with https, and
  // cutting there would lose the host.
  const size_t folder = page.rfind('/');
  return (folder < origin.size() ? origin + "/" : std::string(page.substr(0, folder + 1))) + std::string(link);
}

}  // namespace game
