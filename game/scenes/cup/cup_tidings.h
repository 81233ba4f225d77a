#pragma once
// What has become of cups since the player was last here. It hears what the server answers to the cup screen, and tells him
// what is new in it: first a medal's ceremony, then gifts, then the prizes of a round.
//
//   tidings->TurnTo(cup);             // only of this one does he hear how a round has ended
//   tidings->Hear(*reply);
//   co_await tidings->Tell();         // all that he hasn't heard yet
#include "engine/core/object.h"
#include "engine/core/step.h"
#include "game/features.h"
#include "game/models/guild.h"
#include "game/net/legacy/requests/cups.h"
#include "game/scenes/cup/cup_offer.h"

namespace game {

struct MessageGetGuildCupInfo;

class CupTidings : public engine::Component {
 public:
  void TurnTo(const CupOffer& cup);
  void Hear(const MessageGetPossibilityCup& told) { gifts_ = told.mGifts; }
  void Hear(const MessageGetCupRankUsers& told) { prizes_ = told.mResultAwards; }
  void Hear(const MessageGetGuildCupInfo& told);
  bool HasMedals() const { return !MedalsDue().empty(); }   // the ceremony comes before anything is seen
  engine::Step<> Tell();
  engine::Step<> TellOf(Records<CupGift> gifts);            // what cups have brought besides
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<int> UnseenRounds() const;                    // that have ended
  std::vector<ask::Medals> MedalsDue() const;               // the club's, and its guild's
  engine::Step<> Celebrate(ask::Medals medals);
  engine::Step<> TellWeek();
  engine::Step<> TellResult();

  CupOffer cup_;
  std::vector<AwardItem> prizes_;                     // of its rounds whose end he hasn't seen
  Records<CupGift> gifts_;
  std::optional<FinishedGuildCupResult> last_week_;   // of the guild
  int told_week_ = 0;                                 // the server may not know yet that he has heard of this one
  std::optional<Guild> guild_;
};

}  // namespace game
