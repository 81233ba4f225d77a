#include "server/untold.h"

#include "server/progress.h"

namespace game::server {
namespace {

struct Untold {
  int last = 0;   // number of the latest
  std::vector<CupGift> untold;
  std::optional<FinishedGuildCupResult> week;   // of the guild
  std::vector<LeftMatch> matches;
  ClubGrowth growth;                            // in a match that doesn't count yet
  FIELDS(last, untold, engine::MayLack(week), engine::MayLack(matches), engine::MayLack(growth))

  static Untold Read(const Call& call) { return Load<Untold>(call, Progress::CupGifts, 0); }
  void Write(Call& call) const { Store(call, Progress::CupGifts, 0, *this); }
};

template <class T> void Add(std::vector<T>& all, T one, size_t most) {   // older phones never say that they have told of them
  all.push_back(std::move(one));
  if (all.size() > most) all.erase(all.begin());
}

}  // namespace

int KeepUntold(Call& call, const GetCampaignItem& gift) {
  Untold untold = Untold::Read(call);
  Add(untold.untold, {gift, ++untold.last}, 30);
  untold.Write(call);
  return untold.last;
}
void KeepUntold(Call& call, const FinishedGuildCupResult& week) {
  Untold untold = Untold::Read(call);
  untold.week = week;
  untold.Write(call);
}
void KeepUntold(Call& call, const ClubGrowth& growth) {
  Untold untold = Untold::Read(call);
  ClubGrowth& all = untold.growth;   // a league's may still be settled
  if (!all.level) all.level = growth.level;
  all.new_level = growth.new_level;
  all.squad.insert(all.squad.end(), growth.squad.begin(), growth.squad.end());   // who is there twice is told of once
  untold.Write(call);
}
void KeepUntold(Call& call, LeftMatch match) {
  Untold untold = Untold::Read(call);
  match.number = ++untold.last;
  match.growth = std::exchange(untold.growth, {});
  Add(untold.matches, std::move(match), 5);
  untold.Write(call);
}

std::vector<CupGift> UntoldGifts(const Call& call) { return Untold::Read(call).untold; }
std::optional<FinishedGuildCupResult> UntoldWeek(const Call& call) { return Untold::Read(call).week; }
std::vector<LeftMatch> UntoldMatches(const Call& call) { return Untold::Read(call).matches; }

void ForgetUntold(Call& call, const std::vector<int>& numbers) {
  Untold untold = Untold::Read(call);
  const auto is_told = [&](int number) { return std::ranges::count(numbers, number) > 0; };
  if (untold.week && is_told(-untold.week->guild_cup_schedule_id)) untold.week.reset();
  std::erase_if(untold.untold, [&](auto& gift) { return is_told(gift.number); });
  std::erase_if(untold.matches, [&](auto& match) { return is_told(match.number); });
  untold.Write(call);
}
void ForgetEndOfLeagueMatch(Call& call) {
  Untold untold = Untold::Read(call);
  if (untold.matches.empty()) return;
  for (LeftMatch& match : untold.matches) if (match.is_of_league) match.rival.clear();
  untold.Write(call);
}

}  // namespace game::server
