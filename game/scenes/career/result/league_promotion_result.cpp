#include "game/scenes/career/result/league_promotion_result.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/button_exclusive_control.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/save/utility.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/dialogs/review_utility.h"
#include "game/ui/menu/menu_common.h"

namespace game {

using Lock = ButtonExclusiveControl;

COMPONENT(LeaguePromotionResult, SceneBaseInMenuCommon, e_beforeLeagueNameText, e_afterLeagueNameText, e_showReviewMinLeagueId,
          OnClickOKButton)

static CareerDataManager& Career() { return CareerDataManager::Instance(); }

void LeaguePromotionResult::init() {
  SceneBaseInMenuCommon::init();
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::HIDE);
  Sound::Play(Sound::BGM::ID_000, true);
  ShowResult();
}
// There is no header, whose arrow hears of the back key elsewhere.
void LeaguePromotionResult::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickOKButton(); });
}
void LeaguePromotionResult::ShowResult() {
  if (!std::exchange(Career().m_isPromoted, false)) return;
  const auto before = LeaguesDataManager::Get(Career().GetLeagueId()), after = LeaguesDataManager::GetNext(Career().GetLeagueId());
  if (!before || !after) return;
  e_beforeLeagueNameText->SetText(before->name);
  e_afterLeagueNameText->SetText(after->name);
}

void LeaguePromotionResult::OnClickOKButton() {
  if (!Lock::GetInstance().Lock(Lock::Layer::Global)) return;
  Sound::PlayDecideSE();
  GoOn();
}
engine::Task<> LeaguePromotionResult::GoOn() {
  const bool is_happy = Career().GetLeagueId() >= e_showReviewMinLeagueId;
  if (const int tokens = std::exchange(Career().m_getRankUpAward, 0))
    co_await Answer({.text = Say("MSG_PVE_RESULT_D_GETTOKEN", Utility::GetGoalTokenStr(tokens))});
  if (is_happy)   // before the ceremony, which would go on below the question
    co_await ReviewUtility::ShowReviewRequest(ReviewRequestData::EReviewRequestPoint::LeagueRankUp);
  if (Career().mIsLeagueResult) CareerRoad::GoOn();   // its stars and its final table have yet to be seen
  else GoToPvpPveSelectScene();
}
void LeaguePromotionResult::GoToPvpPveSelectScene() {
  MenuCommon::Instance().SetFooterLastScene(MenuCommon::FOOTER_MENUS::GAME);
  MenuCommon::Instance().DefaultOnButtonClickReturn();
}

}  // namespace game
