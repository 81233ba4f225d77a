#include "game/ui/dialogs/agreement_window.h"

#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/say.h"
#include "game/data/tables/small_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/web/external_site.h"
#include "game/ui/web/web_text.h"

namespace game {

COMPONENT(AgreementWindow, engine::Component, e_canvas, e_reading, e_documentText, e_useAgreementText, e_titleText,
          e_termsOfUseText, e_privacyPolicyText, e_agreeText, e_disagreeText, OnButtonClickAgree, OnButtonClickDisagree,
          OnTextClickTermsOfUse, OnTextClickPrivacyPolicy)

static std::string WithGameName(const char* key) {
  return Say(key, Say("MSG_TITLE_01_01"));
}
static void Say(const engine::Ref<engine::Text>& text, const char* key) {
  if (text) text->SetText(Say(key));
}
static void SayAsLink(const engine::Ref<engine::Text>& text, const char* key) {
  if (!text) return;
  Say(text, key);
  text->SetColor({0, 0, 1, 1});
  if (auto* link = text->Get<WebText>()) link->Show(text->text, {{0, text->text.size(), ""}}, {});
}
static void SayInLines(const engine::Ref<engine::Text>& text, const std::string& words) {
  if (text) text->SetText(TextDataManager::HyphenationString(words, &text->object(), false, false));
}
// The first line of each part is its heading.
static std::string Terms() {
  std::string terms;
  for (const std::string& part : UseAgreementDataManager::GetStrList()) {
    const std::string heading = part.substr(0, part.find('\n'));
    terms += (terms.empty() ? "<b>" : "\n\n<b>") + heading + "</b>" + part.substr(heading.size());
  }
  return terms;
}

engine::Task<bool> AgreementWindow::Open() {
  object().SetActive(true);
  SetInit();
  co_await engine::Until([this] { return !object().active_self(); });
  co_return mResult == RESULT::OK;
}
void AgreementWindow::SetInit() {
  e_canvas->SetActive(true);
  mState = STATE::INIT;
  mResult = RESULT::NONE;
  Say(e_titleText, "MSG_USERPOLICY_T_TITLE");
  Say(e_agreeText, "MSG_USERPOLICY_B_AGREE");
  Say(e_disagreeText, "MSG_USERPOLICY_B_DISAGREE");
  SayAsLink(e_termsOfUseText, "MSG_USERPOLICY_LINK_TERMSOFUSE");
  SayAsLink(e_privacyPolicyText, "MSG_USERPOLICY_LINK_PRIVACYPOLICY");
  SayInLines(e_documentText, WithGameName("MSG_USERPOLICY_T_TEXT"));
  UseAgreementDataManager::LoadIfEmpty();
  SayInLines(e_useAgreementText, Terms());
  if (e_reading) e_reading->SetNormalizedPosition({0, 1});
}

void AgreementWindow::OnEnable() { BackButtonManager::Instance().AddList(&object(), false); }
void AgreementWindow::OnDisable() {
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&object());
}
void AgreementWindow::OnFrame() {
  switch (mState) {
    case STATE::INIT:
      e_canvas->SetActive(true);
      mState = STATE::IN;
      return;
    case STATE::IN: mState = STATE::WAIT; return;
    case STATE::WAIT:
      return BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickDisagree(); });
    case STATE::OUT: return;
  }
}

void AgreementWindow::OnButtonClickAgree() {
  Sound::PlayDecideSE();
  mState = STATE::OUT;
  mResult = RESULT::OK;
  e_canvas->SetActive(false);
  object().SetActive(false);
}
void AgreementWindow::OnButtonClickDisagree() {
  Sound::PlayCancelSE();
  mState = STATE::OUT;
  mResult = RESULT::CANCEL;
  e_canvas->SetActive(false);
  DialogManager::Instance().CallAppliDialogBase(WithGameName("MSG_NOTAGREE_D_001"), BaseDialog::ButtonType::Ok,
                                                {this, [this] { object().SetActive(false); }});
}

void AgreementWindow::OnTextClickTermsOfUse() { OpenExternalSite(TERMS_OF_USE); }
void AgreementWindow::OnTextClickPrivacyPolicy() { OpenExternalSite(PRIVACY_POLICY); }

}  // namespace game
