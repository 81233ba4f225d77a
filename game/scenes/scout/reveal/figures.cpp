#include "game/scenes/scout/reveal/figures.h"

#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/render/body.h"
#include "engine/scene/templates.h"
#include "game/data/tables/item_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/render/avatar/kits.h"
#include "game/scenes/scout/reveal/scout_effects.h"

namespace game::Scout {

COMPONENT_NAMED("Scout.Figure", Figure, ScoutBase)
COMPONENT_NAMED("Scout.Footballer", Footballer, Figure)
COMPONENT_NAMED("Scout.MobPlayer", MobPlayer, Figure)
COMPONENT_NAMED("Scout.Coach", Coach, Figure)
COMPONENT_NAMED("Scout.Trainer", Trainer, Figure)

using PlayerAvatar::AvatarController;

// ---- whoever it is

void Figure::SetActive(bool active) {
  ScoutBase::SetActive(active);
  if (!active) Release();
}
void Figure::Release() {
  if (m_model) m_model->DestroyNow();
}
// The place's own Animator moves him, so his rests.
void Figure::Take(engine::GameObject& model) {
  m_model = &model;
  model.SetParent(&object(), engine::Keep::Local);
  model.Place({});
  for (auto* own : model.AllBelow<engine::Animator>()) own->Enable(false);
  if (auto* moves = Get<engine::Animator>()) moves->Rebind();
}
bool Figure::IsBuilt() const {
  auto* avatar = m_model ? m_model->Get<AvatarController>() : nullptr;
  return !avatar || avatar->IsBuiltModel();
}
void Figure::CopyModel(const Figure& source) {
  Release();
  if (auto* copy = AvatarController::CopyAvatar(source.GetModel(), &object())) Take(*copy);
}
void Figure::MultiplyColor(float ratio) {
  for (auto* body : object().AllBelow<engine::BodyView>())
    for (int i = 0; i < body->MaterialCount(); ++i) {
      engine::Color& color = body->ChangeMaterial(i).color;
      color = color * engine::Color{ratio, ratio, ratio, 1};
    }
}

void Figure::Smile() {
  using namespace PlayerAvatar::AvatarDefine;
  auto* avatar = m_model ? m_model->Get<AvatarController>() : nullptr;
  if (!avatar || !avatar->active()) return;   // nobody sees him
  const auto row = PcFootballerDataManager::GetPcFootBaller(avatar->mInfomation().footballer_id);
  avatar->SetFaceLook(FaceLookType::SMILE, row.get(), 0, FACE_LOOK_ANIM_DURATION_SCOUT);
}

// ---- players

SHOES_TEX SelectScoutEffectShoesTex(ScoutEffect effect) {
  return effect == ScoutEffect::SPECIAL ? SHOES_TEX::SPECIAL : effect == ScoutEffect::NORMAL ? SHOES_TEX::RARE : SHOES_TEX::NORMAL;
}
static Kit Dress(bool is_keeper, std::optional<SHOES_TEX> shoes) {
  const Kit own = Kit::OfClub(is_keeper);
  if (!shoes) return own;
  UniformItemSet items = own.uniform.ToItemSet();
  items.shoes_item_id = UNIFORM_SHOES_ITEM_ID[static_cast<int>(*shoes)];
  return Kit::TriedOn(items, is_keeper);
}
static engine::GameObject& MakePlayer(const PcFootballerData* row, std::optional<SHOES_TEX> shoes, engine::GameObject& place) {
  static constexpr int kNumber = 10;
  const Kit kit = Dress(row && row->IsGoalKeeper(), shoes);
  PlayerAvatar::AvatarInfomation looks;
  if (row) looks.SetInfomation(row->GetPersonAvatarInfomation());
  else looks.SetInfomationDummy();
  looks.SetInfomation(kit.uniform, kit.image);
  looks.footballer_id = row ? row->id : 0;
  looks.uniformNumber = kNumber;
  return AvatarController::Create(looks, &place, AvatarController::Build::Soon).object();
}
void Footballer::Init(int footballer_id, std::optional<SHOES_TEX> shoes) {
  Release();
  Take(MakePlayer(PcFootballerDataManager::GetPcFootBaller(footballer_id).get(), shoes, object()));
}
void MobPlayer::Init(std::optional<SHOES_TEX> shoes) {
  Release();
  Take(MakePlayer(nullptr, shoes, object()));
}

// ---- those who never play

static engine::GameObject* MakeStaff(const std::string& model, engine::GameObject& place) {
  return engine::IsPlainName(model) ? engine::Create("Scout/People/" + model, &place) : nullptr;
}
void Coach::Init(int item_id) {
  Release();
  const auto item = ItemDataManager::Get(item_id);
  if (auto* made = item ? MakeStaff(item->coach_model_name, object()) : nullptr) Take(*made);
}
void Trainer::Init(int item_id) {
  Release();
  const auto item = ItemDataManager::Get(item_id);
  if (auto* made = item ? MakeStaff(item->mental_trainer_model_name, object()) : nullptr) Take(*made);
}

}  // namespace game::Scout
