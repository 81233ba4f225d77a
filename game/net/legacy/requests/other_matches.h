#pragma once
// Matches that change nothing on the road or in cups: those against friends, and the arena's.
#include "game/net/legacy/requests/cup_matches.h"

namespace game {

// ---- friends

struct MessageGetFriendMatchOpponent : Network::Message {
  explicit MessageGetFriendMatchOpponent(int opponent_id)
      : Message(Command::GetFriendMatchOpponents, {{"opponent_id", opponent_id}}) {}
  std::optional<Opponent> mOpponent;

 private:
  void Read(const Network::Reply& reply) override { mOpponent = ReadOpponent(reply); }
};

struct MessageStartFriendMatch : Network::Message {
  using Deck = std::optional<MatchRequestData>;
  MessageStartFriendMatch(int opponent_id, const Deck& deck)
      : MessageStartFriendMatch(Command::StartFriendMatch, opponent_id, deck, DeckPart::AND_FORMATION) {}
  std::string mTransactionKey;

 protected:
  MessageStartFriendMatch(Command command, int opponent_id, const Deck& deck, DeckPart part);
  void Read(const Network::Reply& reply) override { reply.Get("transaction_key", mTransactionKey); }
};
struct MessageStartFriendMatchServer : PlayedByServer<MessageStartFriendMatch> {
  MessageStartFriendMatchServer(int opponent_id, const Deck& deck)
      : PlayedByServer(Command::StartFriendMatchServer, opponent_id, deck, DeckPart::AND_ROLES) {}
};

struct MessageSaveFriendMatch : Network::Message {
  MessageSaveFriendMatch(int opponent_id, const MatchReport& report)
      : MessageSaveFriendMatch(Command::SaveFriendMatch, opponent_id, report, DeckPart::AND_FORMATION) {}
  OwnedFootballers mUserFootballers;
  std::optional<GetItem> mResultDropItems;

 protected:
  MessageSaveFriendMatch(Command command, int opponent_id, const MatchReport& report, DeckPart part);
  void Read(const Network::Reply& reply) override;
};
struct MessageSaveFriendMatchServer : PlayedByServer<MessageSaveFriendMatch> {
  MessageSaveFriendMatchServer(int opponent_id, const MatchReport& report)
      : PlayedByServer(Command::SaveFriendMatchServer, opponent_id, report, DeckPart::AND_ROLES) {}
};

// ---- the arena

struct MatchResult {   // how often a club has won, lost and drawn
  int win = 0, lose = 0, draw = 0;
  FIELDS(win, lose, draw)
};
struct ArenaOpponent {
  int opponent_type = 0, opponent_id = 0;
  std::optional<Opponent> opponent;
  std::optional<MatchResult> match_result;
  FIELDS(opponent_type, opponent_id, opponent, match_result)
};
struct ArenaOpponentList {
  std::vector<ArenaOpponent> arena_opponents;
  int cost = 0;   // of new ones
  FIELDS(arena_opponents, cost)
};
struct CachedOpponentData {   // whom the player may choose from, and whom he has chosen
  int league_type = 0, arena_ranking_id = 0;
  std::optional<ArenaOpponentList> arena_opponent_list;
  std::optional<ArenaOpponent> selected_arena_opponent;
  FIELDS(league_type, arena_ranking_id, arena_opponent_list, selected_arena_opponent)
};

struct ArenaMatchResultHistory {
  std::string match_time;
  int user_score = 0, opponent_score = 0, opponent_type = 0, opponent_id = 0;
  std::optional<OtherUser> opponent_user;
  FIELDS(match_time, user_score, opponent_score, opponent_type, opponent_id, opponent_user)
};
struct ArenaMatchResultHistories {
  std::optional<MatchResult> total_match_result;
  int user_score = 0;
  std::vector<ArenaMatchResultHistory> match_histories, practice_histories;
  FIELDS(total_match_result, user_score, match_histories, practice_histories)
};

struct ArenaRankingValues {   // a club's place
  int rank = 0, win = 0, lose = 0, draw = 0, goal_diff = 0, point = 0, total_goal = 0;
  std::optional<OtherUser> other_user;
  FIELDS(rank, win, lose, draw, goal_diff, point, total_goal, other_user)
};
struct ArenaRanking {
  int schedule_id = 0, rank = 0;
  std::vector<ArenaRankingValues> top, rival;   // the best, and those around the player
  FIELDS(schedule_id, top, rival, rank)
};
struct ArenaRankingData {
  std::optional<ArenaRanking> current_ranking, before_ranking, total_league_ranking;
  int status = 0;
  FIELDS(current_ranking, before_ranking, total_league_ranking, status)
};

struct ArenaGachaResult {
  int award_class = 0, target_type = 0, target_value = 0, cnt = 0, expected_value_level = 0, expected_value_movement = 0;
  FIELDS(award_class, target_type, target_value, cnt, expected_value_level, expected_value_movement)
  AwardItem GetAwardItem() const { return {target_type, target_value, cnt}; }
};
struct ArenaGachaInfoData {   // what a ticket may bring
  int mQuantity = 0, mTicketCost = 0, mTicketId = 0, mTicketHoldCount = 0, mNewFlag = 0, mBadgeCount = 0;
  int mGachaScheduleId = 0;
  std::vector<ArenaGachaResult> mGachaAwardList;
  FIELDS(mQuantity, mGachaAwardList, mTicketCost, mTicketId, mTicketHoldCount, mNewFlag, mBadgeCount, mGachaScheduleId)
};

struct MessageStartArenaMatch : CupMatchReply {
  struct Entry { int league_type = 0, target_schedule_value = 0, arena_class_id = 0, deck_num = 0; };
  struct Roles {   // places as decks number them
    int64_t captain = 0, fk_short = 0, fk_long = 0, ck_left = 0, ck_right = 0, pk = 0;
  };
  MessageStartArenaMatch(const Entry& entry, const MatchReport& report, const Roles& roles);
  const int m_LeagueType;
  std::string m_TransactionKey;
  int m_FieldEffectId = 0;

 private:
  void Read(const Network::Reply& reply) override;
};
struct MessageRetireArenaMatch : Network::Message {   // the match under way is given up
  MessageRetireArenaMatch() : Message(Command::RetireArenaMatch) {}
};
struct MessageDeleteArenaOpponents : Network::Message {
  MessageDeleteArenaOpponents() : Message(Command::DeleteArenaMatchOpponents) {}
};
struct MessageSaveArenaInfoAlreadyRead : Network::Message {
  MessageSaveArenaInfoAlreadyRead(int already_read_type, int target_id)
      : Message(Command::SaveArenaInfoAlreadyRead,
                {{"already_read_type", already_read_type}, {"target_id", target_id}}),
        m_AlreadyReadType(already_read_type), m_TargetId(target_id) {}
  const int m_AlreadyReadType, m_TargetId;
};

}  // namespace game
