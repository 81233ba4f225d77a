#pragma once
// Earlier trips, page by page.
#include "game/scenes/scout/scout_messanger.h"
#include "game/scenes/scout/scout_rows.h"

namespace game {

class Page;

class ScoutHistories : public engine::Component {
 public:
  void Show(GachaHistoryPage page);
  const GachaHistoryPage& page() const { return page_; }

  engine::Ref<ScrollGridViewControlReuseObject> e_lineupPresenter;
  engine::Ref<HistoryLine> row;   // is copied
  engine::Ref<Page> pages;
  engine::Ref<engine::GameObject> e_emptyText;
  engine::Ref<engine::Text> e_numberCountText;
  void Describe(engine::Fields& fields) override;

 private:
  GachaHistoryPage page_;
};

}  // namespace game
