#pragma once
// Footballers and trips in the scouts' lists. Rows are used again while a list scrolls, so each is filled completely.
#include "game/models/gacha_history.h"
#include "game/scenes/scout/met_footballer.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine { class Image; class Text; }

namespace game {

class Portrait;

// Who he is: his face on his yarn's ground, name, position, country and level.
class ScoutFace : public engine::Component {
 public:
  void Show(MetFootballer footballer);   // none: an empty row
  void OnPress();                        // shows his profile

  engine::Ref<engine::Image> ground;
  engine::Ref<Portrait> face;
  engine::Ref<engine::GameObject> yarn, position, flag;
  engine::Ref<engine::Text> name_text, level_text;
  void Describe(engine::Fields& fields) override;

 private:
  MetFootballer footballer_;
};

struct Candidate {
  int footballer_id = 0;
  double share = 0;   // of all chances: 0 to 1
};
class CandidateFootballer : public engine::Component, public IRecyclableView<Candidate> {
 public:
  void Setup(const Candidate* candidate) override;
  engine::Ref<ScoutFace> who;
  engine::Ref<engine::Text> e_textRate;
  void Describe(engine::Fields& fields) override;
};

// Whom or what a trip has brought, where it led, what it cost, and when it was.
class HistoryLine : public engine::Component, public IRecyclableView<GachaHistory> {
 public:
  void Setup(const GachaHistory* line) override;
  engine::Ref<ScoutFace> who;
  engine::Ref<engine::GameObject> thing, picture;   // in place of a footballer; its RawImage
  engine::Ref<engine::Text> thing_name, e_scoutNameText, e_costNameText, e_dateText;
  engine::Ref<engine::Image> cost_icon;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowPrize(const GachaHistory& line);
  void ShowCost(const GachaHistory& line);
};

}  // namespace game
