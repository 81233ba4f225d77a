#include "game/net/app_state.h"

#include <gtest/gtest.h>

#include "engine/core/json.h"
#include "proto/app_state.pb.h"

namespace game {

TEST(AppState, OnlyAFlagOfOneMeansServerTime) {
  for (int flag : {0, 1, 2}) {
    app_state::GetApplicationStatusResponse reply;
    reply.set_server_based_time_flag(flag);
    EXPECT_EQ(FromReply(reply).is_server_based_time, flag == 1) << flag;
  }
}

TEST(AppState, TellsWhatThereIsToDownload) {
  app_state::GetMasterPacksResponse reply;
  reply.set_assetbundle_dl_size(-1);
  EXPECT_EQ(FromReply(reply).assetbundle_dl_size, 0);
  EXPECT_TRUE(FromReply(reply).packs.empty());

  auto& version = *reply.add_versions();
  version.set_data_name("items");
  version.set_file_url("items/12");
  version.set_version(12);
  version.set_size(3000);
  auto& pack = *reply.add_packs();
  pack.set_fileurl("packs/1");
  pack.set_size(70000);
  auto& page = *reply.add_web_view_urls();
  page.set_id(1), page.set_url_type(2), page.set_region_group(3), page.set_division_id(4), page.set_client_type(5);
  page.set_url("6"), page.set_sta_url("7"), page.set_time_zone_type(8);
  page.set_start_at("9"), page.set_end_at("10"), page.set_title("11");

  Downloads downloads = FromReply(reply);
  ASSERT_EQ(downloads.versions.size(), 1u);
  EXPECT_EQ(downloads.versions[0].file_url, "items/12");
  EXPECT_EQ(downloads.versions[0].version, 12);
  EXPECT_EQ(downloads.versions[0].size, 3000);
  ASSERT_EQ(downloads.packs.size(), 1u);
  EXPECT_EQ(downloads.packs[0].file_url, "packs/1");
  EXPECT_EQ(downloads.packs[0].size, 70000);
  ASSERT_EQ(downloads.web_view_urls.size(), 1u);
  EXPECT_EQ(engine::ToJson(downloads.web_view_urls[0]),
            R"({"id":1,"url_type":2,"region_group":3,"division_id":4,"client_type":5,"url":"6","sta_url":"7",)"
            R"("time_zone_type":8,"start_at":"9","end_at":"10","title":"11"})");
}

}  // namespace game
