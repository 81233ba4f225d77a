#pragma once
// The body of an avatar: put together and painted in steps, since a screen may ask for forty at once. It belongs to an
// AvatarController, whom everybody else asks.
#include <memory>

#include "engine/core/component.h"
#include "game/models/avatar_define.h"
#include "game/render/avatar/avatar_infomation.h"

namespace engine {
class Animator;
class BodyView;
struct Material;
}  // namespace engine

namespace game {

class AvatarObject : public engine::Component {
 public:
  enum class BuildState { NONE, READY, BUILDING, BUILT };
  using Looks = std::shared_ptr<const PlayerAvatar::AvatarInfomation>;
  void Setup(Looks looks);            // these, also when they change later
  bool CanGoOn() const;               // false: its face is still being painted
  void BuildStep();
  void BuildModel();                  // all that is left to do
  bool IsBuilt() const { return m_buildState == BuildState::BUILT; }
  BuildState State() const { return m_buildState; }

  bool Visible() const { return m_visible; }
  void SetVisible(bool on);
  engine::Animator* Animation() const;
  engine::BodyView* Body() const;
  void UpdateUniform();               // after a change of kit or number. What is yet to be painted will have it anyway
  void CopyAvatarData(const AvatarObject& source, Looks looks);   // for a copy of its object

  // The face bends where two small pictures say so: one for the eyes, one for the mouth.
  void SetFaceLookTexture(PlayerAvatar::AvatarDefine::FaceLookType look);
  void SetFaceLookOffset(engine::Vec2 eye, engine::Vec2 mouth);
  void SetFaceLookDistortion(float eye, float mouth);

  void Describe(engine::Fields& fields) override;

 private:
  void WearParts();
  void PaintBody();
  void PaintFace();
  void PaintHair();
  engine::Material* Head() const;     // none before it is built
  Looks m_avatarInfo;
  bool m_visible = true;
  BuildState m_buildState = BuildState::NONE;
  int step = 0;                       // what has been done
};

}  // namespace game
