// How the dialogs of features are filled in, with stand-ins for those that have rules.
#include "engine/ui/text.h"
#include "tests/game/ui/dialogs/stage.h"

namespace game {

struct GrownRow {
  std::string name;
  bool mIsSingle = false;
};
struct GrowthDialog : Dialog {
  // Two names, so that the clone's name in the result tells which template the factory chose.
  static constexpr const char *RESOURCE = "Common/GUI/MessageDialog", *SINGLE_RESOURCE = "Common/GUI/ErrorDialog";
  enum class ButtonType { Ok };
  void SetButtonType(ButtonType) {}
  void SetTitle(const std::string& title) { told += title + ":"; }
  void PlayJingle() { told += " jingle"; }
  void AddParam(const GrownRow& row) { told += " " + row.name; }
  std::string told, mTitleText;
  engine::Ref<engine::GameObject> otherLevelupCountObj;
  engine::Ref<engine::Text> otherLevelupPlayerCount;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override {
    otherLevelupCountObj = &object().AddChild("Others");
    otherLevelupPlayerCount = &otherLevelupCountObj->Add<engine::Text>();
    // Hidden from the start, so the line about the others turns up in the result only if the
    // factory switches it on.
    otherLevelupCountObj->SetActive(false);
  }
};
COMPONENT(GrowthDialog, Dialog)

struct Factories : DialogTest {
  // What the dialog was told, and what it says of the others.
  std::string Show(const std::vector<GrownRow>* rows) {
    engine::SetContentFolder(content.path());
    for (const char* path : {GrowthDialog::RESOURCE, GrowthDialog::SINGLE_RESOURCE})
      EXPECT_FALSE(engine::WriteFile(content.path() + "/templates/" + path + ".xml",
                                     "<Object name='" + std::string(path).substr(11) + "'><GrowthDialog/></Object>"));
    engine::ForgetTemplates();
    auto* shown = Manager().CallLevelUpDialog<GrowthDialog>("Up", "", GrowthDialog::ButtonType::Ok, rows, Listen());
    engine::SetContentFolder(shipped);
    engine::ForgetTemplates();
    if (!shown) return "nothing";
    auto& dialog = *shown->Get<GrowthDialog>();
    std::string told = shown->name + " " + dialog.told;
    if (dialog.otherLevelupCountObj->active_self()) told += " / " + dialog.otherLevelupPlayerCount->text;
    // A dialog left open would have the next Show refused, as there is room for one of a kind.
    Manager().AllClose();
    player->Run();
    return told;
  }
  engine::TemporaryFolder content;
  // Read when the fixture is built, before Show changes the folder, so that Show can put the old
  // one back.
  std::string shipped = engine::ContentFolder();
};

TEST_F(Factories, ShowThreeGrownFootballersAndCountTheOthers) {
  Manager();
  TextDataManager::Instance().LocalSetup();
  const std::vector<GrownRow> three{{"a"}, {"b"}, {"c"}}, five{{"a"}, {"b"}, {"c"}, {"d"}, {"e"}}, single{{"a", true}};
  // Three names are told and the other 5 - 3 = 2 are counted; with exactly three rows the count
  // stays hidden. The row marked single takes the other template and has no jingle.
  EXPECT_EQ(Show(&five), "MessageDialog(Clone) Up: jingle a b c / Other 2 players");
  EXPECT_EQ(Show(&three), "MessageDialog(Clone) Up: jingle a b c");
  EXPECT_EQ(Show(&single), "ErrorDialog(Clone) Up: a");
  EXPECT_EQ(Show(nullptr), "nothing");
}

}  // namespace game
