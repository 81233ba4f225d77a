#pragma once
// One of the club's starters, in the kit that it has chosen, holds up its scarf with the club's name on it. He comes with
// his face.
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "engine/core/step.h"

namespace engine { class Image; class Text; }

namespace game {

class Portrait;
namespace PlayerAvatar { struct AvatarInfomation; }
struct CommonFootballerData;

class StarPlayer : public engine::Component {
 public:
  void ShowName(const std::string& club_name, const std::string& short_name);   // as much as a scarf has room for
  void ShowFace(const CommonFootballerData& footballer);

  engine::Ref<engine::Text> e_word;
  std::vector<engine::Ref<engine::Image>> e_scarf;    // both colours, art and stitches
  std::vector<engine::Ref<engine::Image>> e_shirt;    // both colours of the shirt
  engine::Ref<engine::Image> e_skin, e_shorts, e_pattern;
  engine::Ref<Portrait> e_face, e_next;               // who comes next is painted unseen
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> Come(PlayerAvatar::AvatarInfomation looks, bool is_keeper);
  void Wear(bool is_keeper);
  std::string size_ = "star_player_";                 // what the sprites' names begin with
  engine::Step<> coming_;
};

}  // namespace game
