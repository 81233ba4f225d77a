#include "game/scenes/scout/scout_histories.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"

namespace game {

COMPONENT(ScoutHistories, engine::Component, e_lineupPresenter, row, eButtonArrowL, eButtonArrowR, e_emptyText,
          eTextSeparator, e_numberCountText)

void ScoutHistories::Show(GachaHistoryPage page) {
  page_ = std::move(page);
  const int count = static_cast<int>(page_.lines.size());
  eButtonArrowL->SetActive(page_.now > 1);
  eButtonArrowR->SetActive(page_.now < page_.last);
  e_emptyText->SetActive(count == 0);
  eTextSeparator->SetText(Utility::StringFormat(TextDataManager::Change("MSG_GACHAHISTORY_T_02"),
                                                count ? page_.now : 0, page_.last));
  e_numberCountText->SetText(Utility::StringFormat(TextDataManager::Change("MSG_GACHAHISTORY_T_014"), count));
  RecycleScrollViewController<HistoryLine, GachaHistory>(*e_lineupPresenter, *row).Setup(page_.lines);
  e_lineupPresenter->ResetPosition();
}

}  // namespace game
