// How buttons show that they are pressed, and what it does to their pictures.
#include "engine/sound/audio_source.h"
#include "engine/ui/image.h"
#include "game/platform/sound.h"
#include "game/ui/widgets/ui_button.h"
#include "tests/engine/ui/controls.h"

namespace game {

using engine::Color;

struct UiButtons : testing_ui::Controls {
  UiButton& button = Control<UiButton>("Button", {});
  engine::Image& image = *button.Get<engine::Image>();
  UiButtons() { player.frame_seconds = 0.01; }
};

TEST_F(UiButtons, FadeFromWhereTheyAre) {
  auto& fade = button.object().Add<ColorTransition>();
  fade.e_graphics = {&image};
  fade.e_pressed = {0, 0, 0, 1};
  fade.e_duration = 0.2f;
  player.Press("Button");
  player.RunSeconds(0.06);
  float halfway = image.color.r;
  EXPECT_GT(halfway, 0.3f);
  EXPECT_LT(halfway, 0.7f);
  player.Release();
  player.Run();
  EXPECT_GT(image.color.r, halfway) << "from half black, not from black";
  player.RunSeconds(0.3);
  EXPECT_EQ(image.color, Color());
}
TEST_F(UiButtons, TellOnlyTransitionsThatAreSwitchedOn) {
  auto& fade = button.object().Add<ColorTransition>();
  fade.e_graphics = {nullptr, &image};
  fade.e_duration = 0;
  auto& scale = button.object().Add<ScaleTransition>();
  scale.m_transforms = {&button.object()};
  scale.Enable(false);
  player.Press("Button");
  EXPECT_EQ(image.color, fade.e_pressed);
  player.RunSeconds(0.2);
  EXPECT_EQ(button.object().placement().scale.x, 1);
  player.Release();
  scale.Enable(true);
  player.Press("Button");
  player.RunSeconds(0.2);
  EXPECT_EQ(button.object().placement().scale.x, 1.05f);
  player.Release();
}
TEST_F(UiButtons, AreShadedUnderAFinger) {
  button.object().Add<ButtonFilter>();
  Box(button.object(), "PressBlack", {}, {80, 80}).SetActive(false);
  player.Press("Button");
  EXPECT_TRUE(player.Sees("PressBlack"));
  player.Release();
  EXPECT_FALSE(player.Sees("PressBlack"));
}
TEST_F(UiButtons, KeepTheirPictureWhereAStateHasNone) {
  auto& sprites = button.object().Add<SpriteTransition>();
  sprites.e_images = {&image};
  sprites.e_normal = "btn_secondary";
  sprites.e_pressed = "btn_secondary_pressed";
  player.Press("Button");
  EXPECT_EQ(image.sprite, "btn_secondary_pressed");
  player.Release();
  player.Run();
  button.SetInteractable(false);
  EXPECT_EQ(image.sprite, "btn_secondary");
}
TEST_F(UiButtons, SoundOnceForEachPress) {
  std::map<std::string, engine::SoundRef> clips;
  const auto loading = Sound::GetInstance()->SetupSound(
      [&](const std::string& name) { return clips[name] = engine::LoadSound("sounds/" + name + ".ogg"); });
  while (loading.running()) player.Run();
  const auto heard = [&] {
    std::string names;
    for (auto& source : Sound::GetInstance()->eSeAudio)
      for (auto& [name, clip] : clips)
        if (source->IsPlaying() && source->Playing() == clip) names += name + " ";
    Sound::StopSe();
    return names;
  };
  player.Tap("Button");
  EXPECT_EQ(heard(), "") << "it does nothing";
  std::function<void()> answer = [] {};
  button.click.Add(&button, [&] { answer(); });
  player.Tap("Button");
  EXPECT_EQ(heard(), "confirm ") << "its screen has forgotten";
  answer = [] { Sound::PlayCancelSE(); };
  player.Tap("Button");
  EXPECT_EQ(heard(), "cancel ") << "its screen knows better";
  button.SetInteractable(false);
  player.Tap("Button");
  EXPECT_EQ(heard(), "");
  button.SetInteractable(true);
  answer = [&] { button.object().Destroy(); };
  player.Tap("Button");
  EXPECT_EQ(heard(), "confirm ") << "the last of it";
}

}  // namespace game
