#pragma once
// Everything that is heard, by cue: one piece of music, one jingle, and some effects at once.
//
//   Sound::Play(Sound::BGM::ID_004, true);
//   Sound::PlayDecideSE();
#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/sound/sound_clip.h"

namespace engine { class AudioSource; }

namespace game {

class Sound : public engine::Component {
 public:
  enum class BGM {
    ID_000, ID_001, ID_002, ID_003, ID_004, ID_005, ID_006, ID_007, ID_009, ID_010, ID_011, ID_013, ID_014, NUM
  };
  enum class JINGLE { ID_000, ID_001, ID_002, ID_003, ID_004, ID_005, NUM };
  enum class SE {
    ID_000, ID_001, ID_002, ID_003, ID_004, ID_006, ID_007, ID_008, ID_009, ID_010, ID_011, ID_012, ID_013, ID_014,
    ID_015, ID_016, ID_017, ID_019, ID_021, ID_022, ID_023, ID_024, ID_025, ID_026, ID_027, ID_028, ID_029, ID_030,
    ID_031, ID_032, ID_033, ID_035, NUM
  };
  static constexpr SE DecideSE = SE::ID_000, CancelSE = SE::ID_001;

  // Silent until clips are loaded, for cues without a clip, and while switched off. Music that plays already goes on.
  static void Play(BGM cue, bool loop);
  static void Play(JINGLE cue);
  static void Play(SE cue);
  static void PlayDecideSE() { Play(DecideSE); }
  static void PlayCancelSE() { Play(CancelSE); }
  static void PlayBgm(int id, bool loop);   // the same by the cues' numbers, also while clips are being loaded
  static void PlayJingle(int id);
  static void PlaySe(int id);
  static void StopBgm();
  static void StopJingle();
  static void StopSe(bool also_base = true);   // false: the sounds of buttons end by themselves
  static bool IsPlayBgm();
  static bool IsPlayJingle();
  static bool IsPlaySe();

  static bool mEnableBgm() { return m_enableBgm; }   // jingles, too, begin only while it is on
  static bool mEnableSe() { return m_enableSe; }
  static void SetEnableBgm(bool on);   // off: the music stops; on: nothing begins by itself
  static void SetEnableSe(bool on);    // off: effects and the jingle stop

  // Clips, one per frame. First the few that the title needs, from the game's own content; later all of them, from a
  // downloaded bundle that gives a clip for a name.
  static constexpr const char* IN_APP_SOUND_DATA_PATH = "sounds/";   // in the content
  using Bundle = std::function<engine::SoundRef(const std::string& name)>;
  static Sound* GetInstance();   // makes it; none when the template is missing
  engine::Task<> SetupLocalSound();
  engine::Task<> SetupSound(Bundle bundle);
  static inline bool mIsSoundLoad = false;
  static void DeleteSound();
  static void DeleteResourcesSound();
  static void DeleteAssetsSound();

  // From the template: the clips' names by cue, and where they play.
  std::vector<std::string> eBgmNameList, eJingleNameList, eSeNameList;
  engine::Ref<engine::AudioSource> eBgmAudio, eJingleAudio;
  std::vector<engine::Ref<engine::AudioSource>> eSeAudio;
  void Describe(engine::Fields& fields) override;

 private:
  using Clips = std::vector<engine::SoundRef>;
  void OnCreate() override;
  void StartBgm(int id, bool loop);
  void StartJingle(int id);
  void StartSe(int id);
  size_t NextSource(int id) const;
  static engine::SoundRef At(const Clips& clips, int id);

  static constexpr int INVALID_VALUE = -1;
  static inline engine::Ref<Sound> mPlayer;
  static inline bool m_enableBgm = true, m_enableSe = true;
  Clips eBgmList, eJingleList, eSeList, m_resourcesBgmList, m_resourcesSeList;
  bool mIsStartUpSound = false, m_bgmLoop = true;
  int m_bgmId = INVALID_VALUE;
  std::vector<int> m_seId;          // what each source played last
  size_t m_nextPlaySeIndex = 0;
};

// Starts one of three pieces of music; scene files call it.
class BgmPlayer : public engine::Component {
 public:
  int e_BgmType = 0;
  void OnBgm();
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
