// Clubs that have been played for years, and players who write with other letters: every screen has room for their numbers,
// and shows their names as they were written. Its pictures:
//
//   PICTURES=/some/folder ./check Veteran
#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include "engine/testing/reading.h"
#include "engine/ui/rich_text.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/date_text.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/user_requesters.h"
#include "game/ui/dialogs/young_protect_dialog.h"
#include "tests/game/scenes/grown_club.h"
#include "tests/support/letters.h"

namespace game {

struct Veteran : GrownClub {
  void SetUp() override {
    GrownClub::SetUp();
    tour.on_look = [this](const std::string& screen) {
      EXPECT_EQ(engine::WhatReadsBadly(), "") << "at " << screen;
      EXPECT_EQ(ObeyedNames(), "") << "at " << screen;
      Look(screen);
    };
  }
  // Texts in which the mark in somebody's name isn't read, but done.
  static std::string ObeyedNames() {
    std::string found;
    for (auto* text : engine::GameObject::Root().AllBelow<engine::Text>(false))
      if (text->text.find("<i>") != std::string::npos && engine::RichText(text->text, text->rich).plain.find("<i>") == std::string::npos)
        found += text->object().name + ": " + text->text + "\n";
    return found;
  }
  void Call(const std::string& club) { Sent(std::make_shared<SaveUserApiRequester>(ClubChanges{.clubName = club})); }
  void CallFootballers() {   // in turn, as each country writes
    size_t next = 0;
    for (auto& [id, footballer] : std::map(GameStateManager::mOwnedFootballerData.mValue())) {
      const auto& names = testing_support::kClubs;
      const std::string name = GameCommonManager::ConvertFootballerNameString(names[next++ % names.size()].club);
      Sent(std::make_shared<MessageSaveUserFootballer>(footballer->id, name, std::nullopt, std::nullopt));
    }
  }
  void ComeBack() {
    player.Restart();
    OpenGame();
    tour.GoToClub();
    tour.GoHome();
  }
};

TEST_F(Veteran, ReadsWellOnAllScreens) {
  GoHome();
  Call("القاهرة<i>FC</i>");
  server->MakeVeterans();
  ComeBack();
  CallFootballers();
  tour.TakeGifts();
  tour.MeetFootballer();
  tour.LineUp();
  tour.Press("Buttons/Training");
  tour.Press("Tiles/Daily", "Squad/Pick/List/View/Content/Card", "training");   // nobody has anything to learn
  tour.GoHome();
  tour.ShowClub();
  tour.Shop();
  for (auto& [language, club] : testing_support::kClubs) tour.Chat(std::string(club) + " 2:1!");
  tour.LookAtSettings();
}

// Arabic, Persian, Thai and Hindi phones count years or write figures in ways of their own.
struct PhonesAbroad : Veteran {
  static std::string ForeignFigures() {
    std::string found;
    for (auto* text : engine::GameObject::Root().AllBelow<engine::Text>(false)) {
      const auto words = icu::UnicodeString::fromUTF8(text->text);
      for (int i = 0; i < words.length(); ++i)
        if (words[i] > '9' && u_charDigitValue(words[i]) >= 0) found += text->text + "\n", i = words.length();
    }
    return found;
  }
};
TEST_F(PhonesAbroad, ShowTheTimeAsTheGameDoes) {
  GoHome();
  server->RaiseClubs(12);
  const std::chrono::year_month_day today(std::chrono::floor<std::chrono::days>(std::chrono::system_clock::now()));
  for (auto& [language, club] : testing_support::kClubs) {
    engine::DeviceSettings phone;
    phone.languages = {language};
    phone.country = std::string(language).substr(3);
    engine::Device::Set(phone);
    for (SceneName scene : {SceneName::CUP, SceneName::PVP_TOURNAMENT_DETAILS, SceneName::PVP_LEADER_BOARD_SCENE, SceneName::TOP}) {
      Enter(scene);
      player.RunSeconds(1.5);   // the clock looks once a second
      EXPECT_EQ(engine::WhatReadsBadly() + ForeignFigures(), "") << language << " at " << SceneChanger::GetSceneString(scene);
    }
    auto& age = YoungProtectDialog::Open({});
    player.RunSeconds(0.5);
    EXPECT_NE(age.eBirthText0->text.find(std::to_string(int(today.year()))), std::string::npos) << language << ": " << age.eBirthText0->text;
    EXPECT_EQ(engine::WhatReadsBadly() + ForeignFigures(), "") << language;
    player.Back();
    player.RunSeconds(0.5);
  }
}

}  // namespace game
