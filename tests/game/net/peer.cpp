#include "tests/game/net/peer.h"

#include <arpa/inet.h>
#include <grpcpp/grpcpp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/core/background.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/device/files.h"
#include "game/data/asset_bundle_data_manager.h"
#include "game/data/tables/region_tables.h"
#include "game/features.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"

namespace testing_net {

using game::Network::NetworkDefine;

Peer::Peer(std::vector<grpc::Service*> services, const testing_support::Identity* identity, int port) {
  auto credentials = grpc::InsecureServerCredentials();
  if (identity) {
    const testing_support::Proof proof = ProofOf(*identity);
    grpc::SslServerCredentialsOptions options;
    options.pem_key_cert_pairs.push_back({proof.key, proof.certificate});
    credentials = grpc::SslServerCredentials(options);
  }
  grpc::ServerBuilder builder;
  builder.AddListeningPort("127.0.0.1:" + std::to_string(port), credentials, &port);
  for (auto* service : services) builder.RegisterService(service);
  server_ = builder.BuildAndStart();
  host_ = (identity ? "127.0.0.1:" : "localhost:") + std::to_string(port);   // only "localhost" may speak plain text
}
Peer::~Peer() { server_->Shutdown(std::chrono::system_clock::now()); }

Port::Port(std::string greeting) {
  socket_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  if (bind(socket_, reinterpret_cast<sockaddr*>(&address), size) || listen(socket_, 16))
    throw std::runtime_error("no port");
  getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
  port_ = ntohs(address.sin_port);
  thread_ = std::thread([this, greeting] {
    std::vector<int> open;
    for (int visitor; (visitor = accept(socket_, nullptr, nullptr)) >= 0; open.push_back(visitor))
      send(visitor, greeting.data(), greeting.size(), MSG_NOSIGNAL);
    for (int visitor : open) close(visitor);
  });
}
Port::~Port() {
  shutdown(socket_, SHUT_RDWR);
  thread_.join();
  close(socket_);
}

void ClientTest::SetUp() {
  engine::PrintFrom(engine::LogLevel::Error);
  NetworkDefine::Setup();
  game::NetworkManager::Instance().StartSession("old");
  game::NetworkManager::Instance().mUserId = 7;
  game::ask::waiting.raise = [this] { ++mark; };
  game::ask::waiting.lower = [this] { --mark; };
  game::ask::waiting.is_marked = [this] { return mark > 0; };
  game::ask::dialogs.tell_server_error = [this](const game::ServerError& error) { errors.push_back(error); };
  game::ask::dialogs.is_error_open = [this] { return !errors.empty(); };
  game::ask::scenes.begin_title = [this](game::TitleState, bool for_maintenance) {
    done.push_back(for_maintenance ? "title, closed" : "title");
  };
  game::ask::scenes.go_to_store = [this] { done.push_back("store"); };
  game::ask::menu.refresh = [this] { done.push_back("menu"); };
}
void ClientTest::TearDown() {
  engine::World::Clear();
  engine::FinishBackground();
  engine::RunMainThreadActions();
  game::GameStateManager::mUserData.ClearData();
}

void ClientTest::ConnectTo(const std::string& host) { game::NetworkManager::Instance().mApiURL = host; }
void ClientTest::KeepOneOfTwoBundles() {
  std::string table = "id,file_name,appli_version,download_file_common", nothing;
  for (const char* language : {"ja", "en", "zh_hk", "fr", "de", "it", "es", "pt", "zh_cn"}) {
    table.append(",download_file_").append(language);
    nothing += ",";
  }
  table += "\n11,gone,1," + nothing + "\n12,here,1," + nothing + "\n";
  ASSERT_TRUE(game::AssetBundleDataManager::Instance().Setup(table, 1));
  engine::WriteFile(game::Utility::GetCachePath() + "here.ast", "", engine::Flush::Later);
}
void ClientTest::WaitAtMost(int milliseconds) {
  game::SaveDataManager::Data().region_id = 1;
  const std::string columns =
      "id,name,country_code,time_correction,publisher,language_id,assistant_item_id,use_agreement_version,"
      "time_zone_name,"
      "asset_quality,retry_count,timeout_read_write,timeout_open_stream\n";
  ASSERT_TRUE(game::RegionDataManager::Instance().Setup(
      columns + "1,Japan,JP,0,1,1,8001,1,Asia/Tokyo,1,2," + std::to_string(milliseconds) + "," +
          std::to_string(milliseconds) + "\n", 1));
  NetworkDefine::SetupTimeOutValue();
}
void ClientTest::RunFrames(const std::function<bool()>& until) {
  for (int frame = 0; !until(); ++frame) {
    ASSERT_LT(frame, 10'000) << "nothing came of it";
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    engine::World::Frame(0.001);
    engine::World::EndFrame();
  }
}

}  // namespace testing_net
