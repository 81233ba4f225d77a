#pragma once
// What developers see over the game, in builds of their own: the account, the last addresses, the asset bundles, all that
// is saved, the demo, and trainings that no screen leads to. Marks in the data folder's preferences.json switch them on:
//
//   {"ints": {"debug_account": 1, "debug_api_url": 1, "debug_asset_version": 1, "debug_save_data": 1, "debug_demo": 1,
//             "debug_trainings": 1}}
#include <deque>
#include <string>

#include "engine/core/component.h"

namespace engine { class Text; }

namespace game {

void ShowDebugScenes();   // those that are wanted

// Which account the phone plays with. The id of the phone would do for a login: no more than its beginning is shown.
class DebugAccountScene : public engine::Component {
 public:
  engine::Ref<engine::Text> text;
  std::string phone, user;   // the forms that are filled in; the second one once a club has logged in
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
};

// The last addresses that were asked.
class DebugApiUrlScene : public engine::Component {
 public:
  static void AddApiUrl(std::string name, std::string text);
  engine::Ref<engine::Text> text;
  std::string heading;
  void Describe(engine::Fields& fields) override;

 private:
  struct ApiUrlTable {
    std::string name, text;
  };
  static constexpr size_t apiListMax = 4;
  static inline std::deque<ApiUrlTable> debugApiList;
  void OnFrame() override;
};

// The asset bundles on this phone, two columns to a page.
class DebugAssetVersionScene : public engine::Component {
 public:
  void SetPageNo(int page) { pageNo = page; }
  engine::Ref<engine::Text> left, right;
  int pageNo = 0;
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr int ONE_LINE_NUM = 17;
  void OnFrame() override;
};

}  // namespace game
