#include "game/ui/dialogs/three_button_dialog.h"

#include "engine/motion/animator.h"
#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/platform/singleton.h"
#include "game/platform/sound.h"

namespace game {

COMPONENT(ThreeButtonDialog, engine::Component, e_anim, e_ScreenButton, e_textInfo, e_textBtn1, e_textBtn2, e_textBtn3,
          OnButtonClick, OnButtonClickCancel, OnButtonClickScreen, InAnimation, OutAnimation)

void ThreeButtonDialog::Show(stThreeButtonDialogParam param) {
  if (s_ExistDialog) return;
  if (auto* dialog = engine::Create<ThreeButtonDialog>("Common/GUI/ThreeButtonDialog")) dialog->Init(std::move(param));
}
void ThreeButtonDialog::OnCreate() {
  s_ExistDialog = this;
  BackButtonManager::Instance().AddList(&object(), false);
}
void ThreeButtonDialog::OnDestroy() {
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&object());
}

ThreeButtonDialog& ThreeButtonDialog::Init(stThreeButtonDialogParam param) {
  m_param = std::move(param);
  e_textInfo->SetText(m_param.info);
  e_textBtn1->SetText(m_param.btn1);
  e_textBtn2->SetText(m_param.btn2);
  e_textBtn3->SetText(m_param.btn3);
  m_waitScreenTap = m_param.tapWait;
  e_ScreenButton->SetActive(m_waitScreenTap);
  return *this;
}

void ThreeButtonDialog::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickCancel(); });
  if (m_state == DialogState::DESTROY) {
    m_state = DialogState::NONE;
    s_ExistDialog = nullptr;
    object().Destroy();
  } else if (m_state == DialogState::OUT) {
    e_anim->Play("FadeOutAlpha");
  } else if (m_state == DialogState::IN && !m_waitScreenTap) {
    e_anim->Play("FadeInAlpha");
  }
}
void ThreeButtonDialog::InAnimation() {
  if (m_state == DialogState::IN) m_state = DialogState::FADE_IN;
  if (m_state == DialogState::OUT) m_state = DialogState::FADE_OUT;
}
void ThreeButtonDialog::OutAnimation() {
  if (m_state == DialogState::FADE_IN) m_state = DialogState::NONE;
  if (m_state == DialogState::FADE_OUT) m_state = DialogState::DESTROY;
}

void ThreeButtonDialog::OnButtonClick(int button) {
  if (m_state != DialogState::NONE) return;
  if (button < 0) Sound::PlayCancelSE();
  engine::Ref<ThreeButtonDialog> self(this);
  auto callback = m_param.callback;
  bool closes = !callback || callback(button);
  if (self && closes) m_state = DialogState::OUT;
}
void ThreeButtonDialog::OnButtonClickScreen() {
  m_waitScreenTap = false;
  e_ScreenButton->SetActive(false);
}

}  // namespace game
