#pragma once
// The choice window for the titles that a club owns, each with its picture.
#include "game/data/manager_base.h"
#include "game/ui/dialogs/choice_window.h"

namespace game {

class NickNamePanel;
struct NickNameData;

class ChoiceNickNamePanel : public ChoicePanel {
 public:
  void SetNickName(const MasterRow<NickNameData>& title);
  engine::Ref<NickNamePanel> e_NickNamePanel;
  void Describe(engine::Fields& fields) override;
};

class ChoiceNickNameWindow : public ChoiceWindow {
 public:
  void Add(int nickname);
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
