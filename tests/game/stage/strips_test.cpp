// What a player sees of the cut scenes, as strips of pictures:
//
//   PICTURES=/some/folder ./check Strips
//
// SCENE=CtoC_Through leaves out the others, WAY="Goaled left mirrored" whatever goes otherwise, and MOMENTS="4.8 5.2" shows
// these; one alone as large as a phone does.
#include <gtest/gtest.h>

#include <cstdlib>
#include <sstream>

#include "engine/core/log.h"
#include "engine/render/pixels.h"
#include "engine/ui/screen.h"
#include "tests/game/stage/rehearsal.h"

namespace game {

static std::vector<std::string> Words(const char* variable) {
  const char* text = std::getenv(variable);
  std::istringstream words(text ? text : "");
  return {std::istream_iterator<std::string>(words), {}};
}

// So many pictures side by side, each `times` smaller than the screen.
class Strip {
 public:
  Strip(int columns, int rows, int times)
      : columns_(columns), times_(times), width_(1334 / times), height_(750 / times), sheet_(width_ * columns, height_ * rows) {}
  void Add(const engine::Pixels& picture) {
    const int left = count_ % columns_ * width_, top = count_++ / columns_ * height_;
    if (top + height_ > sheet_.height) return;
    for (int y = 0; y < height_; ++y)
      for (int x = 0; x < width_; ++x)
        for (int channel = 0; channel < 4; ++channel) sheet_.At(left + x, top + y)[channel] = Average(picture, x, y, channel);
  }
  void Save(const std::string& png) const { engine::WritePng(sheet_, png); }

 private:
  uint8_t Average(const engine::Pixels& picture, int x, int y, int channel) const {
    int sum = 0;
    for (int i = 0; i < times_ * times_; ++i) sum += picture.At(x * times_ + i % times_, y * times_ + i / times_)[channel];
    return sum / (times_ * times_);
  }
  int columns_, times_, width_, height_, count_ = 0;
  engine::Pixels sheet_;
};

static std::vector<double> Moments() {
  std::vector<double> moments;
  for (auto& word : Words("MOMENTS")) moments.push_back(std::atof(word.c_str()));
  for (double at = 0.3; moments.size() < 16 && Words("MOMENTS").empty(); at += 0.5) moments.push_back(at);
  return moments;
}
static void SaveStrip(const std::string& scene, const Rehearsal::Way& way, const std::string& folder) {
  const auto moments = Moments();
  const int count = moments.size(), columns = std::ceil(std::sqrt(count));
  Strip strip(columns, (count + columns - 1) / columns, count == 1 ? 1 : 2);
  Rehearsal played(scene, way, engine::Screen::Mode::Offscreen);
  for (double moment : moments) {
    played.PlayTo(moment);
    if (played.ended()) break;
    engine::Screen::Draw();
    strip.Add(engine::Screen::Picture());
  }
  std::string name = scene + " " + way.ToText();
  std::replace(name.begin(), name.end(), ' ', '-');
  strip.Save(folder + "/" + name + ".png");
}

static auto ScenesToShow() {
  auto scenes = AllSceneWays();
  const auto wanted = Words("SCENE");
  if (!wanted.empty()) std::erase_if(scenes, [&](auto& one) { return std::ranges::find(wanted, one.scene) == wanted.end(); });
  EXPECT_FALSE(scenes.empty()) << "no scene has this name: content/choreography has them all";
  return scenes;
}

TEST(Strips, OfAllScenes) {
  const char* folder = std::getenv("PICTURES");
  if (!folder) GTEST_SKIP() << "nobody asks for pictures";
  engine::PrintFrom(engine::LogLevel::Error);
  const auto words = Words("WAY");
  std::string others;
  bool has_shown = false;
  for (auto& [scene, ways, has_feet] : ScenesToShow()) {
    for (auto way : ways) {
      auto says = [&](const char* word) { return std::find(words.begin(), words.end(), word) != words.end(); };
      way.foot = says("left") ? 0 : 1, way.second_half = says("second-half"), way.mirrored = says("mirrored"), way.skill = says("skill");
      const std::string text = " " + way.ToText() + " ";
      if (std::all_of(words.begin(), words.end(), [&](auto& word) { return text.find(" " + word + " ") != text.npos; }))
        SaveStrip(scene, way, folder), has_shown = true;
      others += "\n" + scene + text;
    }
  }
  EXPECT_TRUE(has_shown) << "no scene goes this way. There are:" << others;
}

// When the ball is first played, when it is shot, and just before the curtain.
static std::vector<double> KickShotAndEnd(const std::string& scene, const Rehearsal::Way& way) {
  Rehearsal played(scene, way);
  played.PlayTo(20);
  double kick = played.seconds() / 4, shot = played.seconds() / 2;
  auto touches = played.Touches();
  std::erase_if(touches, [](auto& touch) { return touch.who == "DebugKeeper"; });
  if (!touches.empty()) kick = touches.front().at, shot = touches.back().at;
  return {kick, shot, played.seconds() - 0.5};
}
// A sheet for each scene: a row for each result and shot, seen from both sides.
TEST(Strips, OfTheKickTheShotAndTheEnd) {
  const char* folder = std::getenv("PICTURES");
  if (!folder) GTEST_SKIP() << "nobody asks for pictures";
  engine::PrintFrom(engine::LogLevel::Error);
  for (auto& [scene, ways, has_feet] : ScenesToShow()) {
    Strip sheet(6, ways.size(), 3);
    for (auto way : ways)
      for (bool other_side : {false, true}) {
        way.second_half = other_side;
        const auto moments = KickShotAndEnd(scene, way);
        Rehearsal played(scene, way, engine::Screen::Mode::Offscreen);
        for (double moment : moments) {
          played.PlayTo(moment);
          engine::Screen::Draw();
          sheet.Add(engine::Screen::Picture());
        }
      }
    sheet.Save(std::string(folder) + "/" + scene + ".png");
  }
}

}  // namespace game
