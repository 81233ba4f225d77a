#include "game/ui/footballers/player_facts.h"

#include "game/models/cup_helper.h"
#include "game/models/opponent_data.h"
#include "game/models/other_user.h"
#include "game/render/avatar/kits.h"
#include "game/session/session_state.h"
#include "game/team/team.h"

namespace game {

static std::optional<PlayerAvatar::AvatarInfomation> LooksOf(const Player& player) {
  auto* row = player.rules().pc_footballers.Find(player.FootballerID());
  if (!row) return std::nullopt;
  const Team* team = player.mHisTeam;
  const int number = player.mUniformNumber > 0 ? player.mUniformNumber : std::max(player.mOtherUniformNumber, 1);
  if (!team || team->mTeamType == TeamDefine::PLAYER) return PlayerAvatar::AvatarInfomation::Of(*row, number);
  const Kit kit = Kit::OfTeam(*team, player.IsKeeper());
  PlayerAvatar::AvatarInfomation looks;
  looks.SetInfomation({row->GetPersonAvatarInfomation(), kit.uniform, number, player.FootballerID()}, kit.image);
  looks.playerType = player.IsKeeper() ? PlayerAvatarType::GoalKeeper : PlayerAvatarType::FieldPlayer;
  return looks;
}

static bool IsLentToUs(const CupHelper& helper) {
  auto& us = SessionState::mUserData.mValue();
  auto& lender = helper.other_user;
  if (!lender || (us && lender->user_id == us->user_id)) return true;
  auto& lent = lender->helper_user_footballer;
  return us && lent && !lent->other_user_footballer_name.empty() && lender->language_id == us->language_id;
}
static bool GoesByOwnName(const Player& player) {
  if (player.mUserFootballerName.empty()) return false;
  if (player.IsHelper() && IsLentToUs(*player.mHelperData)) return true;
  if (!player.mHisTeam) return !player.IsHelper();
  if (player.mHisTeam->mTeamType == TeamDefine::PLAYER) return true;
  auto& us = SessionState::mUserData.mValue();
  auto& theirs = player.mHisTeam->mTeamSource;
  return us && theirs && theirs->user.language_id == us->language_id;
}
std::string NameOf(const Player& player) {
  return GoesByOwnName(player) ? player.mUserFootballerName : player.mName;
}
int BonusOf(const Player& player) {
  if (auto* field = dynamic_cast<const FieldPlayer*>(&player)) return field->mBonusTotal;
  return player.SumOfBonuses();
}

CardFacts FactsOf(const Player& player) {
  CardFacts facts;
  facts.name = NameOf(player);
  facts.year = player.mPlayingYear;
  facts.position = static_cast<FootballerPositionType>(player.mPositionCategory);
  facts.rarity = player.mRarityCount;
  facts.total = player.OrgPlayerPower();
  facts.level = player.mCurrentLevel;
  facts.stars = player.mLimitBreak;
  facts.nationality = player.mNationalityID;
  facts.is_unique = player.mOwnedFootballerInfo.IsNft();
  facts.looks = LooksOf(player);
  return facts;
}

}  // namespace game
