#include "game/ui/web/web_page.h"

#include <gtest/gtest.h>

#include "engine/core/fields.h"
#include "engine/device/files.h"

namespace game {

using Kind = WebBlock::Kind;

TEST(WebPage, IsReadIntoBlocks) {
  auto page = ReadWebPage(R"(<h1>Soup  for
   all</h1>
<p>Come <strong>in</strong>,<br/> or <a href="/en/news/">read</a>.
<img src="/art/a.png" width="96" height="48"/> 1 &lt; 2</p>
<div class="card"><ol><li>one</li><li>two</li></ol></div>
<table><tr><th>Day</th><td>1</td></tr></table><marquee>old</marquee>)");
  std::string shape;
  for (auto& block : page) shape += std::string(engine::EnumName(block.kind)) + " ";
  ASSERT_EQ(shape, "Title Text Picture Text Card Table Text ");
  EXPECT_EQ(page[0].text, "Soup for all");
  EXPECT_EQ(page[1].text, "Come <b>in</b>,\nor <color=#0000ff>read</color>.");
  ASSERT_EQ(page[1].links.size(), 1u);
  const WebLink& link = page[1].links[0];
  EXPECT_EQ(page[1].text.substr(link.begin, link.end - link.begin), "<color=#0000ff>read</color>");
  EXPECT_EQ(link.address, "/en/news/");
  EXPECT_EQ(page[2].address, "/art/a.png");
  EXPECT_EQ(page[3].text, "1 < 2");
  EXPECT_EQ(page[4].inside[1].mark + page[4].inside[1].text, "2.two");
  EXPECT_EQ(page[5].inside[0].inside[0].kind, Kind::HeadCell);
  EXPECT_EQ(page[6].text, "old");
}

TEST(WebPage, OfRubbishIsEmpty) {
  EXPECT_TRUE(ReadWebPage("<p>half").empty());
  EXPECT_TRUE(ReadWebPage("").empty());
  std::string deep;
  for (int i = 0; i < 100'000; ++i) deep += "<div>";
  EXPECT_TRUE(ReadWebPage(deep).empty());
}

static std::vector<std::string> PagesBelow(const std::string& folder) {
  std::vector<std::string> pages;
  for (auto& entry : engine::ListFolder(folder)) {
    if (entry.is_folder) std::ranges::copy(PagesBelow(folder + "/" + entry.name), std::back_inserter(pages));
    else if (entry.name == "index.html") pages.push_back(folder + "/" + entry.name);
  }
  return pages;
}
TEST(WebPage, CanBeReadFromEveryFileOfOurs) {
  for (const char* language : {"en", "ja"}) {
    const auto pages = PagesBelow(std::string("content/pages/") + language);
    EXPECT_GT(pages.size(), 60u);
    for (auto& page : pages) EXPECT_FALSE(ReadWebPage(*engine::ReadFile(page)).empty()) << page;
  }
}

TEST(WebPage, LinksAreFollowedFromWhereTheyStand) {
  const std::string page = "https://scarf.test:8460/en/news/1/?id=7";
  const std::pair<const char*, const char*> cases[] = {
      {"/en/news/", "https://scarf.test:8460/en/news/"}, {"2/", "https://scarf.test:8460/en/news/1/2/"},
      {"longscarf://career", "longscarf://career"},      {"http://elsewhere.test/", "http://elsewhere.test/"},
      {"//cdn.test/a", "https://cdn.test/a"},            {"#top", "https://scarf.test:8460/en/news/1/"}};
  for (auto [link, leads] : cases) EXPECT_EQ(FullAddress(page, link), leads) << link;
  EXPECT_EQ(FullAddress("https://scarf.test", "a"), "https://scarf.test/a");
  EXPECT_EQ(OriginOf(page), "https://scarf.test:8460");
}

}  // namespace game
