// A club as the local server founds it, with what the tables make of its footballers.
#include "engine/core/fields.h"
#include "game/models/owned_footballer_data.h"
#include "tests/game/app/session/club.h"

namespace game {

using FoundedClubs = testing_session::ClubTest;

// One line for each footballer: his name, his total and his abilities.
static std::string Print(const OwnedFootballers& footballers) {
  std::string text;
  for (auto& [key, footballer] : footballers) {
    text += footballer->commonData->name + " " + std::to_string(footballer->GetTotal()) + ":";
    for (auto& field : engine::FieldsOf<DynamicFootballerData>())
      text += " " + std::to_string(*static_cast<const int*>(field.In(&*footballer->dynamicData)));
    text += "\n";
  }
  return text;
}

TEST_F(FoundedClubs, HaveTheSameFootballersOnEveryDevice) {
  const OwnedFootballers founded = Found()->mUserFootballers;
  const OwnedFootballers footballers = LogIn().mOwnedFootballers;
  EXPECT_GE(footballers.size(), 19u);
  EXPECT_EQ(Print(footballers), Print(founded));
  const char* defender = "Lachance 486: 50 50 47 40 47 52 34 47 40 19 17 43 0 0 0 0 0\n";
  EXPECT_NE(Print(footballers).find(defender), std::string::npos);

  int total = 0;
  for (auto& [key, footballer] : footballers) {
    footballer->level = footballer->LimitedLevelMax();
    footballer->AfterSetup();
    total += footballer->GetTotal();
  }
  EXPECT_EQ(total, 16441) << "fully grown";
}

}  // namespace game
