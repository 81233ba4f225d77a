#pragma once
// The bonus of the day: a window for each schedule, with a panel for each of its days. Today's stamp drops in, and then
// what it brings is shown thing by thing.
//
//   co_await LoginBonusManager::CreateWindowAsync(reply->Bonuses);   // until the last one is closed
#include <map>
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/step.h"
#include "game/data/tables/login_bonus_tables.h"
#include "game/net/bonus_requesters.h"

namespace engine { class Animator; class RawImage; class Text; }

namespace game {

class SwitcherBehaviour;

class LoginBonusManager : public engine::Component {
 public:
  using Type = JqxLoginBonusSchedule::ELoginBonusType;
  static engine::Task<> CreateWindowAsync(std::vector<LoginBonuses> bonuses);
  static bool IsOpen() { return static_cast<bool>(m_instance); }
  static void Close();   // all its windows
  static bool CanCreateWindow(const JqxLoginBonusSchedule* schedule);   // there is a window for its type

  void OnClickClose();
  engine::Ref<engine::GameObject> m_contentRoot;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void OnDisable() override;
  static inline engine::Ref<LoginBonusManager> m_instance;
  bool is_closed_ = false;
};

// The panel of a day.
class LoginPanel : public engine::Component {
 public:
  enum class PanelStatus { Yet, Now, Got, Done, Other };
  void Setup(const JqxLoginBonusPresent& present, const LoginBonuses* day);   // none: the server says nothing of it
  void OnStamp();                          // its stamp's animation calls these
  void OnEndStampAnimation();
  engine::Callback<void()> on_end_of_stamp;

  engine::Ref<engine::Text> m_dayText, m_itemText, m_stampText;   // stamp: its date, and before that what else the day brings
  engine::Ref<engine::RawImage> m_itemIcon;
  engine::Ref<SwitcherBehaviour> m_statusSwitcher;
  engine::Ref<engine::Animator> m_stampAnimator;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowThing(const JqxLoginBonusPresent& present);
  void Show(PanelStatus status);
  bool is_now_ = false;
};

class LoginBonusWindowUiPresenter : public engine::Component {
 public:
  void Initialize(const JqxLoginBonusSchedule& schedule, const std::vector<LoginBonuses>& days);
  void OnClickClose();                     // tells the manager above

  engine::Ref<engine::Text> e_title, e_schedule;
  engine::Ref<LoginPanel> e_flatPanel, e_pickupPanel;   // what each panel is a copy of
  engine::Ref<engine::GameObject> e_itemGetEffect;
  void Describe(engine::Fields& fields) override;

 private:
  LoginPanel* InstantiatePanel(const JqxLoginBonusSchedule& schedule, const JqxLoginBonusPresent& present);
  engine::Step<> StartGetItemDirection(int present_id);
  bool m_canStartEffect = true;
};

// One thing that was received, until it is tapped.
class ItemGetEffect : public engine::Component {
 public:
  void Setup(int item_id, const std::string& text);
  void OnClickClose() { is_closed = true; }
  bool is_closed = false;
  engine::Ref<engine::GameObject> e_icon;
  engine::Ref<engine::Text> e_text;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
