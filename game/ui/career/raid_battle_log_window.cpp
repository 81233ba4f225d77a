#include "game/ui/career/raid_battle_log_window.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/career/career_tables.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/data/tables/web_tables.h"
#include "game/net/legacy/requests/career.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"
#include "game/ui/widgets/small_widgets.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using GameCommon = GameCommonManager;

COMPONENT(RaidInfoPanel, engine::Component, emblem, name_text, win, draw, lose, OnButtonClick)
COMPONENT(RaidBattleLogWindow, FootballerWindow, headline, pages, nobody, row, list,
          OnClickPageNextBtn, OnClickPagePrevBtn)

// ---- a club

static void Say(const engine::Ref<engine::Text>& text, const char* format, const std::string& value) {
  text->SetText(Say(format, value));
}
// None: they only pass through, and there is nothing to win.
static MasterRow<WebViewUrlData> PageOfPrizes() {
  auto type = GameConstantDataManager::GetConstantData("URL_WEBVIEW_TYPE_RAID_AWARD");
  auto& club = GameStateManager::mUserData.mValue();
  if (!type) return nullptr;
  WebViewUrlDataManager::LoadIfEmpty();
  return WebViewUrlDataManager::GetUrlFromUrlType(club ? club->division_id : 0, GameStateManager::mUserRegionGroup,
                                                  type->intValue, true);
}
void RaidInfoPanel::SetInfo(const UserCareerRaidResult& met) {
  const auto counted = [](int count) { return GameCommon::GetCounterString(GameCommon::CounterType::RAID, count); };
  auto club = CareerRaidsDataManager::Get(m_careerRaidId = met.career_raid_id);
  GameCommon::SetEmblemItemImage(emblem.Get(), club ? club->emblem_item_id : 0);
  Say(name_text, "MSG_RAIDINFO_T_RAIDTEAMNAME", club ? club->club_name : "");
  Say(win, "MSG_RAIDINFO_T_RAIDBATTLEWINNUM", counted(met.win));
  Say(draw, "MSG_RAIDINFO_T_RAIDBATTLEDRAWNUM", counted(met.draw));
  Say(lose, "MSG_RAIDINFO_T_RAIDBATTLELOWNUM", counted(met.lose));
  Get<UiButton>()->Refuse(PageOfPrizes() ? "" : "MSG_RAID_D_RETURN");
}
void RaidInfoPanel::OnButtonClick() {
  Sound::PlayDecideSE();
  if (auto url = PageOfPrizes())
    DialogManager::Instance().CallWebViewDialog(WebViewDialog::ButtonType::Close,
                                                Say("MSG_WEBCOMMON_T_TITLE_AWARDINFO"), "",
                                                Utility::StringFormat(url->GetURL(), m_careerRaidId), false);
}

// ---- the pages

static int PageSize() { return std::max(1, GameConstantDataManager::Get("RAID_RESULT_LIST_NUMBER")->intValue); }
int RaidBattleLogWindow::Pages() const { return std::max(1, (m_raidInfoTotalNum + PageSize() - 1) / PageSize()); }

RaidBattleLogWindow& RaidBattleLogWindow::Open(const std::string& headline_key, std::optional<int> career_area_id,
                                               std::optional<int> career_league_id) {
  auto& window = Make<RaidBattleLogWindow>("Career/TouringClubs");
  window.headline->SetText(Say(headline_key));
  window.m_careerAreaId = career_area_id;
  window.m_careerLeagueId = career_league_id;
  window.nobody->SetActive(false);
  window.loading_ = window.Load();
  return window;
}
// A page that doesn't come is an empty one.
engine::Step<> RaidBattleLogWindow::Load() {
  auto reply = std::make_shared<MessageGetUserCareerRaidResults>(GameStateManager::mUserId(), m_careerAreaId,
                                                                 m_careerLeagueId, PageSize(),
                                                                 PageSize() * (m_currentPage - 1));
  const bool is_there = co_await Network::Ask(reply);
  m_raidInfoTotalNum = is_there ? reply->mTotalCount : 0;
  Show(is_there ? reply->mUserCareerRaidResults : Records<UserCareerRaidResult>());
}
void RaidBattleLogWindow::Show(const std::vector<std::shared_ptr<UserCareerRaidResult>>& met) {
  list->ClearList();
  for (auto& club : met) if (club) list->AddObjectFromTemplate(*row).SetInfo(*club);
  nobody->SetActive(met.empty());
  pages->Show(m_currentPage, Pages());
}
void RaidBattleLogWindow::OnClickPageNextBtn() {
  if (loading_.running() || m_currentPage >= Pages()) return;
  Sound::PlayDecideSE();
  ++m_currentPage;
  loading_ = Load();
}
void RaidBattleLogWindow::OnClickPagePrevBtn() {
  if (loading_.running() || m_currentPage < 2) return;
  Sound::PlayDecideSE();
  m_currentPage = std::min(m_currentPage - 1, Pages());
  loading_ = Load();
}

}  // namespace game
