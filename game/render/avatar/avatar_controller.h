#pragma once
// A footballer in three dimensions, for whoever shows one: how he looks, his body, his motions and his mood.
//
//   AvatarInfomation looks;
//   looks.SetInfomation(player, kit);
//   AvatarController& footballer = AvatarController::Create(looks, &stage);
//   footballer.PlayAnimation(AnimationId::F_Joy);
//   footballer.UpdateUniformNumber(10);
//
// His body stands below the controller's object as "PlayerAvatar". It is there as long as somebody needs it.
#include <memory>
#include <optional>

#include "engine/core/component.h"
#include "game/match/animation_id.h"
#include "game/render/avatar/avatar_object.h"

namespace game {

struct CommonFootballerData;

namespace PlayerAvatar {

class AvatarController : public engine::Component {
 public:
  enum AccessFlag : unsigned { None = 0, Normal = 1, RenderPlayer = 2 };   // who needs the body: bits
  static constexpr const char* NAME_AVATAR = "PlayerAvatar";

  enum class Build { Now, Soon, Later };   // Soon: as soon as there is time for it; Later: when Generate is called
  static AvatarController& Create(const AvatarInfomation& looks, engine::GameObject* parent = nullptr, Build build = Build::Now);
  static AvatarController& CreateDummy(const UniformAvatarInfomation& uniform, UniformImage image, engine::GameObject* parent = nullptr);
  // With his body as it stands there; it is built if need be. None when there is no source.
  static engine::GameObject* CopyAvatar(const engine::GameObject* source, engine::GameObject* parent = nullptr);

  const AvatarInfomation& mInfomation() const { return *m_infomation; }
  void mInfomation(const AvatarInfomation& looks);      // seen in the next body

  // ---- The body
  void Generate(bool async, AccessFlag access);         // a new one, but for pictures the present one does
  void CleanAvatar(AccessFlag access);                  // whoever needed it doesn't any more
  void cleanAvatar();                                   // away with it, whoever needs it
  bool IsClean(AccessFlag access) const;
  bool IsBuiltModel() const { return m_avatar && m_avatar->IsBuilt(); }
  bool CanBeBuilt() const { return m_avatar && m_avatar->CanGoOn(); }   // his face has been painted
  void ForceBuiltModel();
  engine::GameObject* GetPlayerAvatar() const;          // or none
  bool IsVisible() const { return m_avatar && m_avatar->Visible(); }
  void SetVisible(bool on);

  void UpdateUniform(const UniformAvatarInfomation& uniform, UniformImage image);
  void UpdateUniformNumber(int number);

  // ---- Motions. Without a body, nothing happens
  engine::Animator* GetAnimation() const;
  bool IsPlayingAnimation(std::optional<AnimationId> id = {}) const;
  void PlayAnimation(std::optional<AnimationId> id = {});          // none: the first there is
  void CrossFadeAnimation(AnimationId id, bool backwards, double seconds);
  void CrossFadeAnimator(AnimationId id, bool backwards, double share);   // of the present motion's length
  void StopAnimation(std::optional<AnimationId> id = {});          // stands still; none: whatever he does

  // A smile or a sad face, as this footballer has it: after some seconds, and growing for some.
  void SetFaceLook(AvatarDefine::FaceLookType look, const CommonFootballerData* footballer, double wait = 0,
                   double duration = 0);
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> Bend(float eye, float mouth, double wait, double duration);
  std::shared_ptr<AvatarInfomation> m_infomation = std::make_shared<AvatarInfomation>();
  engine::Ref<AvatarObject> m_avatar;
  unsigned m_GenerateFlag = None;
  engine::Step<> bending_;
};

}  // namespace PlayerAvatar
}  // namespace game
