#pragma once
// The terms of use, to be read and agreed to, as the privacy policy. It stands in the title, hidden:
//
//   if (co_await window->Open()) ...   // the player has agreed
#include "engine/core/component.h"
#include "engine/core/step.h"

namespace engine { class ScrollView; class Text; }

namespace game {

class AgreementWindow : public engine::Component {
 public:
  enum class RESULT { NONE, OK, CANCEL };
  RESULT mResult = RESULT::NONE;
  engine::Task<bool> Open();

  void OnButtonClickAgree();
  void OnButtonClickDisagree();     // tells why it has to be, and closes after that
  void OnTextClickTermsOfUse();     // both open the phone's browser
  void OnTextClickPrivacyPolicy();

  engine::Ref<engine::GameObject> e_canvas;
  engine::Ref<engine::ScrollView> e_reading;   // the document and the terms below it
  engine::Ref<engine::Text> e_documentText, e_useAgreementText, e_titleText, e_termsOfUseText, e_privacyPolicyText, e_agreeText,
      e_disagreeText;
  void Describe(engine::Fields& fields) override;

 private:
  enum class STATE { INIT, IN, WAIT, OUT };
  void SetInit();
  void OnFrame() override;
  void OnEnable() override;
  void OnDisable() override;
  STATE mState = STATE::INIT;
};

}  // namespace game
