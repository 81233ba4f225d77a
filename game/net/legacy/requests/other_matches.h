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
