#include "game/scenes/registration/registration_form.h"

#include <algorithm>

#include <unicode/coll.h>

#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/app/alpha_animation.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/language_data_manager.h"
#include "game/data/tables/ng_word_data_manager.h"
#include "game/data/tables/small_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/net/account_requesters.h"
#include "game/net/tutorial_event_data.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/save/utility.h"
#include "game/session/game_state_manager.h"
#include "game/ui/club/club_names.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

COMPONENT(InputTap, engine::Component, tapped)
COMPONENT(RegistrationForm, engine::Component, eInputNationalityText, eInputCityText, eInputHomeTownText,
          eNationalityButton, eCityButton, eHometownButton, eInputClubNameText, eInputChatNameText, eClubNameLength,
          eYesBtn, eClubNameDefault, eChatNameDefault, eMaskObj, eDialogObj, eDialogCountryOfCitizenshipText, eDialogCityText,
          eDialogHomeTownText, eDialogClubNameText, eDialogChatNameText, eAnime, OnButtonClickCountry,
          OnButtonClickCity, OnButtonClickHometown, OnInputTextClubNameEnd, OnInputTextChatNameEnd,
          ShowClubNameLength, DeleteClubNameDefault, DeleteChatNameDefault, OnButtonClickOk, OnButtonYes, OnButtonNo)

void InputTap::OnClick(engine::Touch&) {
  if (Get<engine::InputField>()->Usable()) tapped.Fire();
}

template <class Manager> static std::string NameOf(int id) {
  auto row = Manager::Get(id);
  return row ? row->name : "";
}

// ---- the tables

template <class Manager> static void ReadTable(bool& is_read) {
  if (Manager::IsSetup()) return;
  Manager::Instance().Load(-1);
  is_read = true;
}
template <class Manager> static void LetGo(bool& is_read) {
  if (std::exchange(is_read, false)) Manager::Instance().Reset();
}
void RegistrationForm::ReleaseData() {
  LetGo<NationalityDataManager>(mIsNationalityLoad);
  LetGo<AreaDataManager>(mIsAreaLoad);
  LetGo<HometownDataManager>(mIsHometownLoad);
  LetGo<NgWordDataManager>(mIsNgWordLoad);
}

// ---- the start

static int MostOfClubName() { return 2 * GameConstantDataManager::Get("LENGTH_CLUB_NAME")->intValue; }
// A full name takes no more letters, wherever they would go.
static char32_t TakeForClubName(const std::string& text, size_t at, char32_t typed) {
  const int width = typed < 0x80 ? 1 : 2;
  if (Utility::GetCharCount(text) + width > MostOfClubName()) return 0;
  return LanguageDataManager::Trim4ByteValidateInput(text, at, typed);
}

void RegistrationForm::OnStart() {
  ReadTable<NationalityDataManager>(mIsNationalityLoad);
  ReadTable<AreaDataManager>(mIsAreaLoad);
  ReadTable<HometownDataManager>(mIsHometownLoad);
  ReadTable<NgWordDataManager>(mIsNgWordLoad);

  mNationalityId = std::max(1, SaveDataManager::Data().nationality_id);
  if (NationalityDataManager::Get(mNationalityId)) SetNationality(mNationalityId);
  for (auto& mask : eMaskObj) mask->SetActive(true);
  eYesBtn->SetActive(false);
  eDialogObj->SetActive(false);
  eCityButton->SetInteractable(true);
  eHometownButton->SetInteractable(false);
  eInputClubNameText->SetInteractable(false);
  eInputChatNameText->SetInteractable(false);
  eInputClubNameText->filter = TakeForClubName;
  eInputChatNameText->keyboard = engine::Keyboard::Email;
  if (!TextDataManager::IsSetup()) return;
  eClubNameDefault = Say(eClubNameDefault);
  eChatNameDefault = Say(eChatNameDefault);
}

void RegistrationForm::OnFrame() {
  if (eDialogObj->active_self())
    BackButtonManager::Instance().BackButtonProc(eDialogObj.Get(), [this] { OnButtonNo(); });
}
bool RegistrationForm::IsBackKey() { return BackButtonManager::Instance().IsBackKey(eDialogObj.Get()); }

// ---- where the club is from

// As the present language sorts them.
template <class Row> static void SortByName(std::vector<MasterRow<Row>>& rows) {
  UErrorCode error = U_ZERO_ERROR;
  const std::string language = LanguageDataManager::PresentCode();
  const std::unique_ptr<icu::Collator> order(icu::Collator::createInstance(icu::Locale(language.c_str()), error));
  if (U_FAILURE(error)) return;
  std::ranges::stable_sort(rows, [&](auto& a, auto& b) {
    UErrorCode failed = U_ZERO_ERROR;
    return order->compareUTF8(a->name, b->name, failed) == UCOL_LESS;
  });
}

namespace {
struct Picker {
  const char *name_key, *text_key;
  SelectWindowDialog::TitleType title;
};
}
template <class Row>
static void Pick(std::vector<MasterRow<Row>> rows, int chosen, const Picker& picker,
                 engine::Callback<void(int id)> then) {
  SortByName(rows);
  const auto at = std::ranges::find(rows, chosen, [](auto& row) { return row->id; });
  std::vector<SelectWindowDialog::DataParam> entries;
  for (auto& row : rows)
    entries.push_back({row->id, Say(picker.name_key, row->name), Say(picker.text_key)});
  DialogManager::Instance().CallSelectDialog(
      entries, at == rows.end() ? 0 : at - rows.begin(), picker.title, SelectWindowDialog::ButtonType::OkClose,
      {engine::kAlways, [then](Dialog& dialog, int button) {
        if (button == static_cast<int>(SelectWindowDialog::Result::Ok))
          then(static_cast<SelectWindowDialog&>(dialog).GetToggleId());
      }});
}

void RegistrationForm::OnButtonClickCountry() {
  if (mIsEnd) return;
  Pick(NationalityDataManager::MakeRegistrationList(), mNationalityId,
       {"MSG_DIVSELECT_T_04", "MSG_COMMON_T_COUNTRYGUIDE2", SelectWindowDialog::TitleType::Nationality},
       {this, [this](int id) { SetNationality(id); }});
}
void RegistrationForm::OnButtonClickCity() {
  if (mIsEnd) return;
  Pick(AreaDataManager::MakeList(mNationalityId == 0 ? 1 : mNationalityId), mAreaId,
       {"MSG_DIVSELECT_T_04", "MSG_DIVSELECT_T_02", SelectWindowDialog::TitleType::City},
       {this, [this](int id) { SetCity(id); }});
}
void RegistrationForm::OnButtonClickHometown() {
  if (mIsEnd || mAreaId == -1) return;
  Pick(HometownDataManager::MakeList(mAreaId), mHometownId,
       {"MSG_DIVSELECT_T_08", "MSG_DIVSELECT_T_06", SelectWindowDialog::TitleType::Hometown},
       {this, [this](int id) { SetHometown(id); }});
}

void RegistrationForm::SetNationality(int id) {
  if (id != mNationalityId) {
    eInputCityText->SetText(Say("MSG_REGISTRATION_T_CITY"));
    mAreaId = -1;
    ForgetHometown();
    eMaskObj[0]->SetActive(true);
  }
  eCityButton->SetInteractable(true);
  mNationalityId = id;
  eInputNationalityText->SetText(Say("MSG_REGISTRATION_T_NATIONALITY_ABOUT", NameOf<NationalityDataManager>(id)));
}
void RegistrationForm::SetCity(int id) {
  if (id != mAreaId) ForgetHometown();
  eHometownButton->SetInteractable(true);
  mAreaId = id;
  eInputCityText->SetText(Say("MSG_REGISTRATION_T_CITY_ABOUT", NameOf<AreaDataManager>(id)));
  if (mState == State::InputCity) mState = State::InputHometown;
  eMaskObj[0]->SetActive(false);
}
void RegistrationForm::ForgetHometown() {
  eInputHomeTownText->SetText(Say("MSG_REGISTRATION_T_HOMETOWN"));
  mHometownId = -1;
}
void RegistrationForm::SetHometown(int id) {
  mHometownId = id;
  eInputClubNameText->SetInteractable(true);
  if (HometownDataManager::Get(id))
    eInputHomeTownText->SetText(Say("MSG_REGISTRATION_T_HOMETOWN_ABOUT", NameOf<HometownDataManager>(id)));
  if (mState == State::InputHometown) OpenNames();
}
void RegistrationForm::OpenNames() {
  mState = State::ButtonWait;
  eMaskObj[1]->SetActive(false);
  eMaskObj[2]->SetActive(false);
  eYesBtn->SetActive(true);
  OnInputTextClubNameEnd();
  OnInputTextChatNameEnd();
  eInputChatNameText->SetInteractable(true);
}

// ---- its names

using Convert = std::string(std::string_view);
static void TakeName(engine::InputField& field, const std::string& otherwise, Convert* convert, std::string& name) {
  name = convert(field.text.empty() ? otherwise : field.text);
  field.SetText(name);
}
void RegistrationForm::OnInputTextClubNameEnd() {
  if (!mIsEnd) TakeName(*eInputClubNameText, eClubNameDefault, GameCommonManager::ConvertClubNameString, mClubName);
}
void RegistrationForm::ShowClubNameLength() {
  const int length = Utility::GetCharCount(eInputClubNameText->text);
  eClubNameLength->SetText(
      Say("MSG_REGISTRATION_T_CLUBNAME_LENGTH", length, MostOfClubName()));
}
void RegistrationForm::OnInputTextChatNameEnd() {
  if (!mIsEnd) TakeName(*eInputChatNameText, eChatNameDefault, GameCommonManager::ConvertChatNameString, mChatName);
}

static void DropDefault(engine::InputField& field, const std::string& usual, std::string& name) {
  if (field.text != usual) return;
  name.clear();
  field.SetText("");
}
void RegistrationForm::DeleteClubNameDefault() { DropDefault(*eInputClubNameText, eClubNameDefault, mClubName); }
void RegistrationForm::DeleteChatNameDefault() { DropDefault(*eInputChatNameText, eChatNameDefault, mChatName); }

// ---- a last look

bool RegistrationForm::IsInputCheck() const {
  return mNationalityId > 0 && mAreaId > 0 && mHometownId > 0 && !mClubName.empty() && !mChatName.empty();
}

const char* RegistrationForm::WhyNot() const {
  if (!IsInputCheck()) return "MSG_USERSETTINGS_D_ERROR";
  const char* refusal = WhyNoClubName(mClubName);
  return refusal ? refusal : WhyNoClubName(mChatName);
}

static void Tell(const char* key) {
  DialogManager::Instance().CallAppliDialogBase(Say(key), BaseDialog::ButtonType::Ok);
}
void RegistrationForm::OnButtonClickOk() {
  if (mIsEnd) return;
  Sound::PlayDecideSE();
  if (const char* key = WhyNot()) Tell(key);
  else DialogDraw();
}

void RegistrationForm::SetInteractable(bool on) {
  eCityButton->SetInteractable(on);
  eHometownButton->SetInteractable(on);
  eInputClubNameText->SetInteractable(on);
  eInputChatNameText->SetInteractable(on);
}
void RegistrationForm::DialogDraw() {
  SetInteractable(false);
  eDialogObj->SetActive(true);
  BackButtonManager::Instance().AddList(eDialogObj.Get(), false);
  const int nationality = mNationalityId == 0 ? 1 : mNationalityId;
  eDialogCountryOfCitizenshipText->SetText(
      Say("MSG_REGISTRATION_T_NATIONALITY_ABOUT", NameOf<NationalityDataManager>(nationality)));
  eDialogCityText->SetText(Say("MSG_REGISTRATION_T_CITY_ABOUT", NameOf<AreaDataManager>(mAreaId)));
  if (HometownDataManager::Get(mHometownId))
    eDialogHomeTownText->SetText(Say("MSG_REGISTRATION_T_HOMETOWN_ABOUT", NameOf<HometownDataManager>(mHometownId)));
  eDialogClubNameText->SetText(Say("MSG_REGISTRATION_T_CLUBNAME_ABOUT", mClubName));
  eDialogChatNameText->SetText(Say("MSG_REGISTRATION_T_CHATNAME_ABOUT", mChatName));
}
void RegistrationForm::CloseDialog() {
  BackButtonManager::Instance().DeleteList(eDialogObj.Get());
  eDialogObj->SetActive(false);
}

void RegistrationForm::OnButtonNo() {
  Sound::PlayCancelSE();
  CloseDialog();
  SetInteractable(true);
}
void RegistrationForm::OnButtonYes() {
  mIsEnd = true;
  Sound::PlayDecideSE();
  CloseDialog();
  SetInteractable(false);
  SignUp();
}

// ---- the foundation

// Any failure but that of a name is told by the call itself, whose way on leads to the title.
void RegistrationForm::SignUp() {
  mDemoUserData = UserData{
      .club_name = mClubName,
      .short_club_name = mChatName,
      .nationality_id = mNationalityId,
      .hometown_id = mHometownId,
      .v260_tutorial_status =
          EventFlagExtensions::ToID(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_SIGN_UP)};
  SaveData& save = SaveDataManager::Data();
  save.m_HometownId = mHometownId;
  save.nationality_id = mNationalityId;
  SaveDataManager::Save();
  Send<SignUpApiRequester>(this, std::make_shared<SignUpApiRequester>(*mDemoUserData),
                           {.onSuccessListener = [this](SignUpApiRequester& founded) { HearOfClub(founded); },
                            .onFailureListener = [this](ResultCode why) { return TellRefusedName(why); },
                            .showConnection = true});
}
// The server may know more words than this device.
bool RegistrationForm::TellRefusedName(ResultCode why) {
  if (why != ResultCode::NgWord) return false;
  mIsEnd = false;
  SetInteractable(true);
  Tell("MSG_COMMON_NGWORD");
  return true;
}
void RegistrationForm::HearOfClub(const SignUpApiRequester& founded) {
  SaveData& save = SaveDataManager::Data();
  save.first_boot_saved = true;
  if (founded.m_UserData) save.division_id = founded.m_UserData->division_id;
  SaveDataManager::Save();
  if (GameStateManager::mTitleScene) {
    GameStateManager::m_startGameData = {.mUserData = founded.m_UserData,
                                         .mUserBadges = founded.mUserBadges.value_or(UserBadges{}),
                                         .mTeamDataList = founded.mUserTeams,
                                         .mOwnedFootballers = founded.mUserFootballers,
                                         .mFormations = founded.mUserFormations};
    GameStateManager::InitializeUserDataOnSignUp(GameStateManager::m_startGameData);
  }
  eAnime->SetOnAnimationFinishCalback({this, [this] { is_signed_up_ = true; }});
  eAnime->Get<engine::Animator>()->Play(ANIME_BACK);
}

}  // namespace game
