#include "game/scenes/match/result/guild_score_evaluate.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/match/match_scene_data.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/platform/sound.h"

namespace game {

using Row = GuildScoreEvaluate::ROW;

COMPONENT(GuildScoreEvaluateLine, engine::Component, eText)
COMPONENT(GuildScoreEvaluate, engine::Component, eEvaluateLine, OnClick, OnClickOk)

static int Constant(const std::string& name) { return GameConstantDataManager::Get(name)->intValue; }

// ---- what each line is about

// The step that the match has reached, and what the constants call it. Whoever goes beyond the last one gets that.
struct Reason {
  const char* title;
  const char* constants;
  int ResultGetPoint::*step;
  int last;
};
static constexpr Reason kReasons[] = {
    {"GAMEENTER", "MATCH_JOIN_", &ResultGetPoint::match_join, 1},
    {"DECISION", "MATCH_RESULT_", &ResultGetPoint::match_result, 2},
    {"SCORE", "MATCH_SCORE_", &ResultGetPoint::match_score, 10},
    {"SCORECOUNT", "MATCH_GOAL_DIFF_", &ResultGetPoint::match_goal_diff, 10},
    {"POSSESSION", "MATCH_POSSESSION_", &ResultGetPoint::match_possession, 10},
    {"CONSECUTIVEVICTORIES", "MATCH_CONSECUTIVE_VICTORY_", &ResultGetPoint::match_consecutive_victory, 10},
    {"SERIESSCORE", "MATCH_CONSECUTIVE_SCORE_", &ResultGetPoint::match_consecutive_score, 10},
    {"SERIESPOINTLOSTNOT", "MATCH_CONSECUTIVE_SCORELESS_", &ResultGetPoint::match_consecutive_scoreless, 10},
    {"SUCCESSIVEDEFEATSESCAPE", "MATCH_CONSECUTIVE_DEFEATS_", &ResultGetPoint::match_consecutive_defeats, 9},
    {"LEVELDIFFERENCE", "MATCH_LEVEL_DIFF_", &ResultGetPoint::match_level_diff, 5},
    {"TOTAL", "", nullptr, 0}};
static int StepOf(const Reason& reason, const ResultGetPoint& steps) { return std::clamp(steps.*reason.step, 0, reason.last); }
static const char* ResultName(const ResultGetPoint& steps) {
  static constexpr const char* kNames[] = {"LOSE", "DRAW", "WIN"};
  return kNames[std::clamp(steps.match_result, 0, 2)];
}

int GuildScoreEvaluate::PointsOf(Row row, const ResultGetPoint& steps) {
  if (row == Row::TOTAL) {
    int total = 0;
    for (int each = 0; each < int(Row::TOTAL); ++each) total += PointsOf(Row(each), steps);
    return total;
  }
  const Reason& reason = kReasons[int(row)];
  const std::string name = std::string("GUILD_CUP_") + reason.constants;
  if (row == Row::PARTICIPANT) return Constant(name + "1");
  if (row == Row::RESULT) return Constant(name + ResultName(steps));
  const std::string step = std::to_string(StepOf(reason, steps));
  return Constant(row == Row::LEVEL_DIFFERENCE ? name + ResultName(steps) + "_" + step : name + step);
}

static std::string LevelBand(int band) {
  const int unit = Constant("GUILD_CUP_MATCH_LEVEL_DIFF_UNIT"), most = Constant("GUILD_CUP_MATCH_LEVEL_DIFF_MAX");
  if (band < 1) return Say("MSG_GUILDCUP_T_LEVELDIFFERENCE3");
  if (band >= (most + unit - 1) / unit) return Say("MSG_GUILDCUP_T_LEVELDIFFERENCE4", most);
  return Say("MSG_GUILDCUP_T_LEVELDIFFERENCE2", unit * (band - 1) + 1, unit * band);
}
std::string GuildScoreEvaluate::ResultOf(Row row, const ResultGetPoint& steps) {
  static constexpr const char* kResults[] = {"MSG_GUILDCUP_T_LOSE", "MSG_COMMON_T_DRAW01", "MSG_GUILDCUP_T_WIN"};
  const Reason& reason = kReasons[int(row)];
  const std::string key = std::string("MSG_GUILDCUP_T_") + reason.title;
  const int value = reason.step ? steps.*reason.step : 0;
  const auto from = [&](int first, const char* some, const char* none) {   // below the first there is nothing to count
    return value < first ? Say(key + none) : Say(key + some, value);
  };
  switch (row) {
    case Row::PARTICIPANT: return Say(key + "02");
    case Row::RESULT: return Say(kResults[std::clamp(value, 0, 2)]);
    case Row::SCORE: return Say(key + "2", value);
    case Row::GOAL_DIFFERENCE: return from(1, "2", "3");
    case Row::POSSESSION: return value < 1 ? Say(key + "3") : Say(key + "2", 10 * value);
    case Row::WIN_STREAK: return value == 1 ? Say(key + "4") : from(1, "2", "3");
    case Row::SCORE_CONTINUE: case Row::SCORELESS: return from(2, "2", "3");
    case Row::LOSE_STREAK_ESCAPE: return from(1, "3", "2");
    case Row::LEVEL_DIFFERENCE: return LevelBand(value);
    default: return "";
  }
}

// ---- the panel

void GuildScoreEvaluateLine::Show(const std::string& title, const std::string& result, int points) {
  const std::string texts[] = {title, result, Say("MSG_GUILD_T_GUILDCUPPOIN", points)};
  for (size_t i = 0; i < eText.size() && i < std::size(texts); ++i) if (eText[i]) eText[i]->SetText(texts[i]);
}

GuildScoreEvaluate& GuildScoreEvaluate::CreateInstance(engine::GameObject* parent) {
  if (!m_instance) m_instance = engine::Create<GuildScoreEvaluate>("Match/GuildScoreEvaluate_New", parent);
  return *m_instance;
}
engine::Task<> GuildScoreEvaluate::Tell() {
  const engine::Ref panel = &CreateInstance();
  panel->object().SetActive(true);
  co_await engine::Until([panel] { return !panel || !panel->object().active_self(); });
  if (panel) panel->object().Destroy();
}

void GuildScoreEvaluate::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickOk(); });
}
void GuildScoreEvaluate::OnEnable() {
  BackButtonManager::Instance().AddList(&object(), false);
  const ResultGetPoint& steps = MatchSceneData::mGuildCupResultGetPoint;
  for (int row = 0; row < int(Row::NUM) && row < int(eEvaluateLine.size()); ++row) {
    if (!eEvaluateLine[row]) continue;
    eEvaluateLine[row]->Show(Say(std::string("MSG_GUILDCUP_T_") + kReasons[row].title), ResultOf(Row(row), steps), PointsOf(Row(row), steps));
    eEvaluateLine[row]->object().SetActive(false);
  }
  m_visible_no = 0;
  lines_ = ShowLines();
}
void GuildScoreEvaluate::ShowLine(int row) {
  if (row < int(eEvaluateLine.size()) && eEvaluateLine[row]) eEvaluateLine[row]->object().SetActive(true);
}
engine::Step<> GuildScoreEvaluate::ShowLines() {
  constexpr double kHundredths = 100;
  const auto wait = GameConstantDataManager::Get("GUILD_CUP_SCORE_LIST_WAIT_TIME");
  while (!IsAllShowEvaluate()) {
    co_await engine::Seconds(wait ? wait->intValue / kHundredths : 1);
    ShowLine(m_visible_no++);
    Sound::Play(Sound::SE::ID_003);
  }
}
void GuildScoreEvaluate::OnClick() {
  if (IsAllShowEvaluate()) return;
  lines_.Stop();
  while (!IsAllShowEvaluate()) ShowLine(m_visible_no++);
  Sound::PlayDecideSE();
}
void GuildScoreEvaluate::OnClickOk() {
  if (!IsAllShowEvaluate()) return OnClick();
  Sound::PlayDecideSE();
  object().SetActive(false);
}

}  // namespace game
