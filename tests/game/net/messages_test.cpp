// What goes over the wire, byte for byte. Every schema is included here, with its service,
// so that two of them that do not compile together are found at once.
#include <google/protobuf/dynamic_message.h>
#include <google/protobuf/text_format.h>
#include <google/protobuf/util/message_differencer.h>
#include <gtest/gtest.h>

#include <iomanip>
#include <sstream>

#include "proto/admin.grpc.pb.h"
#include "proto/app_state.grpc.pb.h"
#include "proto/big_pvp.grpc.pb.h"
#include "proto/common.pb.h"
#include "proto/constants.pb.h"
#include "proto/error.pb.h"
#include "proto/footballer.grpc.pb.h"
#include "proto/gacha.grpc.pb.h"
#include "proto/item.grpc.pb.h"
#include "proto/jqx_login_bonus.grpc.pb.h"
#include "proto/league.grpc.pb.h"
#include "proto/man.pb.h"
#include "proto/master.grpc.pb.h"
#include "proto/match.pb.h"
#include "proto/mission.grpc.pb.h"
#include "proto/notice.grpc.pb.h"
#include "proto/pvp.grpc.pb.h"
#include "proto/team.grpc.pb.h"
#include "proto/test.grpc.pb.h"
#include "proto/tool.pb.h"
#include "proto/training.grpc.pb.h"
#include "proto/user.grpc.pb.h"
#include "proto/zqhttp.grpc.pb.h"

namespace {

using google::protobuf::Message;

std::string Bytes(std::string_view hex) {
  std::string bytes;
  std::istringstream in{std::string(hex)};
  for (int byte; in >> std::hex >> byte;) bytes += static_cast<char>(byte);
  return bytes;
}

std::string Hex(std::string_view bytes) {
  std::ostringstream hex;
  hex << std::hex << std::uppercase << std::setfill('0');
  for (unsigned char byte : bytes) hex << (hex.tellp() > 0 ? " " : "") << std::setw(2) << int{byte};
  return hex.str();
}

std::unique_ptr<Message> New(const std::string& type) {
  auto* pool = google::protobuf::DescriptorPool::generated_pool();
  auto* descriptor = pool->FindMessageTypeByName(type);
  if (!descriptor) throw std::runtime_error("no message " + type);
  return std::unique_ptr<Message>(
      google::protobuf::MessageFactory::generated_factory()->GetPrototype(descriptor)->New());
}

struct Sample {
  const char* type;
  const char* fields;
  const char* bytes;
};

const Sample kSamples[] = {
    {"common.ResponseData", "", ""},
    {"common.RequestData", "client_type: 2 client_version: 300 client_edition: 2 bundle_version: 7 uuid: 'a'",
     "08 02 10 AC 02 18 02 20 07 4A 01 61"},
    {"common.ResponseData", "result_code: 3 common { user { id: 5 goal_token: 4294967296 } }",
     "08 03 2A 0B 0A 09 08 05 D8 03 80 80 80 80 10"},
    {"app_state.GetMasterPacksRequest", "asset_quality: 2 asset_bundles { fileId: 3 versions: 1 }",
     "28 02 32 04 08 03 10 01"},
    {"zqhttp.GetZQUserProfileRequest", "zqid: ''", ""},
    {"gacha.PlayGachaRequest", "gacha_schedule_id: 3 campaign_schedule_ids: [1, 300]", "10 03 1A 03 01 AC 02"},
    {"gacha.PlayGachaRequest", "common {}", "0A 00"},
    {"gacha.GachaHistory", "cost_type: 3", "20 03"},   // a number without a name stays what it is
    {"footballer.PcFootballer", "footballer_core_id: 7 id: 1", "08 01 90 06 07"},
    {"footballer.UserFootballerInfo", "user_footballer_id: 7 nft_type: 1", "08 07 10 01"},
    {"team.UserTeam", "role_captain_num: -1", "E0 01 FF FF FF FF FF FF FF FF FF 01"},
    {"item.Item", "other_can_present: 1 seq: 4", "70 04 F0 03 01"},
    {"item.GetUserItemStacksRequest", "category: -1", "10 FF FF FF FF FF FF FF FF FF 01"},
    {"user.SaveUserRequest", "common {} language_id: 2", "0A 00 70 02"},
    {"user.LoginRequest", "is_relogin: 1", "38 01"},
    {"user.SignUpResponse", "user_badges { user_notice_cnt: 2 }", "1A 02 08 02"},
    {"notice.GetUserNoticesRequest", "limit: 31 offset: 0 filter_type: ALL", "10 1F"},
    {"notice.UserNotice", "read_flag: 1", "48 01"},
    {"notice.UserNoticeHistory", "present_reason_id: 1", "48 01"},
    {"match.ScorerFootballer",
     "scorer_footballer_info { user_footballer_id: 7 nft_type: 1 } scorer_footballer_time: 52",
     "0A 04 08 07 10 01 10 34"},
    {"match.SceneResult", "user_possession: 1 user_shoot: 2", "18 01 38 02"},
    {"match.Rating", "pc_footballer_id: 301 footballer_name: 'A' rate: 6.5 is_starting: '1'",
     "08 AD 02 12 01 41 1D 00 00 D0 40 22 01 31"},
    {"match.Rating", "is_starting: '0'", "22 01 30"},
    {"pvp.StartPvpMatchRequest", "target_schedule_value: 4 transaction_key: 'k' check_master_versions {}",
     "10 04 1A 01 6B A2 01 00"},
    {"pvp.SavePvpMatchRequest", "target_schedule_value: 4 transaction_key: 'k' team_strength: 1",
     "12 01 6B 18 04 E0 02 01"},
    {"pvp.SavePvpEntryRequest", "target_schedule_value: -1", "10 FF FF FF FF FF FF FF FF FF 01"},
    {"pvp.GetTotalRankingResponse", "user_total_ranking { earned_token: 18446744073709551615 } total_ranking { id: 1 }",
     "12 02 08 01 22 0B 28 FF FF FF FF FF FF FF FF FF 01"},
    {"pvp.GetPvpRankingHistoriesResponse", "target_schedule_values: [5, 6]", "12 02 05 06"},
    {"big_pvp.UserBigPvpResult", "win: 1 lose: 2 draw: 3", "40 01 48 02 50 03"},
    {"big_pvp.BigPvpRanking", "Win: 1 Draw: 3 Lose: 2", "58 01 60 03 68 02"},
    {"league.StartLeagueMatchRequest", "check_master_versions {} user_footballer_info_bench7 {}", "CA 01 00 DA 02 00"},
    {"league.SaveDummyLeagueMatchRequest", "experiences { experience: 9 }", "CA 01 02 10 09"},
    {"league.SaveLeagueMatchResponse", "formation_ids: [1, 2] isPromoted: true", "42 02 01 02 48 01"},
    {"league.UserLeagueResult", "goal_diff: -1", "10 FF FF FF FF FF FF FF FF FF 01"},
    {"jqx_login_bonus.LoginBonuses", "status: 'now' received_date: 4294967296", "1A 03 6E 6F 77 20 80 80 80 80 10"},
    {"training.SaveDailyTrainingRequest", "training_status {} training_id: 1 training_exp_id: 1", "32 00 38 01 40 01"},
};

TEST(Messages, AreWrittenAndReadByteForByte) {
  for (auto& [type, fields, bytes] : kSamples) {
    SCOPED_TRACE(std::string(type) + " " + fields);
    auto message = New(type), received = New(type);
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(fields, message.get()));
    EXPECT_EQ(Hex(message->SerializeAsString()), bytes);
    ASSERT_TRUE(received->ParseFromString(Bytes(bytes)));
    EXPECT_TRUE(google::protobuf::util::MessageDifferencer::Equals(*message, *received));
  }
}

struct Reread {
  const char* what;
  const char* type;
  const char* received;
  const char* written;
};

const Reread kRereads[] = {
    {"single numbers become one list", "gacha.PlayGachaRequest", "10 03 18 01 18 AC 02", "10 03 1A 03 01 AC 02"},
    {"fields in any order", "footballer.PcFootballer", "90 06 07 08 01", "08 01 90 06 07"},
    {"the last of two numbers counts", "footballer.UserFootballerInfo", "08 05 08 06", "08 06"},
    {"two halves of a record are joined", "team.SaveUserTeamRequest", "12 02 08 01 12 02 20 03", "12 04 08 01 20 03"},
    {"an unknown field is kept, behind the known ones", "user.SaveUserRequest", "28 09 70 02", "70 02 28 09"},
    {"a gap in the numbers is such a field", "mission.UserMission", "30 01 3A 01 61 08 02", "08 02 3A 01 61 30 01"},
    {"one deck, though its name says many", "big_pvp.SaveBigPvpEntryResponse", "1A 02 08 01 1A 02 20 03",
     "1A 04 08 01 20 03"},
    {"so is one of an unexpected kind", "footballer.UserFootballerInfo", "0A 01 61 10 01", "10 01 0A 01 61"},
};

TEST(Messages, KeepWhatOtherVersionsSend) {
  for (auto& [what, type, received, written] : kRereads) {
    SCOPED_TRACE(what);
    auto message = New(type);
    ASSERT_TRUE(message->ParseFromString(Bytes(received)));
    EXPECT_EQ(Hex(message->SerializeAsString()), written);
  }
}

TEST(Messages, RefuseWhatIsCutOff) {
  EXPECT_FALSE(New("user.LoginResponse")->ParseFromString(Bytes("12 05 61")));
}

}  // namespace
