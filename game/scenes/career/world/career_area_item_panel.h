#pragma once
// An area or a league in career's list. Its details grow below it: see career_detail_panel.h.
//
//   panel.Show(entry, {.is_entered = true});
//   panel.on_press = {this, [this](CareerAreaItemPanel& panel, CareerAreaItemPanel::Button button) { ... }};
#include "engine/core/callback.h"
#include "engine/motion/tween.h"
#include "game/app/career/career_records.h"

namespace engine { class Text; }

namespace game {

class CareerDetailPanel;

class CareerAreaItemPanel : public engine::Component {
 public:
  enum class Button { SELECT, DETAIL, RETIRE, RANK, DISABLE };   // RANK: how the club stands there; DISABLE: the padlock
  engine::Callback<void(CareerAreaItemPanel&, Button)> on_press;
  struct State {
    bool is_entered = false, is_new = false, is_only = false;   // the last: there is nothing else to choose
  };
  void Show(AreaParam entry, State state);
  void TapHere(bool on);
  const AreaParam& ContentArea() const { return entry_; }

  static constexpr double EXPAND_DURATION = 0.4;
  engine::Tween OpenDetail(engine::Callback<void()> on_step);    // which is called each time that it has grown
  engine::Tween CloseDetail(engine::Callback<void()> on_step);
  bool IsOpen() const { return is_open_; }

  void OnClickSelectButton() { on_press(*this, Button::SELECT); }
  void OnClickDetailButton() { on_press(*this, Button::DETAIL); }
  void OnClickRetireButton() { on_press(*this, Button::RETIRE); }
  void OnClickRankButton() { on_press(*this, Button::RANK); }
  void OnClickButtonDisable() { on_press(*this, Button::DISABLE); }

  engine::Ref<engine::GameObject> body, icon, stars, formation_check, field_effect, new_mark, finger, detail_anchor;
  engine::Ref<engine::GameObject> choose, choose_open, locked, retire, facts;
  std::vector<engine::Ref<engine::GameObject>> won;
  engine::Ref<engine::Text> name_text, formation_name, detail_label, how_it_opens;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowFormation();
  void ShowButtons();
  void Grow(float share);
  engine::Tween GrowTo(float share, engine::Callback<void()> on_step);
  AreaParam entry_;
  State state_;
  engine::Ref<CareerDetailPanel> detail_;   // as long as something of it can be seen
  engine::Tween growth_;
  float grown_ = 0, closed_height_ = 0, detail_height_ = 0;
  bool is_open_ = false;
};

}  // namespace game
