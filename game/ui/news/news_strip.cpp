#include "game/ui/news/news_strip.h"

#include <algorithm>

#include "game/app/half_hour.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/guidance/tutorial_manager.h"
#include "game/ui/news/campaign_telop_scroll.h"
#include "game/ui/news/dialog_utility.h"
#include "game/ui/widgets/button_panel.h"

namespace game {

COMPONENT(NewsStrip, engine::Component, e_telop, e_new, OnClick)

void NewsStrip::OnEnable() { KeepUp(); }
engine::Step<> NewsStrip::KeepUp() {   // home may be left open while campaigns and days begin and end
  while (GameStateManager::mUserData.mValue()) {
    e_telop->AllClear();
    e_telop->AddType();
    if (!e_telop->Count()) e_telop->AddString(Say("MSG_NEWS_T_TITLE"));
    e_telop->startTelop(0);
    ShowNew();
    co_await engine::Until([seen = HalfHour::Now()] { return HalfHour::Now() != seen; });
  }
}
void NewsStrip::ShowNew() {
  const auto& read = SaveDataManager::Data().mReadNewsIdList;
  e_new->SetActive(std::ranges::any_of(DialogUtility::GetNewsList(true), [&](auto& page) {
    return std::ranges::find(read, page->id) == read.end();
  }));
}
void NewsStrip::OnClick() {
  if (TutorialManager::IsButtonDisable()) return;
  Sound::PlayDecideSE();
  DialogUtility::ShowNewsList({this, [this] { ShowNew(); }});
}

}  // namespace game
