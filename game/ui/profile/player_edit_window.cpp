#include "game/ui/profile/player_edit_window.h"

#include <charconv>

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/tables/ng_word_data_manager.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/platform/sound.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/kit/colors.h"
#include "game/ui/profile/footballer_views.h"
#include "game/ui/profile/growing.h"

namespace game {

COMPONENT(PlayerEditWindow, FootballerWindow, eTextNameText, eCannotChangeText, eTextDefaultFootballerName,
          eInputFieldFootballerName, eInputFieldUniformNumber, can_rename, number, numbers,
          InputFieldFootballerNameOnEndEdit, EndInputFieldUniformNumber, OnClickResetFootballerName,
          OnClickResetUniformNumber, OnClickNumber, OnClickOk)

PlayerEditWindow& PlayerEditWindow::Open(std::shared_ptr<Player> player, Callback callback) {
  auto& window = Make<PlayerEditWindow>("Profile/EditWindow");
  window.m_player = std::move(player);
  window.callback_ = std::move(callback);
  window.Show();
  return window;
}
void PlayerEditWindow::OnClickClose() {
  Leave();
  callback_(nullptr);
}

bool PlayerEditWindow::MayRename() const {
  auto row = PcFootballerDataManager::Get(m_player->m_PcFootballerID);
  return row && row->other_can_rename;
}
void PlayerEditWindow::Show() {
  NgWordDataManager::LoadIfEmpty();
  const bool may_rename = MayRename();
  can_rename->SetActive(may_rename);
  eTextNameText->object().SetActive(!may_rename);
  eCannotChangeText->object().SetActive(!may_rename);
  eTextNameText->SetText(Say("MSG_COMMON_T_PLAYERNAME", m_player->mName, m_player->mPlayingYear));
  eTextDefaultFootballerName->SetText(Say("MSG_PLAYEREDIT_T_PLAYERNAME_ORIGINAL", m_player->mName, m_player->mPlayingYear));
  const std::string& own = m_player->mUserFootballerName;
  eInputFieldFootballerName->SetText(own.empty() ? m_player->mName : own);
  eInputFieldFootballerName->filter = [](auto&, size_t, char32_t typed) { return typed > 0xffff ? 0 : typed; };
  MakeNumbers();
  SetNumber(m_player->mOtherUniformNumber >= 1 ? std::to_string(m_player->mOtherUniformNumber) : "");
}

// ---- numbers

std::bitset<PlayerEditWindow::kNumbers + 1> PlayerEditWindow::TakenNumbers() const {
  std::bitset<kNumbers + 1> taken;
  const TeamData* deck = TeamManager::GetInstance().mEditTeam.m_CurrentTeamData();
  if (!deck) return taken;
  std::vector<OwnedFootballerInfo> all{deck->goalKeeper};
  all.insert(all.end(), deck->fieldPlayers.begin(), deck->fieldPlayers.end());
  all.insert(all.end(), deck->subPlayers.begin(), deck->subPlayers.end());
  all.insert(all.end(), deck->reserves.begin(), deck->reserves.end());
  for (auto& key : all) {
    const bool is_other = key.userFootballerId && key != m_player->mOwnedFootballerInfo;
    auto footballer = is_other ? TeamManager::GetOwnedFootballer(key) : nullptr;
    const int worn = footballer ? footballer->other_uniform_number : 0;
    if (worn >= 1 && worn <= kNumbers) taken.set(worn);
  }
  return taken;
}
void PlayerEditWindow::MakeNumbers() {
  const auto taken = TakenNumbers();
  for (int i = 1; i <= kNumbers; ++i) {
    engine::GameObject& cell = number->Clone(numbers.Get());
    cell.name = std::to_string(i);
    auto* text = cell.GetBelow<engine::Text>();
    text->SetText(cell.name);
    if (taken[i]) text->SetColor(Hex(0xa6a2b2));
    cell.Get<engine::Button>()->SetInteractable(!taken[i]);
    cell.Get<engine::Button>()->click.Add(this, [this, i] { OnClickNumber(i); });
    cell.SetActive(true);
  }
}
void PlayerEditWindow::OnClickNumber(int chosen) {
  Sound::PlayDecideSE();
  SetNumber(std::to_string(chosen));
}
void PlayerEditWindow::SetNumber(const std::string& chosen) {
  eInputFieldUniformNumber->SetText(chosen);
  for (engine::GameObject* cell : numbers->Children()) {
    cell->Find("Chosen")->SetActive(cell->name == chosen);
    if (cell->name == chosen) numbers->GetAbove<engine::ScrollView>()->ScrollTo(*cell);
  }
}
void PlayerEditWindow::EndInputFieldUniformNumber() {
  const std::string typed = eInputFieldUniformNumber->text;
  int64_t wanted = 0;
  const auto read = std::from_chars(typed.data(), typed.data() + typed.size(), wanted);
  if (read.ptr == typed.data()) return SetNumber("");
  if (read.ec == std::errc::result_out_of_range) wanted = typed[0] == '-' ? 1 : kNumbers;
  SetNumber(std::to_string(std::clamp<int64_t>(wanted, 1, kNumbers)));
}
void PlayerEditWindow::OnClickResetUniformNumber() {
  Sound::PlayDecideSE();
  SetNumber("");
}

// ---- names

static bool Tell(const char* key) {
  if (!DialogManager::Instance().IsExistBaseDialog())
    DialogManager::Instance().CallAppliDialogBase(Say(key), BaseDialog::ButtonType::Ok);
  return false;
}
bool PlayerEditWindow::CheckName() {
  if (!MayRename()) return true;
  const std::string name = GameCommonManager::ConvertFootballerNameString(eInputFieldFootballerName->text);
  if (!NgWordDataManager::IsValid(name)) return Tell("MSG_COMMON_NGWORD");
  if (!GameCommonManager::IsStringWordCheck(name)) return Tell("MSG_COMMON_D_NGWORD_02");
  eInputFieldFootballerName->SetText(name);
  return true;
}
engine::Step<> PlayerEditWindow::ResetName() {
  Sound::PlayDecideSE();
  const std::string question = Say("MSG_PLAYEREDIT_D_PLAYERNAME_RESET_CHECK", m_player->mName, m_player->mPlayingYear);
  if (co_await Answer({.text = question, .buttons = BaseDialog::ButtonType::YesNoClose}) == BaseDialog::Result::Yes)
    eInputFieldFootballerName->SetText(m_player->mName);
}

engine::Step<> PlayerEditWindow::Save() {
  Sound::PlayDecideSE();
  EndInputFieldUniformNumber();
  if (!CheckName()) co_return;
  std::optional<std::string> name;   // none: as it was
  if (MayRename()) name = eInputFieldFootballerName->text == m_player->mName ? "" : eInputFieldFootballerName->text;
  const std::string& typed = eInputFieldUniformNumber->text;
  auto save = std::make_shared<MessageSaveUserFootballer>(m_player->mOwnedFootballerInfo.userFootballerId, name,
                                                          typed.empty() ? 0 : std::stoi(typed), std::nullopt);
  const auto refused = Network::StatusCode::INVALID_REQUEST_PARAMETER;   // the server may know more words than we do
  if (!co_await Ask(save, {refused})) {
    if (save->mStatusCode == refused) Tell("MSG_COMMON_NGWORD");
    co_return;
  }
  auto saved = save->mUserFootballers->find(m_player->mOwnedFootballerInfo);
  if (saved != save->mUserFootballers->end()) {
    TakeOver(*m_player, *saved->second);
    callback_(m_player.get());
  }
  OnClickClose();
}

}  // namespace game
