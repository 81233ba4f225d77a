#include "game/ui/dialogs/agreement_window.h"

#include "engine/device/device.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/say.h"
#include "game/data/tables/small_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/data/tables/web_tables.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/web/web_text.h"

namespace game {

COMPONENT(AgreementWindow, engine::Component, e_canvas, e_documentText, e_titleText, e_termsOfUseText,
          e_privacyPolicyText, e_agreeText, e_disagreeText, OnButtonClickAgree, OnButtonClickDisagree,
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
  if (e_documentText)
    e_documentText->SetText(TextDataManager::HyphenationString(WithGameName("MSG_USERPOLICY_T_TEXT"),
                                                               &e_documentText->object(), false, false));
  UseAgreementDataManager::LoadIfEmpty();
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

void AgreementWindow::OnTextClickTermsOfUse() { OpenSite(1); }
void AgreementWindow::OnTextClickPrivacyPolicy() { OpenSite(2); }
void AgreementWindow::OpenSite(int url_type) {
  ExternalSiteUrlDataManager::LoadIfEmpty();
  const auto site = ExternalSiteUrlDataManager::GetUrlFromUrlType(url_type);
  const std::string address = site ? site->GetURL() : "";
  if (address.empty()) return;
  Sound::PlayDecideSE();
  engine::Device::OpenBrowser(address);
}

}  // namespace game
