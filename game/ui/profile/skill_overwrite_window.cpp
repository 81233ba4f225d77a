#include "game/ui/profile/skill_overwrite_window.h"

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/session/game_state_manager.h"
#include "game/net/growth_requesters.h"
#include "game/platform/sound.h"
#include "game/team/team_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/profile/growing.h"
#include "game/ui/profile/say.h"
#include "game/ui/profile/skill_views.h"

namespace game {

COMPONENT(SkillDiffElement, engine::Component, m_skillElement, m_nameBackground, m_category, m_currentColor,
          m_overwriteColor)
COMPONENT(SkillDiffDialog, FootballerWindow, current, overwriting)
COMPONENT(SkillOverwriteItem, engine::Component, m_skillView, m_checkBoxSwitcher, OnClickSkill, OnClickDescription)
COMPONENT(SkillOverwriteWindow, FootballerWindow, m_targetSkillMessage, m_costText, none, m_scroll, row, m_submitButton,
          OnClickSubmit)

// ---- two of them side by side

void SkillDiffElement::Show(const SkillData* skill, bool is_new) {
  auto facts = skill ? SkillFacts::OfSkill(skill->id) : std::nullopt;
  m_skillElement->Show(facts.value_or(SkillFacts{.name = Say("MSG_PLAYERSTATUS_NO_VALUE")}));
  m_category->SetText(Say(is_new ? "MSG_SKILL_OVERWRITE_TARGET_NEW" : "MSG_SKILL_OVERWRITE_TARGET_CURRENT"));
  m_nameBackground->SetColor(is_new ? m_overwriteColor : m_currentColor);
}
void SkillDiffDialog::Setup(const SkillData* before, const SkillData& after) {
  current->Show(before, false);
  overwriting->Show(&after, true);
}

// ---- a row

void SkillOverwriteItem::Setup(const SkillViewModel* shown) {
  object().SetActive(shown != nullptr);
  skill_ = shown ? shown->Skill : nullptr;
  m_skillView->Setup(skill_.get());
  m_checkBoxSwitcher->SetActive(shown && shown->is_checked);
}
void SkillOverwriteItem::OnClickSkill() { object().GetAbove<SkillOverwriteWindow>()->Tick(skill_->id); }
void SkillOverwriteItem::OnClickDescription() { object().GetAbove<SkillOverwriteWindow>()->Compare(*skill_); }

// ---- what he can learn

static bool Knows(const OwnedFootballerData& footballer, int family) {
  return std::ranges::any_of(footballer.SkillIds(), [=](int id) {
    auto known = SkillDataManager::Get(id);
    return known && known->skill_id == family;
  });
}
std::vector<MasterRow<SkillData>> SkillOverwriteWindow::GetOverwritableSkills(const OwnedFootballerData& footballer,
                                                                              int place) {
  const bool keeps = footballer.commonData && footballer.commonData->IsGoalKeeper();
  const auto current = SkillDataManager::Get(footballer.SkillIds().at(place));
  std::vector<MasterRow<SkillData>> found;
  for (auto& skill : SkillDataManager::AllDataToArray()) {
    const bool is_higher = current && current->skill_id == skill->skill_id && skill->level > current->level;
    if (skill->skill_type == (keeps ? 2 : 1) && skill->item_id > 0 &&
        GameStateManager::HaveItemStack(skill->item_id) > 0 && (is_higher || !Knows(footballer, skill->skill_id)))
      found.push_back(skill);
  }
  return found;
}

// ---- the window

SkillOverwriteWindow& SkillOverwriteWindow::Open(std::shared_ptr<Player> player, int place,
                                                 std::function<void()> updated) {
  auto& window = Make<SkillOverwriteWindow>("Profile/OverwriteWindow");
  window.m_player = std::move(player);
  window.place_ = place;
  window.updated_ = std::move(updated);
  const auto owned = TeamManager::GetOwnedFootballer(*window.m_player);
  window.current_ = SkillDataManager::Get(owned->SkillIds().at(place));
  const std::string now = window.current_ ? window.current_->name : Say("MSG_PLAYERSTATUS_NO_VALUE");
  window.m_targetSkillMessage->SetText(Say("MSG_SKILL_OVERRIDE_TARGET", now));
  for (auto& skill : GetOverwritableSkills(*owned, place)) window.m_overrideItems.push_back({skill});
  window.none->SetActive(window.m_overrideItems.empty());
  RecycleScrollViewController<SkillOverwriteItem, SkillViewModel>(*window.m_scroll, *window.row)
      .Setup(window.m_overrideItems);
  window.OnUpdateCost();
  return window;
}

SkillViewModel* SkillOverwriteWindow::Ticked() {
  auto ticked = std::ranges::find_if(m_overrideItems, &SkillViewModel::is_checked);
  return ticked == m_overrideItems.end() ? nullptr : &*ticked;
}
void SkillOverwriteWindow::Tick(int skill_id) {
  Sound::PlayDecideSE();
  for (auto& item : m_overrideItems) item.is_checked = item.Skill->id == skill_id && !item.is_checked;
  for (auto& cell : m_scroll->mViewObjectList())
    cell.mViewObject->Get<SkillOverwriteItem>()->Setup(cell.mDataObject.As<SkillViewModel>());
  OnUpdateCost();
}
void SkillOverwriteWindow::OnUpdateCost() {
  auto* ticked = Ticked();
  const auto cost = ticked ? ticked->Skill->OverwriteCost() : std::nullopt;
  m_costText->SetText(cost ? Say("SKILL_OVERWRITE_COST", *cost) : Say("SKILL_OVERWRITE_COST_EMPTY"));
  m_submitButton->SetInteractable(cost && GameStateManager::mUserData.mValue()->goal_token >= uint64_t(*cost));
}
void SkillOverwriteWindow::Compare(const SkillData& skill) {
  Sound::PlayDecideSE();
  Make<SkillDiffDialog>("Profile/SkillDifference").Setup(current_.get(), skill);
}

engine::Step<> SkillOverwriteWindow::Submit() {
  auto* ticked = Ticked();
  if (!ticked || DialogManager::Instance().IsExistDialogAll()) co_return;
  Sound::PlayDecideSE();
  const int skill_id = ticked->Skill->id;
  auto* now = m_player->GetSkillByIndex(place_);
  const std::string question = Say("MSG_SKILL_OVERWRITE_CHECK", now ? now->name : "", ticked->Skill->name);
  auto answer = co_await Answer({.text = question,
                                 .buttons = BaseDialog::ButtonType::YesNo,
                                 .options = {.ok_name = Say("MSG_SKILL_OVERWRITE_CHECK_OK")}});
  if (answer == BaseDialog::Result::Yes) PostOverride(skill_id);
}
engine::Step<> SkillOverwriteWindow::PostOverride(int skill_id) {
  auto write = std::make_shared<UseItemOverwriteSkillApiRequester>(m_player->mOwnedFootballerInfo, place_, skill_id);
  if (co_await Ask(write, true) && write->TargetFootballer) {
    TakeOver(*m_player, *write->TargetFootballer);
    if (updated_) updated_();
    co_await Answer({.text = Say("MSG_D_OVERWRITE_SUCCESS"), .buttons = BaseDialog::ButtonType::Ok});
  }
  object().Destroy();
}

}  // namespace game
