#include "game/net/legacy/requests/career.h"

namespace game {

using Network::Reply;

void CareerOverview::Read(const Reply& reply) {
  reply.Get("current_normal_area_id", mCurrentNormalAreaId);
  reply.Get("current_event_area_id", mCurrentEventAreaId);
  reply.Plain("open_normal_areas", mOpenNormalAreas);
  reply.Plain("open_event_areas", mOpenEventAreas);
}
void LeagueState::Read(const Reply& reply) {
  reply.Get("user_career_league_result", mUserCareerLeagueResult);
  reply.Plain("league_rankings", mLeagueRankings);
  reply.Get("next_match_user", mNextMatchUser);
}

void MessageGetCareerStats::Read(const Reply& reply) {
  CareerOverview::Read(reply);
  reply.Get("challenge_raid", mChallengeRaid);
  reply.Get("formation_ids", mFormationIds);
}
void MessageGetAreaStats::Read(const Reply& reply) {
  reply.Get("current_league_id", mCurrentLeagueId);
  reply.Plain("leagues", mLeagues);
}
void MessageSaveEntryLeague::Read(const Reply& reply) {
  LeagueState::Read(reply);
  reply.Get("user_badges", mUserBadges);
}
void MessageGetCareerMatchOpponent::Read(const Reply& reply) {
  reply.Get("transaction_key", mTransactionKey);
  reply.Get("other_user", mOtherUser);
  reply.Get("user_team", mUserTeam);
  mUserFootballers = ReadFootballers(reply, OwnerOf(mOtherUser));
  reply.Get("param_correction_seed", mParamCorrectionSeed);
}

void MessageGetCareerRaidMatchOpponent::Read(const Reply& reply) {
  reply.Get("user_team", mUserTeam);
  reply.Get("transaction_key", mTransactionKey);
  reply.Get("club_power", mClubPower);
  reply.Get("skill1_level", mSkill1Level);
  reply.Get("skill2_level", mSkill2Level);
  reply.Get("skill3_level", mSkill3Level);
  reply.Get("setplay_skill_level", mSetplaySkillLevel);
  reply.Get("param_correction_seed", mParamCorrectionSeed);
}
void MessageGetUserCareerRaidResults::Read(const Reply& reply) {
  reply.Plain("user_career_raid_results", mUserCareerRaidResults);
  reply.Get("total_count", mTotalCount);
}

}  // namespace game
