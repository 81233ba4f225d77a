#pragma once
// What is given at one moment comes in one window, however many reasons there are for it.
//
//   GiftBox gifts;
//   for (auto& prize : prizes) gifts.Add(prize.words, prize.awards);
//   co_await gifts.HandOver(title);   // nothing when it is empty
#include <string>

#include "engine/core/step.h"
#include "game/ui/rewards/award_dialog.h"

namespace game {

class GiftBox {
 public:
  void Add(const std::string& words, const AwardDialog::Awards& awards);   // the same words are said once
  engine::Task<> HandOver(std::string title) const;

 private:
  std::string words_;
  AwardDialog::Awards awards_;
};

}  // namespace game
