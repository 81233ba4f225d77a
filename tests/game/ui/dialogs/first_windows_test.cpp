// The windows of the first start: language and terms.
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/loop.h"
#include "engine/scene/scenes.h"
#include "game/app/scene_changer.h"
#include "game/data/tables/language_data_manager.h"
#include "game/data/tables/small_tables.h"
#include "game/data/tables/web_tables.h"
#include "game/net/network_define.h"
#include "game/save/save_data.h"
#include "game/ui/dialogs/agreement_window.h"
#include "game/ui/dialogs/language_window.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/pictures.h"

namespace game {

// Plays the windows of the first start with an empty save and checks both the stored result and
// what the player sees. The language tests set the phone's language before they open the window,
// since its first choice comes from there. The terms are opened from their template, and their
// result is read from mResult or from what Open returns. Both helpers run three frames before
// handing the window over, so that it can be pressed.
struct FirstWindows : DialogTest {
  FirstWindows() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    SaveDataManager::SetData({});
  }
  static void SpeakOnPhone(const std::string& language) {
    engine::DeviceSettings phone;
    phone.languages = {language};
    engine::Device::Set(phone);
  }
  LanguageWindow& AskForLanguage() {
    LanguageWindow& window = engine::GameObject::Root().AddChild("Language").Add<LanguageWindow>();
    player->Run(3);
    return window;
  }
  AgreementWindow& AskForAgreement() {
    auto& window = *player->Show("Common/GUI/AgreementWindow").Get<AgreementWindow>();
    window.Open();
    player->Run(3);
    return window;
  }
  static SaveData& Saved() { return SaveDataManager::Data(); }
};

TEST_F(FirstWindows, MarkThePhonesLanguageAndStoreAnother) {
  SpeakOnPhone("ja-JP");
  LanguageWindow& window = AskForLanguage();
  EXPECT_EQ(player->Read("SelectLanguageDialog/Frame/Title"), "言語");
  // The phone's language is in the save as soon as the window is open, before anything has been
  // pressed.
  EXPECT_EQ(Saved().m_languageID, DataBase::JA);
  Look("language_ja");
  player->Tap("English");
  Look("language");
  // A tap on a language changes the window's own words at once; Ok is not needed for that.
  EXPECT_EQ(player->Read("SelectLanguageDialog/Frame/Title"), "Language");
  player->Tap("SelectLanguageDialog/Frame/Ok");
  player->Run(3);
  EXPECT_EQ(Saved().m_languageID, DataBase::EN);
  // Set because the choice went from Japanese to English. In the next test English is confirmed as
  // it was, and the mark stays off.
  EXPECT_TRUE(Saved().m_ChangeLanguage) << "the game was in Japanese";
  EXPECT_FALSE(window.object().active_self());
  // Empties the save in memory, so that the value read after Load can only come from what Ok had
  // stored.
  SaveDataManager::SetData({});
  ASSERT_TRUE(SaveDataManager::Load());
  EXPECT_EQ(Saved().m_languageID, DataBase::EN);
}

// Korean isn't offered, so the window falls back to English, and Ok without a tap on the list
// stores just that.
TEST_F(FirstWindows, TakeEnglishForALanguageThatTheGameDoesNotSpeak) {
  SpeakOnPhone("ko");
  LanguageWindow& window = AskForLanguage();
  EXPECT_EQ(player->Read("SelectLanguageDialog/Frame/Title"), "Language");
  window.OnButtonClickOk();
  EXPECT_EQ(Saved().m_languageID, DataBase::EN) << "also when nothing was marked";
  EXPECT_FALSE(Saved().m_ChangeLanguage);
}

TEST_F(FirstWindows, KeepTheListOpenWhenThePlayerDoesNotWantToQuit) {
  // The names and the active scene put the player on the title, where the back key brings up the
  // question about quitting.
  engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
  player->Open("Title");
  engine::Scenes::SetActive(static_cast<int>(SceneName::TITLE));
  SceneChanger::Instance().Initialize();
  AskForLanguage();
  player->Back();
  player->Run(3);
  EXPECT_EQ(player->Read("Dialog_Text"), "Quit Long Scarf?");
  // No must close the question alone; the list below it stays and can still be confirmed.
  player->Tap("Buttons/No");
  player->Run(3);
  EXPECT_TRUE(player->Sees("SelectLanguageDialog"));
  player->Tap("SelectLanguageDialog/Frame/Ok");
  player->Run(3);
  EXPECT_FALSE(player->Sees("SelectLanguageDialog"));
}

TEST_F(FirstWindows, AreAgreedToWithATap) {
  UseAgreementDataManager::Instance().Setup(*engine::ReadFile("content/tables/use_agreements.en.csv"), 1);
  AgreementWindow& window = AskForAgreement();
  Look("terms");
  EXPECT_TRUE(player->Read("Document").starts_with("Welcome to Long Scarf."));
  const std::string terms = player->Read("Reading/Content/Terms");
  // The first line of each part is left out of the comparison. For a part without a line break,
  // find gives npos, and npos + 1 is 0, so the whole part is looked for.
  for (const std::string& part : UseAgreementDataManager::GetStrList())
    EXPECT_NE(terms.find(part.substr(part.find('\n') + 1)), terms.npos) << part;
  EXPECT_EQ(window.mResult, AgreementWindow::RESULT::NONE);
  player->Tap("Agree");
  EXPECT_EQ(window.mResult, AgreementWindow::RESULT::OK);
  EXPECT_FALSE(window.object().active_self());
  // The window must also leave the list for the back key, or it would go on taking that key while
  // hidden.
  EXPECT_EQ(BackButtonManager::Instance().GetActiveObjectCount(), 0);
}

TEST_F(FirstWindows, TellWhyTheyHaveToBeAgreedToAndCanBeAskedAgain) {
  AgreementWindow& window = AskForAgreement();
  // The result is CANCEL at once, but the window stays open behind the explanation until that has
  // been answered.
  player->Back();
  player->Run(2);
  EXPECT_EQ(window.mResult, AgreementWindow::RESULT::CANCEL);
  EXPECT_TRUE(window.object().active_self()) << "until that has been read";
  EXPECT_TRUE(player->Read("Dialog_Text").starts_with("To play Long Scarf"));
  player->Tap("Ok");
  player->Run(3);
  EXPECT_FALSE(window.object().active_self());
  // The same window is opened a second time, so nothing of the earlier CANCEL may cling to it.
  const auto agreement = window.Open();
  player->Run(3);
  player->Tap("Agree");
  player->Run(1);
  // Checked in this order so that the result isn't read before the coroutine has finished; true
  // stands for agreed.
  EXPECT_TRUE(agreement.finished() && agreement.operator co_await().await_resume());
}

TEST_F(FirstWindows, OpenTheTermsOutsideWhereTheyAre) {
  Network::NetworkDefine::Setup();
  // One link has a web address, the other a file address. The first must reach the browser exactly
  // once, and the second must not be passed to the device at all.
  ASSERT_TRUE(ExternalSiteUrlDataManager::Instance().Setup(
      "id,url_type,url\n1,1,https://scarf.test/terms/\n2,2,file:///etc/passwd\n", 1));
  AskForAgreement();
  player->Tap("Links/Terms");
  player->Tap("Links/Privacy");
  const auto asked = engine::Device::Asked();
  EXPECT_EQ(std::ranges::count(asked, "OpenBrowser https://scarf.test/terms/"), 1);
  EXPECT_TRUE(std::ranges::none_of(asked, [](auto& ask) { return ask.find("file:") != ask.npos; }));
}

}  // namespace game
