#include "game/scenes/cup/cup_road.h"

#include "game/app/fade_while.h"
#include "game/app/match/match_scene_data.h"
#include "game/app/scene_changer.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/models/cup_info.h"
#include "game/models/npc_clubs.h"
#include "game/models/opponent_data.h"
#include "game/net/legacy/requests/cups.h"
#include "game/net/legacy/requests/guild.h"
#include "game/save/utility.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"

namespace game {

using State = GameStateManager;

static std::shared_ptr<const OpponentData> ToOpponent(const Opponent& opponent) {
  std::vector<OpponentData::Footballer> footballers;
  for (auto& footballer : opponent.user_footballers) footballers.push_back(std::make_shared<OwnedFootballerData>(footballer));
  return std::make_shared<OpponentData>(opponent.other_user->GetConvertUserData(), opponent.user_team.value_or(TeamData()), footballers);
}
// Clubs that the computer leads have no footballers of their own: the tables say who plays.
template <class Reply> static void PrepareMatch(const Reply& reply, const CupRound& round) {
  CupInfoAll& info = State::mCurrentCupData;
  const Opponent& opponent = *reply.mOpponent;
  const bool is_npc = opponent.user_footballers.empty();
  info.mTutorialClubData = is_npc ? NpcClubDataManager::Get(opponent.other_user->user_id) : nullptr;
  info.mTutorialClubStrength = std::make_shared<OfficialGameNpcClubId>(OfficialGameNpcClubId{{.npc_club_id = opponent.other_user->user_id, .club_power = reply.mClubPower}});
  info.mOpponentData = ToOpponent(opponent);
  info.mTransactionKey = reply.mTransactionKey;
  info.mStadiumType = round.stadium_type;
  info.mAwardWinExp = round.award_win_exp, info.mAwardLoseExp = round.award_lose_exp, info.mAwardDrawExp = round.award_draw_exp;
  info.mCupFriendList.clear();
}

template <class Reply> static engine::Task<bool> AskForOpponent(std::shared_ptr<Reply> reply) {
  co_return co_await Network::Ask(reply) && reply->mOpponent && reply->mOpponent->other_user;
}
static bool OpenMatch() {
  const bool is_on = SceneChanger::Instance().SceneChange(SceneName::MATCH, true);
  if (!is_on) StayHere();
  return is_on;
}

engine::Task<bool> CupRoad::GoToMatch(CupOffer cup) {
  const CupRound* round = cup.RoundOn();
  if (!round) co_return false;
  auto reply = std::make_shared<MessageGetCupMatchOpponent>(CupKey{int(cup.type), cup.id, round->id});
  if (!co_await FadeWhile(AskForOpponent(reply))) co_return false;
  PrepareMatch(*reply, *round);
  State::mCurrentCupData.mOpponentResult = reply->mOtherResult;
  State::mGameMode = State::GameMode::Cup;
  co_return OpenMatch();
}

// The phone's clock was behind: with the right time, the screen offers the matches of that day.
static engine::Task<> TellOfNewDay(int64_t server_time) {
  GameTime::UpdateServerTime(Utility::DateText(server_time));
  co_await Answer({.text = Say("MSG_CUP_D_NEW_DAY")});
}
engine::Task<bool> CupRoad::GoToGuildMatch(CupOffer week) {
  const CupRound* day = week.RoundOn();
  if (!day) co_return false;
  auto reply = std::make_shared<MessageGetGuildCupMatchOpponent>(day->number);
  const bool is_on = co_await FadeWhile(AskForOpponent(reply));
  if (reply->mStatusCode == Network::StatusCode::GUILD_CUP_DAY_NOT_MATCH) co_await TellOfNewDay(reply->mServerTime);
  if (!is_on) co_return false;
  PrepareMatch(*reply, *day);
  State::mCurrentCupData.mOpponentResult.reset();
  State::mCurrentCupData.mSelectCupScheId = week.id;
  MatchSceneData::mGuildCupDay = day->number;
  MatchSceneData::mTheirGuildScore = {reply->mOpponentGuildRanking.value_or(0), reply->mOpponentWeekMaxPoint};
  State::mGameMode = State::GameMode::Guild;
  co_return OpenMatch();
}

}  // namespace game
