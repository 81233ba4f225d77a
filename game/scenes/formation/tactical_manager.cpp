#include "game/scenes/formation/tactical_manager.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/scenes/formation/start/enemy_info.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/deck_name.h"
#include "game/ui/footballers/player_facts.h"
#include "game/ui/kit/colors.h"
#include "game/ui/widgets/plain_name.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(SideButton, engine::Component, value, what, chosen, icon, lock, button)
COMPONENT(TacticalManager, engine::Component, buttons, pages, left, right, own_team, e_bench, e_reserves, e_reserveArrow,
          e_sort, e_EnemyPanel, OnClickPage, OnClickReserveBtn)

using Type = FormationMenu::Type;

void SideButton::Show(const std::string& choice) const { value->SetText(choice); }
void SideButton::Refuse(const std::string& reason_key) const {
  const bool is_open = reason_key.empty();
  button->Refuse(reason_key);
  icon->SetActive(is_open);
  lock->SetActive(!is_open);
  value->SetColor(is_open ? Colors::kInk : Colors::kQuiet);
}

// ---- what the screen is open for

bool TacticalManager::IsDeckLocked(Type type) {
  return type == Type::REMATCH || type == Type::SCORE || type == Type::SURVEY || type == Type::PVP_SCORE;
}
void TacticalManager::Init(Type type, bool has_match) {
  m_editType = type;
  has_match_ = has_match;
  has_reserves_ = type != Type::REMATCH && !FormationMenu::IsHalfTime(type);
  buttons[Deck]->Refuse(IsDeckLocked(type) ? "MSG_FORMATION_T_DECK_LOCKED" : "");
  buttons[Oppose]->object().SetActive(has_match && type != Type::SURVEY);
  e_reserves->SetActive(has_reserves_);
  e_sort->SetActive(has_reserves_);
  e_EnemyPanel->Init(type);
  page_ = Everybody;
  ShowReserves(false);
  left->SetActive(true);
  ChangeEnemyWindow(type == Type::SURVEY);
}

void TacticalManager::ChangeEnemyWindow(bool on) {
  is_enemy_ = on;
  for (int button : {Deck, FormationButton, SetPieces, Captain}) buttons[button]->object().SetActive(!on);
  buttons[Oppose]->object().SetActive(!on && has_match_);
  own_team->SetActive(on && has_match_);
  e_EnemyPanel->object().SetActive(on);
  right->SetActive(!on);
  ShowPage(Everybody);
}
void TacticalManager::SetDisp(bool shows_left, bool shows_right) {
  left->SetActive(shows_left);
  right->SetActive(shows_right && !is_enemy_);
}

// ---- panels

void TacticalManager::ShowPage(int page) {
  page_ = page;
  for (size_t i = 0; i < pages.size(); ++i) pages[i]->SetActive(static_cast<int>(i) == page);
  buttons[Deck]->Choose(page == Decks);
  buttons[SetPieces]->Choose(page == Roles);
}
void TacticalManager::OnClickPage(int page) {
  Sound::PlayDecideSE();
  ShowPage(page == page_ ? Everybody : page);
}
void TacticalManager::ShowReserves(bool tall) {
  const float above = tall ? 92 : 322, below = 116;   // canvas units that they leave free
  is_tall_ = tall;
  e_bench->SetActive(!tall);
  e_reserves->SetPosition({e_reserves->placement().position.x, (below - above) / 2});
  e_reserves->SetSize({e_reserves->placement().size.x, -above - below});
  e_reserveArrow->SetScale({1, tall ? -1.f : 1.f, 1});
}
void TacticalManager::OnClickReserveBtn() {
  Sound::PlayDecideSE();
  ShowReserves(!is_tall_);
}

// ---- what is chosen

static int TakersOf(const Team& team) {
  return std::ranges::count_if(team.mRolePositions, [](int position) { return position != TeamDefine::ROLE_NONE; });
}
void TacticalManager::ShowDeck() {
  auto& edit = TeamManager::GetInstance().mEditTeam;
  const TeamData* deck = edit.m_CurrentTeamData();
  if (!deck) return;
  buttons[Deck]->Show(Say("MSG_FORMATION_B_TEAM_NAME_01", DeckName(*deck)));
  buttons[Deck]->what->SetText(Say("MSG_FORMATION_T_DECK_OF", deck->deck_num % 100, TeamDefine::DECK_NUM));
}
void TacticalManager::SetTeam(const Team& team) {
  ShowDeck();
  auto* formation = team.rules().formations.Find(team.mFormationID);
  buttons[FormationButton]->Show(Say("MSG_FORMATION_B_NOW_FORMATION", formation ? formation->name : ""));
  const int in_force = std::ranges::count(team.mEditTacticsSkillList, true, &EditTacticsSkill::enable);
  buttons[Tactics]->Show(Say(in_force ? "MSG_FORMATION_T_TACTICS_COUNT" : "MSG_FORMATION_T_TACTICS_NONE", in_force));
  buttons[SetPieces]->Show(Say("MSG_FORMATION_T_TAKERS", TakersOf(team)));
  const Player* captain = team.GetRolePlayerData(Team::Captain);
  buttons[Captain]->Show(captain ? PlainName(NameOf(*captain)) : Say("MSG_FORMATION_T_NOBODY"));
  if (auto& others = TeamManager::GetInstance().mOpposingTeam) buttons[Oppose]->Show(PlainName(others->mTeamName));
}

}  // namespace game
