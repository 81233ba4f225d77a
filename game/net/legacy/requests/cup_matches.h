#pragma once
// Matches of cups and of guilds' cups: Start... after the first half, Save... after the second. Footballers whom other
// clubs have lent are told of apart. A deck that the cup forbids is refused, with its reasons.
#include "game/models/guild.h"
#include "game/net/legacy/requests/cups.h"
#include "game/net/legacy/requests/match_body.h"
#include "game/team/regulation_data.h"

namespace game {

using RentedHelpers = std::optional<std::vector<RentedHelper>>;   // those who have played; none: nobody
using HelpersClubs = std::optional<std::vector<int>>;

struct CupMatchReply : Network::Message {
  Records<RegulationCheck> mRegulationCheck;   // also when the deck was refused with CUP_REGULATION_VIOLATION

 protected:
  CupMatchReply(Command command, Network::Body body);
  void Read(const Network::Reply& reply) override { reply.Plain("regulation_check", mRegulationCheck); }
};

struct MessageStartCupMatch : CupMatchReply {
  MessageStartCupMatch(const CupKey& cup, const MatchReport& report, const HelpersClubs& use_friend_ids);

 protected:
  using CupMatchReply::CupMatchReply;
};
// The report's deck has only the club's own; `whole_deck` has those who were lent, too.
struct MessageStartCupMatchServer : PlayedByServer<MessageStartCupMatch> {
  MessageStartCupMatchServer(const CupKey& cup, const MatchReport& report,
                             const std::optional<MatchRequestData>& whole_deck, const HelpersClubs& use_friend_ids);
};

struct MessageSaveCupMatch : CupMatchReply {
  MessageSaveCupMatch(const CupKey& cup, const MatchReport& report, const RentedHelpers& helpers);
  OwnedFootballers mUserFootballers;   // those who have changed
  Records<CupGift> mGetCampaignItems;
  std::optional<CupResult> mCurrentCupResult;
  std::optional<GetItem> mResultDropItems;

 protected:
  using CupMatchReply::CupMatchReply;
  void Read(const Network::Reply& reply) override;
};
struct MessageSaveCupMatchServer : PlayedByServer<MessageSaveCupMatch> {
  MessageSaveCupMatchServer(const CupKey& cup, const MatchReport& report, const RentedHelpers& helpers,
                            const std::optional<MatchRequestData>& whole_deck);
};

// ---- guilds

struct MessageStartGuildCupMatch : Network::Message {
  MessageStartGuildCupMatch(int now_play_day, const MatchReport& report, const HelpersClubs& use_friend_ids,
                            int deck_num);

 protected:
  using Message::Message;
};
struct MessageStartGuildCupMatchServer : PlayedByServer<MessageStartGuildCupMatch> {
  MessageStartGuildCupMatchServer(int now_play_day, const MatchReport& report, const HelpersClubs& use_friend_ids);
};

struct MessageSaveGuildCupMatch : Network::Message {
  MessageSaveGuildCupMatch(int now_play_day, const MatchReport& report, const RentedHelpers& helpers)
      : MessageSaveGuildCupMatch(Command::SaveGuildCupMatch, now_play_day, report, helpers, DeckPart::AND_FORMATION) {}
  OwnedFootballers mUserFootballers;   // those who have changed
  Records<GetItem> mGetItems;
  Records<WeekTotalPointAward> mWeekTotalPointAwards;
  std::optional<ResultGetPoint> mResultGetPoint;
  std::optional<UserGuildCupResult> mUserGuildCupResult;
  std::optional<GuildCupResult> mGuildCupResult;

 protected:
  MessageSaveGuildCupMatch(Command command, int now_play_day, const MatchReport& report, const RentedHelpers& helpers,
                           DeckPart part);
  void Read(const Network::Reply& reply) override;
};
struct MessageSaveGuildCupMatchServer : PlayedByServer<MessageSaveGuildCupMatch> {
  MessageSaveGuildCupMatchServer(int now_play_day, const MatchReport& report, const RentedHelpers& helpers)
      : PlayedByServer(Command::SaveGuildCupMatchServer, now_play_day, report, helpers, DeckPart::AND_ROLES) {}
};

}  // namespace game
