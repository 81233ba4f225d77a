#include "game/scenes/top/top_scene.h"

#include <algorithm>
#include <random>

#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/half_hour.h"
#include "game/app/scene_changer.h"
#include "game/app/scene_pre_loader.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/data/tables/web_tables.h"
#include "game/features.h"
#include "game/net/bonus_requesters.h"
#include "game/net/item_requesters.h"
#include "game/net/legacy/requests/friends.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/login_api_requester.h"
#include "game/net/network_manager.h"
#include "game/net/team_requesters.h"
#include "game/net/tutorial_event_data.h"
#include "game/platform/sound.h"
#include "game/save/local_login_data.h"
#include "game/save/save_data.h"
#include "game/scenes/top/home_guide.h"
#include "game/scenes/top/login_bonus_manager.h"
#include "game/scenes/top/one_day_way.h"
#include "game/scenes/top/star_player.h"
#include "game/scenes/top/top_banner_manager.h"
#include "game/scenes/top/top_body_button.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/team/current_rules.h"
#include "game/team/deck_power.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/help/help_window_manager.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/footballers/count_badge.h"
#include "game/ui/news/dialog_utility.h"
#include "game/ui/news/mission_window.h"
#include "game/ui/news/notices_dialog.h"

namespace game {

COMPONENT(TopScene, SceneBaseInMenuCommon, e_teamPower, e_bonusText, e_missionText, e_noticeText, e_bonusBadge,
          e_missionBadge, e_noticeBadge, e_locked, e_star, e_guide, e_banners, e_ways, OnButtonClickLoginBonus, OnButtonClickMissions,
          OnButtonClickNotices, OnButtonClickNews, OnButtonClickHelp, OpenSchedule, OpenEvent, ClickPvEModeButton, ClickPvPModeButton,
          ClickPvP1DayButton, ClickTeamButton, ClickGachaButton, OnClickLocked)

using Flag = TutorialData::Define::EventFlag;
using ask::FooterMenu;

// ---- its life

void TopScene::OnCreate() {
  m_instance = this;
  SceneBaseInMenuCommon::OnCreate();
  GameStateManager::mUserMissions.mOnSetup().Subscribe(this, [this](auto&) { CountMissions(); });
}
void TopScene::OnStart() {
  e_guide->on_tutorial_end = {this, [this] { ReceiveLoginBonus(); }};
  if (HasReached(Flag::V260_TUTORIAL_STATUS_COMPLETE)) greeting_ = ShowLoginBonus(true);
}
void TopScene::OnEnable() {
  ShowClub();
  Sound::Play(Sound::BGM::ID_000, true);
}
void TopScene::init() {
  SceneBaseInMenuCommon::init();
  TeamManager::ComeHome();
  ask::menu.show_home();
}
void TopScene::afterInit() {
  SceneBaseInMenuCommon::afterInit();
  Refresh();
  e_guide->SetUpStep();
}
static void CloseLists() {
  for (auto kind : {DialogCallType::Notices, DialogCallType::News}) DialogManager::Instance().DestroyDialog(kind);
}
void TopScene::exit() {
  SceneBaseInMenuCommon::exit();
  looking_.Stop();
  CloseLists();
  DialogManager::Instance().DestroyDialog(DialogCallType::WebView);
  if (missions_) missions_->object().Destroy();
  LoginBonusManager::Close();
}

// He reads something, or is asked.
bool TopScene::IsCovered() const {
  return LoginBonusManager::IsOpen() || DialogManager::Instance().IsExistDialogAll() || BackButtonManager::Instance().IsCovered(object());
}

void TopScene::OnFrame() {
  const auto& club = GameStateManager::mUserData.mValue();
  if (!club) return;
  if (club->club_name != m_cached_club_name || club->emblem_item_id.value_or(0) != m_cached_emblem) ShowClub();
  if (star_ && kit_ != GameStateManager::GetFeildPlayerBodyTexture(false)) DressStar();
  e_locked->SetActive(!HasReached(Flag::V260_TUTORIAL_STATUS_MATCH_END));
  if (m_state != State::TOP) return;
  if (std::exchange(mTraningOpen, false)) {
    CloseLists();   // one of their pages has led there
    CountNotices();
    return ask::menu.press(FooterMenu::TRAINING);
  }
  if (mAchievementOpen) {
    CloseLists();
    mAchievementOpen = IsCovered();
    if (!mAchievementOpen) OnButtonClickMissions();
    return;
  }
  const bool is_covered = IsCovered();
  if (!is_covered && looked_in_half_hour_ != HalfHour::Now()) return Refresh();   // left open: a new day may have begun
  const bool is_coming = SceneChanger::Instance().IsSceneChanging();   // whose end brings invitations: they come first
  if (!is_covered && !is_coming) e_guide->FollowSteps(), e_guide->AnnounceUnlocked();
  if (!IsCovered() && !is_coming && !greeting_.running()) e_guide->TellWhatHasGrown();
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { PressBack(); });
}
void TopScene::PressBack() {
  if (ask::menu.close_sub_menu() || DialogManager::Instance().IsExistDialogAll()) return;
  DialogManager::Instance().CallAppliDialogBase(
      Say("MSG_BACK_D_001"), BaseDialog::ButtonType::YesNoClose, [](Dialog&, int button) {
        if (button == static_cast<int>(BaseDialog::Result::Yes)) GameStateManager::GotoTitle(false, false);
      });
}

// ---- the club

static int PowerOf(const TeamData& deck) {
  const OwnedFootballers& squad = GameStateManager::mOwnedFootballerData.mValue();
  return GetPower(*CurrentRules(), deck, squad, true).Total();
}
int TopScene::UpdateMaxTeamPower() {
  for (auto& deck : GameStateManager::GetAllTeamData()) m_MaxTeamPower = std::max(m_MaxTeamPower, PowerOf(*deck));
  return m_MaxTeamPower;
}
void TopScene::ShowClub() {
  const auto& club = GameStateManager::mUserData.mValue();
  if (!club) return;
  m_cached_club_name = club->club_name;
  m_cached_emblem = club->emblem_item_id.value_or(0);
  e_star->ShowName(club->club_name, club->short_club_name);
  const auto deck = GameStateManager::GetTeamData(GameStateManager::GetCurrentMainDeckNum());
  e_teamPower->SetText(Utility::StringFormat("{0:N0}", deck ? PowerOf(*deck) : 0));
}

// ---- what is new, one thing after the other. A failure has its own text, which leads to the title.

void TopScene::Refresh() {
  looking_.Stop();
  looking_ = LookAround();
}
// Whoever has been led to the title has no club any more, and another call would log him in again.
static bool HasLeft() { return !GameStateManager::mUserData.mValue(); }

engine::Step<> TopScene::LookAround() {
  m_state = State::LOGIN_BONUS;
  const bool is_told = co_await AskForBadges();
  if (HasLeft()) co_return;
  if (is_told && !std::exchange(has_asked_for_rooms_, true)) {
    auto rooms = std::make_shared<MessageGetFriendChatRooms>();
    rooms->is_in_passing = true;
    Ask(rooms);
  }
  looked_in_half_hour_ = HalfHour::Now();   // as the server has just told
  if (GameStateManager::mUnreceivedLoginBonus) {
    if (!logging_in_.running()) logging_in_ = LogInForBonus();   // one that has begun before goes on
    co_await logging_in_;
  }
  if (HasLeft()) co_return;
  m_state = State::UPDATE_BADGE;
  CountNotices();
  Ask(std::make_shared<GetUserMissionsApiRequester>());   // CountMissions hears of them
  m_state = State::GET_ITEM_STACK;
  co_await FetchItems();
  if (HasLeft()) co_return;
  m_state = State::SCENE_PRE_LOAD;
  co_await ScenePreLoader::ScenePreLoad(*this, SceneName::FORMATION);
  if (HasLeft()) co_return;
  m_state = State::MEMBER_IMAGE_RELOAD;
  auto star = ShowStar();
  m_state = State::TOP;
  co_await star;   // his picture is taken first
  e_banners->Clear();
  e_banners->Create();
  e_ways->Show();
}

// Also tells of a bonus that waits. This request alone doesn't log in by itself: whoever has been away for so long that
// his session is over does it here.
engine::Step<bool> TopScene::AskForBadges() {
  const std::string session = NetworkManager::Instance().mSessionId;
  auto reply = std::make_shared<MessageGetBadge>(UpdateMaxTeamPower());
  const bool is_told = co_await Ask(reply);
  if (HasLeft()) co_return false;
  const bool is_over = reply->mStatusCode == Network::StatusCode::SESSION_ERROR;
  if (is_over && session != NetworkManager::Instance().mSessionId) co_return co_await AskForBadges();   // another call has logged in since
  if (is_over) GameStateManager::mUnreceivedLoginBonus = true;
  if (!is_told) co_return false;
  GameStateManager::mUserBadge = reply->mUserBadges;
  GameStateManager::mAdStatuses = reply->mAdSatuses;
  ask::menu.refresh();
  co_return true;
}

engine::Step<> TopScene::FetchItems() {
  auto reply = std::make_shared<GetUserItemStacksApiRequester>();
  if (co_await Ask(reply) && !HasLeft()) GameStateManager::mItemStack.Refresh(reply->mItems);
}

static bool IsTalentWasted() {
  const auto deck = GameStateManager::GetTeamData(GameStateManager::GetCurrentMainDeckNum());
  return deck && LeavesBetterOut(*deck, GameStateManager::mOwnedFootballerData.mValue());
}
static bool HasScoutTicket() {
  const auto& club = GameStateManager::mUserData.mValue();
  const auto tickets = GameStateManager::GetHaveCategoryItemStack(static_cast<int>(ItemCategoryId::GACHA_TICKET));
  return (club && club->total_ticket_number > 0) || std::ranges::any_of(tickets, [](auto& stack) { return stack.cnt > 0; });
}
static const char* WhatWaits(int notices) {
  if (notices > 0) return "MSG_TOP_S_PARCEL";
  const auto& badges = GameStateManager::mUserBadge;
  if (badges && badges->user_notice_cnt > 0) return "MSG_TOP_S_MESSAGE";
  if (IsTalentWasted()) return "MSG_TOP_S_RESERVES";
  return HasScoutTicket() ? "MSG_TOP_S_TICKET" : "MSG_TOP_S_QUIET";
}
engine::Step<> TopScene::CountNotices() {
  const int most = GameConstantDataManager::GetOrDefault("GET_USER_NOTICE_NUMBER", 30);
  auto reply = std::make_shared<GetUserNoticesApiRequester>(most, 0, NoticeFilterType::NOTREAD);
  if (!co_await Ask(reply)) co_return;
  const auto has_ended = [](const UserNotice& notice) {
    return !notice.ReceiveEndTime.empty() && !GameTime::IsBeforeTimeUtc(notice.ReceiveEndTime);
  };
  const int count = reply->mTotalCount - static_cast<int>(std::ranges::count_if(reply->mUserNotices, has_ended));
  static int known = 0, of_club = 0;
  if (std::exchange(of_club, GameStateManager::mUserId()) != GameStateManager::mUserId()) known = 0;
  if (std::exchange(known, count) < count) Sound::Play(Sound::SE::ID_035);
  e_noticeBadge->SetCount(count);
  e_noticeText->SetText(Say(count > 0 ? "MSG_TOP_T_NOTICES" : "MSG_TOP_T_NOTICES_NONE", count));
  e_guide->HaveAWord(WhatWaits(count));
}
void TopScene::CountMissions() {
  const auto& missions = GameStateManager::mUserMissions.mValue();
  const int count = static_cast<int>(std::ranges::count_if(missions, [](auto& m) { return m->status == 1; }));
  e_missionBadge->SetCount(count);
  e_missionText->SetText(Mission::HowTheyStand());
}

// One of the eleven who begin the next match; now and then it is the keeper.
engine::Step<> TopScene::ShowStar() {
  auto reply = std::make_shared<GetUserTeamApiRequester>(std::nullopt, GameConstantDataManager::Get("DECK_TYPE_MAIN")->intValue);
  if (!co_await Ask(reply) || reply->mUserTeams.empty()) co_return;
  TeamData& deck = reply->mUserTeams.front();
  deck.AfterSetup(reply->mUserFootballers);
  std::vector<std::shared_ptr<OwnedFootballerData>> starters;
  for (const OwnedFootballerInfo& place : deck.PlayersOnThePitch())
    if (auto found = reply->mUserFootballers.find(place); found != reply->mUserFootballers.end())
      starters.push_back(found->second);
  static std::mt19937 random{std::random_device{}()};
  if (starters.empty()) co_return;
  // He stays: another one would take his place before the player's eyes, each time that he comes home.
  auto same = std::ranges::find_if(starters, [this](auto& each) { return star_ && each->footballer_id == star_->footballer_id; });
  const auto& star = same != starters.end() ? *same : starters[random() % starters.size()];
  if (!star->commonData) co_return;
  star_ = star;
  DressStar();
}
void TopScene::DressStar() {
  kit_ = GameStateManager::GetFeildPlayerBodyTexture(false);
  e_star->ShowFace(*star_->commonData);
  e_ways->ShowOwn(*star_->commonData);
}

// ---- the bonus of the day

// What another login stamps is shown at once.
void TopScene::ReceiveLoginBonus() {
  GameStateManager::mUnreceivedLoginBonus = true;
  Refresh();
}
engine::Step<> TopScene::LogInForBonus() {
  const LocalLoginData& account = LocalLoginDataManager::Data();
  auto login = std::make_shared<LoginApiRequester>(NetworkManager::Instance().mUUID, account.m_WayfarerUiid,
                                                   account.m_AccessToken);
  const bool is_in = co_await Ask(login, true);
  GameStateManager::mUnreceivedLoginBonus = false;   // whatever became of it: the next start asks again
  if (!is_in || HasLeft()) co_return;
  NetworkManager::Instance().StartSession(login->m_SessionId);
  if (login->m_UserData) SaveDataManager::Data().division_id = login->m_UserData->division_id;
  SaveDataManager::Save();
  if (!HasReached(Flag::V260_TUTORIAL_STATUS_COMPLETE)) co_return;   // first things first
  greeting_.Stop();   // one that still waits would show the day before
  greeting_ = ShowLoginBonus(true);
}

static std::vector<LoginBonuses> OfToday(const std::vector<LoginBonuses>& all) {
  std::vector<LoginBonuses> shown;
  std::ranges::copy_if(all, std::back_inserter(shown), [&](const LoginBonuses& day) {
    return std::ranges::any_of(all, [&](auto& other) { return other.schedule_id == day.schedule_id && other.status == "now"; });
  });
  return shown;
}
// "Day 5 of 7": of the schedule that is shown first.
void TopScene::CountDays(const std::vector<LoginBonuses>& all) {
  const auto first = std::ranges::min_element(all, {}, &LoginBonuses::sort_number);
  if (first == all.end()) return e_bonusText->SetText("");
  auto is_stamped = [&](const LoginBonuses& day) { return day.schedule_id == first->schedule_id && day.status != "yet"; };
  auto is_of_it = [&](const LoginBonuses& day) { return day.schedule_id == first->schedule_id; };
  e_bonusText->SetText(Say("MSG_TOP_T_BONUS", std::ranges::count_if(all, is_stamped), std::ranges::count_if(all, is_of_it)));
}
engine::Task<> TopScene::ShowLoginBonus(bool is_first_launch) {
  auto reply = std::make_shared<GetJqxLoginBonusApiRequester>();
  if (co_await Ask(reply, true)) {
    CountDays(reply->Bonuses);
    const auto& changer = SceneChanger::Instance();   // whose end brings invitations: they come first
    co_await engine::Until([&] {   // whoever reads, or has gone elsewhere, sees it once home lies open
      return changer.GetNowScene() == SceneName::TOP && !changer.IsSceneChanging() && !IsCovered();
    });
    co_await LoginBonusManager::CreateWindowAsync(is_first_launch ? OfToday(reply->Bonuses) : reply->Bonuses);
    if (changer.IsSceneChanging() || changer.GetNowScene() != SceneName::TOP) co_return;   // he has been led away
  }
  if (is_first_launch) co_await ShowNews();
}

// The list of hidden news begins anew each day at five, UTC.
static void ForgetHiddenNews() {
  SaveData& save = SaveDataManager::Data();
  if (!DailySystem::CanUpdate(save.mLastDailyResetTime)) return;
  save.mLastDailyResetTime = static_cast<int64_t>(GameTime::GetCurrentTime());
  save.mHideNewsIdList.clear();
  SaveDataManager::Save();
}
engine::Task<> TopScene::ShowNews() {
  ForgetHiddenNews();
  if (GameConstantDataManager::GetOrDefault("ALPHA_NOTICE_FLAG_LOGIN", 0) == 1)
    co_await Answer({.text = Say("MSG_ALPHA_D_NOTICE"), .options = {.title = Say("MSG_NEWS_T_001")}});
  DialogUtility::ShowNews();
}

// ---- buttons

void TopScene::OnButtonClickLoginBonus() {
  if (greeting_.running()) return;   // it is on its way
  Sound::PlayDecideSE();
  greeting_ = ShowLoginBonus(false);
}
void TopScene::OnButtonClickMissions() {
  if (missions_) return;
  Sound::PlayDecideSE();
  missions_ = Mission::MissionWindowUiPresenter::Create();
  missions_->OnEndObservable().Subscribe(this, [this] { CountRewards(); });
  missions_->Initialize();
}
engine::Step<> TopScene::CountRewards() {
  co_await Mission::MissionWindowUiPresenter::Claimed();
  FetchItems();
  CountNotices();   // what the bag had no room for waits there
}
void TopScene::OnButtonClickNotices() {
  Sound::PlayDecideSE();
  NoticesDialog::Open({this, [this] { CountNotices(); }});
}
void TopScene::OnButtonClickNews() {
  Sound::PlayDecideSE();
  DialogUtility::ShowNewsOfOthers({this, [this](Dialog&, int result) { result == 0 ? Refresh() : (void)CountNotices(); }});
}
void TopScene::OnButtonClickHelp() { HelpWindowManager::Instance().Open(HelpDefine::HelpID::NONE); }
void TopScene::ClickPvEModeButton() { ask::menu.press_career(); }
void TopScene::ClickPvPModeButton() { ask::menu.press_pvp(); }
void TopScene::ClickPvP1DayButton() {
  if (one_day_.running()) return;
  Sound::PlayDecideSE();
  one_day_ = OneDayWay::Enter();
}
void TopScene::ClickTeamButton() { ask::menu.press(FooterMenu::TEAM); }
void TopScene::ClickGachaButton() { ask::menu.press(FooterMenu::SCOUT); }
void TopScene::OnClickLocked() { MenuCommon::Instance().SayWhatComesFirst(); }

void TopScene::OpenSchedule() {
  OpenWebPage("URL_WEBVIEW_TYPE_SCHEDULE", "MSG_WEBSCHEDULE_T_TITLE_TOP", "MSG_WEBSCHEDULE_B_TODAYBUTTON", false);
}
void TopScene::OpenEvent() {
  OpenWebPage("URL_WEBVIEW_TYPE_EVENT", "MSG_WEBTODAY_T_TITLE_TOP", "MSG_WEBTODAY_B_SCHEDULEBUTTON", true);
}
// Cups differ from country to country: the page is that of the club's own.
static std::string ForCountry(std::string address) {
  const auto region = RegionDataManager::Get(GameStateManager::mUserData.mValue()->region_id);
  if (!region) return address;
  return address + (address.find('?') == address.npos ? "?" : "&") + "country=" + region->country_code;
}
// The upper button leads from the one page to the other.
void TopScene::OpenWebPage(const char* type, const char* title, const char* other_button, bool is_event) {
  const int kind = GameConstantDataManager::Get(type)->intValue;
  const auto page = WebViewUrlDataManager::GetUrlFromUrlType(SaveDataManager::Data().division_id,
                                                             GameStateManager::mUserRegionGroup, kind, true);
  if (!page) return;
  WebViewUrlData for_club = *page;
  for_club.url += "&user_id={1}";
  DialogManager::Instance().CallWebViewDialog(
      WebViewDialog::ButtonType::UpClose, Say(title), Say(other_button),
      ForCountry(for_club.GetURL()), false, {this, [this, is_event](Dialog&, int button) {
        using Result = WebViewDialog::Result;
        if (button == static_cast<int>(Result::Close)) Refresh();
        if (button == static_cast<int>(Result::Up)) is_event ? OpenSchedule() : OpenEvent();   // links lead on
      }});
}

}  // namespace game
