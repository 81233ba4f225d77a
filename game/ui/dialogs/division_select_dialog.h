#pragma once
// The divisions in which this device may have a club, each with that club; the player chooses where to play.
//
//   DivisionSelectDialog::Open([](Dialog&, int button) { ... DivisionSelectDialog::Result ... });
#include <string>

#include "game/ui/dialogs/dialog.h"

namespace engine { class Text; }

namespace game {

class DivisionSelectDialog;
class ScrollViewControl;
struct DivisionUser;
struct MessageGetUserList;
struct MessageSaveUserActiveDivision;

class DivisionSelectPanel : public engine::Component {
 public:
  struct DivisionPanelParam {   // -1: none
    int mFlagId = -1, mEmblemId = -1;
    std::string mTeamName;
    int mClubLevel = -1, mDivisionId = 0;
    std::string mLastPlayTime;
  };
  void SetParam(DivisionSelectDialog* dialog, const DivisionPanelParam& param);
  void SetButtonActive(bool active);
  void OnButtonClick();

  engine::Ref<engine::GameObject> eImageFlag, eImageEmblem, eDivision, eBaseText, eChangeBtn;
  engine::Ref<engine::Text> eTextTeamName, eTextClubLV, eTextDiv, eTextLastTime, eTextLastTimeNumber;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Ref<DivisionSelectDialog> mDivisionSelectDialog;
  int mDivisionId = 0;
};

class DivisionSelectDialog : public Dialog {
 public:
  static DivisionSelectDialog& Open(Callback callback);
  enum class Result { CLOSE, OK, Kind };

  void OnButtonClickSelect(int division_id);   // asks first
  void OnButtonClickClose();
  void SetResult(Result result) { Finish(static_cast<int>(result)); }

  engine::Ref<DivisionSelectPanel> e_panel;   // copied for each division
  engine::Ref<ScrollViewControl> list;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnStart() override;
  void OnDestroy() override;

 private:
  void Show(const MessageGetUserList& sent);
  void Save(int division_id);
  bool TellMissingOwner(int status);
  bool m_isLoad = false;   // the items were read for this dialog only
};

}  // namespace game
