#include "game/ui/debug/debug_tools.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "engine/ui/text.h"
#include "game/ui/debug/debug_web_view.h"
#include "game/ui/web/web_view.h"
#include "tests/support/errors.h"

namespace game {

TEST(DeveloperTools, CollectTheLastErrors) {
  engine::PrintFrom(engine::LogLevel::Error);
  engine::Player player;
  player.Show("Debug/ErrorLog");
  player.Run(2);
  engine::LogInfo("a mere note");
  engine::LogWarning("nearly");
  for (int i = 1; i <= 202; ++i) engine::LogError("fault", std::to_string(i) + ".");
  player.Run(2);
  const std::string shown = player.Read("Text");
  EXPECT_TRUE(shown.starts_with("fault: 2.\n")) << shown.substr(0, 60);
  EXPECT_TRUE(shown.ends_with("fault: 202."));
  EXPECT_EQ(testing_support::TakeErrors().size(), 202);
}

TEST(DeveloperTools, ListTheLastFifteenCalls) {
  engine::Player player;
  for (int i = 1; i <= 16; ++i) DebugApiListScene::AddApi("call" + std::to_string(i), "id=" + std::to_string(i));
  player.Show("Debug/ApiList");
  player.Run(2);
  const std::string shown = player.Read("Text");
  EXPECT_TRUE(shown.starts_with("API Send List\n\nAPI_Name: call16\nParam: id=16\nAPI_Name: call15")) << shown;
  EXPECT_TRUE(shown.ends_with("API_Name: call2\nParam: id=2\n")) << shown;
}

TEST(DeveloperTools, OpenTheirOwnPageAndAnyOther) {
  engine::Player player;
  player.Show("Debug/WebView");
  player.Tap("First");
  player.Run(3);
  bool has_links = false;
  for (auto* text : DebugWebView::webView().object().AllBelow<engine::Text>())
    has_links |= text->text.find("https://example.com/") != std::string::npos;
  EXPECT_TRUE(has_links);
  std::string log;
  const engine::LogListener listener([&](engine::LogLevel, std::string_view line) { log.append(line).append("\n"); });
  DebugWebView::loadUrl("my page.html");
  DebugWebView::loadUrl("https://127.0.0.1:1/news");
  EXPECT_NE(log.find("/my%20page.html\n"), log.npos) << log;
  EXPECT_NE(log.find("loadURL: https://127.0.0.1:1/news\n"), log.npos) << log;
}

}  // namespace game
