#pragma once
// What the cup screen is put together from: a cup in the list, a round on the way to the final, a club in the table, the
// prizes for some places, and the button that does whatever comes next.
//
//   FillList<CupCell>(*cups, offers, [](CupCell& cell, const CupOffer& cup) { cell.Show(cup, false); });
#include <string>
#include <vector>

#include "engine/core/object.h"

namespace engine { class Image; class Text; }

namespace game {

class AwardIcon;
struct AwardItem;
struct CupOffer;
struct CupRanking;
struct CupRound;
struct GuildCupMember;

// The first child stays hidden: a copy of it for each of them.
template <class Part, class List, class F> void FillList(engine::GameObject& list, const List& all, F show) {
  const auto old = list.Children();
  for (size_t i = 1; i < old.size(); ++i) if (old[i]->Get<Part>()) old[i]->DestroyNow();
  for (auto& each : all) {
    engine::GameObject& copy = old.front()->Clone(&list);
    copy.SetActive(true);
    show(*copy.Get<Part>(), each);
  }
}

class CupCell : public engine::Component {
 public:
  void Show(const CupOffer& cup, bool is_chosen);
  void OnClick();                                    // chooses it

  engine::Ref<engine::Text> name, when;
  engine::Ref<engine::Image> trophy;
  engine::Ref<engine::GameObject> ring;
  void Describe(engine::Fields& fields) override;
};

class CupStepView : public engine::Component {
 public:
  enum class State { Done, Present, ToCome };
  void Show(const CupRound& round, State state);

  std::vector<engine::Ref<engine::GameObject>> marks;       // one is shown, by State
  std::vector<engine::Ref<engine::Text>> numbers;
  engine::Ref<engine::Text> name, days;
  engine::Ref<engine::GameObject> way, way_gone;     // that leads to it; the first has none
  void Describe(engine::Fields& fields) override;
};

class CupTableRow : public engine::Component {
 public:
  struct Line {
    int place = 0, emblem = 0;     // place 0: none yet
    std::string name, goals, points;
    bool is_own = false;
    static Line Of(const CupRanking& club);
    static Line Of(const GuildCupMember& member);   // his best match, and all his points
  };
  void Show(const Line& club);

  engine::Ref<engine::GameObject> place, emblem, own;
  engine::Ref<engine::Text> number, name, goals, points;
  void Describe(engine::Fields& fields) override;
};

class CupPrizeRow : public engine::Component {
 public:
  void Show(const std::string& text, const std::vector<AwardItem>& items);   // without items: a heading

  engine::Ref<engine::Text> heading, places;
  std::vector<engine::Ref<AwardIcon>> icons;
  void Describe(engine::Fields& fields) override;
};

class CupNextButton : public engine::Component {
 public:
  void Show(const CupOffer& cup);   // pressed in vain, it says why

  engine::Ref<engine::Text> text, cost_text;
  engine::Ref<engine::GameObject> cost;
  engine::Ref<engine::Image> cost_icon;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
