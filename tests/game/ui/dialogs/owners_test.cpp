// Whoever asks may be gone before the answer comes: a screen that was left, a window that was closed.
#include "game/save/settings_of_screens.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/footballers/sort_manager.h"
#include "game/ui/guidance/assistant_words.h"
#include "game/ui/menu/menu_common.h"
#include "tests/game/ui/dialogs/stage.h"

namespace game {

class PasserBy : public engine::Component {
 public:
  static inline int heard = 0;
  void Hear() { words_.push_back(std::string(40, 'x')), ++heard; }   // in memory of its own, which is gone with it
  engine::Callback<void()> Ear() { return {this, [this] { Hear(); }}; }
  engine::Task<> Ask() {
    co_await Answer({.text = "Sure?"});
    Hear();
  }
  void Describe(engine::Fields&) override;

 private:
  std::vector<std::string> words_;
};
COMPONENT(PasserBy, engine::Component)

struct Keeper {
  const char* name;
  void (*ask)(PasserBy&);
  const char* button;   // none: the back key
  friend void PrintTo(const Keeper& keeper, std::ostream* to) { *to << keeper.name; }
};
static DialogManager& Dialogs() { return DialogManager::Instance(); }
static MenuCommon& Frame() {   // as a screen gets it
  MenuCommon::Instance().StartMenu();
  return MenuCommon::Instance();
}
static const std::vector<SelectWindowDialog::DataParam> kSides{{1, "Left", "", ""}, {2, "Right", "", ""}};
static const Keeper kKeepers[] = {
    {"message", [](PasserBy& by) { Dialogs().CallAppliDialogBase("Sure?", BaseDialog::ButtonType::Ok, by.Ear()); }, "Ok"},
    {"message_left", [](PasserBy& by) { Dialogs().CallAppliDialogBase("Sure?", BaseDialog::ButtonType::Ok, by.Ear()); }, nullptr},
    {"error", [](PasserBy& by) { Dialogs().CallAppliDialogError("Rain", BaseDialog::ButtonType::Ok, by.Ear(), 0); }, "Ok"},
    {"warning", [](PasserBy& by) { Dialogs().CallWarningDialog("Rain", by.Ear()); }, nullptr},
    {"assistant", [](PasserBy& by) { AssistantSays("Mrs Penhale", "", by.Ear()); }, nullptr},
    {"choice", [](PasserBy& by) {
       Dialogs().CallSelectDialog(kSides, 0, SelectWindowDialog::TitleType::Free, SelectWindowDialog::ButtonType::OkClose, by.Ear());
     }, "SelectWindowDialog/Frame/Close"},
    {"sorting", [](PasserBy& by) { PlayerSort::SortManager::Open({}, by.Ear()); }, nullptr},
    {"answer", [](PasserBy& by) { by.Ask(); }, "Ok"},
    {"way_back", [](PasserBy& by) { Frame().SetOnButtonClickReturnCallback(by.Ear()); }, "Header/Safe/Title"},
    {"rules", [](PasserBy& by) { Frame().SetOnButtonClickInfoCallback(by.Ear()); }, "Info"},
};

struct KeptCallbacks : DialogTest, testing::WithParamInterface<Keeper> {
  int HeardBy(PasserBy& asker, bool stays) {
    PasserBy::heard = 0;
    GetParam().ask(asker);
    player->RunSeconds(0.5);
    if (!stays) asker.object().Destroy();
    player->Run(2);
    GetParam().button ? player->Tap(GetParam().button) : player->Back();
    player->RunSeconds(0.5);
    EXPECT_FALSE(Manager().IsExistDialogAll());
    EXPECT_FALSE(Manager().IsModal());
    return PasserBy::heard;
  }
};

TEST_P(KeptCallbacks, AreDroppedWithTheirOwner) {
  EXPECT_EQ(HeardBy(engine::GameObject::Make("Stays").Add<PasserBy>(), true), 1);
  EXPECT_EQ(HeardBy(engine::GameObject::Make("Goes").Add<PasserBy>(), false), 0);
}
INSTANTIATE_TEST_SUITE_P(Keepers, KeptCallbacks, testing::ValuesIn(kKeepers),
                         [](auto& keeper) { return std::string(keeper.param.name); });

}  // namespace game
