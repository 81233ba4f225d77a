#include "game/scenes/others/notification_time_dialog.h"

#include <algorithm>

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/platform/local_notifications.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"

namespace game {

using engine::Toggle;
using engine::ToggleGroup;
using Window = NotificationTimeDialog;

COMPONENT(NotificationTimeDialog, engine::Component, start_tab, end_tab, cell, hours, minutes, description, start_time,
          end_time, OnClickOk, OnClickClose)

// ---- times

// Hours and minutes have a text each, numbered one after the other.
static std::string Word(int number) {
  return Say(Utility::StringFormat("MSG_SETTING_B_TIME_{0:D2}", number));
}
static std::string HourWord(int hour) { return Word(hour + 8); }
static std::string MinuteWord(int minute) { return Word(minute / 5 + 32); }
std::string Window::Time::ToText() const {
  return Say("MSG_SETTING_T_TIME_45", HourWord(hour), MinuteWord(minute));
}

template <class List> static size_t IndexOf(const List& list, int value, size_t otherwise) {
  auto found = std::ranges::find(list, value);
  return found == list.end() ? otherwise : found - list.begin();
}
static size_t HourIndex(int hour) { return IndexOf(Window::HOUR_LIST, hour, 15); }
static size_t MinuteIndex(int minute) { return IndexOf(Window::MINUTE_LIST, minute, 0); }
static Window::Time Allowed(int hour, int minute) {
  return {Window::HOUR_LIST[HourIndex(hour)], Window::MINUTE_LIST[MinuteIndex(minute)]};
}
std::array<Window::Time, 2> Window::Saved() {
  auto& save = SaveDataManager::Data();
  return {Allowed(save.m_LocalNotificationStartHour, save.m_LocalNotificationStartMinute),
          Allowed(save.m_LocalNotificationEndHour, save.m_LocalNotificationEndMinute)};
}

// ---- the window

void Window::OnCreate() {
  AddCells(*hours, {HOUR_LIST.begin(), HOUR_LIST.end()}, &Time::hour);
  AddCells(*minutes, {MINUTE_LIST.begin(), MINUTE_LIST.end()}, &Time::minute);
  cell->object().SetActive(false);
  start_tab->changed.Add(this, [this](const engine::Argument& on) { if (on.number != 0) Turn(Side::Start); });
  end_tab->changed.Add(this, [this](const engine::Argument& on) { if (on.number != 0) Turn(Side::End); });
}
void Window::AddCells(ToggleGroup& group, const std::vector<int>& values, int Time::*part) {
  for (int value : values) {
    auto* toggle = cell->object().Clone(&group.object()).Get<Toggle>();
    toggle->object().GetBelow<engine::Text>()->SetText(part == &Time::hour ? HourWord(value) : MinuteWord(value));
    toggle->SetGroup(&group);
    toggle->changed.Add(this, [this, value, part](const engine::Argument& on) {
      if (on.number == 0 || !listens_) return;
      Sound::PlayDecideSE();
      times_[static_cast<int>(side_)].*part = value;
      ShowTimes();
    });
  }
}

void Window::Open(Side side) {
  Sound::PlayDecideSE();
  times_ = Saved();
  object().SetActive(true);
  BackButtonManager::Instance().AddList(&object(), false);
  (side == Side::Start ? start_tab : end_tab)->Set(true);
  Turn(side);
}
void Window::Turn(Side side) {
  side_ = side;
  description->SetText(Say(side == Side::Start ? "MSG_SETTING_T_TIME_04" : "MSG_SETTING_T_TIME_05"));
  const Time& time = times_[static_cast<int>(side)];
  listens_ = false;
  Mark(*hours, HourIndex(time.hour));
  Mark(*minutes, MinuteIndex(time.minute));
  listens_ = true;
  ShowTimes();
}
void Window::Mark(ToggleGroup& group, size_t index) { group.toggles().at(index)->Set(true); }
void Window::ShowTimes() {
  start_time->SetText(times_[0].ToText());
  end_time->SetText(times_[1].ToText());
}
void Window::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickClose(); });
}
void Window::OnDisable() { BackButtonManager::Instance().DeleteList(&object()); }

void Window::OnClickOk() {
  Sound::PlayDecideSE();
  if (times_ != Saved()) {
    auto& save = SaveDataManager::Data();
    save.m_LocalNotificationStartHour = times_[0].hour, save.m_LocalNotificationStartMinute = times_[0].minute;
    save.m_LocalNotificationEndHour = times_[1].hour, save.m_LocalNotificationEndMinute = times_[1].minute;
    SaveDataManager::Save();
    LocalPushNotificationManager::Instance().KeepToNewHours();
    on_saved();
  }
  object().SetActive(false);
}
void Window::OnClickClose() {
  Sound::PlayCancelSE();
  object().SetActive(false);
}

}  // namespace game
