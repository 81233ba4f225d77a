#include "game/ui/loading/loading_circle.h"

#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/platform/singleton.h"
#include "game/ui/loading/now_loading_image.h"

namespace game {

COMPONENT(LoadingCircle, engine::Component, e_percentText)

LoadingCircle& LoadingCircle::Instance() {
  if (!m_instance) engine::Create("Common/GUI/LoadingCircle", &CommonObject::Instance().object());
  return *m_instance;
}
void LoadingCircle::OnCreate() {
  if (m_instance) return object().Destroy();
  m_instance = this;
  SetProgressActive(false);
  object().SetActive(false);
}

void LoadingCircle::SetLoadingCircle(bool active, bool remember) {
  if (remember) m_shouldActivateLoadingCircle = active;
  Instance().object().SetActive(active && !NowLoadingImage::IsEnable());
}
void LoadingCircle::UpdateLoadingCircleState() {
  if (m_instance) m_instance->object().SetActive(m_shouldActivateLoadingCircle);
}
bool LoadingCircle::IsActiveLoadingCircle() { return m_instance && m_instance->object().active_self(); }

void LoadingCircle::SetProgressActive(bool on) { e_percentText->object().SetActive(on); }
void LoadingCircle::SetProgress(int percent) {
  e_percentText->SetText(Say("MSG_LOADING_T_PERCENT", percent));
}

}  // namespace game
