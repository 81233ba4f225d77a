#include "game/app/back_button.h"

#include <algorithm>

#include "engine/core/graveyard.h"
#include "engine/scene/templates.h"
#include "engine/ui/keys.h"
#include "game/features.h"
#include "game/platform/singleton.h"
#include "game/render/fader.h"

namespace game {

COMPONENT(BackButtonManager, engine::Component)

BackButtonManager& BackButtonManager::Instance() {
  if (!m_instance) engine::Create(RESOURCE_NAME);
  return *m_instance;
}
void BackButtonManager::OnCreate() {
  if (m_instance) return object().Remove(*this);
  m_instance = this;
  CommonObject::Attach(object());
}
// Pressed while a screen still brightens, the key waits until that is there: in a moment, as a press ends the fade.
void BackButtonManager::OnFrame() {
  static bool has_brightened = false;
  const bool waits = m_isKeyDown && has_brightened;
  has_brightened = Fader::Instance().GetState() == Fader::State::FADE_IN;
  m_isKeyDown = engine::Keys::BackDown() || waits;
}

bool BackButtonManager::AddList(engine::GameObject* obj, bool flg) {
  if (flg) {
    m_oldObj = obj;
    return true;
  }
  if (m_gameObjectList.size() >= GAMEOBJECT_LIST_NUM) RefreshBackButton();
  if (m_gameObjectList.size() >= GAMEOBJECT_LIST_NUM || IsRegisterObject(obj)) return false;
  m_gameObjectList.push_back(obj);
  m_isKeyDown = false;   // whoever has just pressed it meant what he saw
  if (m_oldObj) m_gameObjectList.push_back(std::exchange(m_oldObj, {}));
  return true;
}
void BackButtonManager::AddBelow(engine::GameObject* obj) {
  if (!IsRegisterObject(obj)) m_gameObjectList.insert(m_gameObjectList.begin(), obj);
}
void BackButtonManager::DeleteList(engine::GameObject* obj) { std::erase(m_gameObjectList, engine::Ref(obj)); }
void BackButtonManager::RefreshBackButton() {
  std::erase_if(m_gameObjectList, [](auto& entry) { return !entry; });
}

bool BackButtonManager::IsBackKey(engine::GameObject* obj) {
  if (!IsRegisterObject(obj) || IsCovered(*obj)) return false;
  return std::exchange(m_isKeyDown, false);
}
void BackButtonManager::BackButtonProc(engine::GameObject* obj, const Callback& callback) {
  if (Fader::Instance().IsFade() || ask::waiting.is_busy()) return;
  if (!IsBackKey(obj)) return;
  const bool is_closed = engine::Graveyard::IsAwaited(*obj);   // by a tap, where a frame takes long
  if (callback && !is_closed) callback();
}
void BackButtonManager::BackButtonProc(engine::GameObject* obj) { BackButtonProc(obj, [] { ask::menu.press_return(); }); }

bool BackButtonManager::IsCovered(const engine::GameObject& obj) const {
  const auto top = std::find_if(m_gameObjectList.rbegin(), m_gameObjectList.rend(), [](auto& entry) { return entry && entry->active(); });
  return top != m_gameObjectList.rend() && top->Get() != &obj;
}
int BackButtonManager::GetActiveObjectCount() const {
  return std::ranges::count_if(m_gameObjectList, [](auto& entry) { return static_cast<bool>(entry); });
}
bool BackButtonManager::IsRegisterObject(engine::GameObject* go) const {
  return go && std::ranges::find(m_gameObjectList, engine::Ref(go)) != m_gameObjectList.end();
}

}  // namespace game
