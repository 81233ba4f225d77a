#pragma once
// An area or a league in career's list: pressing it chooses it. The one that the club is in has two more buttons.
#include <functional>

#include "engine/core/object.h"
#include "game/app/career/career_records.h"

namespace engine { class Text; }

namespace game {

class CareerEntry : public engine::Component {
 public:
  std::function<void(const AreaParam&)> on_choose, on_look, on_leave;   // on_look: how the club stands there
  void Show(AreaParam entry, bool is_under_way);
  void TapHere(bool on);
  const AreaParam& entry() const { return entry_; }

  void OnChoose() { on_choose(AreaParam(entry_)); }   // copies: the list may go meanwhile
  void OnLook() { on_look(AreaParam(entry_)); }
  void OnLeave() { on_leave(AreaParam(entry_)); }

  engine::Ref<engine::GameObject> icon, under_way, finger;
  std::vector<engine::Ref<engine::GameObject>> stars;   // those that are won
  engine::Ref<engine::Text> name_text;
  void Describe(engine::Fields& fields) override;

 private:
  AreaParam entry_;
};

}  // namespace game
