#include "game/ui/loading/now_loading_image.h"

#include <algorithm>

#include "engine/scene/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/say.h"
#include "game/data/tables/campaign_tables.h"
#include "game/data/tables/guide_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/render/fader.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/loading/loading_circle.h"
#include "game/ui/widgets/image_localize.h"

namespace game {

COMPONENT(NowLoadingImage, engine::Component, e_rootObject, eSecretaryObj, eLogoObject, e_bubble, e_progress,
          e_withoutProgress, eTextTips, e_gauge, eBgTexture, eBgImageLocalize, eDefaultTexture,
          eTipsTexture)

NowLoadingImage& NowLoadingImage::Instance() {
  if (!m_instance) engine::Create("Common/NowLoadingImage/NowLoadingImageTips", &CommonObject::Instance().object());
  return *m_instance;
}
bool NowLoadingImage::IsEnable() { return m_instance && m_instance->e_rootObject->active_self(); }

void NowLoadingImage::OnCreate() {
  if (m_instance) return object().Destroy();
  m_instance = this;
  SetProgressActive(false);
  e_rootObject->SetActive(false);
}
void NowLoadingImage::OnDestroy() {
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&object());
}

// ---- up and down

void NowLoadingImage::Enable() {
  if (IsEnable()) return;
  e_rootObject->SetActive(true);
  m_disable = false;
  BackButtonManager::Instance().AddList(&object(), false);
  CollectTips();
  if (eLogoObject) eLogoObject->SetActive(!m_tips);
  if (eSecretaryObj) eSecretaryObj->SetActive(m_tips);
  SettingBgTexure();
  ShowNextTip();
  LoadingCircle::SetLoadingCircle(false, false);
  if (DialogManager::IsExistInstance()) DialogManager::Instance().SetLoadingCircleActive(false);
}

void NowLoadingImage::Disable(bool fade) {
  if (!IsEnable()) return;
  const bool was_leaving = std::exchange(m_disable, true);
  if (fade) {
    Fader::Instance().FadeStart(Fader::Type::FADE_OUT, Fader::DEFAULT_FADE_TIME, false);
  } else {
    if (was_leaving) Fader::Instance().FadeStart(Fader::Type::FADE_IN, Fader::DEFAULT_FADE_TIME, true);
    Close();
  }
  if (TipsDataManager::IsSetup()) TipsDataManager::Instance().Reset();
  BackButtonManager::Instance().DeleteList(&object());
}

void NowLoadingImage::SetFadeInTimingCallback(CallbackFadeInTiming callback) {
  m_callbackFadeInTiming = std::move(callback);
}

void NowLoadingImage::OnFrame() {
  if (m_disable) {
    if (Fader::Instance().IsFade()) return;
    Fader::Instance().FadeStart(Fader::Type::FADE_IN, Fader::DEFAULT_FADE_TIME, false);
    if (auto callback = std::exchange(m_callbackFadeInTiming, nullptr)) callback();
    Close();
  } else if (m_tips && IsEnable() && DialogManager::IsTouchBegan()) {
    ShowNextTip();
  }
}

void NowLoadingImage::Close() {
  m_disable = m_tips = false;
  e_rootObject->SetActive(false);
  LoadingCircle::UpdateLoadingCircleState();
  if (!DialogManager::IsExistInstance()) return;
  DialogManager::Instance().CloseSecretary();
  DialogManager::Instance().SetLoadingCircleActive(DialogManager::Instance().IsScreenBlocked());
}

// ---- what it shows

void NowLoadingImage::CollectTips() {
  m_last_tips_no = 0;
  m_tips_list.clear();
  if (!m_tips) return;
  TipsDataManager::LoadIfEmpty();
  for (auto& tip : TipsDataManager::GetDataRandomList(m_tips_type)) m_tips_list.push_back(tip->text_key);
  if (!SaveDataManager::Data().first_boot_saved) return;
  int id = -1;
  const auto first = std::ranges::find(m_tips_list, TipsDataManager::GetDataRandom(-1, id, m_tips_type));
  if (first != m_tips_list.end()) std::rotate(m_tips_list.begin(), first, m_tips_list.end());
}
void NowLoadingImage::ShowNextTip() {
  if (!m_tips) return;
  e_bubble->SetActive(!m_tips_list.empty());
  if (m_tips_list.empty()) return;
  const std::string& key = m_tips_list[m_last_tips_no];
  std::string tip = GameStateManager::GetAssistantMessage(key);
  if (tip == key) tip = Say(key);   // the assistants' words haven't come yet
  m_last_tips_no = (m_last_tips_no + 1) % m_tips_list.size();
  eTextTips->SetText(TextDataManager::HyphenationString(tip, &eTextTips->object(), false, false));
}

void NowLoadingImage::SetTipsActive(bool on) {
  m_tips = on;
  SettingBgTexure();
}
void NowLoadingImage::SettingBgTexure() {
  if (ShowCampaign()) return;
  const bool has_progress = !e_progress.empty() && e_progress[0]->active_self();
  eBgTexture->SetSprite(m_tips && !has_progress ? eTipsTexture : eDefaultTexture);
}
bool NowLoadingImage::ShowCampaign() {
  const auto campaign = CampaignSchedulesDataManager::GetDataOpeningLoading(SaveDataManager::Data().division_id);
  return campaign && eBgImageLocalize && eBgImageLocalize->LoadTexture(campaign->image, campaign->assetbundle_no);
}
void NowLoadingImage::SetBGActive(bool on) { eBgTexture->object().SetActive(on); }

void NowLoadingImage::SetProgressActive(bool on) {
  for (auto& part : e_progress) part->SetActive(on);
  for (auto& part : e_withoutProgress) part->SetActive(!on);
}
void NowLoadingImage::SetProgress(int percent) {
  e_gauge->SetPoint(percent, 100);
}

}  // namespace game
