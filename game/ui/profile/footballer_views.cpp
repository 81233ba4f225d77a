#include "game/ui/profile/footballer_views.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/other_user.h"
#include "game/session/session_state.h"
#include "game/team/team.h"
#include "game/ui/footballers/player_facts.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/profile/parameters.h"
#include "game/ui/profile/rarity_settings.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

COMPONENT(SetRarityColor, engine::Component, e_targets, e_darkTargets, e_lightTargets, tassels)
COMPONENT(LvViewer, engine::Component, eLvText, eLvMaxText, eNeedEXPText, e_expGageFront)
COMPONENT(PlayerView, engine::Component, m_name, m_emblem, m_nationIcon)

std::string ShownName(const Player& player) {
  std::string name = Say("MSG_COMMON_T_PLAYERNAME", NameOf(player), player.mPlayingYear);
  while (name.ends_with(' ')) name.pop_back();   // most have no year
  return name;
}

// ---- colours

void SetRarityColor::SetRarity(int rarity) {
  auto& settings = Rarity::RaritySettings::Instance();
  const int at = rarity >= 1 && rarity <= 7 ? rarity - 1 : 0;
  for (auto& target : e_targets) target->SetColor(settings.RankColors()[at]);
  for (auto& target : e_darkTargets) target->SetColor(settings.DarkRankColors()[at]);
  for (auto& target : e_lightTargets) target->SetColor(settings.LightRankColors()[at]);
  GameCommonManager::SetRarityNameBackgroundImage(tassels.Get(), at + 1);
}

// ---- levels

void LvViewer::SetPlayerParams(const Player& player, bool is_masked) {
  const std::string unknown = Say("MSG_PLAYERSTATUS_T_QUESTION_02");
  eLvText->SetText(is_masked ? Say("MSG_GACHADETAIL_T_07", unknown) : Say("MSG_GACHADETAIL_T_07", player.mCurrentLevel));
  eLvMaxText->SetText(Say("MSG_PROFILE_T_TOP_LEVEL", player.mMaxLevel));
  eNeedEXPText->SetText(is_masked ? unknown : PlayerParameter::textData[PlayerParameter::Exp]);
  const bool is_growing = !is_masked && player.mCurrentLevel != player.mMaxLevel && player.mNeededEXP > 0;
  e_expGageFront->SetPoint(is_growing ? player.mCurrentEXP : 0, player.mNeededEXP, true);
}

// ---- clubs

void PlayerView::Setup(const UserData& club) {
  SetName(club.club_name);
  if (club.emblem_item_id) SetEmblem(*club.emblem_item_id);
  if (club.nationality_id) SetNationIcon(*club.nationality_id);
}
void PlayerView::Setup(const OtherUser& club) {
  SetName(club.club_name);
  SetEmblem(club.emblem_item_id);
  SetNationIcon(club.nationality_id);
}
void PlayerView::SetName(const std::string& name) { if (m_name) m_name->SetText(PlainName(name)); }
void PlayerView::SetEmblem(int item_id) { GameCommonManager::SetItemImage(m_emblem.Get(), item_id); }
void PlayerView::SetNationIcon(int nationality_id) {
  GameCommonManager::SetNationalityImage(m_nationIcon.Get(), nationality_id);
}

}  // namespace game
