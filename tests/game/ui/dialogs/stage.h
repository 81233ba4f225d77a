#pragma once
// Dialogs over an empty screen, played by tapping. With PICTURES=folder, `Look` saves what is to be seen.
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/testing/player.h"
#include "game/app/back_button.h"
#include "game/data/tables/text_data_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "tests/support/pictures.h"

namespace game {

struct Phone {
  const char* name;
  engine::Vec2 size;
  // Drawn on one phone only, unless pictures are asked for.
  engine::Screen::Mode Mode() const {
    const bool is_drawn = size.x == 1334 && size.y == 750;
    return is_drawn ? engine::Screen::Mode::Offscreen : testing_support::DrawnForPictures();
  }
  static std::string NameOf(const testing::TestParamInfo<Phone>& phone) { return phone.param.name; }
  friend void PrintTo(const Phone& phone, std::ostream* to) { *to << phone.name; }
};
inline constexpr Phone kPhones[] = {{"usual", {1334, 750}}, {"wide", {2400, 1080}}, {"high", {1334, 1000}}};

struct DialogTest : testing::Test {
  using Type = BaseDialog::ButtonType;
  using Kind = DialogManager::CallType;
  std::unique_ptr<engine::Player> player;
  std::vector<int> heard;   // the buttons that dialogs reported

  explicit DialogTest(engine::PlayerStart start = {}) : player(std::make_unique<engine::Player>(start)) {
    engine::Device::Set(testing_support::WantedPhone());
  }

  static DialogManager& Manager() { return DialogManager::Instance(); }
  Dialog::Callback Listen() {
    return [this](Dialog&, int button) { heard.push_back(button); };
  }
  template <class... Button>
  static std::vector<int> Pressed(Button... buttons) {
    return {static_cast<int>(buttons)...};
  }
  void Look(const std::string& name) {
    player->RunSeconds(0.4);
    testing_support::SavePicture(*player, name);
  }
};

}  // namespace game
