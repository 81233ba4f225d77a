#pragma once
// What the player has been given: a picture and a name for each thing, and footballers' profiles behind theirs.
//
//   AwardDialog::Open(title, message, awards, {this, [this] { GoOn(); }});
#include <string>
#include <vector>

#include "game/data/award_item.h"
#include "game/ui/dialogs/dialog.h"

namespace engine { class ScrollView; class Text; }

namespace game {

class AwardIcon;

class AwardPanel : public engine::Component {
 public:
  struct ITEM_PARAM : AwardItem {
    bool is_new_footballer = false;   // the club hasn't had him before
  };
  void SetParam(const ITEM_PARAM& award);
  void OnButtonClick();
  engine::Ref<AwardIcon> icon;
  engine::Ref<engine::Text> name_text, count;
  engine::Ref<engine::GameObject> eNewIcon, eIconPosition, eIconRare, eIconFlag;   // the last three are a footballer's
  void Describe(engine::Fields& fields) override;

 private:
  void ShowFootballer(const AwardItem& award);
};

class AwardDialog : public Dialog {
 public:
  enum class Result { Ok, Close, Kind };
  using Awards = std::vector<AwardPanel::ITEM_PARAM>;
  static AwardDialog& Open(const std::string& title, const std::string& message, const Awards& awards, Callback callback);
  void OnButtonClickOk();

  engine::Ref<engine::Text> eTitleText, eTextAward;
  engine::Ref<AwardPanel> ePanelTemplate;   // copied for each
  engine::Ref<engine::GameObject> eContentsPanel, frame;
  engine::Ref<engine::ScrollView> eScroll;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void Fill(const Awards& awards);
  void MakeRoomForWords();
};

}  // namespace game
