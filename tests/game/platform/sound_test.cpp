#include "game/platform/sound.h"

#include <gtest/gtest.h>

#include "engine/sound/audio_source.h"

namespace game {

using BGM = Sound::BGM;
using SE = Sound::SE;
using JINGLE = Sound::JINGLE;

struct Sounds : testing::Test {
  Sound* sound = Sound::GetInstance();

  void TearDown() override { engine::World::Clear(); }
  static void Frame(double seconds = 0.01) { engine::World::Frame(seconds), engine::World::EndFrame(); }
  void Finish(engine::Task<> setup) {
    while (setup.running()) Frame();
  }
  void LoadAll() {
    Finish(sound->SetupSound([](const std::string& name) { return engine::LoadSound("sounds/" + name + ".ogg"); }));
  }
  std::string Music() { return sound->eBgmAudio->clip; }
  int Effects() { return std::ranges::count_if(sound->eSeAudio, [](auto& source) { return source->IsPlaying(); }); }
};

TEST_F(Sounds, HaveAClipForEachCue) {
  EXPECT_EQ(sound->eBgmNameList.size(), size_t(BGM::NUM));
  EXPECT_EQ(sound->eJingleNameList.size(), size_t(JINGLE::NUM) + 2) << "and a match won and lost";
  EXPECT_EQ(sound->eSeNameList.size(), size_t(SE::NUM) + 1) << "and a gauge's stitch";
  for (auto* names : {&sound->eBgmNameList, &sound->eJingleNameList, &sound->eSeNameList})
    for (auto& name : *names) EXPECT_TRUE(engine::LoadSound("sounds/" + name + ".ogg")) << name;
}

TEST_F(Sounds, AreFewBeforeTheDownload) {
  Sound::PlayDecideSE();
  EXPECT_FALSE(Sound::IsPlaySe()) << "nothing is loaded";
  Finish(sound->SetupLocalSound());
  Sound::Play(BGM::ID_001, true);
  Sound::Play(JINGLE::ID_000);
  Sound::Play(SE::ID_003);
  EXPECT_FALSE(Sound::IsPlayBgm() || Sound::IsPlayJingle() || Sound::IsPlaySe());
  Sound::Play(BGM::ID_000, true);
  Sound::Play(SE::ID_026);
  EXPECT_TRUE(Sound::IsPlayBgm() && Sound::IsPlaySe());
}

TEST_F(Sounds, GoOnWithTheSameMusic) {
  LoadAll();
  Sound::Play(BGM::ID_004, true);
  auto clip = sound->eBgmAudio->Playing();
  Frame(1);
  Sound::Play(BGM::ID_004, true);
  EXPECT_TRUE(sound->eBgmAudio->loop);
  Sound::Play(BGM::ID_004, false);
  EXPECT_FALSE(sound->eBgmAudio->loop) << "begins anew";
  Sound::StopBgm();
  EXPECT_FALSE(Sound::IsPlayBgm());
  Sound::Play(BGM::ID_004, false);
  EXPECT_TRUE(Sound::IsPlayBgm());
}

TEST_F(Sounds, TakeTheirSourcesInTurn) {
  LoadAll();
  const int sources = sound->eSeAudio.size();
  for (int cue = 0; cue < sources; ++cue) Sound::Play(static_cast<SE>(cue));
  EXPECT_EQ(Effects(), sources);
  Frame();
  Sound::Play(SE::ID_003);
  std::string first = sound->eSeAudio[4]->clip;
  Sound::Play(SE::ID_013);
  EXPECT_NE(sound->eSeAudio[4]->clip, first) << "the next one after the star's gives way";
  Sound::StopSe(false);
  EXPECT_EQ(Effects(), 2) << "confirm and cancel end by themselves";
  Sound::StopSe();
  EXPECT_FALSE(Sound::IsPlaySe());
}

TEST_F(Sounds, AreHeardOnceHoweverManyCallForThemAtOnce) {
  LoadAll();
  for (SE cue : {SE::ID_024, SE::ID_028, SE::ID_028}) Sound::Play(cue);
  EXPECT_EQ(Effects(), 1) << "both cues have the clip of the crowd that rises";
  Frame();
  Sound::Play(SE::ID_028);
  EXPECT_EQ(Effects(), 2) << "and again, if there is more to cheer";
}

TEST_F(Sounds, FollowTheirSwitches) {
  LoadAll();
  auto play_all = [] {
    Sound::Play(BGM::ID_003, true);
    Sound::Play(JINGLE::ID_003);
    Sound::Play(SE::ID_003);
    std::string playing;
    for (bool is_playing : {Sound::IsPlayBgm(), Sound::IsPlayJingle(), Sound::IsPlaySe()}) playing += is_playing ? '1' : '0';
    return playing;
  };
  Sound::SetEnableBgm(false);
  EXPECT_EQ(play_all(), "001");
  Sound::SetEnableBgm(true);
  Sound::SetEnableSe(false);
  EXPECT_EQ(play_all(), "110");
  Sound::SetEnableSe(true);
  EXPECT_EQ(play_all(), "111");
  Sound::SetEnableBgm(false);
  EXPECT_TRUE(Sound::IsPlayJingle() && !Sound::IsPlayBgm());
  Sound::SetEnableSe(false);
  EXPECT_FALSE(Sound::IsPlayJingle() || Sound::IsPlaySe());
}

}  // namespace game
