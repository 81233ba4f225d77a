#include "game/ui/profile/heat_map_viewer.h"

#include <array>

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/team/field_player.h"
#include "game/ui/kit/colors.h"

namespace game {

COMPONENT(HeatMapViewer, engine::Component, ePosImg, eKeeperImg, eColorScale)

// By Player::Category, the coldest first.
static constexpr std::array<std::array<engine::Color, 5>, 5> kScales{{
    {Hex(0xf5e9e4), Hex(0xf3c9b2), Hex(0xee9d76), Hex(0xd95f35), Hex(0xa8321a)},
    {Hex(0xf5e9e4), Hex(0xf3c9b2), Hex(0xee9d76), Hex(0xd95f35), Hex(0xa8321a)},
    {Hex(0xf5efdc), Hex(0xf4dda0), Hex(0xe9bd4e), Hex(0xa87412), Hex(0x74500a)},
    {Hex(0xe6edf5), Hex(0xbad2ea), Hex(0x82aeda), Hex(0x2f6faf), Hex(0x1c4f86)},
    {Hex(0xf5e9e4), Hex(0xcfe5d6), Hex(0x8fc7a2), Hex(0x2e8f54), Hex(0x0b5c30)},
}};
static constexpr int kWarmest = 4, kLastWithDarkText = 2;

static void Show(engine::GameObject& cell, const std::string& text, int category, int warmth, bool is_here) {
  cell.GetBelow<engine::Image>()->SetColor(kScales[category][warmth]);
  auto* words = cell.GetBelow<engine::Text>();
  words->SetText(text);
  words->SetColor(warmth > kLastWithDarkText ? Colors::kChalk : Colors::kInk);
  cell.Find("Ring")->SetActive(is_here);
}

void HeatMapViewer::SetPlayer(const Player& player) {
  const std::string none = Say("MSG_PLAYERSTATUS_NO_VALUE");
  const bool is_on_board = SceneChanger::Instance().GetNowScene() == SceneName::FORMATION;
  auto* field = dynamic_cast<const FieldPlayer*>(&player);
  const int category = player.mPositionCategory >= 1 && player.mPositionCategory <= 4 ? player.mPositionCategory : 0;
  const int here = field && is_on_board && player.mPositionID < 10 ? field->GetPositionBonusID(player.mPositionID) : -1;
  for (int place = 0; place < int(ePosImg.size()); ++place) {
    const int aptitude = field ? field->mAptitude[place] : 0;
    const int warmth = std::min(std::max(aptitude - 1, 0) / BOADER_LINE, kWarmest);
    Show(*ePosImg[place], field ? std::to_string(aptitude) : none, category, warmth, place == here);
  }
  for (int warmth = 0; warmth < int(eColorScale.size()); ++warmth)
    eColorScale[warmth]->SetColor(kScales[category][std::min(warmth, kWarmest)]);
  Show(*eKeeperImg, none, category, field ? 0 : kWarmest, !field && is_on_board && player.mPositionID == 0);
}

}  // namespace game
