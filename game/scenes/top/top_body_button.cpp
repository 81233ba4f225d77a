#include "game/scenes/top/top_body_button.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/career/last_match.h"
#include "game/app/career/league_glance.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/npc_clubs.h"
#include "game/net/pvp_requesters.h"
#include "game/render/avatar/kits.h"
#include "game/render/avatar/portrait.h"
#include "game/render/avatar/shirt_colors.h"
#include "game/session/app_locker.h"
#include "game/session/game_state_manager.h"
#include "game/ui/kit/club_colors.h"
#include "game/ui/pvp/pvp_way.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(TopBodyButton, engine::Component, arena, arena_lock, e_next, e_place, e_tournament, e_own, e_rival, anybody,
          e_rivalScarf)

static constexpr int kNumber = 10;   // on both shirts

static std::string Next(const std::optional<LeagueGlance>& league) {
  if (LastMatch::IsUntold()) return Say("MSG_TOP_T_AWAY_RESULT");
  return league && league->next_rival ? Say("MSG_TOP_T_AWAY_NEXT", league->next_rival->club_name) : Say("MSG_TOP_T_AWAY_NONE");
}
static std::string Place(const std::optional<LeagueGlance>& league) {
  if (!league || league->place <= 0) return "";
  return Say("MSG_TOP_T_AWAY_PLACE", GameCommonManager::GetRankString(league->place), league->clubs);
}
static std::string Standing(const GetPvPInfoApiRequester& tournaments) {
  const auto& current = tournaments.mCurrentUserPvpResult;
  const auto ranked = std::ranges::find_if(current, [](auto& result) { return result.ranking > 0; });
  if (ranked != current.end()) return Say("MSG_TOP_T_RIVALS_PLACE", GameCommonManager::GetRankString(ranked->ranking));
  const bool has_entered = !current.empty() || !tournaments.mNextPvpScheduleId.empty();
  return Say(has_entered ? "MSG_TOP_T_RIVALS_ENTERED" : "MSG_TOP_T_RIVALS_NONE");
}

void TopBodyButton::OnCreate() {
  anybodys_ = {e_rivalScarf->first, e_rivalScarf->second};
  UpdateLockStatus();
  GameStateManager::mUserData.mOnSetup().Subscribe(this, [this](auto&) { UpdateLockStatus(); });
}
void TopBodyButton::UpdateLockStatus() {
  const std::string why_not = PvpWay::WhyNot();
  arena->Refuse(why_not);
  arena_lock->SetText(why_not);
}
void TopBodyButton::Show() {
  const auto& career = CareerDataManager::Instance();
  const std::pair road{career.GetLeagueId(), career.PlayedGames()};
  if (std::exchange(road_, road) != road) e_next->SetText(""), e_place->SetText("");   // that was before his last match
  looking_ = Look();
  comparing_ = LookAtTournaments();
}
engine::Step<> TopBodyButton::LookAtTournaments() {
  if (!AppLocker::CanPlayPvp()) co_return;
  auto tournaments = std::make_shared<GetPvPInfoApiRequester>();
  if (co_await Ask(tournaments)) e_tournament->SetText(Standing(*tournaments));
}

engine::Step<> TopBodyButton::Look() {
  const std::optional<LeagueGlance> league = co_await LeagueGlance::Take();
  e_next->SetText(Next(league));
  e_place->SetText(Place(league));
  const bool is_known = league && league->is_rival_of_tables && ShowRival(*league->next_rival);
  e_rival->object().SetActive(is_known);
  anybody->SetActive(!is_known);
  if (!is_known) e_rivalScarf->Set(anybodys_.first, anybodys_.second);
}

void TopBodyButton::ShowOwn(const CommonFootballerData& footballer) {
  e_own->Show(PlayerAvatar::AvatarInfomation::Of(footballer, kNumber));
}

// Whose captain keeps the goal sends the first of the others.
static MasterRow<PcFootballerData> CaptainOf(const NpcClubData& club) {
  const int captain = club.GetPlayerId(club.role_captain_num - 1);
  return PcFootballerDataManager::Get(captain ? captain : club.GetPlayerId(0));
}
bool TopBodyButton::ShowRival(const OtherUser& club) {
  NpcClubDataManager::LoadIfEmpty();
  const auto row = NpcClubDataManager::Get(club.user_id);
  const auto captain = row ? CaptainOf(*row) : nullptr;
  if (!captain || !row->field_uniform) return false;
  const Kit kit = Kit::OfOpponent(row->field_uniform->ToItemSet(), false);
  PlayerAvatar::AvatarInfomation looks;
  looks.SetInfomation({captain->GetPersonAvatarInfomation(), kit.uniform, kNumber, captain->id}, kit.image);
  e_rival->Show(looks);
  if (const auto shirt = kit.image ? ShirtColors::Of(*kit.image) : std::nullopt) e_rivalScarf->Set(shirt->first, shirt->second);
  return true;
}

}  // namespace game
