#include "game/ui/profile/member_comparison.h"

#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/team_define.h"
#include "game/team/field_player.h"
#include "game/ui/footballers/player_facts.h"
#include "game/ui/profile/footballer_views.h"

namespace game {

COMPONENT(ChangeMemberParam, engine::Component, mName, e_totalText, e_rarityIcon, ePosition, e_skillText)
COMPONENT(ChangeTargetMemberParam, ChangeMemberParam, e_arrowSwitcher)
COMPONENT(MemberComparisonUiPresenter, engine::Component, eOldPlayerWindow, eNextPlayerWindow)

// ---- one of them

void ChangeMemberParam::SetPlayerParams(const Player& player) {
  const int plain = player.PlayerPower(), bonus = BonusOf(player);
  total_ = plain + bonus;
  mName->SetText(ShownName(player));
  e_totalText->SetText(Say("MSG_COMMON_T_TOTAL_POWER_FORMAT", total_, plain, bonus));
  GameCommonManager::SetRarityImage(e_rarityIcon.Get(), player.mRarityCount);
  GameCommonManager::SetPositionImage(ePosition.Get(), player.mPositionCategory);
  for (int i = 0; i < int(e_skillText.size()); ++i) {
    e_skillText[i]->SetText(i < Player::SKILL_NUM ? player.GetSkillShortNameByIndex(i) : player.mPassiveSkill.ShortName());
    e_skillText[i]->object().SetActive(!e_skillText[i]->text.empty());   // no gaps
  }
}
void ChangeTargetMemberParam::ChangeArrow(int difference) {
  e_arrowSwitcher->GetSwitcher().OnUpdate(difference > 0 ? UP_TAG : difference < 0 ? DOWN_TAG : EQUAL_TAG);
}

// ---- both

// Whoever comes from outside is judged by the place that he would get.
static void Exchange(Player& dragged, Player& target) {
  constexpr int bench = TeamDefine::INDEX_START_BENCH;
  auto *mover = dynamic_cast<FieldPlayer*>(&dragged), *other = dynamic_cast<FieldPlayer*>(&target);
  if (!mover || !other) return;
  if (target.mPositionID < bench) mover->Positioning(target.mPositionID);
  else if (dragged.mPositionID < bench) other->Positioning(dragged.mPositionID);
}

void MemberComparisonUiPresenter::OpenBaseWindow(const Player& dragged) {
  dragged_ = dragged.Clone();
  object().SetActive(true);
  eOldPlayerWindow->SetPlayerParams(*dragged_);
  eOldPlayerWindow->object().SetActive(true);
  eNextPlayerWindow->object().SetActive(false);
}
void MemberComparisonUiPresenter::OpendNextWindow(const Player& target, bool is_role_panel) {
  if (!dragged_ || (dragged_->IsKeeper() != target.IsKeeper() && !is_role_panel)) return;
  const auto one = dragged_->Clone(), other = target.Clone();
  Exchange(*one, *other);
  eOldPlayerWindow->SetPlayerParams(*one);
  eNextPlayerWindow->SetPlayerParams(*other);
  const int more = eNextPlayerWindow->Total() - eOldPlayerWindow->Total();
  const bool comes_in = target.mPositionID >= TeamDefine::INDEX_START_BENCH &&
                        dragged_->mPositionID < TeamDefine::INDEX_START_RESERVER;
  eNextPlayerWindow->ChangeArrow(comes_in ? more : -more);
  eNextPlayerWindow->object().SetActive(true);
}
void MemberComparisonUiPresenter::CloseNextWindow() {
  if (!eNextPlayerWindow->object().active_self()) return;
  eNextPlayerWindow->object().SetActive(false);
  if (dragged_) eOldPlayerWindow->SetPlayerParams(*dragged_);
}
void MemberComparisonUiPresenter::CloseWindow() {
  eOldPlayerWindow->object().SetActive(false);
  eNextPlayerWindow->object().SetActive(false);
  dragged_ = nullptr;
}

}  // namespace game
