#pragma once
// The ways to reach us: a list of pages, which open in the phone's browser.
//
//   WebContactManager::Instance().ShowChoiceDialog(false);
#include <string>
#include <vector>

#include "game/platform/singleton.h"
#include "game/data/tables/web_tables.h"

namespace game {

class CustomChoiceWindow;

class WebContactManager : public engine::Component {
 public:
  static constexpr const char* RESOURCE = "Common/WebContact/WebContactManager";
  static WebContactManager& Instance();   // made on first use; lives as long as the app

  void ShowChoiceDialog(bool isTitleScene);
  static void CloseOpen();                // whoever leads the player elsewhere

  // The page of a kind for this club, or for whom the save knows: none when there is none. The first takes the name of a
  // game constant, URL_WEBVIEW_TYPE_FAQ, and only pages that are open now.
  static MasterRow<WebViewUrlData> GetWebViewUrlData(std::string_view game_constant_data_name);
  static MasterRow<WebViewUrlData> GetWebViewDataByUrlType(int urlType);

  engine::Ref<CustomChoiceWindow> m_choiceWindow;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void Choose(int index) const;
  static inline engine::Ref<WebContactManager> s_instance;
  std::vector<int> shown_;   // which of all the entries
};

}  // namespace game
