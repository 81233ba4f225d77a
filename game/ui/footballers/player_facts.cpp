#include "game/ui/footballers/player_facts.h"

#include "game/app/session/session_state.h"
#include "game/render/avatar/kits.h"
#include "game/team/opponent_data.h"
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

std::string NameOf(const Player& player) {
  const Team* team = player.mHisTeam;
  auto speaks_our_language = [&] {
    auto& own = SessionState::mUserData.mValue();
    return own && team->mTeamSource && team->mTeamSource->user.language_id == own->language_id;
  };
  const bool is_read = team && (team->mTeamType == TeamDefine::PLAYER || speaks_our_language());
  return is_read && !player.mUserFootballerName.empty() ? player.mUserFootballerName : player.mName;
}
int BonusOf(const Player& player) {
  if (auto* field = dynamic_cast<const FieldPlayer*>(&player)) return field->mBonusTotal;
  return player.SumOfBonuses();
}

CardFacts FactsOf(const Player& player) {
  CardFacts facts;
  facts.name = NameOf(player);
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
