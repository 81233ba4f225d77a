#include "game/platform/android/native_utility.h"

#include <gtest/gtest.h>

#include "engine/core/background.h"
#include "engine/core/component.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "game/platform/android/permission_checker.h"

namespace game {

using Results = std::vector<int>;
using Texts = std::vector<std::string>;

struct Android : testing::Test {
  engine::TemporaryFolder folder;
  void SetUp() override { engine::Device::Set({}); }
  void TearDown() override { engine::World::Clear(); }
};

TEST_F(Android, TellsTheAnswersToARequest) {
  auto& listener = NativeUtility::OnActivityCallbackListener::Instance();
  Texts asked;
  Results answers;
  engine::Subscriptions listening;
  listener.OnRequestPermissionsResult.Subscribe(listening, [&](int, const Texts& permissions, const Results& results) {
    asked = permissions;
    answers = results;
  });
  listener.onRequestPermissionsResult(0, "camera,calendar", "0,-1");
  EXPECT_EQ(asked, (Texts{"camera", "calendar"}));
  EXPECT_EQ(answers, (Results{0, -1}));
  EXPECT_THROW(listener.onRequestPermissionsResult(0, "camera", "yes"), std::invalid_argument);

  engine::DeviceSettings phone;
  phone.answers[PermissionChecker::CAMERA] = {engine::Permission::Denied};
  engine::Device::Set(phone);
  PermissionChecker::RequestPermissions({PermissionChecker::CAMERA, PermissionChecker::READ_SMS});
  engine::RunMainThreadActions();
  EXPECT_EQ(answers, (Results{PermissionChecker::PERMISSION_DENIED(), PermissionChecker::PERMISSION_GRANTED()}));
  EXPECT_FALSE(PermissionChecker::CheckSelfPermission(PermissionChecker::CAMERA));
}

struct Mailbox : engine::Component {
  std::string letter;
  void Post(std::string text) { letter = text; }
  void Describe(engine::Fields& fields) override;
};
COMPONENT(Mailbox, engine::Component, Post)

TEST_F(Android, SendsMessagesToObjectsByName) {
  auto& mailbox = engine::GameObject::Make("Gate").Add<Mailbox>();
  NativeUtility::ShowAlertDialog([](auto& alert) {
    alert.setMessage("Rain").setPositiveButton(
        "OK", {[] { NativeUtility::SendMessageToMainThread("Gate", "Post", "closed"); }});
  });
  EXPECT_EQ(mailbox.letter, "");
  for (int i = 0; i < 3; ++i) engine::RunMainThreadActions();
  EXPECT_EQ(engine::Device::Asked().back(), "ShowAlert Rain");
  EXPECT_EQ(mailbox.letter, "closed");
}

TEST_F(Android, KnowsItsConstants) {
  EXPECT_EQ(PermissionChecker::GetApiLevel(), engine::Device::Info().api_level);
  EXPECT_THROW(NativeUtility::GetClassConstant("android.os.Build$VERSION", "COLOUR"), std::out_of_range);
}

}  // namespace game
