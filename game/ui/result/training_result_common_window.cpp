#include "game/ui/result/training_result_common_window.h"

#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

using Panel = TrainingResultCommonPanel;
using Window = TrainingResultCommonWindow;

COMPONENT(TrainingResultCommonPanel, engine::Component, e_ImageBase, e_ObjectTitleIcon, e_TextTitle, e_TextValue, animator)
COMPONENT(TrainingResultCommonWindow, Dialog, e_TextTitle, e_TextInfo, e_ObjectOkButton, e_ResultPanelList, OnClickOk)

// ---- a number

void Panel::SetTitle(const std::string& text) {
  e_TextTitle->SetText(text);
  e_TextTitle->object().SetActive(!text.empty());
  e_ObjectTitleIcon->SetActive(text.empty());
}
void Panel::SetValue(const std::string& text) { e_TextValue->SetText(text); }
void Panel::SetPanelColor(const engine::Color& color) { e_ImageBase->SetColor(color); }
void Panel::SetAnimated(bool on) {
  e_TextValue->SetColor(on ? GameCommonManager::TRAINING_TEXT_COLOR_YELLOW : GameCommonManager::TRAINING_TEXT_COLOR_WHITE);
  animator->Play(on ? "In" : "Still");
}

// ---- all of them

Window& Window::Open(const std::string& title, const std::string& info, const Panels& panels, Callback callback) {
  return DialogManager::Instance().Open<Window>(DialogCallType::TrainingResult, DialogCanvas::Dialog, "Training/CommonResult",
                                                std::move(callback), [&](Window& window) {
                                                  window.e_TextTitle->SetText(title);
                                                  window.e_TextInfo->SetText(info);
                                                  window.SetPanelParam(panels);
                                                });
}
void Window::SetPanelParam(const Panels& panels) {
  for (size_t i = 0; i < e_ResultPanelList.size(); ++i) SetPanelParam(i, i < panels.size() ? panels[i] : std::nullopt);
  e_ObjectOkButton->SetActive(false);
  ShowOk();
}
void Window::SetPanelParam(size_t slot, const std::optional<PanelParam>& param) {
  static constexpr engine::Color PANEL_COLOR_TABLE[] = {{0.6745098f, 0.6745098f, 0.6745098f, 1}, {1, 1, 1, 1}};
  if (slot >= e_ResultPanelList.size()) return;
  Panel& panel = *e_ResultPanelList[slot];
  panel.SetVisible(param.has_value());
  if (!param) return;
  panel.SetTitle(param->m_TitleText);
  panel.SetValue(param->m_ValueText);
  panel.SetPanelColor(PANEL_COLOR_TABLE[static_cast<int>(param->m_InfoType)]);
  panel.SetAnimated(param->m_IsAnimation);
}
engine::Step<> Window::ShowOk() {
  co_await engine::Seconds(m_okButtonDelayTime);
  e_ObjectOkButton->SetActive(true);
}

void Window::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickOk(); });
}
void Window::OnClickOk() {
  Sound::PlayDecideSE();
  Finish(static_cast<int>(Result::OK));
}

}  // namespace game
