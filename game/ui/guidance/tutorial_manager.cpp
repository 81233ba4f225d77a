#include "game/ui/guidance/tutorial_manager.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "game/app/back_button.h"
#include "game/platform/singleton.h"
#include "game/data/tables/tutorial_define.h"
#include "game/save/save_data.h"
#include "game/ui/guidance/spot_square.h"
#include "game/ui/widgets/button_panel.h"

namespace game {

COMPONENT(TutorialManager, engine::Component)

TutorialManager& TutorialManager::GetInstance() {
  if (!m_instance) engine::GameObject::Make("TutorialManager").Add<TutorialManager>();
  return *m_instance;
}
void TutorialManager::OnCreate() {
  if (m_instance) return object().Destroy();
  m_instance = this;
  CommonObject::Attach(object());
  m_buttonPanel = engine::Create<ButtonPanel>("Guidance/ButtonPanel", &CommonObject::Instance().object());
  m_spotSquare = engine::Create<SpotSquare>("Guidance/SpotSquare", &CommonObject::Instance().object());
  m_buttonPanel->object().SetActive(false);
  m_spotSquare->object().SetActive(false);
}
void TutorialManager::OnDestroy() {
  if (m_buttonPanel) m_buttonPanel->object().Destroy();
  if (m_spotSquare) m_spotSquare->object().Destroy();
}
void TutorialManager::EndAll() {
  if (!m_instance) return;
  m_instance->EndButton();
  m_instance->EndMask();
}

// ---- the covers. While one is shown, the back key is its own: nothing happens.

template <class Layer> static Layer& Show(Layer& layer) {
  layer.object().SetActive(true);
  BackButtonManager::Instance().AddList(&layer.object(), false);
  return layer;
}
template <class Layer> static bool Hide(Layer* layer) {
  if (!layer || !layer->object().active_self()) return false;
  layer->object().SetActive(false);
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&layer->object());
  return true;
}

engine::GameObject* TutorialManager::SetButton(const GameObject& button, bool isClear) {
  return m_buttonPanel ? &Show(*m_buttonPanel).SetButton(button, isClear) : nullptr;
}
engine::GameObject* TutorialManager::SetDragButton(const GameObject& panel, bool isClear) {
  return m_buttonPanel ? &Show(*m_buttonPanel).SetDragButton(panel, isClear) : nullptr;
}
engine::GameObject* TutorialManager::CloneObject(const GameObject& other, bool isClear) {
  return m_buttonPanel ? &Show(*m_buttonPanel).SetObject(other, isClear) : nullptr;
}
void TutorialManager::EndButton() {
  if (Hide(m_buttonPanel.Get())) m_buttonPanel->DeleteButton();
}
bool TutorialManager::IsSetButton() const { return m_buttonPanel && m_buttonPanel->object().active_self(); }

void TutorialManager::SetMask(int x, int y, int width, int height) {
  if (m_spotSquare) Show(*m_spotSquare).SetSpotPosition(x, y, width, height, false);
}
SpotSquare* TutorialManager::SetMaskClear(int x, int y, int width, int height) {
  if (m_spotSquare) Show(*m_spotSquare).SetSpotPosition(x, y, width, height, true);
  return m_spotSquare.Get();
}
void TutorialManager::SetMask(const GameObject& other, engine::Vec2 scale, bool isClear) {
  if (m_spotSquare) Show(*m_spotSquare).SetSpotObject(other, scale, isClear);
}
void TutorialManager::SetMask(const GameObject& left, const GameObject& right, engine::Vec2 scale, bool toLeftEdge) {
  if (!m_spotSquare) return;
  SpotSquare& mask = Show(*m_spotSquare);
  toLeftEdge ? mask.SetSpotLLObject2RLObject(left, right, scale) : mask.SetSpotObject2Object(left, right, scale);
}
engine::GameObject* TutorialManager::SetMaskObject(const GameObject& other) {
  return m_spotSquare ? Show(*m_spotSquare).SetObject(other) : nullptr;
}
void TutorialManager::EndMask() {
  if (Hide(m_spotSquare.Get())) m_spotSquare->DeleteObject();
}
bool TutorialManager::IsSetMask() const { return m_spotSquare && m_spotSquare->object().active_self(); }

// ---- what a step locks

using Flag = TutorialData::Define::EventFlag;

static const std::array<BtnDisableData, 8>& Steps() {
  static const auto none = BtnDisableData::DisableAllButtonsMask(), all = BtnDisableData::EnableAllButtonsMask();
  static const auto scout = BtnDisableData::CreateButtonMask({TopButtons::SCOUT});
  auto at = [](Flag flag, const BtnDisableData::Mask& mask) { return BtnDisableData(static_cast<int>(flag), mask); };
  static const std::array<BtnDisableData, 8> m_DisableButtonData{
      at(Flag::V260_TUTORIAL_STATUS_START, none),
      at(Flag::V260_TUTORIAL_STATUS_CREATE_DUMMY_USER, none),
      at(Flag::V260_TUTORIAL_STATUS_SAVE_USE_AGREEMENT, none),
      at(Flag::V260_TUTORIAL_STATUS_SIGN_UP, none),
      at(Flag::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED, scout),
      at(Flag::V260_TUTORIAL_STATUS_PLAY_GACHA, none),
      at(Flag::V260_TUTORIAL_STATUS_MATCH_END, none),
      at(Flag::V260_TUTORIAL_STATUS_COMPLETE, all)};
  return m_DisableButtonData;
}

BtnDisableData::Mask TutorialManager::GetButtonDisableValue() {
  const auto& steps = Steps();
  const TutorialData::EventData& reached = SaveDataManager::Data().m_TutorialEventData;
  const auto last = std::find_if(steps.rbegin(), steps.rend(),
                                 [&](const BtnDisableData& step) { return reached.GetEventFlag(step.OnFlag()); });
  return last == steps.rend() ? steps.front().Data() : last->Data();
}
bool TutorialManager::IsButtonDisable() { return std::ranges::count(GetButtonDisableValue(), 1) > 0; }

}  // namespace game
