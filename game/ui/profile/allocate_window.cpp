#include "game/ui/profile/allocate_window.h"

#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/net/growth_requesters.h"
#include "game/platform/sound.h"
#include "game/render/avatar/portrait.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/footballers/player_facts.h"
#include "game/ui/help/help_window_manager.h"
#include "game/ui/kit/colors.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/profile/growing.h"
#include "game/ui/profile/parameters.h"
#include "game/ui/profile/position_advice.h"
#include "game/ui/profile/profile_panels.h"
#include "game/ui/widgets/long_press.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(AllocateParam, engine::Component, eLabelText, eBaseText, eBonusText, eCapText, gauge, eMinusBtn, ePlusBtn,
          can_take, can_add)
COMPONENT(AllocateWindow, FootballerWindow, face, eHeader, eLvText, eMentalText, eCaptaincyText, eTotalText,
          eAllocatePtText, rows, eResetAllocateButton, row, e_OkLockButton, eAutoAllocButton, eAdvice, OnClickDecideButton,
          OnClickAutoAllocation, OnClickResetAllocate, OnClickHelpButton)

// ---- a row

void AllocateParam::Show(const Allocation& points, int ability) {
  const int added = points.now[ability];
  const bool is_new = added != points.before[ability], is_full = added >= points.cap;
  eLabelText->SetText(PlayerInformationText::GetText(Allocation::LabelOf(ability)));
  eBaseText->SetText(Say("MSG_PLAYERLIST_T_STUTAS_01", points.base[ability]));
  eBonusText->SetText(added ? "+" + Say("MSG_PLAYERLIST_T_STUTAS_01_02", added) : "");
  eBonusText->SetColor(is_new ? Colors::kGo : Colors::kInk);
  eCapText->SetText(Say("MSG_PLAYERSTATUS_T_STATUS_CAP", added, points.cap));
  const bool warns = is_full && GameConstantDataManager::GetOrDefault("CAPS_MAX_COLOR", 0) > 0;
  eCapText->SetColor(warns ? Colors::kSentOff : is_new ? Colors::kGo : Colors::kQuiet);
  gauge->SetPoint(added, points.cap, true);
  can_take->SetActive(points.CanTake(ability));
  can_add->SetActive(points.CanAdd(ability));
}

// ---- the window

AllocateWindow& AllocateWindow::Open(std::shared_ptr<Player> player, bool automatically, CallBackEnd callback) {
  auto& window = Make<AllocateWindow>("Profile/AllocateWindow");
  window.m_player = std::move(player);
  window.m_callback = std::move(callback);
  window.Load();
  if (automatically) window.OnClickAutoAllocation();
  return window;
}
void AllocateWindow::OnClickClose() {
  Leave();
  m_callback(nullptr);
}
void AllocateWindow::OnClickHelpButton() { HelpWindowManager::Instance().Open(HelpWindowManager::HelpID::BONUS_POINTS); }

void AllocateWindow::Load() {
  owned_ = TeamManager::GetOwnedFootballer(*m_player);
  points_ = owned_ ? Allocation(*owned_) : Allocation();
  if (auto looks = FactsOf(*m_player).looks) face->Show(*looks);
  eHeader->SetPlayerParams(*m_player);
  eAdvice->Init(m_player);
  const std::string level = Say("MSG_PLAYERSTATUS_T_LEVEL_NUM", m_player->mCurrentLevel, m_player->mMaxLevel);
  eLvText->SetText(Say("MSG_GACHADETAIL_T_07", level));
  eMentalText->SetText(Say("MSG_PLAYERLIST_T_STUTAS_13", m_player->mMental));
  eCaptaincyText->SetText(Say("MSG_PLAYERLIST_T_STUTAS_21", m_player->mCaptaincy));
  eResetAllocateButton->SetActive(GameConstantDataManager::GetOrDefault("STATUS_RESET_ENABLED", 0) == 1);
  eResetAllocateButton->Get<UiButton>()->Refuse(owned_ && owned_->IsAssignPoints() ? "" : "MSG_PROFILE_T_NOTHING_TO_TAKE_BACK");
  if (rows_.empty()) MakeRows();
  ShowPoints();
}
void AllocateWindow::MakeRows() {
  for (int ability : points_.abilities()) {
    auto* made = row->object().Clone(rows.Get()).Get<AllocateParam>();
    made->object().name = "Ability" + std::to_string(ability);
    made->object().SetActive(true);
    made->ePlusBtn->onLongPress.Add(this, [this, made, ability] { Press(*made, ability, true); });
    made->eMinusBtn->onLongPress.Add(this, [this, made, ability] { Press(*made, ability, false); });
    rows_.push_back(made);
  }
}
void AllocateWindow::ShowPoints() {
  for (size_t i = 0; i < rows_.size(); ++i) rows_[i]->Show(points_, points_.abilities()[i]);
  eTotalText->SetText(Say("MSG_PLAYERLIST_T_PARAM_NUM", points_.Total()));
  eAllocatePtText->SetText(Say("MSG_PLAYERLIST_T_POINT_NUM", points_.free));
  eAllocatePtText->SetColor(points_.free > 0 ? Colors::kInk : Colors::kQuiet);
  eAutoAllocButton->Refuse(points_.CanAddAny() ? "" : points_.free > 0 ? "MSG_PROFILE_T_POINTS_FULL" : "MSG_PROFILE_T_NO_POINTS");
  e_OkLockButton->Refuse(points_.IsChanged() ? "" : "MSG_PROFILE_T_NOTHING_CHANGED");
}
void AllocateWindow::Press(AllocateParam& row, int ability, bool up) {
  if (!(up ? points_.CanAdd(ability) : points_.CanTake(ability))) {
    (up ? row.ePlusBtn : row.eMinusBtn)->EndPress();   // it says so once, however long it is held
    const char* why = !up ? "MSG_PROFILE_T_ONLY_NEW_POINTS" : points_.free > 0 ? "MSG_PROFILE_T_POINTS_FULL" : "MSG_PROFILE_T_NO_POINTS";
    return Toasts::Say(Say(why));
  }
  up ? Sound::PlayDecideSE() : Sound::PlayCancelSE();
  up ? points_.Add(ability) : points_.Take(ability);
  ShowPoints();
}
void AllocateWindow::OnClickAutoAllocation() {
  if (!owned_ || !points_.ShareOut(*owned_)) return;
  Sound::PlayDecideSE();
  ShowPoints();
}

// ---- what the server keeps

static Question Asking(std::string text, BaseDialog::ButtonType buttons = BaseDialog::ButtonType::YesNoClose) {
  return {.text = std::move(text), .buttons = buttons};
}

engine::Step<> AllocateWindow::Save() {
  if (DialogManager::Instance().IsExistDialogAll()) co_return;
  Sound::PlayDecideSE();
  if (co_await Answer(Asking(Say("MSG_PLAYERLIST_D_STATUS_01"))) != BaseDialog::Result::Yes) co_return;
  auto assign = std::make_shared<AssignBonusPointsApiRequester>(m_player->mOwnedFootballerInfo, points_.now, points_.before);
  Send(this, assign, {.onSuccessListener = [this](auto& sent) { Keep(*sent.m_UserFootballer); },
                      .onFailureListener = [this](ResultCode code) { return TellGone(code); },
                      .showConnection = true});
}
bool AllocateWindow::TellGone(ResultCode code) {
  if (code != ResultCode::UserNotOwnedFootballer) return false;
  DialogManager::Instance().CallAppliDialogGrpcError(
      Say("MSG_ALLOCATE_D_NOT_OWNED_FOOTBALLER"), BaseDialog::ButtonType::Ok,
      {this, [this] { OnClickClose(); }}, static_cast<int>(code));
  return true;
}
void AllocateWindow::Keep(const OwnedFootballerData& saved) {
  TakeOver(*m_player, saved);
  m_callback(m_player.get());
  Load();
}

engine::Step<> AllocateWindow::TakeBack() {
  Sound::PlayDecideSE();
  const auto held = GameStateManager::GetHaveCategoryItemStack(ItemCategoryId::FOOTBALLER_STATUS_RESET);
  if (held.empty()) {
    co_await Answer(Asking(Say("MSG_PLAYERLIST_D_NOT_ENOUGTH_RESET_ITEM"), BaseDialog::ButtonType::Ok));
    co_return;
  }
  const int count = held[0].cnt;
  const std::string question = Say("MSG_PLAYERLIST_D_STATUS_RESET", count, count - 1);
  if (co_await Answer(Asking(question)) != BaseDialog::Result::Yes) co_return;
  auto reset = std::make_shared<UseItemResetStatusApiRequester>(m_player->mOwnedFootballerInfo);
  if (!co_await Ask(reset, true) || !reset->TargetFootballer) co_return;
  Keep(*reset->TargetFootballer);
  co_await Answer(Asking(Say("MSG_PLAYERLIST_D_RESETED"), BaseDialog::ButtonType::Ok));
}

}  // namespace game
