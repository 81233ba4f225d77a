#include "game/match/remembered_side.h"

namespace game {

RememberedSide::RememberedSide(const Team& team) {
  auto remember = [this](const std::shared_ptr<Player>& p) {
    if (!p) return;
    footballers_.push_back({p, p->mEnergy, p->mRatingOnThePlay, p->mScore, p->mEXPinTheGame, p->mPvpEXPinTheGame,
                            p->m_EvaluationLog ? std::optional(*p->m_EvaluationLog) : std::nullopt});
  };
  remember(team.mGoalKeeper);
  for (auto& player : team.mFieldPlayers) remember(player);
  for (auto& player : team.mSubPlayers) remember(player);
}

void RememberedSide::PutBack() const {
  for (auto& [who, energy, rating, score, experience, pvp_experience, log] : footballers_) {
    who->mEnergy = energy;
    who->mRatingOnThePlay = rating;
    who->mScore = score;
    who->mEXPinTheGame = experience;
    who->mPvpEXPinTheGame = pvp_experience;
    who->m_EvaluationLog = log ? std::make_shared<PlayerEvaluationLog>(*log) : nullptr;
  }
}

void RememberedPlaces::PutBack(Team& team) const {
  const auto put_back = [&](auto& now, const auto& before) {
    if (now && before && now != before) team.ChangePlayer(now.get(), before.get(), false);
  };
  put_back(team.mGoalKeeper, keeper_);
  for (size_t i = 0; i < field_.size(); ++i) put_back(team.mFieldPlayers[i], field_[i]);
  for (size_t i = 0; i < bench_.size(); ++i) put_back(team.mSubPlayers[i], bench_[i]);
  team.mFormationID = formation_;
  team.mRolePositions = roles_;
  team.SetRole(Team::Captain, roles_[Team::Captain]);   // and everybody knows of his own again
  team.SetupAll();
}

}  // namespace game
