#include "game/app/permission_check.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "game/data/tables/text_data_manager.h"
#include "game/save/save_data.h"

namespace game {

using engine::Device;
using engine::Permission;
using Again = PermissionCheck::PermissionRequirement::ASK_AGAIN;

struct PermissionChecks : testing::Test {
  engine::TemporaryFolder folder;
  void TearDown() override { engine::World::Clear(); }
  static void Frames(int frames = 20) {
    for (; frames > 0; --frames) engine::World::Frame(0.05), engine::World::EndFrame();
  }
};

TEST_F(PermissionChecks, AskAsOftenAsEachOneIsWorth) {
  const auto G = Permission::Granted, D = Permission::Denied, N = Permission::DeniedForEver;
  struct Case {
    Again again;
    std::vector<Permission> answers;
    std::string told;   // all granted, don't ask again, how many explanations
  };
  int number = 0;
  for (auto& [again, answers, told] : std::vector<Case>{{Again::NEXT_TIME, {G}, "1 0 0"},
                                                        {Again::NEXT_TIME, {D, G}, "0 0 1"},
                                                        {Again::NEXT_TIME, {N}, "0 1 0"},
                                                        {Again::UNTIL_GRANTED, {D, D, G}, "1 0 2"},
                                                        {Again::UNTIL_GRANTED, {D, N}, "0 1 1"}}) {
    const std::string permission = "permission" + std::to_string(++number);
    engine::DeviceSettings phone;
    phone.answers[permission] = answers;
    Device::Set(phone);
    const size_t asked = Device::Asked().size();
    std::string answer;
    PermissionCheck::Instance().RequirePermissions(
        {{permission, "MSG_PERMISSION_01", again}},
        {engine::kAlways, [&](bool all, bool dont_ask) { answer = std::to_string(all) + " " + std::to_string(dont_ask); }});
    Frames();
    int explained = 0;
    for (size_t i = asked; i < Device::Asked().size(); ++i) explained += Device::Asked()[i].starts_with("ShowAlert");
    EXPECT_EQ(answer + " " + std::to_string(explained), told) << number;
    EXPECT_FALSE(engine::FindComponent<PermissionCheck>());
  }
}

TEST_F(PermissionChecks, SpeakEnglishWhereTheGameHasNoTextsInThePhonesLanguage) {
  engine::DeviceSettings phone;
  phone.languages = {"fr"};
  phone.answers["camera"] = {Permission::Denied, Permission::Granted};
  Device::Set(phone);
  PermissionCheck::Instance().RequirePermissions({{"camera", "MSG_PERMISSION_01", Again::UNTIL_GRANTED}},
                                                 [](bool, bool) {});
  Frames();
  EXPECT_TRUE(std::ranges::any_of(Device::Asked(), [](auto& asked) { return asked.starts_with("ShowAlert We’d like"); }));
  EXPECT_FALSE(TextDataManager::IsSetup()) << "the title sets the texts up anew";
  EXPECT_EQ(SaveDataManager::Data().m_languageID, SaveData::kNoLanguage);
}

TEST_F(PermissionChecks, SendToTheSettingsPageAsTheLastResort) {
  engine::DeviceSettings phone;
  phone.answers["camera"] = {Permission::DeniedForEver};
  Device::Set(phone);
  bool is_answered = false;
  PermissionCheck::Instance().RequirePermissions(
      {{"camera", "", Again::UNTIL_GRANTED_AND_RESORT_TO_SETTINGS_SCREEN}}, {engine::kAlways, [&](bool, bool) { is_answered = true; }});
  EXPECT_THROW(PermissionCheck::Instance().RequirePermissions({}, {}), std::logic_error) << "one run at a time";
  Frames();
  EXPECT_FALSE(is_answered);
  EXPECT_EQ(Device::Asked().back(), "OpenAppSettings");
}

}  // namespace game
