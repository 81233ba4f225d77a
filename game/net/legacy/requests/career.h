#pragma once
// The road: areas, leagues and raids outside of their matches.
#include "game/models/career.h"
#include "game/models/other_user.h"
#include "game/net/legacy/message.h"
#include "game/net/legacy/requests/club_in_reply.h"
#include "game/models/user_badges.h"

namespace game {

struct CareerOverview {   // where the club is, and where it may go
  std::optional<int> mCurrentNormalAreaId, mCurrentEventAreaId;
  Records<UserCareerArea> mOpenNormalAreas, mOpenEventAreas;
  void Read(const Network::Reply& reply);
};
struct LeagueState {
  std::optional<UserCareerLeagueResult> mUserCareerLeagueResult;
  Records<LeagueRanking> mLeagueRankings;
  std::optional<OtherUser> mNextMatchUser;   // none: all matches are over
  void Read(const Network::Reply& reply);
};

struct MessageGetCareerStats : Network::Message, CareerOverview {
  explicit MessageGetCareerStats(std::vector<std::string> version_list = {})
      : Message(Command::GetCareerStats, {}, {.version_list = std::move(version_list)}) {}
  std::optional<UserCareerRaidResult> mChallengeRaid;
  std::optional<std::vector<int>> mFormationIds;   // that the club knows now; none: nothing has changed

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetAreaStats : Network::Message {
  explicit MessageGetAreaStats(int areaId) : Message(Command::GetAreaStats, {{"area_id", areaId}}) {}
  std::optional<int> mCurrentLeagueId;
  Records<UserCareerLeague> mLeagues;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageGetLeagueStats : Network::Message, LeagueState {
  explicit MessageGetLeagueStats(int league_id)
      : Message(Command::GetLeagueStats, {{"league_id", league_id}}), LeagueID(league_id) {}
  const int LeagueID;

 private:
  void Read(const Network::Reply& reply) override { LeagueState::Read(reply); }
};
struct MessageSaveEntryLeague : Network::Message, LeagueState {
  explicit MessageSaveEntryLeague(int league_id, std::vector<std::string> version_list = {})
      : Message(Command::SaveEntryLeague, {{"league_id", league_id}},
                {.version_list = std::move(version_list)}) {}
  std::optional<UserBadges> mUserBadges;   // for GameStateManager::mUserBadge, also when there is none

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageRetireLeague : Network::Message {
  explicit MessageRetireLeague(int league_id) : Message(Command::RetireLeague, {{"league_id", league_id}}) {}
};

struct MessageGetCareerMatchOpponent : Network::Message {
  explicit MessageGetCareerMatchOpponent(int league_id)
      : Message(Command::GetCareerMatchOpponent, {{"league_id", league_id}}) {}
  std::string mTransactionKey;   // of the match to come
  std::optional<OtherUser> mOtherUser;
  std::optional<TeamData> mUserTeam;
  std::optional<OwnedFootballers> mUserFootballers;   // the opponent's
  int mParamCorrectionSeed = 0;

 private:
  void Read(const Network::Reply& reply) override;
};

// ---- raids

struct MessageGetCareerRaidMatchOpponent : Network::Message {
  explicit MessageGetCareerRaidMatchOpponent(int raid_id)
      : Message(Command::GetCareerRaidMatchOpponent, {{"career_raid_id", raid_id}}) {}
  std::optional<TeamData> mUserTeam;
  std::string mTransactionKey;
  int mClubPower = 0, mSkill1Level = 0, mSkill2Level = 0, mSkill3Level = 0, mSetplaySkillLevel = 0;
  int mParamCorrectionSeed = 0;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageRetireRaid : Network::Message, CareerOverview {
  explicit MessageRetireRaid(int raid_id) : Message(Command::RetireRaid, {{"career_raid_id", raid_id}}) {}

 private:
  void Read(const Network::Reply& reply) override { CareerOverview::Read(reply); }
};
struct MessageGetUserCareerRaidResults : Network::Message {   // one page of them
  MessageGetUserCareerRaidResults(std::optional<int> user_id, std::optional<int> career_area_id,
                                  std::optional<int> career_league_id, std::optional<int> limit,
                                  std::optional<int> offset)
      : Message(Command::GetUserCareerRaidResults, {{"user_id", user_id}, {"career_area_id", career_area_id},
                                                    {"career_league_id", career_league_id}, {"limit", limit}, {"offset", offset}}) {}
  Records<UserCareerRaidResult> mUserCareerRaidResults;
  int mTotalCount = 0;

 private:
  void Read(const Network::Reply& reply) override;
};

// ---- a match once more

struct RematchReply : Network::Message {
  std::string mTransactionKey;

 protected:
  using Message::Message;
  void Read(const Network::Reply& reply) override { reply.Get("transaction_key", mTransactionKey); }
};
struct MessageUseRematchCareerMatch : RematchReply {
  MessageUseRematchCareerMatch(const std::string& transaction_key, int league_id)
      : RematchReply(Command::UseRematchCareerMatch,
                     {{"transaction_key", transaction_key}, {"league_id", league_id}}) {}
};
struct MessageUseRematchRaidMatch : RematchReply {
  MessageUseRematchRaidMatch(const std::string& transaction_key, int raid_id)
      : RematchReply(Command::UseRematchRaidMatch,
                     {{"transaction_key", transaction_key}, {"career_raid_id", raid_id}}) {}
};

}  // namespace game
