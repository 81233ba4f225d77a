#pragma once
// How reports of matches are written, whatever was played, and how a half comes back that the server has played.
#include "game/match/game_result_data.h"
#include "game/match/match_report.h"
#include "game/models/item_stack.h"
#include "game/net/legacy/message.h"
#include "game/net/legacy/requests/club_in_reply.h"

namespace game {

// The parts of a report; each request has its own order.
Network::Body FiguresOf(const MatchReport& report);   // scores, shots, marks and the like
Network::Body ProofsOf(const MatchReport& report);

enum class DeckPart { PLACES, AND_FORMATION, AND_ROLES };   // each with those before it
// Free places, and a deck that isn't there, are left out.
Network::Body DeckOf(const std::optional<MatchRequestData>& deck, DeckPart part);
Network::Body OwnPlacesOf(const std::optional<MatchRequestData>& deck);   // when a whole deck is sent as well

// The same request for a match that the server plays: it brings the half. None: the server couldn't.
struct HalfInReply {
  virtual ~HalfInReply() = default;
  std::optional<GameResultData> m_GameResultData;
};
template <class Request> struct PlayedByServer : Request, HalfInReply {
 protected:
  using Request::Request;
  void Read(const Network::Reply& reply) override {
    Request::Read(reply);
    reply.Get("match_result_data", m_GameResultData);
  }
};

// After the second half: what the club has now.
struct AfterMatchReply : Network::Message {
  Records<UserItemStack> mUserItemStacks;
  OwnedFootballers mUserFootballers;

 protected:
  using Message::Message;
  void Read(const Network::Reply& reply) override;
};

}  // namespace game
