#pragma once
// In which place the club came in tournaments that are over. Their final tables say it: they are asked for one after the
// other while the list is already there, and then known.
//
//   places->Find(ids);                        // after each page
//   if (auto place = places->Of(schedule.id)) Show(*place);
#include <map>
#include <optional>
#include <vector>

#include "engine/core/step.h"
#include "engine/core/stream.h"

namespace game {

class PastPlaces : public engine::Component {
 public:
  void Find(const std::vector<int>& schedule_ids);
  std::optional<int> Of(int schedule_id) const;   // 0: it hasn't played; none: not known yet
  engine::Stream<int>& OnFound() { return found_; }
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> AskFor(std::vector<int> schedule_ids);
  std::map<int, int> places_;   // of one club: `user_`
  int user_ = 0;
  engine::Stream<int> found_;
};

}  // namespace game
