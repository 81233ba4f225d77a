#pragma once
// The form by which a club is founded: country, city and home town, each from a list, then the club's name and its
// short one. One opens the next. After a look at all five together, the club is signed up.
#include <array>
#include <optional>
#include <string>

#include "engine/core/component.h"
#include "engine/ui/touch.h"
#include "game/models/user_data.h"
#include "game/net/result_code.h"

namespace engine { class Button; class InputField; class Text; }

namespace game {

class AnimationControler;
class SignUpApiRequester;

class RegistrationForm : public engine::Component {
 public:
  static constexpr const char* ANIME_BACK = "AWrittenOath_Out";
  bool IsSignedUp() const { return is_signed_up_; }   // and the form has gone

  // What the form's controls call.
  void OnButtonClickCountry();
  void OnButtonClickCity();
  void OnButtonClickHometown();
  void OnInputTextClubNameEnd();
  void OnInputTextChatNameEnd();
  void ShowClubNameLength();
  void DeleteClubNameDefault();     // a name that nobody has chosen goes when it is tapped
  void DeleteChatNameDefault();
  void OnButtonClickOk();
  void OnButtonYes();
  void OnButtonNo();

  bool IsInputCheck() const;        // all five are there
  bool IsBackKey();
  void ReleaseData();               // the tables that were read only for the form

  engine::Ref<engine::Text> eInputNationalityText, eInputCityText, eInputHomeTownText;
  engine::Ref<engine::Button> eNationalityButton, eCityButton, eHometownButton;
  engine::Ref<engine::InputField> eInputClubNameText, eInputChatNameText;
  engine::Ref<engine::Text> eClubNameLength;                  // how much of the room for it is taken
  engine::Ref<engine::GameObject> eYesBtn;
  std::string eClubNameDefault, eChatNameDefault;             // text keys; their texts once the form is shown
  std::array<engine::Ref<engine::GameObject>, 3> eMaskObj;    // over the home town and both names
  engine::Ref<engine::GameObject> eDialogObj;
  engine::Ref<engine::Text> eDialogCountryOfCitizenshipText, eDialogCityText, eDialogHomeTownText, eDialogClubNameText,
      eDialogChatNameText;
  engine::Ref<AnimationControler> eAnime;
  void Describe(engine::Fields& fields) override;

 private:
  enum class State { InputCity, InputHometown, InputClub, InputChatName, ButtonWait };
  void OnStart() override;
  void OnFrame() override;
  void OnDestroy() override { ReleaseData(); }

  void SetNationality(int id);
  void SetCity(int id);
  void SetHometown(int id);
  void ForgetHometown();
  void OpenNames();
  void SetInteractable(bool on);
  const char* WhyNot() const;       // the club can't be founded so; none when it can
  void DialogDraw();
  void CloseDialog();
  void SignUp();
  bool TellRefusedName(ResultCode why);
  void HearOfClub(const SignUpApiRequester& founded);

  State mState = State::InputCity;
  int mNationalityId = -1, mAreaId = -1, mHometownId = -1;   // -1: none
  std::string mClubName, mChatName;
  bool mIsNationalityLoad = false, mIsAreaLoad = false, mIsHometownLoad = false, mIsNgWordLoad = false;
  bool mIsEnd = false, is_signed_up_ = false;
  std::optional<UserData> mDemoUserData;
};

// Hears of a finger on the field that it stands beside.
class InputTap : public engine::Component, public engine::ClickHandler {
 public:
  engine::Event tapped;
  void OnClick(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
