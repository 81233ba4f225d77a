#include "game/ui/club/customization.h"

#include "engine/core/component.h"
#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/net/item_requesters.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/items/fitting_room.h"

namespace game {

COMPONENT(ClubCustomization, engine::Component, e_emblem, e_fpUniform, e_gkUniform, OnClickChangeButton, OnClickFinish)

engine::Task<> ClubCustomization::Open() {
  auto& changer = SceneChanger::Instance();
  return engine::Create<ClubCustomization>("Club/Customization", changer.GetScene(changer.GetNowScene()))->Finished();
}
engine::Task<> ClubCustomization::Finished() {
  co_await engine::Until([this] { return is_finish_; });
}

void ClubCustomization::OnStart() {
  look_ = ClubLook::Worn();
  SetPreviewImage();
  Setup();
}
engine::Step<> ClubCustomization::Setup() {
  auto bag = std::make_shared<GetUserItemStacksApiRequester>();
  if (!co_await Ask(bag)) co_return;
  GameStateManager::mItemStack.Refresh(bag->mItems);
  has_items_ = true;
}
void ClubCustomization::SetPreviewImage() {
  GameCommonManager::SetEmblemItemImage(e_emblem.Get(), look_.emblem);
  e_fpUniform->Dress({look_.field}, {look_.keeper}, true);
  e_gkUniform->Dress({look_.field}, {look_.keeper}, false);
}

void ClubCustomization::OnClickChangeButton(int type) {
  if (!has_items_ || saving_.running() || is_finish_) return;
  Sound::PlayDecideSE();
  ClubInfoDesignSelectWindow::Open(static_cast<ESelectType>(type), look_, {this, [this](const ClubLook& chosen) {
    look_ = chosen;
    SetPreviewImage();
  }});
}

void ClubCustomization::OnClickFinish() {
  if (saving_.running() || is_finish_) return;
  Sound::PlayDecideSE();
  saving_ = Save();
}
engine::Step<> ClubCustomization::Save() {
  while (!(is_finish_ = co_await SaveLook(look_, false))) {
    const Question again{.text = Say("MSG_CLUBDESIGN_D_NOT_SAVED"), .buttons = BaseDialog::ButtonType::YesNo};
    if (co_await Answer(again) != BaseDialog::Result::Yes) co_return;   // he may choose something else first
  }
}

}  // namespace game
