#include "game/ui/profile/profile_panels.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/render/avatar/portrait.h"
#include "game/session/tilk_utility.h"
#include "game/team/team.h"
#include "game/ui/footballers/player_facts.h"
#include "game/ui/kit/colors.h"
#include "game/ui/profile/footballer_views.h"
#include "game/ui/profile/parameters.h"

namespace game {

COMPONENT(ProfileInfo, engine::Component, e_NameText, e_Position, e_RareIcon, e_NationalityFlag)
COMPONENT(ProfileHeader, ProfileInfo, e_nationallyShortNameText, e_foot, e_numberText, e_weightText, e_awakeText,
          e_level)
COMPONENT(ProfileImageViewer, engine::Component, face, e_playerBackground, tassels, tag, e_nftLabel, stars, colors)
COMPONENT(ProfileStatusViewer, StatusViewer, eTotalPtText, eBonusPtText, eBonusPtIconText)

void ProfileInfo::SetPlayerParams(const Player& player) {
  if (e_NameText) e_NameText->SetText(ShownName(player));
  GameCommonManager::SetPositionImage(e_Position.Get(), player.mPositionCategory);
  GameCommonManager::SetRarityImage(e_RareIcon.Get(), player.mRarityCount);
  GameCommonManager::SetNationalityImage(e_NationalityFlag.Get(), player.mNationalityID);
}

void ProfileHeader::SetPlayerParams(const Player& player, DispType type) {
  ProfileInfo::SetPlayerParams(player);
  e_level->SetPlayerParams(player, type == DispType::ParameterMask);
  auto country = NationalityDataManager::Get(player.mNationalityID);
  e_nationallyShortNameText->SetText(country ? country->name : "");
  e_foot->SetText(Say("MSG_PROFILE_T_FOOT_" + std::to_string(player.mFoot)));
  const int number = player.mOtherUniformNumber;
  e_numberText->SetText(number >= 1 ? std::to_string(number) : Say("MSG_PLAYERSTATUS_NO_VALUE"));
  e_weightText->SetText(Say("MSG_COMMON_T_PLAYER_WEIGHT_NUM", player.mWeight));
  const bool is_awake = player.mAwakeLevel >= 1 && player.mFootballerType == OwnedFootballerType::Pc;
  e_awakeText->SetText(is_awake ? Say("MSG_COMMON_T_PLAYER_AWAKE", player.mAwakeLevel) : "");
}

// ---- his picture

void ProfileImageViewer::SetPlayerParams(const Player& player) {
  const CardFacts facts = FactsOf(player);
  if (facts.looks) face->Show(*facts.looks);
  else face->Clear();
  const int yarn = std::clamp(player.mRarityCount, 1, Yarn::kCount);
  GameCommonManager::SetRarityBackgroundImage(e_playerBackground.Get(), yarn);
  GameCommonManager::SetRarityNameBackgroundImage(tassels.Get(), yarn);
  colors->SetRarity(yarn);
  tag->Get<engine::Image>()->SetSprite(player.IsKeeper() ? "tag_l_keeper" : "tag_l");
  auto* position = tag->GetBelow<engine::Text>();
  position->SetText(Player::GetPositionName(player.mPositionCategory));
  position->SetColor(player.IsKeeper() ? Colors::kInk : Colors::kChalk);
  auto* row = player.rules().pc_footballers.Find(player.FootballerID());
  e_nftLabel->SetActive(row && row->nft_type == player.rules().NFT_FOOTBALLER);

  stars->SetColor(Yarn::StarsOn(yarn));
  stars->object().SetActive(player.mLimitBreak > 0);
  stars->object().SetSize({stars->NativeSize().x, stars->NativeSize().y * player.mLimitBreak});
}

// ---- his sums

static std::string Sum(int total) {
  const int digits = GameConstantDataManager::Get("MAX_PLAYER_POWER_DIGITS")->intValue;
  return Say("MSG_PLAYERSTATUS_T_STUTAS_SUM_NUM", TilkUtility::ControlDigits(std::to_string(total), digits));
}
void ProfileStatusViewer::SetPlayerParams(const Player& player) {
  StatusViewer::SetPlayerParams(player);
  eTotalPtText->SetText(Sum(player.PlayerPower()));
  eTotalPtText->SetColor(player.IsFieldEffect() ? scaled : plain);
  const int bonus = BonusOf(player);
  const bool is_ours = player.mHisTeam && player.mHisTeam->mTeamType != TeamDefine::OPPOSE;
  eBonusPtText->SetText(is_ours && bonus > 0 ? Sum(bonus) : "");
  eBonusPtIconText->SetActive(is_ours && bonus > 0);
}

}  // namespace game
