#include "game/stage/boards/chance_boards.h"

#include "engine/core/fields.h"
#include "engine/scene/templates.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/data/tables/finish_pattern_tables.h"
#include "game/match/game_result.h"
#include "game/stage/cut_scene.h"
#include "game/stage/player_body.h"
#include "game/team/field_player.h"
#include "game/team/goal_keeper.h"
#include "game/team/team.h"
#include "game/ui/kit/club_colors.h"

namespace game {

using Ability = ShowingParameter::Ability;
using Parameter = FinishPatternPlayerSelection::ParameterType;

// ---- abilities

// By Parameter; what a footballer of his kind lacks is 0.
static int ValueOf(const Player& player, int parameter, bool is_second_half) {
  static constexpr Parameter kKeepers[] = {Parameter::Toughness, Parameter::Saving, Parameter::Jump, Parameter::Positioning,
                                           Parameter::Reaction, Parameter::Coaching};
  size_t at = parameter;
  if (player.IsKeeper()) at = std::ranges::find(kKeepers, parameter) - std::begin(kKeepers);
  if (at >= player.mParameters.size()) return 0;
  const Player::Parameter& ability = player.mParameters[at];
  return is_second_half ? player.Boosted(ability.value) + ability.bonus : ability.firstHalf + ability.bonusFirstHalf;
}
static std::string NameOf(int parameter) {   // numbers 13 and 14 are other things
  return Say(Utility::StringFormat("MSG_COMMON_T_PLAYER_PARAM_{0:D2}", parameter < 12 ? parameter + 1 : parameter + 3));
}
static std::vector<Ability> AbilitiesOf(const Player& player, const FinishPatternPlayerSelection& row, bool is_second_half) {
  std::vector<Ability> shown;
  for (int i = 0; i <= Parameter::Coaching && shown.size() < ShowingParameter::kRows; ++i) {
    if (row.referenceAbilitys[i] == 0) continue;
    const int value = ValueOf(player, i, is_second_half);
    shown.push_back({Say("MSG_MATCH_NOW_T_PARAMETER_02", NameOf(i)),
                     Say("MSG_MATCH_NOW_T_PARAMETER_03", value)});
  }
  return shown;
}
// The first step of each attack is counted by a trigger of its own: ShowSuccessRatioTrigger.
static bool CountsWithBoard(const CutScene& scene, int step) {
  return step != 1 && step != 11 && (step != 12 || !scene.type().Is("ShortRange_FreeKick"));
}
ShowingParameter* ChanceBoards::ShowAbilities(const CutScene& scene, PlayerBody& footballer, int step, bool is_attacker) {
  const auto player = footballer.GetPlayer();
  std::string name = footballer.name();
  std::vector<Ability> shown{{"Param", "0"}};   // without a match
  bool is_ours = true;
  if (!scene.mIsStandalone) {
    auto* row = player && scene.mChance ? scene.mChance->GetStepRow(step, is_attacker) : nullptr;
    if (!row) return nullptr;
    if (player->mHisTeam == scene.mChance->OffenceTeam() && CountsWithBoard(scene, step))
      AddToSuccessRate(scene, FinishPattern::SuccessRateType::ATTACK_PARAM, step);
    if ((shown = AbilitiesOf(*player, *row, scene.mIsSecondHalf)).empty()) return nullptr;
    is_ours = player->mHisTeam == scene.mChance->mPlayerTeam.get();
    name = Say("MSG_COMMON_T_PLAYERNAME",
               GameResult::GetPlayerName(player.get(), is_ours || scene.mIsSameLanguage), player->mPlayingYear);
  }
  auto* board = place ? engine::Create<ShowingParameter>(is_ours ? "Match/AbilityBoard" : "Match/TheirAbilityBoard", place.Get()) : nullptr;
  if (!board) return nullptr;
  if (!is_ours) Dress(board->object());
  board->Fill(name, shown);
  if (!abilities.Add(*board, is_ours)) return nullptr;
  board->mPlayer = &footballer.object();
  board->object().SetActive(false);   // until it has a place
  return board;
}

void ChanceBoards::Dress(engine::GameObject& board) const {
  if (auto* palette = their_colors ? board.GetBelow<ClubPalette>() : nullptr) palette->Set(their_colors->first, their_colors->second);
}

// ---- the attack's edge

SuccessRateController* ChanceBoards::RateOf(const CutScene& scene) const {
  if (!player_rate || !opposing_rate) return nullptr;
  return scene.IsOpponentAttacking() ? opposing_rate.Get() : player_rate.Get();
}
void ChanceBoards::AddToSuccessRate(const CutScene& scene, FinishPattern::SuccessRateType type, int step) {
  using enum FinishPattern::SuccessRateType;
  if (!scene.mChance || step < 0 || step >= FinishPattern::kSteps || !counted_.emplace(type, step).second) return;
  const auto& log = scene.mChance->mSuccessRateLogs[step];
  const int change = type == ATTACK_PARAM ? log.m_AttackPower : type == ATTACK_SKILL ? log.m_AttackSkillIntensity : -log.m_DefensePower;
  if (change != 0) ShowSuccessRate(scene, mSuccessRateNumber += change);
}
void ChanceBoards::ShowSuccessRate(const CutScene& scene, int number) {
  if (auto* rate = RateOf(scene)) rate->UpdateTheNumber(number);
}

}  // namespace game
