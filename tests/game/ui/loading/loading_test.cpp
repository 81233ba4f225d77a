// The picture, the ring and the mark: one of them at a time, and none forgotten.
#include "tests/game/ui/dialogs/stage.h"

#include "engine/ui/image.h"
#include "game/data/constants.h"
#include "game/data/tables/assistant_tables.h"
#include "game/data/tables/campaign_tables.h"
#include "game/data/tables/guide_tables.h"
#include "game/data/tables/language_data_manager.h"
#include "game/render/fader.h"
#include "game/save/save_data.h"
#include "game/ui/loading/loading_circle.h"
#include "game/ui/loading/now_loading_image.h"
#include "tests/game/ui/bundles.h"

namespace game {

struct Loading : DialogTest {
  NowLoadingImage& image = NowLoadingImage::Instance();
  std::vector<std::string> Keys(int categories) {
    std::vector<std::string> keys;
    for (auto& tip : TipsDataManager::GetDataRandomList(categories)) keys.push_back(tip->text_key);
    return keys;
  }
};

TEST_F(Loading, HidesTheRingUntilThePictureGoes) {
  LoadingCircle::SetLoadingCircle(true);
  EXPECT_TRUE(LoadingCircle::IsActiveLoadingCircle());
  image.Enable();
  EXPECT_FALSE(LoadingCircle::IsActiveLoadingCircle());
  LoadingCircle::SetLoadingCircle(true);
  EXPECT_FALSE(LoadingCircle::IsActiveLoadingCircle());
  image.Disable(false);
  EXPECT_TRUE(LoadingCircle::IsActiveLoadingCircle());
  image.Enable();
  LoadingCircle::SetLoadingCircle(false);
  image.Disable(false);
  EXPECT_FALSE(LoadingCircle::IsActiveLoadingCircle()) << "nobody wants it any more";
}

TEST_F(Loading, HasEverythingInItsPlaceAtOnce) {
  image.Enable();
  const float width = player->Find("NowLoadingImage/Root").RectSize().x;
  EXPECT_FLOAT_EQ(width, 1334);
  EXPECT_FLOAT_EQ(player->Find("NowLoadingImage/Root/SafeArea").RectSize().x, width);
}

TEST_F(Loading, LeavesBehindTheFadeAndSaysSoOnce) {
  int told = 0;
  image.SetFadeInTimingCallback({engine::kAlways, [&] { ++told; }});
  image.Enable();
  image.Disable(true);
  image.Enable();   // too late
  player->RunSeconds(0.2);
  EXPECT_TRUE(NowLoadingImage::IsEnable()) << "until the screen is covered";
  player->RunSeconds(0.2);
  EXPECT_FALSE(NowLoadingImage::IsEnable());
  EXPECT_EQ(told, 1);
  EXPECT_TRUE(Fader::Instance().IsFade()) << "and uncovered again";
  player->RunSeconds(0.5);
  image.Disable(true);
  player->RunSeconds(0.5);
  EXPECT_EQ(told, 1);
}

TEST_F(Loading, LeavesNoDarkScreenWhenItGoesBeforeTheFadeEnds) {
  image.Enable();
  image.Disable(true);
  player->RunSeconds(0.1);
  image.Disable(false);
  player->RunSeconds(1);
  EXPECT_EQ(Fader::Instance().GetState(), FaderBase::State::FADE_NONE);
}

TEST_F(Loading, KeepsTheBackKeyFromScreens) {
  Manager().CallAppliDialogBase("?", BaseDialog::ButtonType::Ok, Listen());
  player->Run(2);
  image.Enable();
  player->Back();
  player->Run(2);
  EXPECT_TRUE(heard.empty());
  image.Disable(false);
  player->Back();
  player->Run(2);
  EXPECT_EQ(heard.size(), 1u);
}

TEST_F(Loading, TellsATipAtEachTouchAndBeginsAnew) {
  ASSERT_TRUE(
      TipsDataManager::Instance().Setup("id,region_group,client_type,tips_type,tips_qa_type,seq,text_key\n1,0,0,1,0,1,"
                                        "One\n2,0,0,1,1,2,Why?\n3,0,0,1,2,3,So.\n4,0,0,2,0,4,Other\n",
                                        1));
  image.SetTipsType(1);
  image.SetTipsActive(true);
  image.Enable();
  std::string told = player->Read("Tip");
  for (int i = 0; i < 3; ++i) {
    player->Tap("SafeArea/Loading");
    told += " " + player->Read("Tip");
  }
  EXPECT_EQ(told, "One Why? So. One");
  image.Disable(false);
  image.SetTipsType(4);
  image.SetTipsActive(true);
  image.Enable();
  EXPECT_FALSE(player->Sees("Bubble")) << "nothing to say";
}

TEST_F(Loading, SpeaksTheLanguageThatWasChosenSince) {
  for (int language : {DataBase::EN, DataBase::JA}) {
    SaveDataManager::Data().SetLanguage(language);
    TextDataManager::Instance().LocalSetup();
    image.Enable();
    player->Run();
    EXPECT_EQ(player->Read("Loading/Text"), TextDataManager::Change("MSG_LOADING_T_LOAD"));
    image.Disable(false);
  }
  SaveDataManager::SetData({});
}

TEST_F(Loading, TellsTipsInTheAssistantsVoice) {
  ASSERT_TRUE(TipsDataManager::Instance().Setup(
      "id,region_group,client_type,tips_type,tips_qa_type,seq,text_key\n1,0,0,1,0,1,MSG_TEA\n2,0,0,1,0,2,"
      "MSG_BUS\n", 1));
  ASSERT_TRUE(AssistantTextsDataManager::Instance().Setup(
      "id,text_key,message_type,text\n1,MSG_TEA,MSG_BASE_FEMALE,The kettle is on.\n", 1));
  image.SetTipsActive(true);
  image.Enable();
  EXPECT_EQ(player->Read("Tip"), "The kettle is on.");
  AssistantTextsDataManager::Instance().Clear();
}

static void Announce(const std::string& picture, int bundle) {
  const std::string type = GameConstantDataManager::Get("CAMPAIGN_TYPE_LOADING_IMAGE")->value;
  ASSERT_TRUE(CampaignSchedulesDataManager::Instance().Setup(
      "id,region_group,campaign_type,division_id,target_value,text,image,assetbundle_no,time_zone_type,start_at,end_at,"
      "is_display,display_start_at,display_end_at\n1,0," + type + ",0,0,," + picture + "," + std::to_string(bundle) +
      ",0,2020-01-01 00:00:00,2099-01-01 00:00:00,1,,\n", 1));
}
TEST_F(Loading, ShowsACampaignsPictureWhileThereIsOne) {
  GameConstantDataManager::Instance().LocalSetup();
  PutBundle("campaign3", "summer");
  image.Enable();
  auto& picture = *image.eBgTexture;
  const engine::Vec2 usual = picture.NativeSize();
  Announce("summer", 3);
  image.SettingBgTexure();
  EXPECT_EQ(picture.NativeSize(), (engine::Vec2{48, 32}));
  Announce("winter", 4);
  image.SettingBgTexure();
  EXPECT_EQ(picture.NativeSize(), usual) << "it hasn't been downloaded";
  CampaignSchedulesDataManager::Instance().Clear();
}

TEST_F(Loading, DrawsTipsWithTheirAnswers) {
  ASSERT_TRUE(TipsDataManager::Instance().Setup(
      "id,region_group,client_type,tips_type,tips_qa_type,seq,text_key\n"
      "1,0,0,1,1,0,Q1\n2,0,0,1,2,0,A1\n3,0,0,1,0,0,N\n4,0,0,1,1,0,Q2\n5,0,0,1,2,0,A2\n6,0,0,1,0,1,First\n", 1));
  std::set<std::vector<std::string>> orders;
  for (int i = 0; i < 60; ++i) {
    auto keys = Keys(1);
    orders.insert(keys);
    EXPECT_EQ(keys.front(), "First");
    for (size_t k = 0; k < keys.size(); ++k)
      if (keys[k][0] == 'Q') EXPECT_EQ(keys.at(k + 1), "A" + keys[k].substr(1));
  }
  EXPECT_GT(orders.size(), 1u);
  EXPECT_TRUE(Keys(4).empty());
}

}  // namespace game
