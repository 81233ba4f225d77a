#pragma once
// Matches on the road. After the first half Start... tells of it, after the second SaveDummy..., both under the key that
// came with the opponent; the last save ends the match and brings what it has earned.
#include "game/net/legacy/requests/career.h"
#include "game/net/legacy/requests/match_body.h"
#include "game/net/legacy/requests/user_records.h"

namespace game {

struct Surrender { int user_score = 0, opponent_score = 0; };   // the score when the player gave up
struct MatchAwards {
  std::optional<GetItem> mResultDropItems;
  Records<GetItem> mResultCampaignDropItems;
  std::optional<std::vector<TeamData>> mUserTeams;   // none: as they were
  OwnedFootballers mUserFootballers;                 // those who have changed

 protected:
  void ReadDrops(const Network::Reply& reply);
  void ReadSquad(const Network::Reply& reply);
};

// ---- leagues

struct MessageStartCareerMatch : Network::Message {
  // main_deck_num: the deck that plays, unless it is the main one.
  MessageStartCareerMatch(int league_id, std::optional<int> main_deck_num, const MatchReport& report)
      : MessageStartCareerMatch(Command::StartCareerMatch, league_id, main_deck_num, report, DeckPart::PLACES) {}

 protected:
  MessageStartCareerMatch(Command command, int league_id, std::optional<int> main_deck_num, const MatchReport& report,
                          DeckPart part);
};
struct MessageStartCareerMatchServer : PlayedByServer<MessageStartCareerMatch> {
  MessageStartCareerMatchServer(int league_id, std::optional<int> main_deck_num, const MatchReport& report)
      : PlayedByServer(Command::StartCareerMatchServer, league_id, main_deck_num, report, DeckPart::AND_ROLES) {}
};

struct LeagueMatch {
  int league_id = 0, opponent_type = 0, opponent_id = 0;   // as in LeagueRanking
};
struct MessageSaveDummyCareerMatch : AfterMatchReply {
  MessageSaveDummyCareerMatch(const LeagueMatch& match, const MatchReport& report)
      : MessageSaveDummyCareerMatch(Command::SaveDummyCareerMatch, match, report, DeckPart::PLACES) {}

 protected:
  MessageSaveDummyCareerMatch(Command command, const LeagueMatch& match, const MatchReport& report, DeckPart part);
};
struct MessageSaveDummyCareerMatchServer : PlayedByServer<MessageSaveDummyCareerMatch> {
  MessageSaveDummyCareerMatchServer(const LeagueMatch& match, const MatchReport& report)
      : PlayedByServer(Command::SaveDummyCareerMatchServer, match, report, DeckPart::AND_ROLES) {}
};

struct MessageSaveCareerMatch : Network::Message, LeagueState, MatchAwards {
  MessageSaveCareerMatch(const std::string& transaction_key, int league_id, std::optional<Surrender> surrender);
  Records<ResultCareerAward> mResultLeagueAwards, mResultAreaAwards;
  std::optional<UserCareerRaidResult> mAppearRaid;
  std::optional<std::vector<int>> mFormationIds;   // that the club knows now; none: nothing has changed

 private:
  void Read(const Network::Reply& reply) override;
};

// ---- raids

struct MessageStartCareerRaidMatch : Network::Message {
  MessageStartCareerRaidMatch(int raid_id, std::optional<int> main_deck_num, const MatchReport& report)
      : MessageStartCareerRaidMatch(Command::StartCareerRaidMatch, raid_id, main_deck_num, report, DeckPart::PLACES) {}
  int mAwardWinFootballerExp = 0, mAwardLoseFootballerExp = 0, mAwardDrawFootballerExp = 0;   // for each who plays

 protected:
  MessageStartCareerRaidMatch(Command command, int raid_id, std::optional<int> main_deck_num, const MatchReport& report,
                              DeckPart part);
  void Read(const Network::Reply& reply) override;
};
struct MessageStartCareerRaidMatchServer : PlayedByServer<MessageStartCareerRaidMatch> {
  MessageStartCareerRaidMatchServer(int raid_id, std::optional<int> main_deck_num, const MatchReport& report)
      : PlayedByServer(Command::StartCareerRaidMatchServer, raid_id, main_deck_num, report, DeckPart::AND_ROLES) {}
};

struct MessageSaveDummyRaidMatch : AfterMatchReply {
  MessageSaveDummyRaidMatch(int raid_id, const MatchReport& report)
      : MessageSaveDummyRaidMatch(Command::SaveDummyRaidMatch, raid_id, report, DeckPart::PLACES) {}

 protected:
  MessageSaveDummyRaidMatch(Command command, int raid_id, const MatchReport& report, DeckPart part);
};
struct MessageSaveDummyRaidMatchServer : PlayedByServer<MessageSaveDummyRaidMatch> {
  MessageSaveDummyRaidMatchServer(int raid_id, const MatchReport& report)
      : PlayedByServer(Command::SaveDummyRaidMatchServer, raid_id, report, DeckPart::AND_ROLES) {}
};

struct MessageSaveCareerRaidMatch : Network::Message, CareerOverview, MatchAwards {
  MessageSaveCareerRaidMatch(const std::string& transaction_key, int raid_id, std::optional<Surrender> surrender = {});
  Records<ResultBonusItem> mResultRaidAwards;

 private:
  void Read(const Network::Reply& reply) override;
};

}  // namespace game
