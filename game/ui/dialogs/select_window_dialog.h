#pragma once
// Picks one entry of a list, as a language, a city or a home town, and confirms it with OK.
//
//   auto& dialog = static_cast<SelectWindowDialog&>(reported);
//   if (button == static_cast<int>(SelectWindowDialog::Result::Ok)) SetCity(dialog.GetToggleId());
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "game/ui/dialogs/dialog.h"
#include "game/ui/widgets/toggle_button.h"

namespace engine { class ScrollView; }

namespace game {

// One entry. The picked one can't be switched off by tapping it again.
class SelectToggle : public LabelToggle {
 public:
  using Callback = engine::Callback<void(int id, bool is_on)>;
  void Init(int id, const std::string& name, std::string text, bool is_on, Callback callback);
  void Change(bool is_on);
  void OnValueChange(bool is_on);
  int id() const { return m_id; }
  const std::string& GetText() const { return m_text; }
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  Callback m_callback;
  int m_id = -1;
  engine::Ref<engine::Toggle> m_toggle;
  std::string m_text;
};

class SelectWindowDialog : public Dialog {
 public:
  enum class Result { Ok, Close, Back, Kind };
  enum class ButtonType { SystemNotSet = -1, Ok, OkClose, Kind };
  enum class TitleType { Language, Nationality, City, Hometown, DeviceChangeSelect, Free, Num };
  struct DataParam {
    int id = 0;
    std::string name, text;      // the entry's label; the sentence shown while it is picked
    std::string language_code;   // none: it is no language
  };

  void SetButtonType(ButtonType type);
  void UpdateButtonType();   // shows its buttons anew
  void SetTitleType(TitleType type, const std::optional<std::string>& title,
                    const std::optional<std::string>& sub_title);
  void AddObjectParam(const DataParam& param, bool is_on);
  void AddObject(engine::GameObject* entry, const DataParam& param, bool is_on);   // one that the caller made
  void ShowSelected(int position);   // scrolls there; after all entries have been added

  int GetToggleId() const;   // 0: nothing is picked; OK can't be pressed then
  engine::GameObject* GetButton(Result button) const;

  void OnButtonClickOk();
  void OnButtonClickClose();
  void OnBackButton();       // reports Back and stays open
  void SetResult(int result);

  engine::Ref<engine::GameObject> eButtonOk, eButtonClose, eContentsPanel;
  engine::Ref<engine::Text> eButtonOkText, eTitleText, eLanguageText, eLanguageTitleText;
  engine::Ref<engine::ScrollView> eScroll;
  engine::Ref<SelectToggle> e_entry;   // copied for each entry
  void Describe(engine::Fields& fields) override;

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  enum class Status { None, In, Normal, Out };
  void SetToggleType(int id, bool is_on);
  void setLanguageText(const std::string& text, std::string language_code);
  void PressBack();
  void AllowOk();

  std::vector<engine::Ref<SelectToggle>> objectList;
  std::map<int, std::string> mLanguageCodes;
  ButtonType buttonType = ButtonType::SystemNotSet;
  TitleType mTitleType = TitleType::Num;
  Status state = Status::None;
  int mResult = 0;
};

}  // namespace game
