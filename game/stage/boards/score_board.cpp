#include "game/stage/boards/score_board.h"

#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/match/game_result.h"
#include "game/platform/sound.h"
#include "game/stage/cut_scene.h"
#include "game/team/team.h"

namespace game {

using engine::GameObject;
using engine::Text;
using engine::Vec3;

COMPONENT(ScoreBoardManager, engine::Component, ePlayerTeamName, eOpposingTeamName, ePlayerTeamScoreIn, eOpposingTeamScoreIn,
          ePlayerTeamScoreOut, eOpposingTeamScoreOut, eShootPlayerName, eShooterScore, eTime, eGoal, scorer_panel, eAnimator)
COMPONENT(ScoreChangeEffect, engine::Component, e_Target, e_TextFormat, e_EffectSettings)

static void Write(const engine::Ref<Text>& text, const std::string& words) {
  if (text) text->SetText(words);
}

// ---- a goal

GoalFacts GoalFacts::Of(const CutScene& scene, const GameResult& result) {
  GoalFacts goal{.is_ours = !scene.IsOpponentAttacking(), .ours = result.playerTeamScoreInCutScenes,
                 .theirs = result.opposingTeamScoreInCutScenes};
  if (!scene.mChance) return goal;
  const auto &ours = scene.mChance->mPlayerTeam, &theirs = scene.mChance->mOpposingTeam;
  if (ours) goal.our_name = ours->m_ShortTeamName;
  if (theirs) goal.their_name = theirs->m_ShortTeamName;
  goal.minute = scene.mChance->mMinute;
  const auto& scorers = goal.is_ours ? result.playerTeamScoredPlayer : result.opposingTeamScoredPlayer;
  const int score = std::clamp<int>(goal.is_ours ? goal.ours : goal.theirs, 1, scorers.size());
  const int id = goal.scorer_id = scorers[score - 1];
  goal.scorers_goals = std::max<int>(std::count(scorers.begin(), scorers.begin() + score, id), 1);
  if (const Player* scorer = scene.mChance->GetPlayer(id))
    goal.scorer = Say("MSG_COMMON_T_PLAYERNAME", GameResult::GetPlayerName(scorer, goal.is_ours || scene.mIsSameLanguage), scorer->mPlayingYear);
  return goal;
}

void ScoreBoardManager::Show(const GoalFacts& goal) {
  Write(ePlayerTeamName, Say("MSG_MATCH_NOW_T_RESULT_TEAM_NAME_01", goal.our_name));
  Write(eOpposingTeamName, Say("MSG_MATCH_NOW_T_RESULT_TEAM_NAME_02", goal.their_name));
  Write(ePlayerTeamScoreOut, Say("MSG_MATCH_NOW_T_RESULT", goal.ours - goal.is_ours));
  Write(eOpposingTeamScoreOut, Say("MSG_MATCH_NOW_T_RESULT_02", goal.theirs - !goal.is_ours));
  if (goal.is_ours) Write(ePlayerTeamScoreIn, Say("MSG_MATCH_NOW_T_RESULT", goal.ours));
  else Write(eOpposingTeamScoreIn, Say("MSG_MATCH_NOW_T_RESULT_02", goal.theirs));
  Write(eShootPlayerName, goal.scorer);
  Write(eShooterScore, Say("MSG_MATCH_NOW_T_GET_POINT", goal.scorers_goals));
  Write(eGoal, Say("MSG_MATCH_NOW_T_GOAL_TIME"));
  Write(eTime, Say("MSG_MATCH_NOW_T_GOAL_TIME_NUM", goal.minute));
  if (scorer_panel) {   // below the side that has scored
    const Vec3 at = scorer_panel->placement().position;
    scorer_panel->SetPosition({goal.is_ours ? -std::abs(at.x) : std::abs(at.x), at.y, 0});
  }
  if (goal.is_ours) {
    Sound::StopBgm();   // until the next chance
    Sound::Play(Sound::JINGLE::ID_002);
  }
  Sound::Play(Sound::SE::ID_029);   // the scarf's
  if (eAnimator) eAnimator->Play(goal.is_ours ? "PlayerScoreUp" : "OpponentScoreUp");
}

// ---- a number that changes

bool ScoreChangeEffect::EffectStart(int point, int previous, int effect_id) {
  if (!e_Target || effect_id < 0 || effect_id >= int(e_EffectSettings.size()) || point == previous) return false;
  const EffectSetting& setting = e_EffectSettings[effect_id];
  playing_.Stop();
  playing_ = setting.e_EffetType == EffectSetting::Type::Add ? Add(setting, point, point - previous)
                                                             : Subtract(setting, point, previous - point);
  return true;
}
Text& ScoreChangeEffect::Copy(const std::string& words) {
  GameObject& copy = e_Target->object().Clone(e_Target->object().parent());
  m_textObjectList.push_back(&copy);
  Text& text = *copy.Get<Text>();
  text.SetText(words);
  return text;
}
void ScoreChangeEffect::ShowNumber(int point) {
  e_Target->SetText(Say(e_TextFormat, point));
  Flash();
}
static void Leave(Text& text, double seconds) {
  engine::FieldTo(text, "color.a", 0, {.seconds = seconds, .on_end = [object = engine::Ref(&text.object())] { if (object) object->Destroy(); }});
}
void ScoreChangeEffect::Flash() {
  Text& light = Copy(e_Target->text);
  light.color.a = 0.55f;
  engine::ScaleTo(light.object(), light.object().placement().scale * 2, {.seconds = 0.5});
  Leave(light, 0.5);
  engine::ScaleTo(e_Target->object(), {1.15f, 1.15f, 1}, {.seconds = 0.15, .rounds = 2, .to_and_fro = true});
}
engine::Step<> ScoreChangeEffect::Add(EffectSetting setting, int point, int difference) {
  Text& flying = Copy(std::to_string(difference));
  GameObject& object = flying.object();
  const engine::Placement there = object.placement();
  flying.color = setting.e_EffectFontColor.WithAlpha(0);
  object.SetScale(setting.e_TextAnimScale);
  object.SetPosition(there.position + setting.e_TextPos);
  engine::FieldTo(flying, "color.a", 1, {.seconds = setting.e_TextWaitTime});
  co_await engine::Seconds(setting.e_TextWaitTime);
  engine::ScaleTo(object, there.scale, {.seconds = setting.e_TextAnimTime});
  co_await engine::MoveTo(object, there.position, {.seconds = setting.e_TextAnimTime});
  ShowNumber(point);
  object.Destroy();
}
engine::Step<> ScoreChangeEffect::Subtract(EffectSetting setting, int point, int difference) {
  co_await engine::Seconds(0.15);
  ShowNumber(point);
  Text& flying = Copy(std::to_string(difference));
  GameObject& object = flying.object();
  flying.color = setting.e_EffectFontColor;
  engine::ScaleTo(object, object.placement().scale * setting.e_TextAnimScale, {.seconds = setting.e_TextAnimTime});
  co_await engine::MoveTo(object, object.placement().position + setting.e_TextPos, {.seconds = setting.e_TextAnimTime});
  Leave(flying, setting.e_TextWaitTime);
  co_await engine::Seconds(setting.e_TextWaitTime);
}
void ScoreChangeEffect::OnDisable() {
  for (auto& copy : m_textObjectList) if (copy) copy->Destroy();
  m_textObjectList.clear();
}

}  // namespace game
