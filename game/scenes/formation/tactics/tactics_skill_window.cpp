#include "game/scenes/formation/tactics/tactics_skill_window.h"

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/match/game_result.h"
#include "game/scenes/formation/tactics/skills_in_force.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/kit/colors.h"
#include "game/ui/profile/skill_views.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

COMPONENT(SkillInForceRow, engine::Component, e_name, e_effect, e_value, e_footballer, e_overridden)
COMPONENT(SkillsInForcePanel, engine::Component, e_ground, e_emblem, e_TitleText, e_ElementBase)
COMPONENT(TacticsSkillWindow, engine::Component, pages, e_TacticsSkillTabToggle, OnClickOkButton, OnClickReturnButton)

using Facts = SkillInForceRow::Facts;
using Tactics = TacticsSkillData;

// ---- names: what a club calls its footballers is read by those who speak its language

static int OwnLanguage() {
  auto& club = GameStateManager::mUserData.mValue();
  return club ? club->language_id : -1;
}
static bool IsReadable(const Player& player) {
  if (player.IsHelper()) {
    const auto& lender = player.mHelperData->other_user;
    return !lender || lender->user_id == GameStateManager::mUserId() || lender->language_id == OwnLanguage();
  }
  const Team* team = player.mHisTeam;
  if (!team || team->mTeamType == TeamDefine::PLAYER) return true;
  return team->mTeamSource && team->mTeamSource->user.language_id == OwnLanguage();
}
static std::string NameOf(const Player* player) {
  if (!player) return "";
  return Say("MSG_COMMON_T_PLAYERNAME",
             PlainName(GameResult::GetPlayerName(player, IsReadable(*player))), player->mPlayingYear);
}

// ---- rows and panels

void SkillInForceRow::Show(const Facts& facts) {
  e_name->SetText(facts.name);
  e_effect->SetText(facts.effect);
  e_value->SetText(facts.value);
  e_footballer->SetText(facts.footballer);
  const std::string others = Say("MSG_FORMATION_D_TACTICS_SKILL_INVALID_FOOTBALLER_NUM");
  e_overridden->SetText(facts.overridden < 1 ? "" : Utility::StringFormat(others, facts.overridden));
}
void SkillsInForcePanel::Show(const std::string& title, bool is_own_side, const std::vector<Facts>& rows) {
  auto& teams = TeamManager::GetInstance();
  const auto& side = is_own_side ? teams.mPlayerTeam : teams.mOpposingTeam;
  e_ground->SetColor(is_own_side ? Hex(0xefeef3) : Hex(0xdad7e1));
  GameCommonManager::SetEmblemItemImage(e_emblem.Get(), side ? side->mEmblermID : 0);
  e_TitleText->SetText(title);
  for (auto& facts : rows) {
    engine::GameObject& row = e_ElementBase->object().Clone(&object());
    row.SetActive(true);
    row.Get<SkillInForceRow>()->Show(facts);
  }
}

// ---- the window

TacticsSkillWindow* TacticsSkillWindow::CreateWindow(engine::GameObject* parent) {
  return engine::Create<TacticsSkillWindow>("Formation/TacticsSkillWindow", parent);
}
void TacticsSkillWindow::Open(const Team& team) {
  object().SetActive(true);
  BackButtonManager::Instance().AddList(&object(), false);
  e_TacticsSkillTabToggle->Set(true);
  for (Page& page : pages) Clear(page);
  ShowTactics(team);
  ShowHabits();
}
void TacticsSkillWindow::Clear(Page& page) {
  std::erase_if(panels_, [&](auto& panel) {
    const bool is_here = panel && panel->parent() == page.panel->object().parent();
    if (is_here) panel->Destroy();
    return is_here;
  });
  page.not_found->SetActive(true);
  page.scroll->SetNormalizedPosition({0, 1});
}
void TacticsSkillWindow::Add(Page& page, const std::string& title, bool is_own_side, const std::vector<Facts>& rows) {
  if (rows.empty()) return;
  engine::GameObject& panel = page.panel->object().Clone(page.panel->object().parent());
  panel.SetActive(true);
  panel.Get<SkillsInForcePanel>()->Show(title, is_own_side, rows);
  panels_.push_back(&panel);
  page.not_found->SetActive(false);
}
void TacticsSkillWindow::OnClickOkButton() {
  Sound::PlayDecideSE();
  Close();
}
void TacticsSkillWindow::OnClickReturnButton() {
  Sound::PlayCancelSE();
  Close();
}
void TacticsSkillWindow::Close() {
  BackButtonManager::Instance().DeleteList(&object());
  object().SetActive(false);
}
void TacticsSkillWindow::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickReturnButton(); });
}

// ---- tactics: of each way to play the one that works

static const char* NameOf(Tactics::TriggerTacticsType type) {
  switch (type) {
    case Tactics::TriggerTacticsType::COUNTER: return "MSG_FORMATION_D_TACTICS_SKILL_TACTICS_TYPE_COUNTER";
    case Tactics::TriggerTacticsType::POSSESSION: return "MSG_FORMATION_D_TACTICS_SKILL_TACTICS_TYPE_POSSESSION";
    case Tactics::TriggerTacticsType::CENTER_ATTACK: return "MSG_FORMATION_D_TACTICS_SKILL_TACTICS_TYPE_CENTER_ATTACK";
    case Tactics::TriggerTacticsType::SIDE_ATTACK: return "MSG_FORMATION_D_TACTICS_SKILL_TACTICS_TYPE_SIDE_ATTACK";
    default: return "";
  }
}
static Facts FactsOf(const EditTacticsSkill& skill) {
  const bool is_more = skill.tacticsSkill->effect_type == Tactics::EffectType::SKILL_RATIO_ADD;
  return {.name = Say(NameOf(skill.tacticsSkill->trigger_tactics_type)),
          .effect = Say("MSG_FORMATION_D_TACTICS_SKILL_EFFECT_TYPE_SKILL_RATIO"),
          .value = Say(is_more ? "MSG_FORMATION_D_TACTICS_SKILL_EFFECT_VALUE_SKILL_RATIO_ADD"
                               : "MSG_FORMATION_D_TACTICS_SKILL_EFFECT_VALUE_SKILL_RATIO_SUB", skill.tacticsSkill->gain),
          .footballer = NameOf(skill.player)};
}
static std::vector<Facts> TacticsFor(const Team& team, Tactics::TargetTeamType target, Tactics::TriggerAttackTurnType turn) {
  using enum Tactics::TriggerTacticsType;
  std::vector<Facts> rows;
  for (auto type : {CENTER_ATTACK, SIDE_ATTACK, POSSESSION, COUNTER}) {
    const EditTacticsSkill* works = nullptr;
    int overridden = 0;
    for (auto& skill : team.mEditTacticsSkillList) {
      const Tactics& row = *skill.tacticsSkill;
      if (row.target_team_type != target || row.trigger_attack_turn_type != turn || row.trigger_tactics_type != type) continue;
      if (skill.enable && !works) works = &skill;
      overridden += skill.duplicate;
    }
    if (!works) continue;
    rows.push_back(FactsOf(*works));
    rows.back().overridden = overridden;
  }
  return rows;
}
void TacticsSkillWindow::ShowTactics(const Team& team) {
  using Turn = Tactics::TriggerAttackTurnType;
  for (auto target : {Tactics::TargetTeamType::MY_TEAM, Tactics::TargetTeamType::OPPONENT_TEAM})
    for (auto turn : {Turn::OFFENCE, Turn::DEFENCE}) {
      const bool is_own_side = (target == Tactics::TargetTeamType::MY_TEAM) == (team.mTeamType == TeamDefine::PLAYER);
      const std::string whose = is_own_side ? "MY_TEAM" : "OPPONENT_TEAM", when = turn == Turn::OFFENCE ? "_OFFENCE" : "_DEFENCE";
      Add(pages[0], Say("MSG_FORMATION_D_TACTICS_SKILL_" + whose + when), is_own_side, TacticsFor(team, target, turn));
    }
}

// ---- habits and friendships

static std::vector<Facts> HabitsOf(const Team& team) {
  std::vector<Facts> rows;
  for (auto& habit : InForce(team.mEnabledPassiveSkillList)) {
    const auto facts = SkillFacts::OfHabit(habit.passiveSkill->id);
    rows.push_back({.name = facts ? facts->name + facts->rate : "", .footballer = NameOf(habit.player), .overridden = habit.duplicateCnt});
  }
  for (auto& friendship : InForce(team.mEnabledNationalityBoostSkillList)) {
    auto skill = SkillDataManager::Get(friendship.mNationalityBoostSkillData->id, 0);
    rows.push_back({.name = skill ? skill->name : "", .footballer = NameOf(friendship.player), .overridden = friendship.duplicateCnt});
  }
  return rows;
}
void TacticsSkillWindow::ShowHabits() {
  auto& teams = TeamManager::GetInstance();
  if (teams.mPlayerTeam) Add(pages[1], Say("MSG_FORMATION_D_TACTICS_PASSIVE_SKILL_MY_TEAM"), true, HabitsOf(*teams.mPlayerTeam));
  if (teams.mOpposingTeam)
    Add(pages[1], Say("MSG_FORMATION_D_TACTICS_PASSIVE_SKILL_OPPONENT_TEAM"), false, HabitsOf(*teams.mOpposingTeam));
}

}  // namespace game
