#include "game/ui/guidance/secretary_window.h"

#include <algorithm>

#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/platform/sound.h"
#include "game/session/session_state.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/dialogs/secretary_manager.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/rewards/kept_in_box.h"

namespace game {

COMPONENT(SecretaryWindow, Dialog, eTitleText, eSecretaryText, eSecretaryTextItem, eLayoutPanel, e_item, eButton, eDown, frame,
          OnButtonClick)

SecretaryWindow& SecretaryWindow::Open(const std::string& title, const std::string& message, ButtonType type,
                                       const Awards& awards, Dialog::Callback callback) {
  return DialogManager::Instance().Open<SecretaryWindow>(
      DialogCallType::SecretaryWindow, DialogCanvas::Secretary, "Guidance/SecretaryWindow", std::move(callback),
      [&](SecretaryWindow& window) {
        window.m_buttonType = type;
        window.SetAwardItemData(awards);
        window.SetTitle(title);
        window.SetMessage(KeptInBox::After(message, awards, SecretaryManager::CODE_NEW_PAGE));
        window.FitFrame();
        window.StartAnimation();
      });
}

// ---- her words

void SecretaryWindow::SetTitle(const std::string& title) { eTitleText->SetText(title); }
void SecretaryWindow::SetMessage(const std::string& message) {
  SessionState::m_CanTouchSecretaryWindow = true;
  m_messages.clear();
  for (size_t at = 0, end = 0; end != message.npos; at = end + SecretaryManager::CODE_NEW_PAGE.size()) {
    end = message.find(SecretaryManager::CODE_NEW_PAGE, at);
    m_messages.push_back(message.substr(at, end == message.npos ? end : end - at));
  }
  ShowPage(0);
}
void SecretaryWindow::FitFrame() {
  const float items = m_awardDataList.empty() ? 0 : eLayoutPanel->RectSize().y * eLayoutPanel->placement().scale.y;
  const float button = m_buttonType == ButtonType::OK ? eButton->RectSize().y : 0;
  frame->SetSize({frame->RectSize().x, 288 + items + button});
}
void SecretaryWindow::ShowPage(size_t page) {
  m_page = page;
  const bool has_items = !m_awardDataList.empty();
  eSecretaryText->SetText(has_items ? "" : m_messages[page]);
  eSecretaryTextItem->SetText(has_items ? m_messages[page] : "");
  eDown->SetActive(page + 1 < m_messages.size());
}

// ---- the things

void SecretaryWindow::SetAwardItemData(const Awards& awards) {
  static constexpr size_t kFew = 4;
  const float scale = awards.size() > kFew ? 1 : 1.3f;   // few have the room to be larger
  eLayoutPanel->SetScale({scale, scale, 1});
  m_awardDataList = awards;
  m_itemOffset = 0;
  LoadItems();
}
void SecretaryWindow::LoadItems() {
  StartAnimation();
  for (auto& shown : m_leagueAnimeDataList) if (shown) shown->Destroy();
  m_leagueAnimeDataList.clear();
  const size_t end = std::min(m_itemOffset + ITEM_DRAW_NUM, m_awardDataList.size());
  for (; m_itemOffset < end; ++m_itemOffset) {
    const AwardItem award = GameCommonManager::GetSubsutituteAwardItem(m_awardDataList[m_itemOffset]);
    engine::GameObject& item = e_item->Clone(eLayoutPanel.Get());
    item.GetBelow<AwardIcon>()->SetParam(award);
    m_leagueAnimeDataList.push_back(&item);
  }
}
void SecretaryWindow::StartAnimation() {
  m_state = State::WAIT;
  m_waitTime = ITEM_IN_WAIT;
  eButton->SetActive(false);
  for (auto& item : m_leagueAnimeDataList) item->SetActive(false);
}
void SecretaryWindow::ShowItems() {
  m_state = State::ITEM_IN;
  for (auto& item : m_leagueAnimeDataList) item->SetActive(true);   // its animation begins
  if (!m_leagueAnimeDataList.empty()) Sound::Play(Sound::SE::ID_003);
}
bool SecretaryWindow::HaveItemsArrived() const {
  return std::ranges::all_of(m_leagueAnimeDataList, [](auto& item) {
    auto* animator = item->template Get<engine::Animator>();
    return !animator || animator->finished();
  });
}
void SecretaryWindow::WaitForPress() {
  const bool has_button = m_buttonType == ButtonType::OK;
  m_state = has_button ? State::BUTTON_WAIT : State::TOUCH_WAIT;
  eButton->SetActive(has_button);
}

void SecretaryWindow::Hurry() {
  if (m_state == State::WAIT) ShowItems();
  for (auto& item : m_leagueAnimeDataList)
    if (auto* animator = item->Get<engine::Animator>()) animator->Advance(animator->length());
  WaitForPress();
}

void SecretaryWindow::OnLateFrame() {
  const bool is_coming = m_state == State::WAIT || m_state == State::ITEM_IN;
  if (is_coming && DialogManager::IsTouchBegan()) {
    Hurry();
  } else if (m_state == State::WAIT) {
    m_waitTime -= static_cast<float>(engine::Clock::unscaled_delta);
    if (m_waitTime <= 0) ShowItems();
  } else if (m_state == State::ITEM_IN) {
    if (HaveItemsArrived()) WaitForPress();
  } else if (m_state == State::TOUCH_WAIT && DialogManager::IsTouchBegan()) {
    OnButtonClick();
  } else {
    BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClick(); });
  }
}

void SecretaryWindow::OnButtonClick() {
  if (m_state != State::BUTTON_WAIT && m_state != State::TOUCH_WAIT) return;
  Sound::PlayDecideSE();
  if (m_page + 1 < m_messages.size()) return ShowPage(m_page + 1);
  if (m_itemOffset < m_awardDataList.size()) return LoadItems();
  if (m_callback) return m_callback();
  m_state = State::NONE;
  Finish(0);
}

}  // namespace game
