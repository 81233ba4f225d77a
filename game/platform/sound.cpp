/*
 * Turns cue numbers into clips and plays them on the audio sources of one manager object. The
 * static calls go through GetInstance, which makes the manager when needed, to the Start methods,
 * and these drop whatever is switched off or has no clip. Clips come from the few start-up lists
 * or from the bundle's lists, and mIsStartUpSound says which of them music and effects use. A
 * counter of requested sounds lets PressSound notice whether a press was silent.
 */
#include "game/platform/sound.h"

#include <algorithm>

#include "engine/scene/templates.h"
#include "engine/sound/audio_source.h"
#include "game/platform/press_sound.h"
#include "game/platform/singleton.h"

namespace game {

COMPONENT(Sound, engine::Component, eBgmNameList, eJingleNameList, eSeNameList, eBgmAudio, eJingleAudio, eSeAudio)
COMPONENT(BgmPlayer, engine::Component, e_BgmType, OnBgm)

using engine::SoundRef;
using engine::Task;

// The new object's OnCreate sets mPlayer. It stays empty if the template can't be made, so callers
// test the result.
Sound* Sound::GetInstance() {
  if (!mPlayer) engine::Create("Common/Sound/SoundManager");
  return mPlayer.Get();
}
void Sound::OnCreate() {
  mPlayer = this;
  CommonObject::Attach(object());
  // One entry per source, because NextSource and StopSe use the same index for both lists.
  m_seId.resize(eSeAudio.size());
}

// Playing

static int asked = 0;   // how many effects and jingles, heard or not

// The number is the cue's place in the enum, not the digits in its name: BGM::ID_009 is 8, since
// ID_008 doesn't exist. The name lists must follow that order.
void Sound::Play(BGM cue, bool loop) {
  if (mIsSoundLoad) PlayBgm(static_cast<int>(cue), loop);
}
void Sound::Play(JINGLE cue) {
  if (mIsSoundLoad) PlayJingle(static_cast<int>(cue));
}
void Sound::Play(SE cue) {
  if (mIsSoundLoad) PlaySe(static_cast<int>(cue));
}
void Sound::PlayBgm(int id, bool loop) {
  if (GetInstance()) mPlayer->StartBgm(id, loop);
}
void Sound::PlayJingle(int id) {
  ++asked;
  if (GetInstance()) mPlayer->StartJingle(id);
}
void Sound::PlaySe(int id) {
  ++asked;
  if (GetInstance()) mPlayer->StartSe(id);
}

PressSound::PressSound() : asked_before_(asked) {}
// If asked was 7 at the start and is still 7, the usual sound plays. That raises it to 8, so an
// enclosing PressSound stays silent.
PressSound::~PressSound() {
  if (asked == asked_before_) Sound::PlayDecideSE();
}

// A number outside the list, or a list that has been cleared, gives no clip, which the Start
// methods treat as silence.
SoundRef Sound::At(const Clips& clips, int id) {
  return id >= 0 && id < static_cast<int>(clips.size()) ? clips[id] : nullptr;
}

void Sound::StartBgm(int id, bool loop) {
  SoundRef clip = At(mIsStartUpSound ? m_resourcesBgmList : eBgmList, id);
  // The same piece with the same loop setting plays on without a restart; a different loop setting
  // starts it afresh.
  if (!m_enableBgm || !clip || (id == m_bgmId && loop == m_bgmLoop)) return;
  eBgmAudio->SetClip(clip);
  eBgmAudio->loop = loop;
  eBgmAudio->Play();
  m_bgmId = id;
  m_bgmLoop = loop;
}
void Sound::StartJingle(int id) {
  SoundRef clip = At(eJingleList, id);
  if (!m_enableBgm || !clip) return;
  eJingleAudio->SetClip(clip);
  eJingleAudio->Play();
}
// What three gauges call for at once, or two cues that have one clip, would be one sound, only far too loud.
static std::vector<std::string> begun;
static bool HasJustBegun(const std::string& clip) {
  static int frame = 0;
  // exchange returns the frame of the previous call, so the list is emptied at the first effect of
  // each new frame.
  if (std::exchange(frame, engine::Clock::frame) != engine::Clock::frame) begun.clear();
  if (std::ranges::count(begun, clip)) return true;
  begun.push_back(clip);
  return false;
}
void Sound::StartSe(int id) {
  SoundRef clip = At(mIsStartUpSound ? m_resourcesSeList : eSeList, id);
  // HasJustBegun must come last, as it also notes the clip: an effect dropped by an earlier test
  // would otherwise block a later one in that frame. The test for no sources protects the index
  // and the remainder below.
  if (!m_enableSe || !clip || eSeAudio.empty() || HasJustBegun(clip->name())) return;
  const size_t chosen = NextSource(id);
  auto& source = eSeAudio[chosen];
  if (source->Playing() != clip) source->SetClip(clip);   // the same one again overlaps its own end
  source->PlayOnce(clip);
  m_seId[chosen] = id;
  m_nextPlaySeIndex = (chosen + 1) % eSeAudio.size();
}
// In turn: the first one that is silent or plays the same; else the one that has waited longest.
size_t Sound::NextSource(int id) const {
  // With four sources and m_nextPlaySeIndex at 3, the order is 3, 0, 1, 2. If all are busy with
  // other effects, 3 is taken over.
  for (size_t i = 0; i < eSeAudio.size(); ++i) {
    size_t at = (m_nextPlaySeIndex + i) % eSeAudio.size();
    if (!eSeAudio[at]->IsPlaying() || m_seId[at] == id) return at;
  }
  return m_nextPlaySeIndex;
}

void Sound::StopBgm() {
  if (!mPlayer) return;
  mPlayer->eBgmAudio->SetClip(nullptr);
  // Without this, StartBgm would take the same piece for one that still plays and refuse to start
  // it.
  mPlayer->m_bgmId = INVALID_VALUE;
}
void Sound::StopJingle() {
  if (mPlayer) mPlayer->eJingleAudio->SetClip(nullptr);
}
void Sound::StopSe(bool also_base) {
  // Lets a clip that was stopped begin again in the same frame.
  begun.clear();
  if (!mPlayer) return;
  for (size_t i = 0; i < mPlayer->eSeAudio.size(); ++i) {
    int& id = mPlayer->m_seId[i];
    if (!also_base && (id == static_cast<int>(DecideSE) || id == static_cast<int>(CancelSE))) continue;
    mPlayer->eSeAudio[i]->SetClip(nullptr);
    id = INVALID_VALUE;
  }
}
bool Sound::IsPlayBgm() { return mPlayer && mPlayer->eBgmAudio->IsPlaying(); }
bool Sound::IsPlayJingle() { return mPlayer && mPlayer->eJingleAudio->IsPlaying(); }
bool Sound::IsPlaySe() {
  return mPlayer && std::ranges::any_of(mPlayer->eSeAudio, [](auto& source) { return source->IsPlaying(); });
}

void Sound::SetEnableBgm(bool on) {
  m_enableBgm = on;
  if (!on) StopBgm();
}
void Sound::SetEnableSe(bool on) {
  m_enableSe = on;
  if (on) return;
  StopJingle();
  StopSe();
}

// Loading

static SoundRef Shipped(const std::string& name) { return engine::LoadSound(Sound::IN_APP_SOUND_DATA_PATH + name + ".ogg"); }

// The lists get their full size first, so that cue numbers stay valid indices and cues not loaded
// here are simply silent. A name list too short for one of these cues makes at() throw.
Task<> Sound::SetupLocalSound() {
  m_resourcesBgmList.assign(eBgmNameList.size(), nullptr);
  m_resourcesSeList.assign(eSeNameList.size(), nullptr);
  m_resourcesBgmList.at(static_cast<int>(BGM::ID_000)) = Shipped(eBgmNameList.at(static_cast<int>(BGM::ID_000)));
  co_await engine::NextFrame();
  for (SE cue : {DecideSE, CancelSE, SE::ID_002, SE::ID_026}) {
    m_resourcesSeList.at(static_cast<int>(cue)) = Shipped(eSeNameList.at(static_cast<int>(cue)));
    co_await engine::NextFrame();
  }
  mIsSoundLoad = true;
  mIsStartUpSound = true;
}

// mIsStartUpSound changes only after the last clip, so the start-up clips serve until then. An
// empty bundle changes nothing.
Task<> Sound::SetupSound(Bundle bundle) {
  if (!bundle) co_return;
  for (auto [names, clips] : {std::pair(&eBgmNameList, &eBgmList),
                              {&eJingleNameList, &eJingleList},
                              {&eSeNameList, &eSeList}}) {
    clips->assign(names->size(), nullptr);
    for (size_t i = 0; i < names->size(); ++i) {
      (*clips)[i] = bundle((*names)[i]);
      co_await engine::NextFrame();
    }
  }
  mIsSoundLoad = true;
  mIsStartUpSound = false;
}

void Sound::DeleteSound() {
  if (!mPlayer) return;
  // Stopping and clearing must come before mPlayer is emptied, since these calls do nothing
  // without it.
  if (mIsSoundLoad) StopBgm(), StopJingle(), StopSe();
  DeleteResourcesSound();
  mPlayer->object().Destroy();
  mPlayer = nullptr;
}
void Sound::DeleteResourcesSound() {
  if (!mPlayer) return;
  mPlayer->m_resourcesBgmList.clear();
  mPlayer->m_resourcesSeList.clear();
  // From here on, cues are looked up in the bundle's lists.
  mPlayer->mIsStartUpSound = false;
}
void Sound::DeleteAssetsSound() {
  if (!mPlayer) return;
  mPlayer->eBgmList.clear();
  mPlayer->eJingleList.clear();
  mPlayer->eSeList.clear();
}

void BgmPlayer::OnBgm() {
  // Every type other than 0 and 1 gets ID_011.
  Sound::Play(e_BgmType == 0 ? Sound::BGM::ID_009 : e_BgmType == 1 ? Sound::BGM::ID_010 : Sound::BGM::ID_011, true);
}

}  // namespace game
