#include "game/ui/club/club_names.h"

#include "engine/ui/input_field.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/tables/language_data_manager.h"
#include "game/data/tables/ng_word_data_manager.h"
#include "game/net/user_requesters.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/kit/toasts.h"

namespace game {

COMPONENT(UserClubPresenter, engine::Component, e_clubName, e_shortClubName, InputClubNameOnEndEdit, InputChatNameOnEndEdit)

const char* WhyNoClubName(std::string name) {
  std::erase_if(name, [](char c) { return c == '\r' || c == '\n'; });
  NgWordDataManager::LoadIfEmpty();
  if (!NgWordDataManager::IsValid(name)) return "MSG_COMMON_NGWORD";
  return GameCommonManager::IsStringWordCheck(name) ? nullptr : "MSG_COMMON_D_NGWORD_02";
}

static void Tell(const char* key) {
  auto& dialogs = DialogManager::Instance();
  if (!dialogs.IsExistBaseDialog()) dialogs.CallAppliDialogBase(Say(key), BaseDialog::ButtonType::Ok);
}
static const UserData& Club() {
  static const UserData nobody;
  auto& club = GameStateManager::mUserData.mValue();
  return club ? *club : nobody;
}

void UserClubPresenter::OnStart() {
  e_clubName->filter = LanguageDataManager::Trim4ByteValidateInput;
  e_shortClubName->keyboard = engine::Keyboard::Email;
  Show();
}
static void ShowName(engine::InputField& field, const std::string& name) {
  if (!field.editing()) field.SetText(name);
}
void UserClubPresenter::Show() {
  ShowName(*e_clubName, Club().club_name);
  ShowName(*e_shortClubName, Club().short_club_name);
}

// What can't be stays as it was written, to be mended.
static bool IsNew(engine::InputField& field, const std::string& name, const std::string& held) {
  const char* refusal = name == held ? nullptr : WhyNoClubName(name);
  if (refusal) Tell(refusal);
  else field.SetText(name);
  return !refusal && name != held;
}
void UserClubPresenter::InputClubNameOnEndEdit() {
  const std::string name = GameCommonManager::ConvertClubNameString(e_clubName->text);
  if (IsNew(*e_clubName, name, Club().club_name)) Save({.clubName = name});
}
void UserClubPresenter::InputChatNameOnEndEdit() {
  const std::string name = GameCommonManager::ConvertChatNameString(e_shortClubName->text);
  if (IsNew(*e_shortClubName, name, Club().short_club_name)) Save({.shortClubName = name});
}

static bool TellOfWord(ResultCode code) {   // the server may know more of them than this device
  if (code == ResultCode::NgWord) Tell("MSG_COMMON_NGWORD");
  return code == ResultCode::NgWord;
}
engine::Step<> UserClubPresenter::Save(ClubChanges changes) {
  auto save = std::make_shared<SaveUserApiRequester>(changes);
  co_await Send<SaveUserApiRequester>(
      nullptr, save, {.onSuccessListener = [](auto&) {}, .onFailureListener = TellOfWord, .showConnection = true});
  Show();
  if (save->mIsSuccess) Toasts::Praise(Say("MSG_OTHERS_T_UPDATE_TEAM"));
}

}  // namespace game
