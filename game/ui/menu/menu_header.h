#pragma once
// The bar above a screen: who plays and what he has, or the screen's name and the way back; chat, and notices that run
// along below. MenuCommon is its owner.
#include <string>

#include "engine/core/component.h"
#include "game/ui/menu/menu_define.h"

namespace engine { class Image; class Text; }

namespace game {

class CompulsoryNoticesTelopManager;
class ExGauge;
class ScarfTitle;
class SmallWindowClubLv;
class UiButton;

class MenuHeader : public engine::Component, public MenuDefine {
 public:
  void UpdateSceneName(const std::string& text_key);
  void UpdateSceneNameDirect(const std::string& title);
  void SetNoticesTelopMessage(const std::string& notice);   // runs along until another one, or none, is set
  void CloseSmallWindow();                                  // that tells of the club's level
  void OpenSmallWindow();
  void UpdateUserParam();          // on the next frame: the club's name, emblem, level and money

  // ---- what can be pressed. `dark` also greys what is disabled.
  void SetBackButtonEnable(bool enable, bool dark) { SetEnable(return_button, enable, dark); }
  void SetHeaderChatButtonEnable(bool enable, bool dark) { SetEnable(chat_button, enable, dark); }
  void SetEmblemButtonEnable(bool enable, bool dark) { SetEnable(emblem_button, enable, dark); }
  void SetHeaderCoinButtonEnable(bool enable, bool dark);   // its plus sign goes with it
  void SetHeaderCoinChatButtonEnable(bool enable, bool dark);
  void SetMatchCostButtonEnable(bool enable);
  void SetHeaderGaugeEnable(bool enable);                   // the level and the match points

  std::vector<engine::Ref<engine::GameObject>> e_headerParts;   // by HEADER_PARTS
  std::vector<engine::Ref<engine::GameObject>> at_home, elsewhere;   // what only the home screen has, or all others
  engine::Ref<engine::GameObject> home_button;              // not while a match is on
  engine::Ref<engine::GameObject> e_TeamEmblemImage, e_GameGageOver, coin_sign;
  engine::Ref<engine::Text> e_ClubNameText, e_LvText, e_GameText, e_GameNextText, e_MoneyText, e_TicketsText, e_TokenText;
  engine::Ref<ExGauge> e_LvGageFront, e_GameGageFront;
  engine::Ref<ScarfTitle> title;
  engine::Ref<UiButton> return_button, coin_button, chat_button, emblem_button, e_LvTouchArea, e_GameTouchArea;
  engine::Ref<SmallWindowClubLv> e_SmallWindowClubLv;
  engine::Ref<CompulsoryNoticesTelopManager> notices;
  engine::Ref<engine::GameObject> e_CompulsoryNoticesHideObjectTop;
  float beside_line_up = 0;                 // units on the right, where the line-up says how strong the side is
  void Describe(engine::Fields& fields) override;

 protected:
  static constexpr float UPDATE_TIME = 1;   // seconds between looks at the match points
  void ShowHeaderParts(MENU_TYPE type);
  void UpdateHeader();                      // once a frame, while nothing moves
  void UpdateMatchPoints();

 private:
  static void SetEnable(const engine::Ref<UiButton>& button, bool enable, bool dark);
  void ShowClub();
  void ShowMoney();
  void PlaceNotices();
  void ShowEmblem(int item);
  float m_subUpdateTime = 0;
  bool m_isUpdateParam = true;
  int m_headerLoadedEmblem = -1;
};

}  // namespace game
