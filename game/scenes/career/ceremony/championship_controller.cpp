#include "game/scenes/career/ceremony/championship_controller.h"

#include <numeric>

#include "engine/scene/templates.h"
#include "engine/ui/canvas.h"
#include "game/app/back_button.h"
#include "game/app/scene_base.h"
#include "game/platform/sound.h"
#include "game/render/avatar/avatar_generator.h"
#include "game/render/fader.h"
#include "game/session/team_manager.h"
#include "game/stage/side_bodies.h"
#include "game/stage/stadium_manager.h"
#include "game/team/game_random.h"
#include "game/ui/menu/menu_common.h"

namespace game {

using engine::GameObject;
using engine::Until;

COMPONENT(ChampionshipController, engine::Component, m_a_part, m_b_part, side, ClickSkipButton)

static bool IsUncovered() { return !Fader::Instance().IsFade(); }

// ---- who stands where

std::vector<int> DrawChampionshipSlots(int captain) {
  std::vector<int> slots(11);   // the goalkeeper is 0
  std::iota(slots.begin(), slots.end(), 0);
  const bool has_captain = captain >= 0 && captain < int(slots.size());
  if (has_captain) std::swap(slots[0], slots[captain]);
  GameRandom random;
  for (int i = 0; i < 30; ++i) std::swap(slots[has_captain], slots[random.RandomInt(has_captain, slots.size())]);
  return slots;
}
static int CaptainOf(const Team& side) {
  const int role = side.mRolePositions[Team::Captain];
  return role == TeamDefine::ROLE_GK_POSITION_ID ? 0 : role < 0 ? -1 : role + 1;
}

// ---- the screen beneath

GameObject* HideCanvasesOf(SceneName scene) {
  GameObject* root = SceneChanger::Instance().GetScene(scene);
  if (!root) return nullptr;
  for (auto* canvas : root->AllBelow<engine::Canvas>()) canvas->object().SetActive(false);
  return root;
}
void ChampionshipController::ShowScreen() {
  for (auto& canvas : hidden_) if (canvas) canvas->SetActive(true);
  if (menu_) MenuCommon::Instance().ChangeMenuType(*menu_);
}
void ChampionshipController::HideScreen() {
  const SceneName now = SceneChanger::Instance().GetNowScene();
  if (GameObject* root = SceneChanger::Instance().GetScene(now))
    for (auto* canvas : root->AllBelow<engine::Canvas>())
      if (canvas->object().active_self()) hidden_.push_back(&canvas->object());
  getChampionshipScene<SceneBase>(now);
  menu_ = MenuCommon::Instance().GetMenuType();
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::HIDE);
}

// ---- from beginning to end

ChampionshipController* ChampionshipController::Open(Honours honours, Callback callback, PART first) {
  auto* ceremony = engine::Create<ChampionshipController>("Championship/Ceremony");
  if (!ceremony) return callback ? callback() : void(), nullptr;
  open_ = ceremony;
  ceremony->Init(std::move(honours), std::move(callback));
  ceremony->Play(first);
  return ceremony;
}
void ChampionshipController::CloseOpen() {
  if (!open_) return;
  open_->m_callback = {};
  open_->endScene();
}
void ChampionshipController::Init(Honours honours, Callback callback) {
  honours_ = std::move(honours);
  m_callback = std::move(callback);
  auto& teams = TeamManager::GetInstance();
  if (!teams.mPlayerTeam) teams.LoadDefaultPlayerTeam();
  honours_.slots = DrawChampionshipSlots(CaptainOf(*teams.mPlayerTeam));
  MakeBodies(*teams.mPlayerTeam, *side);
}

// A peal and the first cheers in the dark. The band strikes up as the peal fades: it plays in another key.
engine::Step<> ChampionshipController::RingIn() {
  constexpr double kPeal = 0.9;
  Sound::StopBgm();
  for (auto sound : {Sound::SE::ID_025, Sound::SE::ID_026, Sound::SE::ID_024}) Sound::Play(sound);
  co_await engine::Seconds(kPeal);
  Sound::Play(Sound::BGM::ID_002, true);
}
engine::Step<> ChampionshipController::Play(PART first) {
  m_state = STATE::INIT;
  co_await Until(IsUncovered);   // the screen may only just have come
  co_await Fader::Instance().FadeOutAsync();
  HideScreen();
  RingIn();
  co_await Until([] { return AvatarGenerator::Instance().IsCompleted(); });
  if (first == PART::A) {
    m_a_part->object().SetActive(true);
    m_a_part->InitChamp(honours_);
    m_state = STATE::IN;
    co_await Fader::Instance().FadeInAsync();
    m_state = STATE::A_PART;
    co_await Until([this] { return m_a_part->IsOver(); });
    co_await Fader::Instance().FadeOutAsync();
    m_a_part->object().SetActive(false);
  }
  m_b_part->object().SetActive(true);
  m_b_part->InitChamp(honours_);
  m_state = STATE::B_PART;
  co_await Fader::Instance().FadeInAsync();
  co_await Until([this] { return m_b_part->IsOver(); });
  Leave();
}
engine::Step<> ChampionshipController::Leave() {
  m_state = STATE::OUT;
  co_await Until(IsUncovered);
  co_await Fader::Instance().FadeOutAsync();
  endScene();
}
void ChampionshipController::endScene() {
  if (std::exchange(m_term, true)) return;
  m_state = STATE::TERM;
  StopSteps();
  Sound::StopSe(false);
  StadiumManager::DestroyStadium();
  ShowScreen();
  object().Destroy();
  Fader::Instance().FadeStart(Fader::Type::FADE_IN, Fader::DEFAULT_FADE_TIME, true);
  m_callback();
}

void ChampionshipController::OnStart() { BackButtonManager::Instance().AddList(&object(), false); }
void ChampionshipController::OnFrame() {
  const bool is_seen = m_state == STATE::A_PART || m_state == STATE::B_PART;
  if (is_seen) BackButtonManager::Instance().BackButtonProc(&object(), [this] { ClickSkipButton(); });
}
void ChampionshipController::ClickSkipButton() {
  Sound::PlayDecideSE();
  End();
}
void ChampionshipController::End() {
  if (m_state == STATE::IDLE || m_state == STATE::INIT || m_state == STATE::OUT) return endScene();
  if (m_state == STATE::TERM) return;
  StopSteps();
  Leave();
}

}  // namespace game
