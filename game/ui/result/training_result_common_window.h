#pragma once
// What a training of any kind has brought: up to eight numbers with their names, and an OK that comes a moment later.
//
//   TrainingResultCommonWindow::Open(title, info, {{"Experience", "+120", PanelInfoType::GET_INFO, true}}, callback);
#include <optional>
#include <vector>

#include "engine/core/step.h"
#include "game/ui/dialogs/dialog.h"

namespace engine { class Animator; class Image; class Text; }

namespace game {

class TrainingResultCommonPanel : public engine::Component {
 public:
  void SetVisible(bool on) { object().SetActive(on); }
  void SetTitle(const std::string& text);    // none: an icon in its place
  void SetValue(const std::string& text);
  void SetPanelColor(const engine::Color& color);
  void SetAnimated(bool on);                 // it pops up, in another colour
  engine::Ref<engine::Image> e_ImageBase;
  engine::Ref<engine::GameObject> e_ObjectTitleIcon;
  engine::Ref<engine::Text> e_TextTitle, e_TextValue;
  engine::Ref<engine::Animator> animator;
  void Describe(engine::Fields& fields) override;
};

class TrainingResultCommonWindow : public Dialog {
 public:
  enum class PanelInfoType { NORMAL, GET_INFO };
  enum class Result { OK };
  struct PanelParam {
    std::string m_TitleText, m_ValueText;
    PanelInfoType m_InfoType = PanelInfoType::NORMAL;
    bool m_IsAnimation = false;
  };
  using Panels = std::vector<std::optional<PanelParam>>;   // none: its place stays empty
  static TrainingResultCommonWindow& Open(const std::string& title, const std::string& info, const Panels& panels, Callback callback = {});
  void SetPanelParam(const Panels& panels);                // all of them, and then the OK
  void SetPanelParam(size_t slot, const std::optional<PanelParam>& panel);
  void SetOkButtonDelayTime(float seconds) { m_okButtonDelayTime = seconds; }   // for the next SetPanelParam
  void OnClickOk();                                        // and the back key, which needn't wait

  engine::Ref<engine::Text> e_TextTitle, e_TextInfo;
  engine::Ref<engine::GameObject> e_ObjectOkButton;
  std::vector<engine::Ref<TrainingResultCommonPanel>> e_ResultPanelList;
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr float OK_BUTTON_DELAY_TIME_DEFAULT = 0.5f;
  void OnFrame() override;
  engine::Step<> ShowOk();
  float m_okButtonDelayTime = OK_BUTTON_DELAY_TIME_DEFAULT;
};

}  // namespace game
