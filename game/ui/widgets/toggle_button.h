#pragma once
// What sits beside a Toggle on its object: tells its changes with an id, colours its label, fills entries of lists.
#include <string>

#include "engine/core/callback.h"
#include "engine/ui/touch.h"
#include "game/ui/widgets/data_object.h"

namespace engine { class Text; class Toggle; }

namespace game {

// The toggle's label in the colour of its state. Changes by code want an UpdateView.
class LabelToggle : public engine::Component {
 public:
  static constexpr engine::Color TOGGLE_TEXT_COLOR_WHITE{1, 1, 1, 1};
  static constexpr engine::Color TOGGLE_TEXT_COLOR_BLUE{0, 49 / 255.f, 85 / 255.f, 1};
  static constexpr engine::Color TOGGLE_TEXT_COLOR_BLUE_GRAY{158 / 255.f, 173 / 255.f, 207 / 255.f, 1};

  bool IsOn() const;
  void UpdateView();
  void OnSetActive(bool on) { object().SetActive(on); }
  void Onclick();   // for toggles without a ToggleButton: also the sound of being switched on

  engine::Ref<engine::Text> view;
  std::string textId;
  bool useTextId = false;
  bool isEditToggleColor = false;   // the colours given here hold, not the usual ones
  engine::Color m_offColor, m_onColor;
  bool e_isListToggle = false;      // on a light ground
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

class ToggleButton : public engine::Component, public engine::ClickHandler {
 public:
  using ValueChangeCallBack = engine::Callback<void(int id, bool isOn)>;
  virtual void Init(int id, bool isOn, ValueChangeCallBack callback);
  void Change(bool isOn);
  void OnValueChange(bool isOn);

  void OnClick(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnCreate() override;
  int m_id = -1;
  engine::Ref<engine::Toggle> m_toggle;
  engine::Ref<LabelToggle> m_labeltoggle;

 private:
  ValueChangeCallBack m_callback;
  bool m_setOnEvent = false;
};

// An entry of a list of filters or orders. Its template has a child "Label", and may have "Nationality", a flag with a
// "Text" below it.
class ListButton : public ToggleButton {
 public:
  using ToggleButton::Init;
  // `isTextId`: the label is a text's key. Without a nationality (-1) the plain label is shown.
  virtual void Init(int id, const std::string& label, bool isTextId, bool isOn, bool useChildren,
                    ValueChangeCallBack callback, int nationalityId);
  int ID() const { return m_id; }
  const std::string& Label() const { return m_label; }
  engine::Toggle* GetToggle() const;
  void Exit() {}
  DataObject FilterElement;   // what it stands for, for the window that made it
  void Describe(engine::Fields& fields) override;

 private:
  void ShowLabel(engine::GameObject* shown_in, bool isTextId);
  std::string m_label;
};

}  // namespace game
