#pragma once
// From when until when notifications may come, in steps of five minutes. Nothing is kept before OK.
#include <array>

#include "engine/core/component.h"

namespace engine { class Text; class Toggle; class ToggleGroup; }

namespace game {

class NotificationTimeDialog : public engine::Component {
 public:
  static constexpr std::array<int, 24> HOUR_LIST{9,  10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20,
                                                 21, 22, 23, 0,  1,  2,  3,  4,  5,  6,  7,  8};
  static constexpr std::array<int, 12> MINUTE_LIST{0, 5, 10, 15, 20, 25, 30, 35, 40, 45, 50, 55};
  enum class Side { Start, End };
  struct Time {
    int hour = 0, minute = 0;
    bool operator==(const Time&) const = default;
    std::string ToText() const;   // "9:05", in the player's language
  };
  static std::array<Time, 2> Saved();   // by Side; a time that is in no list is midnight

  void Open(Side side);
  void OnClickOk();            // saves what has changed
  void OnClickClose();
  engine::Callback<void()> on_saved;

  engine::Ref<engine::Toggle> start_tab, end_tab, cell;   // cell: copied for each hour and minute
  engine::Ref<engine::ToggleGroup> hours, minutes;
  engine::Ref<engine::Text> description, start_time, end_time;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnDisable() override;
  void AddCells(engine::ToggleGroup& group, const std::vector<int>& values, int Time::*part);
  void Turn(Side side);
  void ShowTimes();
  void Mark(engine::ToggleGroup& group, size_t index);
  std::array<Time, 2> times_;
  Side side_ = Side::Start;
  bool listens_ = true;
};

}  // namespace game
