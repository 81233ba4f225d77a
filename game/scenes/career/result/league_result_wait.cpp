#include "game/scenes/career/result/league_result_wait.h"

#include "engine/core/component.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/kit/colors.h"

namespace game {

COMPONENT(LeagueResultWait, engine::Component, eTextTitle, eCheckText, eLeagueBaseCheckObject, eLeagueBaseCheckStarObject,
          eLeagueStarCheckObject, eParticleL, eLeagueStarAnim, eButton, OnStarSoundPlay, OnStarParticleLPlay, OnStarAnimeStart,
          OnButtonClick)

// The back key is a touch, and then OK.
void LeagueResultWait::OnEnable() { BackButtonManager::Instance().AddList(&object(), false); }
void LeagueResultWait::OnDisable() {
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&object());
}
void LeagueResultWait::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { (eButton->active_self() ? is_pressed_ : is_hurried_) = true; });
}

void LeagueResultWait::Light(int no, bool is_won) {
  eLeagueBaseCheckStarObject[no]->SetActive(is_won);
  eLeagueBaseCheckObject[no]->SetActive(is_won);
  eCheckText[no]->SetColor(is_won ? Colors::kInk : Colors::kQuiet);
}
engine::Step<> LeagueResultWait::Play(std::string state) {
  eLeagueStarAnim->Play(engine::NameId(state));
  co_await engine::Until([this] { return eLeagueStarAnim->finished() || (is_hurried_ |= DialogManager::IsTouchBegan()); });
  if (is_hurried_) eLeagueStarAnim->Advance(eLeagueStarAnim->length());   // with all that it calls
}

engine::Step<> LeagueResultWait::Show(Stars stars) {
  stars_ = std::move(stars);
  is_pressed_ = is_hurried_ = false;
  eButton->SetActive(false);
  eTextTitle->SetText(stars_.title);
  for (int no = 0; no < STAR_NUM; ++no) {
    eCheckText[no]->SetText(stars_.conditions[no]);
    Light(no, stars_.before & 1 << no);
    eLeagueStarCheckObject[no]->SetActive(false);
    eParticleL[no]->SetActive(false);
  }
  co_await Play("Result_BaseIn");
  for (int no = 0; no < STAR_NUM; ++no) eLeagueStarCheckObject[no]->SetActive(IsNew(no));
  if (stars_.won & ~stars_.before) co_await Play("Result_StarIn");
  if (stars_.won && (stars_.won | stars_.before) == COMPLETE_CLEAR_NUM) {
    Sound::Play(Sound::SE::ID_003);
    co_await Play("Complete");
  }
  eButton->SetActive(true);
  co_await engine::Until([this] { return is_pressed_; });
}

void LeagueResultWait::OnStarSoundPlay(int no) {
  if (IsNew(no)) Sound::Play(Sound::SE::ID_003);
}
void LeagueResultWait::OnStarParticleLPlay(int no) { eParticleL[no]->SetActive(IsNew(no)); }
void LeagueResultWait::OnStarAnimeStart(int no) {
  if (!IsNew(no)) return;
  eLeagueStarCheckObject[no]->SetActive(false);
  Light(no, true);
}

}  // namespace game
