#pragma once
// What banners show, made once for each and kept as long as the home screen. One without its picture stays without it, and
// nobody waits for it.
#include <map>

#include "game/scenes/top/top_banner.h"

namespace game {

class TopBannerPictures {
 public:
  TopBannerContentHolder Of(const TopBannerDataManager::Row& banner);
  void KeepOnly(const std::vector<TopBannerDataManager::Row>& banners);   // of the pictures in front

 private:
  static constexpr int UNIFORM_NUMBER = 10;
  using Picture = std::shared_ptr<engine::Texture>;
  static Picture FrontOf(const TopBannerData& banner);
  static std::optional<PlayerAvatar::AvatarInfomation> FootballerOf(const TopBannerData& banner);
  std::map<std::string, Picture> m_backgroundCache;   // by the names of their files
  std::map<int, TopBannerContentHolder> m_textureCache;
};

}  // namespace game
