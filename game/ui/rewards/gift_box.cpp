#include "game/ui/rewards/gift_box.h"

#include "game/ui/dialogs/closed.h"

namespace game {

void GiftBox::Add(const std::string& words, const AwardDialog::Awards& awards) {
  if (awards.empty()) return;
  if (words_.find(words) == words_.npos) words_ += (words_.empty() ? "" : " ") + words;
  awards_.insert(awards_.end(), awards.begin(), awards.end());
}
engine::Task<> GiftBox::HandOver(std::string title) const {
  if (awards_.empty()) co_return;
  AwardDialog::Open(title, words_, awards_, {});
  co_await Closed(DialogCallType::Award);
}

}  // namespace game
