#include "game/ui/profile/param_set.h"

#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/models/team_define.h"
#include "game/ui/profile/rarity_settings.h"
#include "tests/engine/ui/controls.h"

namespace game {

using engine::GameObject;
using engine::Text;

// Three rows for field players, of which the second lacks its place, and one for keepers.
struct Params : testing_ui::Controls {
  ParamSet* set = nullptr;
  const engine::Color white{1, 1, 1, 1};
  Params() {
    GameConstantDataManager::Instance().Setup("id,name,value\n1,MAX_PLAYER_PARAM_DIGITS,3\n", 2);
    GameObject& panel = canvas.AddChild("Panel");
    panel.SetActive(false);
    set = &panel.Add<ParamSet>();
    set->eParent = &panel;
    set->eField = &panel.AddChild("Field");
    set->eKeeper = &panel.AddChild("Keeper");
    set->eBaseNumFormat = "{0}";
    set->eBonusNumFormat = "+{0}";
    for (auto* name : {"Param00", "Spare", "Param02"}) AddRow(*set->eField, name);
    AddRow(*set->eKeeper, "Param00");
    panel.SetActive(true);
  }
  static void AddRow(GameObject& block, const char* name) {
    GameObject& row = block.AddChild(name);
    GameObject& arrows = row.AddChild("Arrow");
    for (auto* arrow : {"ArrowUP", "ArrowDown"}) arrows.AddChild(arrow);
    auto& number = row.Add<ParamNumber>();
    number.eBasic = &row.AddChild("Basic").Add<Text>();
    number.eAdd = &row.AddChild("Add").Add<Text>();
    number.ePlusIcon = &row.AddChild("Plus");
  }
  std::string Shown(const std::string& row) {
    std::string shown;
    for (auto* part : {"Basic", "Plus", "Add", "Arrow/ArrowUP", "Arrow/ArrowDown"}) {
      if (!player.Sees(row + "/" + part)) continue;
      GameObject& object = player.Find(row + "/" + part);
      auto* text = object.Get<Text>();
      if (!text || !text->text.empty()) shown += (text ? text->text : object.name) + " ";
    }
    return shown;
  }
};

TEST_F(Params, ShowValueBonusAndArrow) {
  set->SetNumber(0, "1234", "56", white, ParamNumber::FALL);
  player.Run();
  EXPECT_EQ(Shown("Field/Param00"), "123 Plus +56 ArrowDown ");
  EXPECT_EQ(player.Find("Param00/Add").Get<Text>()->color, TeamDefine::BONUS_COLOR);
  set->SetNumber(0, "61", "", white, ParamNumber::ALL);
  player.Run();
  EXPECT_EQ(Shown("Field/Param00"), "61 ");
  for (int missing : {-1, 1, 3}) set->SetNumber(missing, "9", "9", white, ParamNumber::RISE);
  EXPECT_FALSE(set->GetParamNumber(1));

  set->SetView(true);   // filled in before anybody has seen it
  set->SetNumber(0, "77", "", white, ParamNumber::RISE);
  set->SetNumber(2, "9", "9", white, ParamNumber::RISE);
  player.Run();
  EXPECT_EQ(Shown("Keeper/Param00"), "77 ArrowUP ");
  EXPECT_FALSE(player.Sees("Field"));
}

TEST_F(Params, MirrorTheirArrowsOnce) {
  for (bool flag : {true, true, false}) {
    set->GetParamNumber(2)->SetReverseIcon(flag);
    set->SetNumber(2, "1", "", white, ParamNumber::RISE);
    EXPECT_EQ(player.Find("Param02/Arrow/ArrowUP").placement().scale.x, flag ? -1 : 1);
  }
}

TEST_F(Params, HaveAColourForEachRarity) {
  auto& rarities = Rarity::RaritySettings::Instance();
  for (auto* colors : {&rarities.RankColors(), &rarities.DarkRankColors(), &rarities.LightRankColors()})
    for (size_t i = 1; i < colors->size(); ++i) EXPECT_NE((*colors)[i], (*colors)[i - 1]);
  EXPECT_EQ(&Rarity::RaritySettings::Instance(), &rarities);
}

}  // namespace game
