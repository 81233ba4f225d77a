#pragma once
// Builds the bodies of avatars, a little each frame, so that a screen full of footballers holds up nobody. Screens ask
// AvatarController.
#include <deque>
#include <string>
#include <vector>

#include "game/platform/singleton.h"
#include "game/render/avatar/avatar_object.h"

namespace game {

class AvatarGenerator : public TilkSingletonComponent<AvatarGenerator> {
 public:
  static constexpr double kSecondsPerFrame = 0.004;   // what is begun is finished

  // Below `parent`. At once, or as soon as its turn comes. None when the game lacks its template.
  AvatarObject* Generate(AvatarObject::Looks looks, engine::GameObject& parent, bool async);
  void ForceGenerateAll();
  bool IsCompleted() const;                           // nobody waits
  bool GenerateEnable() const { return enabled(); }
  void GenerateEnable(bool on) { Enable(on); }        // off: whoever waits, waits on. What is asked for at once comes

  // The bundles with the parts of a footballer, as far as the catalogue has any.
  static std::vector<std::string> AssetBundlesForAvatar(int footballer_id);
  static std::vector<std::string> AssetBundlesForInitialClubCustomization();   // of the two who try on a new club's kit
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  AvatarObject* Next();
  std::deque<engine::Ref<AvatarObject>> waiting_;
};

}  // namespace game
