#pragma once
// Everything that is on, as a list of pages with their days. What this device hasn't opened yet stands first.
#include "engine/core/component.h"
#include "game/data/tables/web_tables.h"
#include "game/ui/dialogs/dialog.h"
#include "game/ui/news/panel_pool.h"

namespace engine { class Animator; class Text; }

namespace game {

class AnimationControler;
class SwitcherBehaviour;

class NewsItem : public engine::Component {   // a line
 public:
  void SetText(const std::string& title, const std::string& start_at, const std::string& end_at);
  void UpdateSwitcher(bool is_read);
  void OnClick() { on_click(); }
  engine::Callback<void()> on_click;

  engine::Ref<engine::Text> e_text, e_dayText;
  engine::Ref<SwitcherBehaviour> e_readSwitcher;
  void Describe(engine::Fields& fields) override;
};

class NewsListDialog : public Dialog {
 public:
  static NewsListDialog& Open(Callback callback);
  void Enter() override;
  void OnClickClose() { close(false); }

  engine::Ref<engine::GameObject> e_item;   // copied for each line
  engine::Ref<engine::Animator> e_animator;
  engine::Ref<AnimationControler> e_animationControler;
  void Describe(engine::Fields& fields) override;

 private:
  using Page = MasterRow<WebViewUrlData>;
  void OnStart() override;
  void OnFrame() override;
  void updateList();
  void updateItem(NewsItem& line, const Page& page);
  void Read(const Page& page);
  void close(bool immediately);
  engine::Step<> CloseSlowly();
  void Finish(int result);

  std::vector<Page> m_webViewUrls;
  PanelPool<NewsItem> m_newsItems;
  size_t m_preReadNewsListCnt = 0;
  bool m_isClose = false;
};

}  // namespace game
