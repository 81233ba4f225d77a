// Trainings: match points for a game, and a footballer who learns from how it went.
#include "game/models/training_records.h"
#include "proto/footballer.pb.h"
#include "proto/training.pb.h"
#include "server/campaigns.h"
#include "server/clocks.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/growth.h"
#include "server/missions.h"
#include "server/progress.h"

namespace game::server {
namespace {

using footballer::UserFootballer;

constexpr size_t kRunsKept = 20, kMostActions = 60;

// One key. It is kept when it has been settled, so that a phone that heard no answer gets the same one again.
struct Run {
  std::string key;
  int training_id = 0, experience = 0;
  int64_t footballer = 0;   // 0: it isn't settled yet
  int64_t begun_at = 0;
  FIELDS(key, training_id, experience, footballer, begun_at)
};
// What the games of a day have brought. A game belongs to the day on which it has begun, whenever the server hears of it.
struct Day {
  int64_t day = 0;
  int total = 0, best = 0;   // best: of a single game
  FIELDS(day, total, best)
  void Count(int64_t played, int points) {
    if (played > day) *this = {.day = played};
    if (played < day) return;
    total += points;
    best = std::max(best, points);
  }
};
struct Runs {
  std::vector<Run> latest;
  Day today;
  FIELDS(latest, today)
};

// ---- the start

struct Training {
  int id = 0, training_id = 0, stamina_cost = 0;
  FIELDS(id, training_id, stamina_cost)
};
int CostOf(const Call& call, int training_id) {
  for (const Training& training : call.tables.All<Training>("training_stamina"))
    if (training.training_id == training_id) return training.stamina_cost;
  throw Refusal{ResultCode::InvalidTrainingResults, "no training " + std::to_string(training_id)};
}
// Whoever has begun it, and had to log in again before the end, has paid for something that he couldn't play.
bool IsOwed(const Call& call, const Runs& runs, int training_id) {
  if (runs.latest.empty()) return false;
  const Run& last = runs.latest.back();
  const int64_t login = call.db.Number("SELECT played_at FROM users WHERE id = ?", call.user);
  return last.training_id == training_id && !last.footballer && last.begun_at < login;
}
void StartDailyTraining(Call& call, const training::StartDailyTrainingRequest& ask,
                        training::StartDailyTrainingResponse& reply) {
  auto runs = Load<Runs>(call, Progress::Training, 0);
  if (!IsOwed(call, runs, ask.training_id())) {
    Require(TakeMatchPoints(call, CostOf(call, ask.training_id())), StatusCode::NOT_ENOUGH_MATCH_POINT, "too few match points");
    if (runs.latest.size() >= kRunsKept) runs.latest.erase(runs.latest.begin());
    runs.latest.push_back({.key = RandomSecret(), .training_id = ask.training_id()});
  }
  runs.latest.back().begun_at = call.now;
  Store(call, Progress::Training, 0, runs);
  reply.set_transaction_key(runs.latest.back().key);
}

// ---- what it was worth

struct Setting {
  int id = 0, setting_type = 0, status1 = 0, status2 = 0, status3 = 0, status4 = 0, status5 = 0, status6 = 0, status7 = 0,
      status8 = 0, status9 = 0, status10 = 0;
  FIELDS(id, setting_type, status1, status2, status3, status4, status5, status6, status7, status8, status9, status10)
  int Highest() const {
    return std::max({status1, status2, status3, status4, status5, status6, status7, status8, status9, status10});
  }
};
int HighestOf(const Call& call, int setting_type) {   // of any game
  int highest = 0;
  for (const Setting& setting : call.tables.All<Setting>("daily_training_games"))
    if (setting.setting_type == setting_type) highest = std::max(highest, setting.Highest());
  return highest;
}
int PointsOf(const Call& call, const google::protobuf::RepeatedPtrField<training::TrainingResult>& actions) {
  enum { ChanceBalls = 2, Points = 4, Combos = 5 };
  const int most = (HighestOf(call, Points) + HighestOf(call, Combos)) * HighestOf(call, ChanceBalls);
  Require(actions.size() <= int(kMostActions), ResultCode::InvalidTrainingResults, "too many tries");
  int points = 0;
  for (auto& action : actions) {
    Require(action.earn_point() >= 0 && action.earn_point() <= most, ResultCode::InvalidTrainingResults,
            "more points than a try can bring");
    points += action.earn_point();
  }
  return points;
}

int RateOfPoints(const Call& call) {
  const bool is_new = call.db.Number("SELECT level FROM users WHERE id = ?", call.user) <=
                      call.tables.Constant("ROOKIE_LIMIT_CLUB_LEVEL");
  return RateOf(call, "CAMPAIGN_TYPE_DAILY_SCORE_UP") * (is_new ? RateOf(call, "CAMPAIGN_TYPE_DAILY_ROOKIE_SCORE_UP") : 1);
}

struct Difficulty {   // the higher somebody has come, the more a point teaches
  int id = 0, footballer_level = 0, footballer_level_coefficient = 0;   // of experience, in percent
  FIELDS(id, footballer_level, footballer_level_coefficient)
};
int CoefficientOf(const Call& call, int level) {
  for (const Difficulty& row : call.tables.All<Difficulty>("individual_trainings"))
    if (row.footballer_level == level) return row.footballer_level_coefficient;
  return 100;
}

// ---- the end

// Refuses tries that were changed on their way.
void CheckProofs(const training::SaveDailyTrainingRequest& ask) {
  const auto& proofs = ask.training_status().action_results();
  if (proofs.empty()) return;
  std::vector<DailyTrainingAction> actions;
  for (auto& action : ask.training_results())
    actions.push_back({int(action.score()), int(action.combo_count()), int(action.evaluation()), int(action.chance_ball()),
                       int(action.chance_ball_rate()), int(action.earn_point())});
  const auto genuine = DailyTrainingStatus::Prove(ask.transaction_key(), int(ask.score()), actions).ActionResults;
  Require(std::ranges::equal(proofs, genuine), ResultCode::InvalidTrainingResults, "another try's proof");
}
void Settle(Call& call, const training::SaveDailyTrainingRequest& ask, Run& run, Day& today) {
  Require(ask.training_id() == run.training_id, ResultCode::InvalidTrainingResults, "another training's key");
  const UserFootballer footballer = FindFootballer(call, ask.user_footballer().id());
  const int points = PointsOf(call, ask.training_results()) * RateOfPoints(call);
  CheckProofs(ask);
  today.Count(LoginDay(call, run.begun_at), points);
  run.footballer = footballer.id();
  const int64_t taught = int64_t(points) * CostOf(call, run.training_id) * CoefficientOf(call, footballer.level()) / 100;
  run.experience = InLessons(call, run.footballer, static_cast<int>(taught));
  Learn(call, run.footballer, run.experience);
  CountDeed(call, Deed::Training);
}
void SaveDailyTraining(Call& call, const training::SaveDailyTrainingRequest& ask,
                       training::SaveDailyTrainingResponse& reply) {
  auto runs = Load<Runs>(call, Progress::Training, 0);
  auto run = std::ranges::find(runs.latest, ask.transaction_key(), &Run::key);
  Require(run != runs.latest.end(), ResultCode::InvalidTrainingResults, "nobody knows this key");
  if (!run->footballer) {
    Settle(call, ask, *run, runs.today);
    Store(call, Progress::Training, 0, runs);
  }
  reply.set_get_exp(run->experience);
  *reply.mutable_user_footballer() = FindFootballer(call, run->footballer);
}

// ---- the day

struct Today {
  int daily_training_game_type = 0, daily_total_point = 0, daily_max_point = 0;
  FIELDS(daily_training_game_type, daily_total_point, daily_max_point)
};
void GetDailyTraining(Call& call, const Nothing&, Today& reply) {
  const Day last = Load<Runs>(call, Progress::Training, 0).today;
  reply.daily_training_game_type = call.tables.Constant("DAILY_TRAINING_TYPE_FREE_KICK");
  if (last.day != LoginDay(call, call.now)) return;
  reply.daily_total_point = last.total;
  reply.daily_max_point = last.best;
}

const Commands commands{{Command::GetDailyTraining, GetDailyTraining}};
const Service service("training.TrainingService",
                      {{"StartDailyTraining", StartDailyTraining}, {"SaveDailyTraining", SaveDailyTraining}});

}  // namespace
}  // namespace game::server
