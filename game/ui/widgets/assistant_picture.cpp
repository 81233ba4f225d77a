#include "game/ui/widgets/assistant_picture.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "game/data/tables/assistant_tables.h"
#include "game/features.h"
#include "game/session/session_state.h"

namespace game {

COMPONENT(AssistantPicture, engine::Component, mood, body, first, second, face)

void AssistantPicture::OnCreate() {
  SessionState::mUserData.mOnSetup().Subscribe(this, [this](auto&) { Show(); });
}
void AssistantPicture::Show(int item) {
  item_ = item;
  Show();
}
void AssistantPicture::Show() {
  const int item = item_ == -1 ? ask::assistant.chosen() : item_;
  const auto assistant = item == -1 ? nullptr : AssistantDataManager::GetFromItemId(item);
  const std::string name = assistant ? assistant->image : "penhale";
  body->SetSprite(name + "_art");
  first->SetSprite(name + "_club1");
  second->SetSprite(name + "_club2");
  face->SetSprite(name + "_" + mood);
}

}  // namespace game
