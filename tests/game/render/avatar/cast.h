#pragma once
// Footballers of the tables in kits of the tables, for tests that show some.
#include "game/data/tables/item_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/render/avatar/avatar_controller.h"
#include "tests/support/real_tables.h"

namespace game {

inline void SetUpCast() { testing_support::SetUpTables({"pc_footballers", "items"}); }

inline const UniformItemSet kHomeKit{51106, 52007, 53106, 54005, 55000}, kAwayKit{51008, 52004, 53008, 54005, 55000};
inline const UniformItemSet kKeeperKit{56003, 57005, 58005, 59005, 50004};

inline PlayerAvatar::AvatarInfomation Footballer(int id, int number, const UniformItemSet& kit) {
  UniformAvatarInfomation uniform{.player_type = kit.GetPlayerType()};
  kit.SetupUniform(uniform);
  auto image = std::make_shared<engine::Pixels>(UniformTextures::AtlasBodyTex(UniformTextures::PartIds{
      kit.pants_item_id, kit.shirt_item_id, kit.socks_item_id, kit.shoes_item_id, kit.gloves_item_id}));
  PlayerAvatar::AvatarInfomation looks;
  looks.SetInfomation(PcFootballerDataManager::GetPcFootBaller(id)->GetPersonAvatarInfomation());
  looks.SetInfomation(uniform, std::move(image));
  looks.uniformNumber = number;
  looks.footballer_id = id;
  return looks;
}

}  // namespace game
