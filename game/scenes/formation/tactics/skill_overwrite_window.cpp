#include "game/scenes/formation/tactics/skill_overwrite_window.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/net/growth_requesters.h"
#include "game/platform/sound.h"
#include "game/save/utility.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/for_good.h"
#include "game/ui/profile/skill_views.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(SkillOverwriteItem, engine::Component, m_skillView, m_checkBoxSwitcher, OnClickSkill)
COMPONENT(SkillOverwriteWindow, FootballerWindow, m_current, m_targetSkillMessage, m_costText, m_none, m_scroll, m_item,
          m_submitButton, OnClickSubmit)

// ---- what there is to choose from

std::vector<MasterRow<SkillData>> SkillOverwriteWindow::GetOverwritableSkills(const Player& player, int place) {
  const SkillData* now = player.GetSkillByIndex(place);
  const auto knows = [&](int family) {
    for (int i = 0; i < Player::SKILL_NUM; ++i)
      if (auto* skill = player.GetSkillByIndex(i); skill && skill->skill_id == family) return true;
    return false;
  };
  std::vector<MasterRow<SkillData>> offered;
  for (auto& skill : SkillDataManager::AllDataToArray()) {
    const bool is_for_him = player.IsKeeper() ? skill->IsGoalKeeperSkill() : skill->IsFieldPlayerSkill();
    if (!is_for_him || skill->item_id < 1 || GameStateManager::HaveItemStack(skill->item_id) < 1) continue;
    const bool is_better = now && now->skill_id == skill->skill_id ? skill->level > now->level : !knows(skill->skill_id);
    if (is_better) offered.push_back(skill);
  }
  return offered;
}

void SkillOverwriteItem::Setup(const SkillViewModel* choice) {
  object().SetActive(choice != nullptr);
  if (!choice) return;
  skill_id_ = choice->Skill->id;
  if (auto facts = SkillFacts::OfSkill(skill_id_)) m_skillView->Show(*facts);
  m_checkBoxSwitcher->SetActive(choice->IsChecked);
}
void SkillOverwriteItem::OnClickSkill() { object().GetAbove<SkillOverwriteWindow>()->Tick(skill_id_); }

// ---- the window

SkillOverwriteWindow& SkillOverwriteWindow::Open(std::shared_ptr<Player> player, int place, Changed changed) {
  auto& window = Make<SkillOverwriteWindow>("Formation/SkillOverwriteWindow");
  window.m_player = std::move(player);
  window.m_place = place;
  window.m_changed = std::move(changed);
  window.Show();
  return window;
}
void SkillOverwriteWindow::Show() {
  const SkillData* now = m_player->GetSkillByIndex(m_place);
  m_targetSkillMessage->SetText(Say("MSG_SKILL_OVERRIDE_TARGET", now ? now->name : Say("MSG_COMMON_T_HYPHEN")));
  m_current->object().SetActive(now != nullptr);
  if (auto facts = now ? SkillFacts::OfSkill(now->id) : std::nullopt) m_current->Show(*facts);
  for (auto& skill : GetOverwritableSkills(*m_player, m_place)) m_overrideItems.push_back({skill});
  m_none->SetActive(m_overrideItems.empty());
  RecycleScrollViewController<SkillOverwriteItem, SkillViewModel>(*m_scroll, *m_item).Setup(m_overrideItems);
  ShowCost();
}
void SkillOverwriteWindow::Tick(int skill_id) {
  Sound::PlayDecideSE();
  if (m_checkedSkillId == skill_id) m_checkedSkillId.reset();
  else m_checkedSkillId = skill_id;
  for (auto& choice : m_overrideItems) choice.IsChecked = choice.Skill->id == m_checkedSkillId;
  for (auto& row : m_scroll->mViewObjectList()) row.mViewObject->Get<SkillOverwriteItem>()->Setup(row.mDataObject.As<SkillViewModel>());
  ShowCost();
}
void SkillOverwriteWindow::ShowCost() {
  auto skill = m_checkedSkillId ? SkillDataManager::Get(*m_checkedSkillId) : nullptr;
  const std::optional<int> cost = skill ? skill->OverwriteCost() : std::nullopt;
  m_costText->SetText(cost ? Say("SKILL_OVERWRITE_COST", Utility::GetGoalTokenStr(*cost)) : Say("SKILL_OVERWRITE_COST_EMPTY"));
  auto& club = GameStateManager::mUserData.mValue();
  const bool is_enough = cost && club && club->goal_token >= uint64_t(*cost);
  m_submitButton->Refuse(!cost ? "MSG_SKILL_OVERWRITE_D_CHOOSE" : is_enough ? "" : "MSG_SKILL_OVERWRITE_D_TOO_FEW");
}

// ---- learning it

void SkillOverwriteWindow::OnClickSubmit() {
  if (!m_checkedSkillId) return;
  Sound::PlayDecideSE();
  Overwrite();
}
// All who know him hear of it: the club, his side, and whoever has opened the window.
static void Learn(Player& player, const OwnedFootballerData& owned) {
  TeamManager::UpdateOwnedFootballer(owned);
  player.SetParameter(owned);
  player.Positioning();
  TeamManager::GetInstance().ApplyEffects();
  if (player.mHisTeam) player.mHisTeam->UpdateTheTotal();
}
engine::Task<> SkillOverwriteWindow::Overwrite() {
  const auto player = m_player;
  const int chosen = *m_checkedSkillId;
  const std::string question = Say("MSG_SKILL_OVERWRITE_CHECK", player->GetSkillNameByIndex(m_place), SkillDataManager::Get(chosen)->name);
  const auto answer = co_await AnswerForGood({.text = question, .buttons = BaseDialog::ButtonType::YesNo,
                                              .options = {.ok_name = Say("MSG_SKILL_OVERWRITE_CHECK_OK")}});
  if (answer != BaseDialog::Result::Yes) co_return;
  auto overwrite = std::make_shared<UseItemOverwriteSkillApiRequester>(player->mOwnedFootballerInfo, m_place, chosen);
  if (!co_await Ask(overwrite, true) || !overwrite->TargetFootballer) co_return Leave();   // the error has been told
  Learn(*player, *overwrite->TargetFootballer);
  m_changed();
  co_await Answer({.text = Say("MSG_D_OVERWRITE_SUCCESS")});
  Leave();
}

}  // namespace game
