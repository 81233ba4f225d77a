#pragma once
// Windows that list texts to choose from. They stay in their screen and are opened again and again; while open they
// stand on the back-key stack, where the back key is their cross.
//
//   window->OpenWindow();
//   window->SetTitle(ChoiceWindow::TitleType::CLUB_NICKNAME);
//   window->Add(names);
//   if (const auto index = co_await window->Chosen()) Take(*index);
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/step.h"

namespace engine { class ScrollView; class Text; class Toggle; }

namespace game {

// What both kinds share: title, list and life.
class ChoiceWindowBase : public engine::Component {
 public:
  void SetSubTitle(const std::string& text);
  void Add(const std::string& text) { AddEntry(text), UpdateScrollArea(); }
  void Add(const std::vector<std::string>& texts);
  engine::Task<std::optional<int>> Chosen();   // once it has closed; none when it was cancelled
  bool IsEnd() const { return !object().active_self(); }
  bool IsCancel() const { return m_isCancel; }
  int GetSelectedIndex() const { return m_selectedIndex; }
  virtual void OnClickCloseBtn() {}

  engine::Ref<engine::GameObject> e_ObjChoicePanel;   // copied for each entry
  engine::Ref<engine::GameObject> e_ObjScrollArea;    // lays them out, and is as high as they need
  engine::Ref<engine::ScrollView> e_ScrollRect;
  engine::Ref<engine::Text> e_TextTitle, e_TextSubTitle;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override;
  void Open();
  void ShowTitle(std::string_view key);
  void ClearList();
  void CloseList();   // without its entries, and off the back-key stack
  void Hide() { object().SetActive(false); }
  void UpdateScrollArea();   // after a change of entries; shows the first ones
  virtual void InitEntry(engine::GameObject& entry, int index, const std::string& text) {}

  bool m_isCancel = false;
  int m_selectedIndex = 0;
  std::vector<engine::Ref<engine::GameObject>> entries_;

 private:
  void AddEntry(const std::string& text);
};

class ChoiceWindow;
class ChoicePanel : public engine::Component {
 public:
  void SetWindow(ChoiceWindow* window, int index) { m_window = window, m_index = index; }
  void SetName(const std::string& text);
  void OnClick();
  engine::Ref<engine::Text> e_TextName;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Ref<ChoiceWindow> m_window;
  int m_index = 0;
};

// One tap chooses and closes.
class ChoiceWindow : public ChoiceWindowBase {
 public:
  enum class TitleType { CLUB_NICKNAME, CLUB_PHRASE, WEB_CONTACT, NUM };
  void OpenWindow() { Open(); }
  void SetTitle(TitleType type);
  virtual void Select(int index);
  void Close();   // without a choice, and not as cancelled
  void OnClickCloseBtn() override;
  void Describe(engine::Fields& fields) override;

 private:
  void InitEntry(engine::GameObject& entry, int index, const std::string& text) override;
};

// The same with callbacks; it may stay open after a choice.
class CustomChoiceWindow : public ChoiceWindow {
 public:
  void SetForceCloseEnabled(bool on) { m_flagForceClose = on; }
  void SetSelectIndexCallback(engine::Callback<void(int)> callback) { m_selectIndexCallback = std::move(callback); }
  void SetCloseCallback(engine::Callback<void()> callback) { m_closeCallback = std::move(callback); }
  void ForceClose();
  void Select(int index) override;
  void OnSelect(int index);
  void Describe(engine::Fields& fields) override;

 private:
  bool m_flagForceClose = true;
  engine::Callback<void(int)> m_selectIndexCallback;
  engine::Callback<void()> m_closeCallback;
};

class ChoiceOkWindow;
class ChoiceOkPanel : public engine::Component {
 public:
  void SetWindow(ChoiceOkWindow* window, int index) { m_window = window, m_index = index; }
  void SetName(const std::string& text);
  void OnToggleValueChanged(bool on);
  engine::Ref<engine::Text> e_TextName;
  engine::Ref<engine::Toggle> e_Toggle;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Ref<ChoiceOkWindow> m_window;
  int m_index = 0;
};

// A tap marks an entry; OK confirms it.
class ChoiceOkWindow : public ChoiceWindowBase {
 public:
  enum class ButtonType { OK, CLOSE, NUM };
  enum class TitleType {
    NATIONALITY, SEARCH_CATEGORY, COUTRY, CITY, HOMETOWN, SORT_CATEGORY, LAST_PLAY_TIME, CLUB_LEVEL, LANGUAGE, STANCE,
    SNS_DISPLAY, REFINE, NUM
  };
  using CloseCallback = engine::Callback<void(ButtonType, int index)>;
  void OpenWindow(CloseCallback callback);   // the first entry counts as chosen, but isn't marked: see Select
  void SetTitle(TitleType type);
  void SetInfoText(const std::string& text);
  void SnsAdd(const std::vector<std::string>& texts);   // in place of those that are there
  void Select(int index, bool playSound);
  void SetScrollPosition();                  // to the marked entry
  void OnClickOkBtn();
  void OnClickCloseBtn() override;

  engine::Ref<engine::Text> e_TextInfo;
  void Describe(engine::Fields& fields) override;

 private:
  void InitEntry(engine::GameObject& entry, int index, const std::string& text) override;
  void CloseWindow(ButtonType button);
  CloseCallback m_closeCallback;
};

}  // namespace game
