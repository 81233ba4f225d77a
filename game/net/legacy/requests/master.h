#pragma once
// Which versions of the master tables hold, and what a device has still to fetch.
#include "game/net/legacy/message.h"

namespace game {

struct MessageGetMasterVersions : Network::Message {
  // Without a list, all tables are meant. no_maintenance: asks although the servers are closed.
  MessageGetMasterVersions(const std::optional<std::vector<std::string>>& master_data_name, bool no_maintenance);
  std::vector<Versions> mVersionsList;
  const Versions* GetVersionData(std::string_view table) const;

 protected:
  MessageGetMasterVersions(Command command, const Network::Body& body) : Message(command, body) {}
  void Read(const Network::Reply& reply) override;
};

struct MessageGetMasterPacks : MessageGetMasterVersions {
  explicit MessageGetMasterPacks(bool no_maintenance);
  std::vector<std::string> mPackDlUrlList;
  std::vector<int> mPacksDlSizeList;   // bytes
  int mAssetbundleDlSize = 0;

 private:
  bool Prepare() override;             // false: nobody knows which version of a bundle is whose
  void Read(const Network::Reply& reply) override;
};

}  // namespace game
