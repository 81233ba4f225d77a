#include "game/scenes/title/title_scene.h"

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/loop.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "game/app/alpha_animation.h"
#include "game/app/back_button.h"
#include "game/app/scene_changer.h"
#include "game/data/bundles/async_asset_bundle_download.h"
#include "game/data/constants.h"
#include "game/data/game_total_data_manager.h"
#include "game/data/say.h"
#include "game/data/tables/campaign_tables.h"
#include "game/data/tables/language_data_manager.h"
#include "game/data/tables/text_data_manager.h"
#include "game/data/tables/web_tables.h"
#include "game/features.h"
#include "game/net/network_define.h"
#include "game/net/start_requesters.h"
#include "game/platform/sound.h"
#include "game/render/fader.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"
#include "game/scenes/title/device_change_view.h"
#include "game/scenes/title/nationality_window.h"
#include "game/scenes/title/start_sequence.h"
#include "game/scenes/title/title_loading.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/agreement_window.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/dialogs/division_select_dialog.h"
#include "game/ui/loading/loading_circle.h"
#include "game/ui/loading/now_loading_image.h"
#include "game/ui/web/web_contact_manager.h"
#include "game/ui/widgets/image_localize.h"
#include "game/ui/widgets/label.h"

namespace game {

COMPONENT(TitleScene, SceneBase, e_LogoObj, e_Title, e_Language, e_LoginDeviceChangeView, e_Nationality, e_AgreementWindow,
          e_AnimCon, e_versionText, e_TitleBgImageLocalize, e_DivisionObj, OnButtonClickStart, OnButtonClickReDownLoad,
          OnButtonClickDivisionChange, OnButtonClickNews, OnButtonClickSupport, devicePasswordChange)

StartSequence& TitleScene::Sequence() const { return *Get<StartSequence>(); }
TitleLoading& TitleScene::Loading() const { return *Get<TitleLoading>(); }

// ---- entering and leaving

void TitleScene::OnCreate() {
  ask::tracking.report("Awake");
  const engine::DeviceInfo& phone = engine::Device::Info();
  e_DivisionObj->SetActive(!GameStateManager::disableDivisionFlag);
  e_versionText->SetText(phone.app_version + "(" + std::to_string(phone.build) + ")");
  SceneBase::OnCreate();
}
void TitleScene::OnStart() { GameStateManager::mTitleScene = &object(); }
void TitleScene::terminate() {
  SceneBase::terminate();
  GameStateManager::mTitleScene = nullptr;
}
void TitleScene::SetActive(bool active) {
  if (object().active_self() == active) return;
  object().SetActive(active);
  if (active) BackButtonManager::Instance().AddList(&object(), false);
  else BackButtonManager::Instance().DeleteList(&object());
}

void TitleScene::init() {
  SceneBase::init();
  ask::avatars.make(false);
  if (GameStateManager::IsOpeningEnd) return Enter(State::AFTER_START_BTN);

  if (std::exchange(GameStateManager::mIsBackToTitle, false)) {
    GameStateManager::mIsMaintenance = false;
    ResetState(State::TITLE, GameStateManager::m_IsCashDelete);
  } else if (std::exchange(GameStateManager::mIsChangeRegion, false)) {
    ResetState(State::CHANGE_LANGUAGE, true);
  }
  if (std::exchange(m_isReset, false)) ResetAfterReturn();
}
void TitleScene::exit() {
  SceneBase::exit();
  if (NowLoadingImage::IsEnable()) NowLoadingImage::Instance().Disable(false);
  ask::avatars.make(true);
}

void TitleScene::ResetAfterReturn() {
  SceneChanger::Instance().SceneReset();
  ask::menu.hide();
  ask::teams.destroy();
  m_isDelete = std::exchange(GameStateManager::m_IsCashDelete, false);
  if (m_isDelete && m_state == State::TITLE) {
    AssetBundleLoader::UnLoadCurrentAssetBundle();
    for (auto& file : engine::ListFolder(Utility::GetCachePath()))
      if (file.name.find(".ast") != file.name.npos) AssetBundleLoader::DeleteFile(file.name);
  }
  setupTitleBgTexture();
  Sound::Play(Sound::BGM::ID_000, true);
}

// ---- what it does, one thing after another

void TitleScene::Enter(State state) {
  m_state = state;
  is_new_state_ = true;
  is_from_login_ = waits_for_tap_ = false;
  StopSteps();
  Sequence().StopSteps();
}
void TitleScene::ResetState(State state, bool isDelete) {
  Sequence().Forget();
  GameStateManager::IsOpeningEnd = false;
  m_isReset = true;
  m_isDelete = GameStateManager::m_IsCashDelete = isDelete;
  // A closed server is a reason to wait in the title, and another region's language one to read everything anew.
  if (state == State::AFTER_NEWS_BTN) state = State::TITLE;
  if (state == State::LOADING) state = State::CHANGE_LANGUAGE;
  // Whoever is sent back before there is a language goes on towards that question.
  if (state == State::TITLE && SaveDataManager::Data().m_languageID == DataBase::Kind) return Enter(State::LOADING);
  if (state == State::TITLE) Loading().SkipAll();
  if (state == State::CHANGE_LANGUAGE) Loading().SkipSounds();
  Enter(state);
}
void TitleScene::CloseWindows() {
  DialogManager::Instance().AllClose();
  if (e_LoginDeviceChangeView->object().active_self()) e_LoginDeviceChangeView->CloseWindow();
}
void TitleScene::GoOnWithLogin() {
  Enter(State::AFTER_START_BTN);
  SetTapStartButtonEnable(false);
  is_from_login_ = true;
}

void TitleScene::OnFrame() {
  if (std::exchange(is_new_state_, false)) Begin(m_state);
  if (m_state == State::LANGUAGE) BackButtonManager::Instance().BackButtonProc(&object(), engine::Loop::Quit);
  if (IsWaiting()) BackButtonManager::Instance().BackButtonProc(&object(), [this] { AskToQuit(); });
}

void TitleScene::Begin(State state) {
  switch (state) {
    case State::LOGO_JQX: ShowLogo(); break;
    case State::CHANGE_LANGUAGE: ChangeLanguage(); break;
    case State::LOADING: LeaveLogo(); break;
    case State::LANGUAGE: ChooseLanguage(); break;
    case State::MST_DOWNLOAD: CheckTables(); break;
    case State::TITLE:
      if (NowLoadingImage::IsEnable()) NowLoadingImage::Instance().Disable(false);
      LoadingCircle::SetLoadingCircle(false, true);
      e_LogoObj->SetActive(false);   // somebody may be sent back in the middle of it
      e_Title->SetActive(true);
      SetTapStartButtonEnable(true);
      break;
    case State::AFTER_START_BTN: StartGame(); break;
    case State::AFTER_RE_DOWNLOAD_BTN: ReDownLoad(); break;
    case State::AFTER_DIVISION_CHANGE_BTN: ChangeDivision(); break;
    default: break;
  }
}

engine::Step<> TitleScene::ShowLogo() {
  ask::tracking.report("PreShowLogo");
  Network::NetworkDefine::Setup();
  StartSequence::m_isGetUrlRedirect = false;
  Fader::Instance().FadeStart(Fader::Type::FADE_IN, LOGO_FADEIN_TIME, true);
  e_LogoObj->SetActive(true);
  Loading().loadingBackgroundProc();
  PlayMusic();
  co_await engine::Until([] { return !Fader::Instance().IsFade(); });
  co_await engine::Seconds(LOGO_FADE_TIME);
  co_await engine::Until([this] { return Loading().IsSaveChecked(); });
  co_await Fader::Instance().FadeOutAsync(LOGO_FADEOUT_TIME);
  ask::tracking.report("PostShowLogo");
  Enter(State::LOADING);
}
engine::Task<> TitleScene::PlayMusic() {
  co_await engine::Until([] { return Sound::mIsSoundLoad; });
  Sound::Play(Sound::BGM::ID_000, true);
}

// What is here was fetched for another one.
static bool IsLanguageNew() { return SaveDataManager::Data().m_languageID != SaveDataManager::Data().m_oldLanguageID; }

engine::Step<> TitleScene::ChangeLanguage() {
  auto& picture = NowLoadingImage::Instance();
  picture.SetProgressActive(false);
  picture.Enable();
  if (std::exchange(m_isDelete, false) || IsLanguageNew()) {
    co_await GameTotalDataManager::GetInstance().Idle();
    SaveDataManager::Data().m_oldLanguageID = SaveDataManager::Data().m_languageID;
    Loading().dlDataClear();
  }
  co_await Loading().loadingMasterProc();
  UpdateTexts();
  NowLoadingImage::Instance().Disable(true);
  co_await engine::Until([] { return !NowLoadingImage::IsEnable(); });
  Enter(State::LOADING);
}

engine::Step<> TitleScene::LeaveLogo() {
  LoadingCircle::SetLoadingCircle(true, true);
  co_await engine::Until([this] { return Loading().HasBootTables(); });
  setupTitleBgTexture();
  e_LogoObj->SetActive(false);
  e_Title->SetActive(true);
  SetTapStartButtonEnable(false);
  co_await Fader::Instance().FadeInAsync(LOGO_FADEIN_TIME);
  if (SaveDataManager::Data().m_languageID == DataBase::Kind) Enter(State::LANGUAGE);
  else ResetState(State::MST_DOWNLOAD, false);
}

engine::Step<> TitleScene::ChooseLanguage() {
  ask::tracking.report("PreSelectLanguage");
  LoadingCircle::SetLoadingCircle(false, true);
  e_Language->SetActive(true);
  co_await engine::Until([this] { return !e_Language->active_self(); });
  SaveData& save = SaveDataManager::Data();
  save.m_oldLanguageID = save.m_languageID;
  ask::tracking.report("PostSelectLanguage");
  TextDataManager::Instance().LocalSetup();
  UpdateTexts();
  ResetState(State::MST_DOWNLOAD, false);
}

// Who doesn't want the download sees the title all the same; a tap on Start asks again.
engine::Step<> TitleScene::CheckTables() {
  SetTapStartButtonEnable(false);
  LoadingCircle::SetLoadingCircle(true, true);
  if (co_await Sequence().mstDownloadProc()) {
    UpdateTexts();
    ResetState(State::TITLE, false);
  } else {
    SetTapStartButtonEnable(true);
    waits_for_tap_ = true;
  }
}

engine::Step<> TitleScene::StartGame() {
  using From = StartSequence::From;
  const bool is_founded = GameStateManager::IsOpeningEnd && AsyncAssetBundleDownload::IsExistInstance();
  const From from = is_founded ? From::Foundation : is_from_login_ ? From::Login : From::Tap;
  co_await Sequence().afterStartProc(from);
}

void TitleScene::setupTitleBgTexture() {
  CampaignSchedulesDataManager::LoadIfEmpty();
  const auto campaign = CampaignSchedulesDataManager::GetDataOpeningTitle(SaveDataManager::Data().division_id);
  ImageLocalize& picture = *e_TitleBgImageLocalize;
  picture.object().parent()->SetActive(campaign && picture.LoadTexture(campaign->image, campaign->assetbundle_no));
}
void TitleScene::UpdateTexts() {
  for (Label* label : object().AllBelow<Label>()) label->UpdateView();
}

// ---- buttons

void TitleScene::SetTapStartButtonEnable(bool on) {
  const bool is_first_time = !SaveDataManager::Data().first_boot_saved;
  e_AnimCon->Get<engine::Animator>()->SetFile(is_first_time ? "Title/FirstControls" : "Title/Controls");
  e_AnimCon->object().SetActive(false);   // the buttons may be going: they begin anew
  e_AnimCon->object().SetActive(on);
  e_AnimCon->m_IsFinish = false;
}
bool TitleScene::IsTapStartButtonEnable() const { return e_AnimCon->object().active_self(); }

bool TitleScene::isButtonClickCancel() const {
  return GameStateManager::IsOpeningEnd || !IsWaiting() || DialogManager::Instance().IsExistNewsDialog();
}

void TitleScene::OnButtonClickStart() {
  if (isButtonClickCancel()) return;
  Sound::PlayDecideSE();
  Sound::Play(Sound::SE::ID_026);
  if (waits_for_tap_) return Enter(State::MST_DOWNLOAD);
  AfterStartButton();
}
void TitleScene::AfterStartButton() {
  Enter(State::AFTER_START_BTN);
  e_AnimCon->Get<engine::Animator>()->SetTrigger("Tap");
}

void TitleScene::AskToQuit() {
  auto& dialogs = DialogManager::Instance();
  if (isButtonClickCancel() || dialogs.IsExistDialogAll()) return;
  const std::string name = Say("MSG_TITLE_01_01");
  dialogs.CallAppliDialogBase(Say("MSG_COMMON_D_CLOSE", name),
                              BaseDialog::ButtonType::YesNoClose, [](Dialog&, int button) {
                                if (button == static_cast<int>(BaseDialog::Result::Yes)) engine::Loop::Quit();
                              });
}

void TitleScene::OnButtonClickReDownLoad() {
  if (isButtonClickCancel()) return;
  Sound::PlayDecideSE();
  if (waits_for_tap_) return Enter(State::MST_DOWNLOAD);   // nothing is there yet that could be fetched again
  AskForReDownLoad();
}
engine::Step<> TitleScene::AskForReDownLoad() {
  using Result = BaseDialog::Result;
  if (co_await Answer({.text = Say("MSG_REDOWNLOAD_D_001"),
                       .buttons = BaseDialog::ButtonType::YesNoClose}) != Result::Yes) co_return;
  const Result quality = co_await Answer({.text = Say("MSG_ASSET_D_DLERROR02"),
                                          .buttons = BaseDialog::ButtonType::LeftRightClose,
                                          .left = Say("MSG_ASSET_B_HIGH"),
                                          .right = Say("MSG_ASSET_B_LOW")});
  if (quality == Result::Close) co_return;
  SaveDataManager::Data().m_Resolution = quality == Result::Left ? CommonParam::HIGH_SPEC : CommonParam::NORMAL_SPEC;
  SaveDataManager::Save();
  ResetState(State::AFTER_RE_DOWNLOAD_BTN, false);
}
engine::Step<> TitleScene::ReDownLoad() {
  auto& tables = GameTotalDataManager::GetInstance();
  tables.WorkngCancelNotBootOfMulti();
  co_await tables.Idle();
  Loading().dlDataClear();
  co_await Answer({.text = Say("MSG_REDOWNLOADED_D_001")});
  Enter(State::TITLE);
}

void TitleScene::OnButtonClickDivisionChange() {
  if (isButtonClickCancel() || waits_for_tap_) return;
  Sound::PlayDecideSE();
  Enter(State::AFTER_DIVISION_CHANGE_BTN);
}
engine::Step<> TitleScene::ChangeDivision() {
  co_await Sequence().GetURLRedirect(true);
  DivisionSelectDialog::Open({this, [this] { Enter(State::TITLE); }});
}

bool TitleScene::OpenPage(const std::string& type) {
  WebViewUrlDataManager::Instance().Load();
  const SaveData& save = SaveDataManager::Data();
  GameStateManager::SetRegionGroup(save.region_id);   // of a club that hasn't signed in
  auto page = WebViewUrlDataManager::GetUrlFromUrlType(save.division_id, GameStateManager::mUserRegionGroup,
                                                       GameConstantDataManager::GetOrDefault(type, 0), true);
  if (!page) return false;
  const std::string address = page->GetURLbyReferenceSaveData(&save, false);
  DialogManager::Instance().CallWebViewDialog(WebViewDialog::ButtonType::Close, page->title, "", address, false);
  return true;
}
void TitleScene::OnButtonClickNews() {
  if (isButtonClickCancel()) return;
  Sound::PlayDecideSE();
  ShowNewest("URL_WEBVIEW_TYPE_NEWS");
}
// They change while the title waits: the server tells the address that holds now.
engine::Step<bool> TitleScene::FetchPages() {
  co_await Sequence().GetURLRedirect(true);
  const std::vector pages{WebViewUrlDataManager::GetDatabaseName()};
  co_return co_await Ask(std::make_shared<GetMasterVersionsApiRequester>(pages), true);
}
engine::Step<> TitleScene::ShowNewest(std::string type) {
  if (co_await FetchPages()) OpenPage(type);
}
void TitleScene::OnButtonClickSupport() {
  if (!IsWaiting()) return;
  Sound::PlayDecideSE();
  ShowSupport();
}
engine::Step<> TitleScene::ShowSupport() {
  WebViewUrlDataManager::Instance().Load();
  const bool is_known = WebViewUrlDataManager::Count() > 0;
  if (is_known || co_await FetchPages()) WebContactManager::Instance().ShowChoiceDialog(true);
}
void TitleScene::devicePasswordChange() {
  if (isButtonClickCancel()) return;
  Sound::PlayDecideSE();
  e_LoginDeviceChangeView->OpendWindow({this, [this](bool has_changed) {
    if (!has_changed) return;
    UpdateTexts();
    ResetState(IsLanguageNew() ? State::CHANGE_LANGUAGE : State::MST_DOWNLOAD, false);
  }});
}

}  // namespace game
