#include "game/render/avatar/avatar_object.h"

#include "engine/motion/animator.h"
#include "engine/render/body.h"
#include "engine/render/model.h"
#include "engine/render/texture.h"
#include "game/data/bundles/load_picture.h"
#include "game/data/string_format.h"
#include "game/render/avatar/body_atlas.h"
#include "game/render/avatar/face_pictures.h"

namespace game {

using engine::BodyView;
using PlayerAvatar::AvatarInfomation;
using PlayerAvatar::AvatarDefine::FaceLookType;
using Utility::StringFormat;

COMPONENT(AvatarObject, engine::Component, m_avatarInfo, m_visible, m_buildState, step)

BodyView* AvatarObject::Body() const { return object().GetBelow<BodyView>(); }
engine::Animator* AvatarObject::Animation() const { return object().Get<engine::Animator>(); }

// ---- building

void AvatarObject::Setup(Looks looks) {
  m_avatarInfo = std::move(looks);
  m_buildState = BuildState::READY;
  step = 0;
  if (BodyView* body = Body()) body->Enable(false);
}
bool AvatarObject::CanGoOn() const { return FacePictures::IsReady(*m_avatarInfo); }
void AvatarObject::BuildStep() {
  static constexpr void (AvatarObject::*kSteps[])() = {&AvatarObject::WearParts, &AvatarObject::PaintBody,
                                                       &AvatarObject::PaintFace, &AvatarObject::PaintHair};
  if (m_buildState != BuildState::READY && m_buildState != BuildState::BUILDING) return;
  m_buildState = BuildState::BUILDING;
  (this->*kSteps[step++])();
  if (step < int(std::size(kSteps))) return;
  m_buildState = BuildState::BUILT;
  SetVisible(m_visible);
}
void AvatarObject::BuildModel() {
  while (m_buildState == BuildState::READY || m_buildState == BuildState::BUILDING) BuildStep();
}
void AvatarObject::CopyAvatarData(const AvatarObject& source, Looks looks) {
  m_avatarInfo = std::move(looks);
  m_buildState = source.m_buildState;
  step = source.step;
  SetVisible(source.m_visible);
}

// A part of the file, or the plainest of its kind where the file has no such number.
static std::string PartOf(const engine::Model& file, std::string_view format, int number) {
  const std::string name = StringFormat(format, number);
  return file.FindPart(name) ? name : StringFormat(format, 0);
}
void AvatarObject::WearParts() {
  BodyView* body = Body();
  const engine::Model* file = body ? engine::Model::Find(body->model) : nullptr;
  if (!file) return;
  const AvatarInfomation& looks = *m_avatarInfo;
  const std::string kind = looks.playerType == PlayerAvatar::PlayerType::GoalKeeper ? "HighModel_GK" : "HighModel";
  const std::string build = StringFormat("_{0:d2}", looks.bodyMesh);
  const bool is_known = file->FindPart(kind + build);
  const std::string model = is_known ? kind + build : kind, shape = is_known ? "body" + build.substr(1) : "body00";
  std::vector<std::string> parts{model + "/" + shape, PartOf(*file, "head{0:d3}", looks.headMesh) + "@head",
                                 PartOf(*file, "nose{0:d3}", looks.noseMesh) + "@head"};
  std::vector<std::string> far_parts{model + "_far/" + shape + "_far", "head00_far"};
  if (const std::string hair = StringFormat("Hair_{0:d3}", looks.hairMesh); looks.hairMesh != 0 && file->FindPart(hair)) {
    parts.push_back(hair + "@head");
    far_parts.push_back(hair + "_far@head");
  }
  body->Wear(std::move(parts), std::move(far_parts));
  if (auto* animator = Animation()) animator->Rebind();   // there are bones now
}
void AvatarObject::PaintBody() {
  if (m_avatarInfo->IsUniqueBodyModel()) return;
  const engine::Pixels skin = BodyAtlas::LoadSkinTexture(*m_avatarInfo);
  const engine::Pixels number = BodyAtlas::LoadNumberTexture(*m_avatarInfo, false);
  if (BodyView* body = Body()) body->SetTexture("body", BodyAtlas::CreateAtlasBodyTexture(skin, number, *m_avatarInfo));
}
void AvatarObject::PaintFace() {
  if (BodyView* body = Body()) body->SetTexture("head", FacePictures::FaceOf(*m_avatarInfo));
}
void AvatarObject::PaintHair() {
  if (BodyView* body = Body()) body->SetTexture("hair", FacePictures::HairOf(*m_avatarInfo));
}
void AvatarObject::UpdateUniform() {
  constexpr int kPainted = 2;   // steps; before them the new kit is painted anyway
  if (step >= kPainted) PaintBody();
}

void AvatarObject::SetVisible(bool on) {
  m_visible = on;
  if (BodyView* body = Body()) body->Enable(on && IsBuilt());
}

// ---- faces

engine::Material* AvatarObject::Head() const {
  BodyView* body = IsBuilt() ? Body() : nullptr;
  const int number = body ? body->FindMaterial("head") : -1;
  return number < 0 ? nullptr : &body->ChangeMaterial(number);
}
static const std::shared_ptr<engine::Texture>& BendOf(FaceLookType look, bool mouth) {
  using namespace PlayerAvatar::AvatarDefine;
  static const std::shared_ptr<engine::Texture> smile[] = {LoadPicture(FACE_LOOK_TEX_SMILE_EYE_NAME),
                                                           LoadPicture(FACE_LOOK_TEX_SMILE_MOUTH_NAME)};
  static const std::shared_ptr<engine::Texture> sad[] = {LoadPicture(FACE_LOOK_TEX_SAD_EYE_NAME),
                                                         LoadPicture(FACE_LOOK_TEX_SAD_MOUTH_NAME)};
  return (look == FaceLookType::SMILE ? smile : sad)[mouth];
}
void AvatarObject::SetFaceLookTexture(FaceLookType look) {
  if (auto* head = Head())
    for (bool mouth : {false, true}) head->bends[mouth].map = BendOf(look, mouth);
}
void AvatarObject::SetFaceLookOffset(engine::Vec2 eye, engine::Vec2 mouth) {
  if (auto* head = Head()) head->bends[0].offset = eye, head->bends[1].offset = mouth;
}
void AvatarObject::SetFaceLookDistortion(float eye, float mouth) {
  if (auto* head = Head()) head->bends[0].strength = eye, head->bends[1].strength = mouth;
}

}  // namespace game
