// A club is founded as new players do it, against the local server. With PICTURES=folder it saves what is to be seen.
#include "engine/device/device.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "game/app/scene_changer.h"
#include "game/data/tables/ng_word_data_manager.h"
#include "game/data/tables/small_tables.h"
#include "game/net/account_requesters.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/tutorial_event_data.h"
#include "game/save/save_data.h"
#include "game/scenes/registration/initial_registration_scene.h"
#include "game/scenes/registration/registration_form.h"
#include "game/scenes/title/title_scene.h"
#include "game/session/game_state_manager.h"
#include "server/local_server.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/pictures.h"
#include "tests/support/real_tables.h"

namespace game {

struct Handset {
  const char* name;
  engine::Vec2 size;
  engine::Insets notch;
  friend void PrintTo(const Handset& phone, std::ostream* to) { *to << phone.name; }
};

// In the scene, with a provisional user of the region of England.
struct Registration : DialogTest {
  engine::TemporaryFolder folder;
  server::LocalServer server{{.data = folder.path()}};

  using DialogTest::DialogTest;
  void SetUp() override {
    Network::NetworkDefine::Setup();
    NetworkManager::Instance().mApiURL = server.calls_address();
    GameStateManager::IsOpeningEnd = false;
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    SaveDataManager::Data().region_id = SaveDataManager::Data().nationality_id = 3;
    SaveDataManager::Data().m_languageID = 2;
    LogIn();
    engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
    player->Open("Title");
    engine::Scenes::SetActive(static_cast<int>(SceneName::TITLE));
    SceneChanger::Instance().Initialize();
  }
  void LogIn() {
    auto created = std::make_shared<CreateDummyUserApiRequester>(NetworkManager::Instance().mUUID, "", "");
    auto call = Ask(created);
    ASSERT_TRUE(player->Until([&] { return !call.running(); }, 5000));
    ASSERT_TRUE(created->mIsSuccess) << created->mErrorMessage;
    NetworkManager::Instance().StartSession(created->mSessionId);
    GameStateManager::SetUserId(created->m_UserData->user_id);
    GameStateManager::mUserData.InitialData(std::make_shared<UserData>(*created->m_UserData));
  }
  void Enter() {
    ASSERT_TRUE(SceneChanger::Instance().SceneChange(SceneName::INITIAL_REGISTRATION, true));
    ASSERT_TRUE(player->Until([] { return !SceneChanger::Instance().IsSceneChanging(); }, 2000));
    player->Run(3);
  }
  RegistrationForm& Form() { return *engine::FindComponent<RegistrationForm>(true); }
  InitialRegistrationScene& Scene() { return *engine::FindComponent<InitialRegistrationScene>(true); }
  void Introduce() {
    player->Tap("SecretaryDialog/Frame");
    player->Tap("SecretaryDialog/Frame");
    player->Run(3);
  }
  void Choose(const std::string& button, const std::string& entry) {
    player->Tap("Form/Safe/Side/" + button);
    player->Run(3);
    for (int i = 0; i < 20 && !CanTap(entry); ++i) player->Drag("SelectWindowDialog/Frame/List", engine::Vec2{0, 150});
    player->Tap("SelectWindowDialog/Frame/Ok");
    player->Run(3);
  }
  bool CanTap(const std::string& entry) {
    try {
      return player->Tap(entry), true;
    } catch (const std::runtime_error&) {
      return false;
    }
  }
  void Dress() {   // in what the server gives every club
    ASSERT_TRUE(player->Until([this] { return player->Sees("ClubCustomization"); }, 5000));
    player->RunSeconds(1);
    player->Tap("ClubCustomization/Safe/Next");
  }
  void ChooseHome() {
    Choose("City", "Norwich");
    Choose("Hometown", "Norwich, over the bridge");
  }
};

TEST_F(Registration, GoesOnWithAClubThatWasFoundedBeforeTheGameEnded) {
  using Step = TutorialData::Define::EventFlag;
  auto founded = std::make_shared<SignUpApiRequester>(
      UserData{.club_name = "Tea Urn Rovers",
               .short_club_name = "TUR",
               .nationality_id = 3,
               .hometown_id = 73,
               .v260_tutorial_status = EventFlagExtensions::ToID(Step::V260_TUTORIAL_STATUS_SIGN_UP)});
  auto call = Ask(founded);
  ASSERT_TRUE(player->Until([&] { return !call.running(); }, 5000));
  ASSERT_TRUE(founded->mIsSuccess) << founded->mErrorMessage;
  GameStateManager::mUserData.InitialData(std::make_shared<UserData>(*founded->m_UserData));
  ASSERT_TRUE(SceneChanger::Instance().SceneChange(SceneName::INITIAL_REGISTRATION, true));
  bool was_asked = false;
  Dress();
  ASSERT_TRUE(player->Until([&] {
    was_asked |= player->Sees("SecretaryDialog") || player->Sees("Form");
    return GameStateManager::IsOpeningEnd;
  }, 5000));
  EXPECT_FALSE(was_asked);
  EXPECT_EQ(GameStateManager::TutorialStatus(),
            EventFlagExtensions::ToID(Step::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED));
}

struct RegistrationOn : Registration, testing::WithParamInterface<Handset> {
  RegistrationOn() : Registration({.screen = GetParam().size, .mode = testing_support::DrawnForPictures()}) {
    engine::DeviceSettings phone;
    phone.safe_area = GetParam().notch;
    engine::Device::Set(phone);
  }
  void See(const std::string& name) { Look(name + "_" + GetParam().name); }
};

TEST_P(RegistrationOn, FoundsAClubThatTheServerHolds) {
  Enter();
  player->RunSeconds(5);
  See("registration_intro");
  player->Tap("SecretaryDialog/Frame");
  player->Run(3);
  See("registration_form_start");
  ChooseHome();
  See("registration_form");
  player->Tap("Form/Safe/Side/Ok");
  See("registration_confirm");
  EXPECT_EQ(player->Read("Lines/Hometown"), "Home town: Norwich, over the bridge");
  player->Tap("Confirmation/Frame/Yes");
  Dress();
  ASSERT_TRUE(player->Until([] { return SceneChanger::Instance().GetNowScene() == SceneName::TITLE; }, 5000));
  EXPECT_TRUE(GameStateManager::IsOpeningEnd);

  auto record = std::make_shared<SignInApiRequester>();
  auto call = Ask(record);
  ASSERT_TRUE(player->Until([&] { return !call.running(); }, 5000));
  EXPECT_EQ(record->m_UserData->club_name, "Saltmarsh Rovers");
  EXPECT_EQ(record->m_UserData->short_club_name, "SAL");
  EXPECT_EQ(record->m_UserData->v260_tutorial_status,
            EventFlagExtensions::ToID(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED));
}
INSTANTIATE_TEST_SUITE_P(Phones, RegistrationOn,
                         testing::Values(Handset{"usual", {1334, 750}},
                                         Handset{"wide", {2400, 1080}, {.left = 90, .right = 120}},
                                         Handset{"square", {1334, 1000}}),
                         [](auto& phone) { return phone.param.name; });

struct RegistrationTyped : Registration {
  void SetUp() override {
    Registration::SetUp();
    Enter();
    Introduce();
  }
  void Write(const char* field, const std::string& text) {
    player->Tap(field);
    player->Type(text);
    player->Tap("Header");
    player->Run(2);
  }
  std::string Refusal() {
    player->Tap("Form/Safe/Side/Ok");
    player->Run(3);
    if (!player->Sees("Dialog_Text")) return "";
    std::string said = player->Read("Dialog_Text");
    player->Tap("MessageDialog/Frame/Buttons/Ok");
    player->Run(3);
    return said;
  }
};

TEST_F(RegistrationTyped, TakesNamesAsTheyFit) {
  ChooseHome();
  const std::tuple<const char*, std::string, std::string> cases[] = {
      {"ClubName", std::string(30, 'a'), std::string(24, 'a')},
      {"ClubName", "ああああああああああああああ", "ああああああああああああ"},
      {"ClubName", "Tea⚽ Urn😀", "Tea⚽ Urn"},
      {"ChatName", "a-b_c9d", "ABC"},
      {"ChatName", "", "SAL"}};
  for (auto& [field, typed, kept] : cases) {
    player->Find(field).Get<engine::InputField>()->SetText("");
    Write(field, typed);
    EXPECT_EQ(player->Find(field).Get<engine::InputField>()->text, kept) << typed;
  }
  player->Find("ClubName").Get<engine::InputField>()->SetText(std::string(23, 'a'));
  player->Tap("ClubName");
  player->Type("bc");
  EXPECT_EQ(player->Read("ClubNameLength"), "24/24");
}

TEST_F(RegistrationTyped, SaysWhyAClubCannotBeFoundedSo) {
  ASSERT_TRUE(NgWordDataManager::Instance().Setup("word,ng_check_type\nrude,0\n", 1));
  ChooseHome();
  auto& name = *Form().eInputClubNameText;
  for (auto [typed, key] : {std::pair{"Rude Rovers", "MSG_COMMON_NGWORD"}, {"___", "MSG_COMMON_D_NGWORD_02"}}) {
    name.SetText("");
    Write("ClubName", typed);
    EXPECT_EQ(Refusal(), TextDataManager::Change(key));
  }
  name.SetText("");
  Write("ClubName", "_a_");
  EXPECT_EQ(Refusal(), "");
  player->Back();
  player->Run(3);
  EXPECT_FALSE(player->Sees("Confirmation")) << "the back key is the No";
  EXPECT_TRUE(name.Usable());

  Choose("Nationality", "France");
  EXPECT_EQ(Refusal(), TextDataManager::Change("MSG_USERSETTINGS_D_ERROR")) << "the city is no longer hers";
  EXPECT_EQ(player->Read("City"), TextDataManager::Change("MSG_REGISTRATION_T_CITY"));
  EXPECT_TRUE(player->Sees("Hometown/Locked"));
}

TEST_F(RegistrationTyped, GoesOnWhenTheServerRefusesTheName) {
  ASSERT_TRUE(NgWordDataManager::Instance().Setup("word,ng_check_type\nelse,0\n", 1));   // fewer than the server has
  ChooseHome();
  Form().eInputClubNameText->SetText("");
  Write("ClubName", "Fu ck United");
  player->Tap("Form/Safe/Side/Ok");
  player->Tap("Confirmation/Frame/Yes");
  ASSERT_TRUE(player->Until([&] { return player->Sees("MessageDialog"); }, 5000));
  EXPECT_EQ(player->Read("Dialog_Text"), TextDataManager::Change("MSG_COMMON_NGWORD"));
  player->Tap("MessageDialog/Frame/Buttons/Ok");
  player->Run(2);
  Form().eInputClubNameText->SetText("");
  Write("ClubName", "Tea Urn Rovers");
  player->Tap("Form/Safe/Side/Ok");
  player->Tap("Confirmation/Frame/Yes");
  EXPECT_TRUE(player->Until([&] { return Form().IsSignedUp(); }, 5000));
}

TEST_F(RegistrationTyped, BeginsAnewWhenTheServerRefusesTheClub) {
  server.Behave({.refuse = ResultCode::UnknownError});
  ChooseHome();
  player->Tap("Form/Safe/Side/Ok");
  player->Tap("Confirmation/Frame/Yes");
  ASSERT_TRUE(player->Until([&] { return player->Sees("ErrorDialog"); }, 5000));
  server.Behave({});
  player->Tap("ErrorDialog/Frame/Buttons/Ok");
  ASSERT_TRUE(player->Until([] { return SceneChanger::Instance().GetNowScene() == SceneName::TITLE; }, 5000));
  ASSERT_TRUE(player->Until([] { return !SceneChanger::Instance().IsSceneChanging(); }, 2000));
  Enter();
  Introduce();
  ChooseHome();
  player->Tap("Form/Safe/Side/Ok");
  EXPECT_TRUE(player->Sees("Confirmation/Frame/Yes"));
}

TEST_F(RegistrationTyped, SortsPlacesAsTheLanguageDoes) {
  ASSERT_TRUE(AreaDataManager::Instance().Setup(
      "id,nationality_id,name\n1,3,Zürich\n2,3,Zug\n3,3,Öhringen\n4,3,Paris\n5,3,oslo\n", 1));
  player->Tap("City");
  player->Run(3);
  std::string order;
  for (auto* entry : player->Find("SelectWindowDialog").AllBelow<SelectToggle>(false))
    order += entry->object().name + " ";
  EXPECT_EQ(order, "Öhringen oslo Paris Zug Zürich ");
}

}  // namespace game
