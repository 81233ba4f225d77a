#include "engine/sound/sound.h"

#include <cmath>
#include <cstring>
#include <sstream>
#include <thread>

#include "engine/device/files.h"
#include "engine/sound/audio_source.h"
#include "tests/engine/core/world.h"

using namespace engine;
using testing_core::Frame;

namespace {

struct Sound : testing_core::WorldTest {
  SoundRef kick = LoadSound("sounds/kick.ogg"), goal = LoadSound("sounds/jingle_goal.ogg");   // 0.17 and 4.12 seconds
  SoundRef home = LoadSound("sounds/music_home.ogg"), match = LoadSound("sounds/music_match.ogg");
  void TearDown() override {
    for (auto group : {SoundGroup::Music, SoundGroup::Jingle, SoundGroup::Effect}) StopGroup(group);
    WorldTest::TearDown();
  }
};

// The loudspeaker writes into a file, so that what a player would hear can be measured.
struct Heard : Sound {
  TemporaryFolder folder;
  void SetUp() override {
    Sound::SetUp();
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", (DataFolder() + "/heard").c_str(), 1);
    ASSERT_TRUE(OpenSound());
  }
  void TearDown() override {
    CloseSound();
    Sound::TearDown();
  }
  // The loudest sample of the next moments, 0 to 1.
  double Loudness() {
    const auto heard = [&] { return FileSize(DataFolder() + "/heard").value_or(0); };
    constexpr uint64_t kSettled = 40'000, kMoment = 40'000;   // what is mixed already, then a quarter of a second
    const uint64_t from = heard() + kSettled;
    while (heard() < from + kMoment) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    const std::string bytes = ReadPart(DataFolder() + "/heard", from, kMoment).value();
    std::vector<int16_t> samples(bytes.size() / 2);
    memcpy(samples.data(), bytes.data(), bytes.size());
    int loudest = 0;
    for (int sample : samples) loudest = std::max(loudest, std::abs(sample));
    return loudest / 32'768.0;
  }
};

}  // namespace

TEST_F(Sound, LastsAsLongAsItsClipWithoutALoudspeaker) {
  const Voice effect = PlaySound(kick), jingle = PlaySound(goal, {.group = SoundGroup::Jingle});
  const Voice hum = PlaySound(kick, {.loop = true});
  Frame(0.1);
  EXPECT_TRUE(IsSounding(effect));
  EXPECT_NEAR(PlayedSeconds(jingle), 0.1, 1e-6);
  Frame(0.1);
  EXPECT_FALSE(IsSounding(effect));
  PauseSound(jingle, true);
  for (int i = 0; i < 60; ++i) Frame(0.1);
  EXPECT_TRUE(IsSounding(jingle));
  EXPECT_TRUE(IsSounding(hum));
  PauseSound(jingle, false);
  for (int i = 0; i < 38; ++i) Frame(0.1);
  EXPECT_TRUE(IsSounding(jingle));
  Frame(0.2);
  EXPECT_FALSE(IsSounding(jingle));
  StopSound(jingle);   // whoever comes late changes nothing
  StopSound(hum);
  EXPECT_FALSE(IsSounding(hum));
  EXPECT_EQ(PlaySound(nullptr), 0u);
}

TEST_F(Sound, HasOnePieceOfMusicAndOneJingle) {
  const PlayOptions music{.group = SoundGroup::Music, .loop = true}, jingle{.group = SoundGroup::Jingle};
  const Voice first = PlaySound(home, music), second = PlaySound(match, music), third = PlaySound(goal, jingle),
              fourth = PlaySound(goal, jingle);
  EXPECT_FALSE(IsSounding(first));
  EXPECT_TRUE(IsSounding(second));
  EXPECT_FALSE(IsSounding(third));
  EXPECT_TRUE(IsSounding(fourth));
}

TEST_F(Sound, FadesFromOnePieceToTheNext) {
  const Voice before = PlaySound(home, {.group = SoundGroup::Music, .loop = true});
  const Voice after = PlaySound(match, {.group = SoundGroup::Music, .loop = true, .fade = 1});
  for (int i = 0; i < 8; ++i) Frame();
  EXPECT_TRUE(IsSounding(before));
  EXPECT_EQ(PlayedSeconds(after), 0);
  for (int i = 0; i < 8; ++i) Frame();
  EXPECT_FALSE(IsSounding(before));
  EXPECT_GT(PlayedSeconds(after), 0);
  StopSound(after, 0.5);
  EXPECT_TRUE(IsSounding(after));
  for (int i = 0; i < 8; ++i) Frame();
  EXPECT_FALSE(IsSounding(after));
}

TEST_F(Sound, FollowsAPlayerWhoHurriesFromScreenToScreen) {
  const PlayOptions music{.group = SoundGroup::Music, .loop = true, .fade = 0.5};
  const Voice first = PlaySound(home, music);
  for (int i = 0; i < 8; ++i) Frame();
  const Voice second = PlaySound(match, music);
  Frame();
  const Voice third = PlaySound(home, music);
  EXPECT_FALSE(IsSounding(second)) << "it had not begun yet";
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_TRUE(IsSounding(first));
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_FALSE(IsSounding(first));
  EXPECT_GT(PlayedSeconds(third), 0);
}

TEST_F(Sound, SourceStopsWhenItIsHidden) {
  auto& source = GameObject::Root().AddChild("source").Add<AudioSource>();
  source.clip = "sounds/kick.ogg";
  source.loop = true;
  source.Play();
  source.PlayOnce(goal);
  Frame();
  EXPECT_TRUE(source.IsPlaying());
  source.object().SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
  source.object().SetActive(true);
  source.SetClip(nullptr);
  source.Play();
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sound, ListNamesEveryFileWithItsLength) {
  std::istringstream list(ReadContent("sounds/sounds.csv").value());
  std::string row, name, file, kind, seconds;
  std::getline(list, row);
  size_t count = 0;
  for (; std::getline(list, row); ++count) {
    std::istringstream cells(row);
    for (auto* cell : {&name, &file, &kind, &seconds}) std::getline(cells, *cell, ',');
    const SoundRef clip = LoadSound("sounds/" + file);
    ASSERT_TRUE(clip) << file;
    EXPECT_NEAR(clip->seconds(), std::stod(seconds), 0.011) << file;
  }
  EXPECT_EQ(count + 1, ListFolder(ContentFolder() + "/sounds").size());
}

TEST_F(Sound, RefusesWhatIsNone) {
  PrintFrom(LogLevel::Error);
  const std::string good = ReadContent("sounds/kick.ogg").value();
  for (const std::string& bad :
       {std::string(), good.substr(0, 20), good.substr(0, 40), good.substr(1), std::string(5'000, 'x')})
    EXPECT_FALSE(MakeSound("bad", bad));
  EXPECT_FALSE(LoadSound("sounds/none.ogg"));
  EXPECT_FALSE(LoadSound("../secret.ogg"));
}

TEST_F(Heard, ComesOutAsLoudAsItShould) {
  EXPECT_EQ(Loudness(), 0);
  const Voice song = PlaySound(home, {.group = SoundGroup::Music, .loop = true});
  const double full = Loudness();
  EXPECT_GT(full, 0.05);
  SetGroupVolume(SoundGroup::Music, 0);
  EXPECT_EQ(Loudness(), 0);
  SetGroupVolume(SoundGroup::Music, 1);
  EXPECT_GT(Loudness(), 0.05);
  PauseSound(song, true);
  EXPECT_EQ(Loudness(), 0);
  const Voice effect = PlaySound(LoadSound("sounds/crowd_hum.ogg"), {.loop = true});
  EXPECT_GT(Loudness(), 0.005);
  StopSound(effect);
  EXPECT_EQ(Loudness(), 0);
  PauseSound(song, false);
  EXPECT_GT(Loudness(), 0.05);
  HoldSounds(true);
  const Voice late = PlaySound(LoadSound("sounds/crowd_hum.ogg"), {.loop = true});
  EXPECT_EQ(Loudness(), 0);
  StopSound(late);
  HoldSounds(false);
  EXPECT_GT(Loudness(), 0.05);
}

TEST_F(Heard, MixesMoreEffectsThanThereAreChannels) {
  std::vector<Voice> voices;
  for (int i = 0; i < 100; ++i) voices.push_back(PlaySound(goal, {.volume = 0.01f}));
  for (Voice voice : voices) EXPECT_TRUE(IsSounding(voice));
  for (Voice voice : voices) StopSound(voice);
  EXPECT_EQ(Loudness(), 0);
}
