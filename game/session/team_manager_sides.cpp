// How both sides come about, and what changes in them afterwards.
#include <algorithm>

#include "game/models/npc_clubs.h"
#include "game/models/pvp_tables.h"
#include "game/session/session_lookups.h"
#include "game/session/team_manager.h"
#include "game/team/current_rules.h"
#include "game/team/npc_param_correction.h"

namespace game {

static const OwnedFootballers& Squad() { return SessionState::mOwnedFootballerData.mValue(); }

static void SetClub(Team& team, const UserData& club) {
  team.mTeamName = club.club_name;
  team.m_ShortTeamName = club.short_club_name;
  team.mEmblermID = club.emblem_item_id.value_or(0);
  team.mNationalityID = club.nationality_id.value_or(0);
}
static void Finish(Team& team) {
  team.UpdateFieldAndSubUniformNumber();
  team.DefineTheRole(team.SelectedFormationIndex());
  team.m_teamSetUp = true;
}

// ---- the own side

void TeamManager::LoadPlayerTeam() {
  const bool has_old_rules = mPlayerTeam && mPlayerTeam->shared_rules() != CurrentRules();
  if (!mPlayerTeam || has_old_rules) {
    const bool is_for_guild = mPlayerTeam && mPlayerTeam->mIsUseGuildUniform;
    mPlayerTeam = MakeTeam(TeamDefine::PLAYER);
    mPlayerTeam->mIsUseGuildUniform = is_for_guild;
  }
  mPlayerTeam->on_edit = [this] { mEditTeam.m_isEditing = true; };
  mPlayerTeam->mFormationList = SessionState::mFomationData.mValue();
  if (auto& club = SessionState::mUserData.mValue()) SetClub(*mPlayerTeam, *club);
  SwitchPlayerTeam();
}
void TeamManager::LoadDefaultPlayerTeam() {
  mEditTeam.m_isEditing = false;
  mEditTeam.ChangeCurrentDeck();
  LoadPlayerTeam();
}
void TeamManager::SwitchPlayerTeam() {
  if (!mPlayerTeam) return;
  mNowShowing = mPlayerTeam;
  if (TeamData* deck = mEditTeam.m_CurrentTeamData()) {
    mEditTeam.AfterSetup();
    LineUp(*mPlayerTeam, *deck, Squad(), mMatch ? mMatch->helpers : Helpers());
  }
  IsPlayingTacticsSkillEffect = mEditTeam.IsPlayingCurrentDeckTacticsSkillEffect();
  Finish(*mPlayerTeam);
  ApplyEffects();
}
bool TeamManager::UpdateTeamData() {
  TeamData* deck = mEditTeam.m_CurrentTeamData();
  if (!mPlayerTeam || !deck) return false;
  mPlayerTeam->UpdateTeamData(*deck);
  return true;
}
void TeamManager::ChangeFormation(int formation_index) {
  if (mNowShowing != mPlayerTeam || !mPlayerTeam || formation_index == mPlayerTeam->SelectedFormationIndex()) return;
  mPlayerTeam->mFormationID = formation_index + 1;
  mPlayerTeam->DefineTheRole(formation_index);
  ApplyEffects();
}

int TeamManager::GetTotalTeamPower(const TeamData& deck) {
  Team side(CurrentRules());
  TeamData players = deck;
  players.reserves.clear();
  LineUp(side, players, Squad(), mMatch ? mMatch->helpers : Helpers());
  ApplyFieldEffectToPlayers(side, GetFieldEffectGroupId());
  ApplyHabits(side);
  side.SetupAll();
  if (mPlayerTeam) ApplyHabits(*mPlayerTeam);   // the others meet it again
  return side.mTotalParameter;
}
std::optional<int> TeamManager::GetNewMainDeckNum() const {
  const int number = mEditTeam.GetCurrentEditDeckNum();
  return number == SessionLookups::GetCurrentMainDeckNum() ? std::nullopt : std::optional(number);
}

// ---- the other one

std::shared_ptr<Team> TeamManager::InstantiateOpposingTeam(std::shared_ptr<const OpponentData> opponent,
                                                           OpponentType type) {
  mOpposingTeam = MakeTeam(mOtherClubInfo ? TeamDefine::OTHER : TeamDefine::OPPOSE);
  mOpposingTeam->mUserOrNPC = type;
  SetClub(*mOpposingTeam, opponent->user);
  LineUp(*mOpposingTeam, opponent->user_team, opponent->userFootballers);
  mOpposingTeam->mTeamSource = std::move(opponent);
  Finish(*mOpposingTeam);
  ApplyEffects();
  return mOpposingTeam;
}

std::shared_ptr<Team> TeamManager::InstantiateNPCTeam(std::shared_ptr<const NpcClubData> club,
                                                      const OfficialGameNpcClubId& wanted, int formation_id,
                                                      int nationality_id) {
  mOpposingTeam = MakeTeam(mOtherClubInfo ? TeamDefine::OTHER : TeamDefine::OPPOSE);
  Team& team = *mOpposingTeam;
  team.mUserOrNPC = OpponentType::NpcTeam;
  team.mTeamName = club->club_name;
  team.m_ShortTeamName = club->short_club_name;
  team.mEmblermID = club->emblem_item_id;
  team.mNationalityID = nationality_id == -1 ? club->nationality_id : nationality_id;
  team.mFormationID = formation_id;

  NpcParamCorrectionData correction{.m_footballerIDKeeper = club->pc_footballer_id_keeper,
                                    .m_clubPower = wanted.club_power, .m_teamPower = club->GetTotalPower(),
                                    .m_skill1Level = wanted.skill1_level, .m_skill2Level = wanted.skill2_level,
                                    .m_skill3Level = wanted.skill3_level,
                                    .m_setplaySkillLevel = wanted.setplay_skill_level};
  for (int slot = 0; slot < TeamDefine::FIELD_PLAYER_NUM; ++slot)
    correction.m_footballerID[slot] = club->GetPlayerId(slot);
  SetNpcParamCorrection(team.rules(), correction, club->formation_id, m_NpcParamCorrectionSeed);
  LineUp(team, *club, correction);
  team.mNpcTeamSource = std::move(club);
  Finish(team);
  ApplyEffects();
  return mOpposingTeam;
}

// ---- effects

int TeamManager::GetFieldEffectGroupId() const {
  if (!mMatch && !SessionState::mIsDeckSignUp && !mIsForLeague) return FieldEffectsData::NONEXISTENT_GROUP;
  const int tournament = SessionState::mCurrentPvpTournamentData.mSelectCupScheId;
  if (SessionState::mGameMode == SessionState::GameMode::Career) return mCareerFieldEffectGroup;
  if (SessionState::mGameMode == SessionState::GameMode::PvpTournament) {
    auto schedule = PvpScheduleDataManager::Get(tournament);
    return schedule ? schedule->GetFieldEffectGroup() : FieldEffectsData::NONEXISTENT_GROUP;
  }
  if (SessionState::mGameMode == SessionState::GameMode::Pvp1Day) {
    auto schedule = BigPvpScheduleDataManager::Get(tournament);
    return schedule ? schedule->field_effect_group : FieldEffectsData::NONEXISTENT_GROUP;
  }
  return FieldEffectsData::NONEXISTENT_GROUP;
}
static bool IsVisited(const Team& team) { return team.mTeamType == TeamDefine::OTHER; }   // it plays nothing here
void TeamManager::ApplyHabits(Team& own) {
  const bool do_meet = (mMatch || SessionState::mIsDeckSignUp) && mOpposingTeam && !IsVisited(*mOpposingTeam);
  ApplyPassiveSkill(own, do_meet ? mOpposingTeam.get() : nullptr, mMatch ? mMatch->half_time : std::optional<HalfTime>());
}
void TeamManager::ApplyEffects() {
  const std::shared_ptr<Team> sides[] = {mPlayerTeam, mOpposingTeam};
  for (auto& side : sides)
    if (side) ApplyFieldEffectToPlayers(*side, IsVisited(*side) ? 0 : GetFieldEffectGroupId());
  if (mOpposingTeam) ApplyPassiveSkill(*mOpposingTeam, nullptr);
  if (mPlayerTeam) ApplyHabits(*mPlayerTeam);
  for (auto& side : sides) {
    if (!side) continue;
    side->SetupPosition();
    side->UpdateTheTotal();
  }
}

void TeamManager::ComeHome() {
  using enum SessionState::GameMode;
  if (std::exchange(SessionState::mGameMode, Top) != Top && m_instance) m_instance->ApplyEffects();
}

// ---- reserves

TeamManager::OwnedList TeamManager::CheckOutOfPlayer(const OwnedList& footballers) const {
  OwnedList out;
  if (!mPlayerTeam) return out;
  std::ranges::copy_if(footballers, std::back_inserter(out), [players = mPlayerTeam->Players()](auto& footballer) {
    return std::ranges::find(players, footballer->OwnedFootballerInfo(), &Player::mOwnedFootballerInfo) == players.end();
  });
  return out;
}
bool TeamManager::AddPlayerReserves(const OwnedList& footballers) {
  const OwnedList joining = CheckOutOfPlayer(footballers);
  for (auto& footballer : joining) mPlayerTeam->AddReserve(Player::Make(mPlayerTeam->shared_rules(), *footballer));
  return !joining.empty();
}
void TeamManager::RemovePlayerReserves(const std::vector<OwnedFootballerInfo>& keep) {
  if (!mPlayerTeam) return;
  std::erase_if(mPlayerTeam->mReserves, [&](auto& player) {
    return player->IsHelper() || std::ranges::find(keep, player->mOwnedFootballerInfo) == keep.end();
  });
  mPlayerTeam->Place();
}
Team::PlayerList TeamManager::GetLineupFilteringPlayers(PlayerSort::Define::ELineupFilter filter) const {
  using enum PlayerSort::Define::ELineupFilter;
  if (!mPlayerTeam) return {};
  switch (filter) {
    case All: return mPlayerTeam->Players();
    case StartingPlayer: return mPlayerTeam->PlayersOnThePitch();
    case BenchPlayer: return mPlayerTeam->SubstitutePlayers();
    case ReservePlayer: return mPlayerTeam->ReservePlayers();
  }
  return {};
}

}  // namespace game
