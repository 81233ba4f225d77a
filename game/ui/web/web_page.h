#pragma once
// Pages for the game's own viewer: HTML of a few tags, read into blocks that stand one below the other.
//
//   h1 h2 p ul ol li hr img table tr th td, <div class="card">, <div class="note">; within them strong em br a
//
// What else a page holds is shown by the words in it.
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

namespace game {

struct WebLink {
  size_t begin = 0, end = 0;   // bytes of the text
  std::string address;         // as the page has it
};

struct WebBlock {
  enum class Kind { Title, Heading, Text, Item, Rule, Picture, Card, Note, Table, Row, HeadCell, Cell };
  Kind kind = Kind::Text;
  std::string text;                // marked as engine::Text wants it
  std::vector<WebLink> links;      // in the text
  std::string mark;                // Item: "1." or a dot
  std::string address;             // Picture
  engine::Vec2 size;               // Picture: canvas units
  std::vector<WebBlock> inside;    // Card and Note: blocks; Table: rows; Row: cells
};

std::vector<WebBlock> ReadWebPage(std::string_view html);   // empty when it isn't well-formed

// Where a link leads that stands on the page at `page`.
std::string FullAddress(std::string_view page, std::string_view link);

}  // namespace game
