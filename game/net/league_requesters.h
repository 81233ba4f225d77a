#pragma once
// Career leagues: the next opponent, a report after each half of the match against him, and the settlement that ends it.
// All three bear the key that came with the opponent.
#include "game/data/award_item.h"
#include "game/match/half_report.h"
#include "game/models/other_user.h"
#include "game/models/team_data.h"
#include "game/net/api_requester.h"
#include "game/net/item_requesters.h"

namespace league {
class GetLeagueStatsRequest;
class GetLeagueStatsResponse;
class GetLeagueMatchOpponentRequest;
class GetLeagueMatchOpponentResponse;
class StartLeagueMatchRequest;
class StartLeagueMatchResponse;
class SaveDummyLeagueMatchRequest;
class SaveDummyLeagueMatchResponse;
class SaveLeagueMatchRequest;
class SaveLeagueMatchResponse;
class UserLeagueResult;
}

namespace game {

class GetLeagueStatsApiRequester
    : public ApiRequesterGateway<league::GetLeagueStatsRequest, league::GetLeagueStatsResponse> {
 public:
  GetLeagueStatsApiRequester();
  int m_leagueId = 0, m_point = 0;

 private:
  void onSuccess(const league::GetLeagueStatsResponse& reply) override;
};

struct LeagueStanding {   // of one club
  int point = 0, goal_diff = 0, win = 0, lose = 0, draw = 0, consecutive_victory = 0;
};

struct LeagueRival {   // whom the next match is against
  OtherUser club;
  TeamData deck;
  OwnedFootballers footballers;   // none: a club of the tables, whose deck names cards
};

class GetLeagueMatchOpponentApiRequester
    : public ApiRequesterGateway<league::GetLeagueMatchOpponentRequest, league::GetLeagueMatchOpponentResponse> {
 public:
  GetLeagueMatchOpponentApiRequester();
  LeagueRival m_nextMatchUser;
  std::string m_TransactionKey;
  LeagueStanding m_UserCareerLeagueResult, m_opponentLeagueResult;

 private:
  void onSuccess(const league::GetLeagueMatchOpponentResponse& reply) override;
};

struct LeagueOpponent {
  int league_id = 0;
  int opponent_type = 0;   // OpponentType
  int opponent_id = 0;     // the club's row in the tables, or the other player
};

class StartLeagueMatchApiRequester
    : public ApiRequesterGateway<league::StartLeagueMatchRequest, league::StartLeagueMatchResponse> {
 public:
  // `main_deck_num`: the deck that plays; none: the main one.
  StartLeagueMatchApiRequester(const LeagueOpponent& opponent, std::optional<int> main_deck_num, const HalfReport& report);
};

class SaveDummyLeagueMatchApiRequester
    : public ApiRequesterGateway<league::SaveDummyLeagueMatchRequest, league::SaveDummyLeagueMatchResponse> {
 public:
  SaveDummyLeagueMatchApiRequester(const LeagueOpponent& opponent, const HalfReport& report);
  std::vector<ItemStack> mUserItemStacks;
  OwnedFootballers mUserFootballers;   // those whom the match has changed

 private:
  void onSuccess(const league::SaveDummyLeagueMatchResponse& reply) override;
};

class SaveLeagueMatchApiRequester
    : public ApiRequesterGateway<league::SaveLeagueMatchRequest, league::SaveLeagueMatchResponse> {
 public:
  struct End {
    int user_score = 0, opponent_score = 0;
    std::optional<MatchStatus> surrender;   // proofs of a match that was given up
  };
  struct DropItem : AwardItem {
    int get_result = 0;   // 0: none
    bool is_new_footballer = false;
  };
  SaveLeagueMatchApiRequester(const std::string& transaction_key, int league_id, const End& end);
  LeagueStanding m_UserCareerLeagueResult;
  std::optional<OtherUser> m_nextMatchUser;   // none: all matches are over
  std::optional<DropItem> m_ResultDropItems;
  std::vector<DropItem> m_ResultCampaignDropItems;   // what a campaign has added
  std::vector<AwardItem> m_ResultLeagueAwards;
  std::vector<TeamData> m_UserTeams;
  OwnedFootballers m_UserFootballers;   // new ones
  std::vector<int> m_FormationIds;      // all that the club knows now
  bool m_isPromoted = false;
  int m_leagueRankUpAward = 0;          // only after a promotion

 private:
  void onSuccess(const league::SaveLeagueMatchResponse& reply) override;
};

}  // namespace game
