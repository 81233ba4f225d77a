#include "game/scenes/training/frame/mini_game_manager.h"

#include "engine/motion/animator.h"
#include "engine/scene/templates.h"
#include "engine/ui/button.h"
#include "game/app/back_button.h"
#include "game/app/scene_changer.h"
#include "game/data/constants.h"
#include "game/data/tables/campaign_tables.h"
#include "game/scenes/training/frame/played_training.h"
#include "game/session/game_state_manager.h"
#include "game/session/training_choice.h"
#include "game/ui/result/training_result_ui.h"
#include "game/ui/widgets/flick_locus.h"
#include "game/ui/widgets/label.h"
#include "game/ui/widgets/target_ring.h"

namespace game {

using engine::Step;
using State = GameStateManager;

COMPONENT(MiniGameManager, engine::Component, header, combo, buttons, pause, flick_notice, grade_effect, goal_effect,
          target_ring, touch_ring, opening, finish)

MiniGameManager& MiniGameManager::Of(engine::GameObject& scene) {
  auto* own = scene.Find("MiniGameManager");
  if (auto* frame = own ? own->GetBelow<MiniGameManager>() : nullptr) return *frame;
  auto* made = engine::Create<MiniGameManager>(RESOURCE, &scene);
  made->object().name = "MiniGameManager";
  return *made;
}

// ---- before a play

void MiniGameManager::SetGame(GAMES game) {
  if (std::exchange(m_gameKind, game) == game) return;
  const auto show = [](auto& part, bool on) { part->object().SetActive(on); };
  const bool flicks = game == GAMES::FREE_KICK;
  buttons->SetLabels(game);
  show(buttons, game != GAMES::LIFTING && game != GAMES::INVALID);
  if (flicks) buttons->HideAll();
  show(target_ring, game == GAMES::JUST_MEET);
  show(touch_ring, flicks);
  show(flick_notice, flicks);
  show(goal_effect, flicks);
  show(combo, flicks || game == GAMES::HARD_CHASER);
  header->Setup(State::mDailyTrainingTotalPoint);
}

void MiniGameManager::UpdateScoreRate() {
  m_scoreRate = 1;
  if (State::mDailyTrainingGameId == 0) return;
  const auto multiply = [this](const char* type) {
    for (auto& campaign : CampaignSchedulesDataManager::GetSchduleDataArray(GameConstantDataManager::Get(type)->intValue))
      m_scoreRate *= campaign->target_value;
  };
  multiply("CAMPAIGN_TYPE_DAILY_SCORE_UP");
  auto& club = State::mUserData.mValue();
  if (club && club->level <= GameConstantDataManager::Get("ROOKIE_LIMIT_CLUB_LEVEL")->intValue)
    multiply("CAMPAIGN_TYPE_DAILY_ROOKIE_SCORE_UP");
}
void MiniGameManager::Reset() {
  UpdateScoreRate();
  if (TrainingChoice::BeginsNewDay()) header->total->Init(State::mDailyTrainingTotalPoint = 0);
  opening->object().SetActive(false);
  finish->object().SetActive(false);
  header->Reset();
  combo->Set(0);
}

// ---- the way through a play

void MiniGameManager::StartPlay() { Start(); }
Step<> MiniGameManager::Start() {
  co_await PlayedTraining::SaveKept();
  const auto start = std::make_shared<StartDailyTrainingApiRequester>(State::SelectedTrainingId);
  if (!co_await Ask(start, true)) co_return;   // the player has been told, and is led away
  State::mDailyTrainingTransactionKey = start->mTransactionKey;
  actions_.clear();
  m_state = STATE::START;
  if (State::mDailyTrainingGameId != 0) Sound::Play(Sound::BGM::ID_001, true);
  co_await PlayTelop(opening);
  m_state = STATE::GAME;
}
Step<> MiniGameManager::PlayTelop(engine::Ref<engine::Animator> telop) {
  Sound::Play(Sound::SE::ID_010);
  telop->object().SetActive(true);
  telop->Play("Start02");
  co_await engine::Until([telop] { return telop->finished(); });
  telop->object().SetActive(false);
}

void MiniGameManager::StartFinish() {
  m_state = STATE::FINISH;
  Finish();
}
Step<> MiniGameManager::Finish() {
  co_await PlayTelop(finish);
  co_await engine::Until([this] { return !pause->IsPause(); });   // for whoever has stopped the game this never ends
  m_state = STATE::MESSAGEWAIT;
  co_await Save();
}
// A key is good for one save, and without one nothing has begun that could be saved.
engine::Task<> MiniGameManager::Save() {
  const std::string key = std::exchange(State::mDailyTrainingTransactionKey, {});
  const auto trained = TrainingChoice::sPreviousPlayerInfo = std::exchange(TrainingChoice::sSelectPlayerInfo, {});
  auto& footballers = State::mOwnedFootballerData.mValue();
  const auto found = footballers.find(trained);
  if (key.empty() || found == footballers.end()) co_return Leave();
  const OwnedFootballerData before = *found->second;
  const auto now = co_await PlayedTraining::Save({State::SelectedTrainingId, key, trained, header->GetScore(), actions_});
  if (!now) co_return Leave();
  State::mDailyTrainingTotalPoint = header->GetTotal();
  ShowResult(before, *now);
}

void MiniGameManager::ShowResult(const OwnedFootballerData& before, const OwnedFootballerData& now) {
  m_state = STATE::RESULT;
  auto* result = engine::Create<TrainingResultUi>("Training/Result", &object());
  result->Initialize(std::make_shared<OwnedFootballerData>(before), std::make_shared<OwnedFootballerData>(now), header->GetScore());
  ok_ = result->e_okButton;
  ok_->click.Add(this, [this] { Leave(); });
}
void MiniGameManager::Leave() { SceneChanger::Instance().SceneChange(SceneName::DAILY_TRAINING, true); }

// ---- what is earned

int MiniGameManager::Earn(const Action& a) {
  const int earned = (a.point + a.combo_bonus) * (a.is_chance_ball ? a.chance_ball_rate : 1);
  const int grade = static_cast<int>(a.grade);
  actions_.push_back({.Score = a.point, .ComboCount = a.combo, .Evaluation = grade + (grade > 0 || a.scored_miss ? 2 : 1),
                      .ChanceBall = a.is_chance_ball ? 2 : 1, .ChanceBallRate = a.chance_ball_rate, .EarnPoint = earned});
  const int shown = static_cast<int>(earned * m_scoreRate);
  header->ShowGetPoint(shown);
  header->AddScore(shown);
  return earned;
}

void MiniGameManager::TellGrade(GRADE grade, const char* miss) {
  auto* word = grade_effect->eGrade[static_cast<size_t>(GRADE::MISS)]->Get<Label>();
  word->textId = miss;
  word->UpdateView();
  grade_effect->StartEffect(grade);
}

// ---- the way out

void MiniGameManager::OnEnable() { BackButtonManager::Instance().AddList(&object(), false); }
void MiniGameManager::OnDisable() { BackButtonManager::Instance().DeleteList(&object()); }
void MiniGameManager::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] {
    if (m_state != STATE::RESULT) pause->OnClickPause();
    else if (ok_ && ok_->Usable()) Leave();   // the score has been saved: there is nothing left to stop
  });
}
void MiniGameManager::OnPause(bool paused) {
  if (paused && IsPlaying()) pause->OnClickPause(false);
}

}  // namespace game
