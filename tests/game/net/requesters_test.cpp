#include <grpcpp/grpcpp.h>

#include "engine/device/device.h"
#include "game/data/asset_bundle_data_manager.h"
#include "game/net/account_requesters.h"
#include "game/net/start_requesters.h"
#include "game/net/user_requesters.h"
#include "game/save/save_data.h"
#include "proto/app_state.grpc.pb.h"
#include "proto/user.grpc.pb.h"
#include "proto/zqhttp.pb.h"
#include "tests/game/net/peer.h"
#include "tests/support/errors.h"

namespace game {

using grpc::ServerContext;
using grpc::Status;

// Keeps what it is asked, and answers what the test has prepared.
struct Requests : testing_net::ClientTest {
  struct App : app_state::AppStateService::Service {
    app_state::GetMasterVersionsRequest asked_versions;
    app_state::GetMasterVersionsResponse versions;
    app_state::GetMasterPacksRequest asked_packs;
    app_state::GetUrlRedirectResponse addresses;
    Status GetUrlRedirect(ServerContext*, const app_state::GetUrlRedirectRequest*,
                          app_state::GetUrlRedirectResponse* reply) override {
      *reply = addresses;
      reply->mutable_common()->mutable_response_data();
      return Status::OK;
    }
    Status GetMasterVersions(ServerContext*, const app_state::GetMasterVersionsRequest* request,
                             app_state::GetMasterVersionsResponse* reply) override {
      asked_versions = *request;
      *reply = versions;
      return Status::OK;
    }
    Status GetMasterPacks(ServerContext*, const app_state::GetMasterPacksRequest* request,
                          app_state::GetMasterPacksResponse* reply) override {
      asked_packs = *request;
      reply->mutable_common()->mutable_response_data();
      return Status::OK;
    }
  } app;
  struct Users : user::UserService::Service {
    user::SaveUserRequest saved;
    Status SaveUser(ServerContext*, const user::SaveUserRequest* request, user::SaveUserResponse* reply) override {
      saved = *request;
      saved.clear_common();
      reply->mutable_common()->mutable_response_data();
      return Status::OK;
    }
  } users;
  testing_net::Peer peer{{&app, &users}};
  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
  }
  user::SaveUserRequest Saved(std::shared_ptr<SaveUserApiRequester> save) {
    RunFrames(Ask(save));
    EXPECT_TRUE(save->mIsSuccess);
    return users.saved;
  }
};

TEST_F(Requests, AllNameACallOfTheSchemas) {   // their constructors throw otherwise
  UserData club{.nationality_id = 1};
  AccountDeleteApiRequester();
  CreateDummyUserApiRequester("", "", "");
  GetApplicationStatusApiRequester();
  GetIpCountryApiRequester();
  GetURLRedirectApiRequester();
  GetUserApiRequester();
  GetZQUserProfileApiRequester("");
  SaveUseAgreementApiRequester();
  SignInApiRequester();
  SignUpApiRequester{club};
}

TEST_F(Requests, SayWhoAsks) {
  RunFrames(Ask(std::make_shared<GetMasterVersionsApiRequester>(std::vector<std::string>{"regions"})));
  const common::RequestData& data = app.asked_versions.common().request_data();
  EXPECT_EQ(data.client_type(), 2);
  EXPECT_EQ(data.client_version(), 3);
  EXPECT_EQ(data.client_edition(), 2);
  EXPECT_EQ(data.bundle_version(), engine::Device::Info().build);
  EXPECT_EQ(data.user_id(), 7);
  EXPECT_EQ(data.session_id(), "old");
  EXPECT_EQ(data.uuid().size(), 36u);
  EXPECT_EQ(app.asked_versions.master_data_name(0), "regions");
}

TEST_F(Requests, KeepTheAddressesOfWebPagesInTheSave) {
  app.versions.mutable_common()->mutable_response_data();
  auto& version = *app.versions.add_versions();
  version.set_data_name("regions");
  version.set_version(4);
  auto& page = *app.versions.add_web_view_urls();
  page.set_id(1);
  page.set_url(std::string(20, 'u'));
  page.set_title("News, and more");
  auto ask = [&] {
    auto call = std::make_shared<GetMasterVersionsApiRequester>(std::vector<std::string>{});
    RunFrames(Ask(call));
    return call;
  };
  auto call = ask();
  EXPECT_EQ(call->GetVersionData("regions")->version, 4);
  EXPECT_EQ(call->GetVersionData("region"), nullptr);
  EXPECT_EQ(SaveDataManager::Data().m_WebViewUrls, "") << "too short to be a table";

  page.set_url(std::string(200, 'u'));
  ask();
  EXPECT_EQ(SaveDataManager::Data().m_WebViewUrls,
            "id,url_type,region_group,division_id,client_type,url,sta_url,time_zone_type,start_at,end_at,title\n"
            "1,0,0,0,0,\"" + page.url() + "\",\"\",0,,,\"News, and more\"");
}

TEST_F(Requests, BelieveOnlyAddressesThatLeadSomewhere) {
  const struct {
    const char *api, *asset, *webview;
    bool is_believed;
  } cases[] = {{"api.example:443", "https://files.example/", "http://127.0.0.1:8460", true},
               {"", "https://files.example/", "https://pages.example", true},
               {"", "", "", false},
               {"api.example", "https://", "https://pages.example", false},
               {"api.example", "https://files.example/", "pages", false},
               {"api\x01example", "https://files.example/", "https://pages.example", false}};
  for (auto& told : cases) {
    app.addresses.set_api_url(told.api);
    app.addresses.set_asset_url(told.asset);
    app.addresses.set_webview_url(told.webview);
    auto call = std::make_shared<GetURLRedirectApiRequester>();
    RunFrames(Ask(call));
    EXPECT_EQ(call->mIsSuccess, told.is_believed) << told.api << " " << told.asset << " " << told.webview;
  }
  EXPECT_THAT(testing_support::TakeErrors(), testing::AllOf(testing::SizeIs(4), testing::Each(testing::HasSubstr("addresses that lead nowhere"))));
}

TEST_F(Requests, TellWhichBundlesAreHere) {
  KeepOneOfTwoBundles();
  SaveDataManager::Data().m_strAssetbundleId.list = {11, 12};
  SaveDataManager::Data().m_strAssetbundleVer.list = {1, 2};
  RunFrames(Ask(std::make_shared<GetMasterPacksApiRequester>()));
  ASSERT_EQ(app.asked_packs.asset_bundles_size(), 1) << "the phone has thrown the other one away";
  EXPECT_EQ(app.asked_packs.asset_bundles().rbegin()->versions(), 2);
  EXPECT_EQ(app.asked_packs.asset_quality(), 2);

  SaveDataManager::Data().m_strAssetbundleVer.list = {1};
  RunFrames(Ask(std::make_shared<GetMasterPacksApiRequester>()));
  EXPECT_EQ(app.asked_packs.asset_bundles_size(), 0) << "nobody knows which version is whose";
}

TEST_F(Requests, SendOnlyWhatChangesOfTheClub) {
  EXPECT_EQ(Saved(std::make_shared<SaveUserApiRequester>(ClubChanges{.tutorialStatus = 0})).ByteSizeLong(), 0u);
  EXPECT_EQ(Saved(std::make_shared<SaveUserApiRequester>(ClubChanges{.gameStatus = (1ll << 32) + 6})).game_status(), 6);
  common::UserData record;
  record.set_club_name("Long Scarf");
  record.set_tutorial_status(1);
  record.set_v260_tutorial_status(5);
  const user::SaveUserRequest whole = Saved(std::make_shared<SaveUserApiRequester>(record));
  EXPECT_EQ(whole.club_name(), "Long Scarf");
  EXPECT_EQ(whole.v260_tutorial_status(), 5) << "the older status would put the tutorial back";
}

}  // namespace game
