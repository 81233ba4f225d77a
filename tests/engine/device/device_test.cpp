/*
 * Runs the device layer against files in a temporary folder, where settings, notifications and
 * preferences are kept. Device::Set or a settings file decides what the simulated device answers,
 * and the answer to a permission request comes in a later Frame. CloseGame and OpenGame imitate a
 * restart: the first turns to another folder, the second turns back and starts the device again
 * from its files. Preference setters return an error, so EXPECT_FALSE means success there.
 */
#include "engine/device/device.h"

#include <sys/stat.h>

#include <thread>

#include "engine/core/json.h"
#include "engine/core/step.h"
#include "engine/device/files.h"
#include "tests/engine/core/world.h"

using namespace engine;
using testing_core::Frame;

namespace {

struct Phone : testing_core::WorldTest {
  TemporaryFolder folder;
  std::vector<Permission> Request(std::vector<std::string> permissions) {
    std::vector<Permission> answers;
    // The callback refers to the local answers, so the frame that calls it has to run before this
    // returns.
    Device::RequestPermissions(std::move(permissions), [&](auto& given) { answers = given; });
    EXPECT_TRUE(answers.empty()) << "the answer comes later";
    Frame();
    return answers;
  }
  // Another folder meanwhile, so that the next start reads the files.
  void CloseGame() { folder_of_this_start = std::make_unique<TemporaryFolder>(); }
  void OpenGame() {
    // Ending the inner folder makes DataFolder() name the first one again, which must happen
    // before Start reads from it.
    folder_of_this_start.reset();
    Device::Start();
  }
  std::unique_ptr<TemporaryFolder> folder_of_this_start;
};

}  // namespace

TEST_F(Phone, AnswersFromItsSettingsFile) {
  ASSERT_FALSE(WriteFile(
      DataFolder() + "/device.json",
      R"({"languages": ["ja", "en"], "reachability": "Mobile", "safe_area": {"left": 44}, "api_level": 18})"));
  Device::Start();
  auto& info = Device::Info();
  EXPECT_EQ(info.languages, (std::vector<std::string>{"ja", "en"}));
  EXPECT_EQ(info.reachability, Reachability::Mobile);
  EXPECT_EQ(info.safe_area.left, 44);
  EXPECT_EQ(info.api_level, 18);
  EXPECT_EQ(info.country, "GB");
}

TEST_F(Phone, StartsWithTheDesktopsOwnLanguage) {
  setenv("LC_ALL", "ja_JP.UTF-8", 1);
  setenv("TZ", "Asia/Tokyo", 1);
  Device::Start();
  EXPECT_EQ(Device::Info().languages, std::vector<std::string>{"ja-JP"});
  EXPECT_EQ(Device::Info().country, "JP");
  EXPECT_EQ(Device::Info().time_zone, "Asia/Tokyo");
  DeviceSettings written;
  ASSERT_TRUE(FromJson(ReadFile(DataFolder() + "/device.json").value(), written));
  EXPECT_EQ(written.country, "JP");
}

TEST_F(Phone, AsksItsOwnerForPermissionsAndRemembersTheAnswer) {
  DeviceSettings owner;
  // These are the answers to the first, second and third request. The third is never reached,
  // because DeniedForEver ends the asking; files has no list and is granted.
  owner.answers["camera"] = {Permission::Denied, Permission::DeniedForEver, Permission::Granted};
  Device::Set(owner);
  EXPECT_EQ(Request({"camera", "files"}), (std::vector{Permission::Denied, Permission::Granted}));
  EXPECT_TRUE(Device::IsGranted("files"));
  EXPECT_TRUE(Device::ShouldExplain("camera"));
  CloseGame();
  EXPECT_FALSE(Device::IsGranted("files"));
  OpenGame();
  EXPECT_TRUE(Device::IsGranted("files"));
  Device::Set(owner);
  // The earlier request used up the first answer, and neither the restart nor Set has put the
  // count back.
  EXPECT_EQ(Request({"camera"}), std::vector{Permission::DeniedForEver});
  EXPECT_EQ(Request({"camera"}), std::vector{Permission::DeniedForEver}) << "it may not be asked a third time";
  EXPECT_FALSE(Device::ShouldExplain("camera"));
}

TEST_F(Phone, ShowsNotificationsAtTheirTime) {
  auto& listener = Add("listener");
  std::vector<int> came;
  Device::notification_came.Add(&listener, [&](const Argument& id) { came.push_back(int(id.number)); });
  const int64_t now = time(nullptr);
  Device::Schedule({.id = 1, .title = "Kick-off", .at = now + 2});
  Device::Schedule({.id = 2, .at = now + 5'000});
  // The same id replaces the earlier notification, so 2 is due at now + 4000 and counts once.
  Device::Schedule({.id = 2, .at = now + 4'000});
  Device::Schedule({.id = 3, .at = 0});
  // Only 1 and 2 are left to come; 3 was due at once, and the listener hears of it in the next
  // frame.
  EXPECT_EQ(Device::Scheduled().size(), 2u);
  Frame();
  EXPECT_EQ(came, std::vector{3});
  Device::ClearShown();
  while (time(nullptr) <= now + 2) {
    Frame();
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  }
  EXPECT_EQ(came, (std::vector{3, 1}));
  ASSERT_EQ(Device::Shown().size(), 1u);
  Device::OpenFrom(1);
  EXPECT_EQ(Device::OpenedBy().value().title, "Kick-off");
  EXPECT_TRUE(Device::Shown().empty());
  CloseGame();
  OpenGame();
  ASSERT_EQ(Device::Scheduled().size(), 1u);
  EXPECT_EQ(Device::Scheduled()[0].at, now + 4'000);
  Device::CancelAll();
  EXPECT_TRUE(Device::Scheduled().empty());
}

TEST_F(Phone, OpensWebAddressesOnly) {
  for (const char* good : {"https://example.com/a?b=c&d", "HTTP://localhost:8080"}) {
    EXPECT_TRUE(Device::OpenBrowser(good)) << good;
    EXPECT_EQ(Device::Asked().back(), std::string("OpenBrowser ") + good);
  }
  const size_t asked = Device::Asked().size();
  for (const char* bad :
       {"", "file:///etc/passwd", "https://", "https:///x", "javascript:alert(1)", "-h", "https://a b", "https://a\n"})
    EXPECT_FALSE(Device::OpenBrowser(bad)) << bad;
  EXPECT_EQ(Device::Asked().size(), asked);
}

TEST_F(Phone, GivesTheDesktopsBrowserOneArgumentAndNoShell) {
  const std::string program = DataFolder() + "/xdg-open", told = DataFolder() + "/told";
  // This script takes the place of xdg-open. It writes each argument followed by a bar and renames
  // the finished file, so the wait below can't find it half written.
  ASSERT_FALSE(WriteFile(
      program, "#!/bin/sh\nprintf '%s|' \"$@\" > '" + told + ".new'; mv '" + told + ".new' '" + told + "'\n"));
  chmod(program.c_str(), 0700);
  const std::string path = std::getenv("PATH");
  setenv("PATH", (DataFolder() + ":" + path).c_str(), 1);
  DeviceSettings desktop;
  desktop.on_desktop = true;
  Device::Set(desktop);
  // A shell would expand or split at some of these characters; unchanged text with one bar at its
  // end shows that it came as a single argument.
  const std::string address = "https://example.com/$(touch${IFS}oops);'\"&x=*";
  EXPECT_TRUE(Device::OpenBrowser(address));
  for (int tries = 0; !FileExists(told) && tries < 500; ++tries)
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  EXPECT_EQ(ReadFile(told), address + "|");
  ASSERT_FALSE(WriteFile(program, "#!/bin/sh\nexit 3\n"));
  EXPECT_FALSE(Device::OpenBrowser(address)) << "it finds no browser";
  setenv("PATH", "/nowhere", 1);
  EXPECT_FALSE(Device::OpenBrowser(address)) << "there isn't even that";
  setenv("PATH", path.c_str(), 1);
}

TEST_F(Phone, GivesThePushTokenAndEachNewOne) {
  std::string tokens;
  Device::RegisterForPush([&](auto& token) { tokens += token + " "; });
  DeviceSettings service;
  // The empty token and the repeated first are not told, so four settings lead to two calls.
  for (const char* token : {"", "first", "first", "second"}) {
    service.push_token = token;
    Device::Set(service);
    Frame();
  }
  EXPECT_EQ(tokens, "first second ");
  // The callback refers to the local tokens and must be replaced before the test returns.
  Device::RegisterForPush({});
}

TEST_F(Phone, SavesAPreferenceThatAFullDiskHasRefused) {
  const std::string file = DataFolder() + "/preferences.json";
  ASSERT_FALSE(MakeFolder(file));   // nothing can be written there
  EXPECT_TRUE(Preferences::SetInt("volume", 3));
  ASSERT_FALSE(DeleteFolder(file));
  // The value is the same as in the failed attempt, but it must be written all the same, or it
  // would never reach the file.
  EXPECT_FALSE(Preferences::SetInt("volume", 3));
  EXPECT_TRUE(FileExists(file));
}

TEST_F(Phone, KeepsPreferences) {
  EXPECT_EQ(Preferences::GetInt("volume", 7), 7);
  EXPECT_FALSE(Preferences::SetInt("volume", int64_t(1) << 60));
  EXPECT_FALSE(Preferences::SetFloat("speed", 0.1));
  EXPECT_FALSE(Preferences::SetText("name", "長い \"スカーフ\"\n"));
  // This replaces the number under speed, so GetFloat below finds none and gives its fallback.
  EXPECT_FALSE(Preferences::SetText("speed", "fast"));
  CloseGame();
  EXPECT_FALSE(Preferences::Has("volume"));
  OpenGame();
  EXPECT_EQ(Preferences::GetInt("volume"), int64_t(1) << 60);
  EXPECT_EQ(Preferences::GetText("name"), "長い \"スカーフ\"\n");
  EXPECT_EQ(Preferences::GetFloat("speed", -1), -1) << "a key has one value";
  EXPECT_FALSE(Preferences::Delete("name"));
  EXPECT_FALSE(Preferences::Has("name"));
}
