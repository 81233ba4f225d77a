#include "game/ui/menu/menu_header.h"

#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/app/short_words.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/save/utility.h"
#include "game/session/game_state_manager.h"
#include "game/session/match_points.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/kit/scarf_title.h"
#include "game/ui/menu/club_level.h"
#include "game/ui/menu/compulsory_notices_telop_manager.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using engine::Ref;

COMPONENT(MenuHeader, engine::Component, e_headerParts, at_home, elsewhere, home_button, e_TeamEmblemImage,
          e_GameGageOver, coin_sign, e_ClubNameText, e_LvText, e_GameText, e_GameNextText, e_MoneyText, e_TicketsText, e_TokenText,
          e_LvGageFront, e_GameGageFront, title, return_button, coin_button, chat_button, emblem_button, e_LvTouchArea, e_GameTouchArea,
          e_SmallWindowClubLv, notices, e_CompulsoryNoticesHideObjectTop, beside_line_up, OpenSmallWindow)

static void SetShown(const Ref<engine::GameObject>& part, bool on) {
  if (part) part->SetActive(on);
}

// ---- parts

void MenuHeader::ShowHeaderParts(MENU_TYPE type) {
  auto& shown = PartsOf(type);
  for (int i = 0; i < static_cast<int>(e_headerParts.size()); ++i) {
    bool on = std::ranges::find(shown, static_cast<HEADER_PARTS>(i)) != shown.end();
    SetShown(e_headerParts[i], on);
  }
  for (auto& part : at_home) SetShown(part, type == MENU_TYPE::TOP);
  for (auto& part : elsewhere) SetShown(part, type != MENU_TYPE::TOP && type != MENU_TYPE::HIDE);
  SetShown(home_button, type != MENU_TYPE::TOP && std::ranges::count(shown, HEADER_PARTS::STATUS) > 0);
  if (!notices) return;
  notices->object().SetPosition({0, type == MENU_TYPE::TOP ? -88.f : -80.f, 0});   // the bar is higher at home
  bool has_notices = std::ranges::find(shown, HEADER_PARTS::COMPULSORY_NOTICES) != shown.end();
  has_notices ? notices->ReStart() : notices->Exit();
}

void MenuHeader::SetEnable(const Ref<UiButton>& button, bool enable, bool dark) {
  if (!button) return;
  button->SetInteractable(enable);
  if (auto* group = button->Get<engine::Group>()) group->SetAlpha(dark && !enable ? 0.4f : 1);
}
void MenuHeader::SetHeaderCoinButtonEnable(bool enable, bool dark) {
  SetEnable(coin_button, enable, dark);
  SetShown(coin_sign, enable);
}
void MenuHeader::SetHeaderCoinChatButtonEnable(bool enable, bool dark) {
  SetHeaderCoinButtonEnable(enable, dark);
  SetHeaderChatButtonEnable(enable, dark);
}
void MenuHeader::SetMatchCostButtonEnable(bool enable) {
  if (e_GameTouchArea) e_GameTouchArea->SetInteractable(enable);
}
void MenuHeader::SetHeaderGaugeEnable(bool enable) {
  if (e_LvTouchArea) e_LvTouchArea->SetInteractable(enable);
  SetMatchCostButtonEnable(enable);
}

// ---- words

void MenuHeader::UpdateSceneName(const std::string& text_key) { UpdateSceneNameDirect(Say(text_key)); }
void MenuHeader::UpdateSceneNameDirect(const std::string& name) {
  if (title) title->Show(name);
}
void MenuHeader::SetNoticesTelopMessage(const std::string& notice) {
  if (notices) notices->SetNoticesTelopMessage(notice, e_CompulsoryNoticesHideObjectTop.Get());
}
void MenuHeader::OpenSmallWindow() {
  if (e_SmallWindowClubLv) e_SmallWindowClubLv->OpenView();
}
void MenuHeader::CloseSmallWindow() {
  if (e_SmallWindowClubLv) e_SmallWindowClubLv->CloseView();
}

// In the line-up, the words blink over the pitch, and leave it to be read how strong the side is.
void MenuHeader::PlaceNotices() {
  const bool is_line_up = SceneChanger::Instance().GetNowScene() == SceneName::FORMATION;
  notices->SetBlinks(is_line_up);
  engine::GameObject& strip = notices->object();
  const engine::GameObject& safe = *home_button->parent()->parent();
  const float notch = (strip.parent()->RectSize().x - safe.RectSize().x) / 2 - safe.placement().position.x;
  const float beside = is_line_up ? beside_line_up + notch : 0;
  strip.SetSize({-beside, strip.placement().size.y});
  strip.SetPosition({-beside / 2, strip.placement().position.y, 0});
}

// ---- the club

void MenuHeader::UpdateUserParam() { m_isUpdateParam = true; }
void MenuHeader::UpdateHeader() {
  if (notices) {
    PlaceNotices();
    notices->Update();
  }
  m_subUpdateTime -= engine::Clock::unscaled_delta;
  if (m_subUpdateTime <= 0) {
    m_subUpdateTime = UPDATE_TIME;
    UpdateMatchPoints();
  }
  if (std::exchange(m_isUpdateParam, false)) ShowClub();
}

void MenuHeader::ShowClub() {
  auto& club = GameStateManager::mUserData.mValue();
  if (!club) return;
  e_ClubNameText->SetText(club->club_name);
  e_LvText->SetText(Say("MSG_CARD_T_LEVEL", club->level));
  auto level = ClubLevelDataManager::Get(club->level);
  e_LvGageFront->SetPoint(club->level_supporter_cnt, level ? level->supporter_cnt : 0);
  ShowMoney();
  ShowEmblem(club->emblem_item_id.value_or(0));
}
// What has changed says so by itself.
static void ShowAmount(engine::Text& text, const std::string& amount) {
  if (text.text == amount) return;
  text.SetText(amount);
  text.object().SetScale({1.3f, 1.3f, 1});
  engine::ScaleTo(text.object(), {1, 1, 1}, {.seconds = 0.35, .ease = engine::Ease::OutCubic});
}
void MenuHeader::ShowMoney() {
  auto most = [](const char* name) { return GameConstantDataManager::Get(name)->intValue; };
  auto& club = *GameStateManager::mUserData.mValue();
  ShowAmount(*e_MoneyText, Say("MSG_HEADER_T_009", ShortAmount(std::min(club.game_point, most("MAX_GAME_POINT")))));
  ShowAmount(*e_TicketsText, Say("MSG_HEADER_T_011", std::min(club.total_ticket_number, most("MAX_TOTAL_TICKET_NUM"))));
  ShowAmount(*e_TokenText, Utility::GetGoalTokenStr(club.goal_token));
}
void MenuHeader::ShowEmblem(int item) {
  if (!e_TeamEmblemImage || std::exchange(m_headerLoadedEmblem, item) == item) return;
  GameCommonManager::SetEmblemItemImage(e_TeamEmblemImage.Get(), item);
}

// "+1 in 4:05", while one is missing.
static void ShowNextPoint(engine::Text& text, int seconds) {
  text.object().SetActive(seconds > 0);
  if (seconds > 0) text.SetText(Say("MSG_HEADER_T_NEXT_POINT", seconds / 60, seconds % 60));
}
void MenuHeader::UpdateMatchPoints() {
  auto& club = GameStateManager::mUserData.mValue();
  if (!club) return;
  MatchPoints::CountOn();
  ShowNextPoint(*e_GameNextText, club->seconds_to_recover_match_point);
  int have = club->match_point + club->match_point_over_flow, most = club->match_point_max();
  SetShown(e_GameGageOver, have > most);
  if (e_GameGageFront) e_GameGageFront->SetPoint(have, most);
  size_t digits = std::max(GameConstantDataManager::Get("MAX_USER_COST_DIGITS")->intValue, 1);
  auto shown = [&](int points) { return std::to_string(points).substr(0, digits); };
  e_GameText->SetText(Say(have > most ? "MSG_HEADER_T_007_OVER" : "MSG_HEADER_T_007", shown(have), shown(most)));
  ShowAmount(*e_TokenText, Utility::GetGoalTokenStr(club->goal_token));
}

}  // namespace game
