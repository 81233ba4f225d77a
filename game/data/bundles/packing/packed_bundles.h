#pragma once
// Makes bundles of the game's content. A picture called "bundles/flag1/flag_jp" in art/named/named.csv goes into the
// bundle flag1 as flag_jp; all sounds go into the bundle "sound".
//
//   PackedBundles::List("content");   // a new version for each bundle whose content has changed
//   PackedBundles bundles("content", "data/bundles");
//   auto file = bundles.Find("android/common/normal/flag1_1159523.abundle");   // what clients fetch
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "game/data/bundles/bundle_entry.h"

namespace game {

struct BundleSource {
  struct Asset {
    std::string name, file;   // a PNG or Ogg Vorbis file; or
    std::string drawn_as;     // what the game lays together itself
  };
  std::vector<Asset> assets;

  int Version() const;        // changes with the content
  std::string Pack() const;   // the bundle. Both throw std::runtime_error when a file can't be read
  uint64_t Size() const;      // of the bundle
};

class PackedBundles {
 public:
  static std::map<std::string, BundleSource> Sources(const std::string& content);
  // Brings the table of bundles in content/tables up to date. Bundles keep their ids; those that are no more are
  // withdrawn.
  static void List(const std::string& content);
  // The pack that the store installs with the game: what is shown before anything has been fetched.
  static void Ship(const std::string& content);

  // The bundles of that table, in a folder. Each is made when somebody first asks for it. From any thread.
  PackedBundles(std::string content, std::string folder) : content_(std::move(content)), folder_(std::move(folder)) {}
  std::optional<std::string> Find(const std::string& path);   // the file's own path; none: there is no such bundle
  uint64_t SizeOf(const std::string& path);                   // without making it; 0: there is none

 private:
  std::optional<std::string> FindMade(const std::string& path) const;
  const BundleSource* SourceOf(const std::string& path);
  void ReadContent();

  const std::string content_, folder_;
  std::mutex mutex_;
  std::optional<std::map<std::string, BundleSource>> sources_;   // by path
};

}  // namespace game
