#include "game/scenes/scout/scout_histories.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/ui/widgets/small_widgets.h"

namespace game {

COMPONENT(ScoutHistories, engine::Component, e_lineupPresenter, row, pages, e_emptyText, e_numberCountText)

void ScoutHistories::Show(GachaHistoryPage page) {
  page_ = std::move(page);
  const int count = static_cast<int>(page_.lines.size());
  pages->Show(count ? page_.now : 0, page_.last);
  e_emptyText->SetActive(count == 0);
  e_numberCountText->SetText(Say("MSG_GACHAHISTORY_T_014", count));
  RecycleScrollViewController<HistoryLine, GachaHistory>(*e_lineupPresenter, *row).Setup(page_.lines);
  e_lineupPresenter->ResetPosition();
}

}  // namespace game
