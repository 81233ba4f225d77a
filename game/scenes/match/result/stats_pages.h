#pragma once
// The parts of the window with a match's numbers: a line that compares both sides, and a page of marks.
#include "engine/core/object.h"
#include "game/scenes/match/result/match_stats.h"

namespace engine { class Text; }

namespace game {

class ExGauge;

class StatsLine : public engine::Component {
 public:
  void Show(int ours, int theirs);                     // of what there is in all
  std::string ours_format, theirs_format;              // texts' keys, which take the number
  engine::Ref<engine::Text> ours_text, theirs_text;
  engine::Ref<ExGauge> ours_gauge, theirs_gauge;
  void Describe(engine::Fields& fields) override;
};

class RatingsPage : public engine::Component {
 public:
  void Show(const MatchStats::Side& side);
  engine::Ref<engine::GameObject> flag, bench_title;
  engine::Ref<engine::Text> name_text;
  engine::Ref<engine::GameObject> row;                 // copied for each: Position, Name, Point
  std::vector<engine::Ref<engine::GameObject>> eleven; // columns, which fill one after the other
  engine::Ref<engine::GameObject> bench, panel;
  void Describe(engine::Fields& fields) override;

 private:
  void Add(engine::GameObject& column, const MatchStats::Footballer& footballer);
};

}  // namespace game
