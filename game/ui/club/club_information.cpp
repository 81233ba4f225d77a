#include "game/ui/club/club_information.h"

#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "game/app/fresh_tables.h"
#include "game/app/scene_changer.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/scene_tables.h"
#include "game/data/tables/small_tables.h"
#include "game/features.h"
#include "game/models/npc_clubs.h"
#include "game/net/item_requesters.h"
#include "game/net/legacy/requests/cups.h"
#include "game/net/legacy/requests/user.h"
#include "game/net/user_requesters.h"
#include "game/platform/sound.h"
#include "game/render/avatar/kits.h"
#include "game/render/avatar/shirt_colors.h"
#include "game/session/game_state_manager.h"
#include "game/session/tilk_utility.h"
#include "game/ui/career/raid_battle_log_window.h"
#include "game/ui/club/club_panels.h"
#include "game/ui/club/helper_window.h"
#include "game/ui/dialogs/choice_nickname_window.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/dialogs/on_the_way.h"
#include "game/ui/items/item_present_scene.h"
#include "game/ui/kit/club_colors.h"
#include "game/ui/kit/toasts.h"

namespace game {

using engine::Step;
using engine::Until;
using Network::StatusCode;

COMPONENT(ClubInformation, FootballerWindow, e_ClubInfoWindow, e_ScrollRectClubInfoArea, e_ClubBasicInfoPanel,
          e_ClubMyInfoPanel, m_choiceWindow, titles, scarf, OnClickFormation, OnClickGuild, OnClickPresent, OnClickMore,
          OnClickEmblem, OnClickSecretary, OnClickShirt, OnClickPants, OnClickSocks, OnClickGkShirt, OnClickGkPants,
          OnClickGkSocks, OnClickNickname, OnClickClubPhrase, OnClickHelper, OnClickBattleDetail)

// ---- opening and closing

void ClubInformation::SetMyClubInfo() { Show({}); }
void ClubInformation::SetOtherClubInfo(OtherUser club) {
  if (club.user_id == GameStateManager::mUserId()) return SetMyClubInfo();
  if (club.helper_user_footballer) club.helper_user_footballer->AfterSetup();
  Show(std::move(club));
}
void ClubInformation::Show(std::optional<OtherUser> other) {
  if (!s_instance) s_instance = &Make<ClubInformation>("Club/Information");
  if (!s_instance->IsFree()) return Toasts::Say(Say("MSG_CLUBINFO_T_ONE_VISIT"));   // its line-up is open
  s_instance->m_otherUser = std::move(other);
  s_instance->updateClubInfoArea();
  s_instance->e_ScrollRectClubInfoArea->SetNormalizedPosition({0, 1});
}

// Clubs of the tables have the lower numbers.
static std::optional<OtherUser> ClubOfTables(int number) {
  NpcClubDataManager::LoadIfEmpty();
  const auto row = NpcClubDataManager::Get(number);
  if (!row) return {};
  OtherUser club = row->GetConvertOtherUser();
  const int captain = row->GetPlayerId(row->role_captain_num - 1);
  club.user_id = number;
  club.hometown_id = 0;   // nobody knows
  club.helper_pc_footballer_id = captain ? captain : row->GetPlayerId(0);
  return club;
}
engine::Task<> ClubInformation::Visit(int user) {
  static bool is_coming = false;
  const OnTheWay way(is_coming);
  if (!way) co_return;
  if (!co_await FetchNewest(OtherMasterDefine::m_MasterCheckList[OtherMasterDefine::CLUB_INFORMATION])) co_return;
  if (user == GameStateManager::mUserId()) co_return SetMyClubInfo();
  if (auto club = ClubOfTables(user)) co_return SetOtherClubInfo(std::move(*club));
  auto visit = std::make_shared<MessageGetUser>(user);
  const std::vector gone{StatusCode::USER_NOT_FOUND, StatusCode::USER_CLUB_NOT_FOUND};
  const bool is_there = co_await Ask(visit, gone);
  if (is_there && visit->mOtherUser) SetOtherClubInfo(std::move(*visit->mOtherUser));
  else if (std::ranges::find(gone, visit->mStatusCode) != gone.end()) TellOfGone();
}
void ClubInformation::TellOfGone() {
  if (!ask::dialogs.is_error_open()) Toasts::Say(Say("MSG_CLUBINFO_T_GONE"));   // else there was another reason
}

void ClubInformation::Close() {
  if (!s_instance) return;
  s_instance->object().SetActive(false);
  s_instance->object().Destroy();
  s_instance = nullptr;
}
void ClubInformation::OnClickClose() {
  if (!IsFree()) return;
  Sound::PlayCancelSE();
  Close();
}

void ClubInformation::OnCreate() {
  FootballerWindow::OnCreate();
  GameStateManager::mUserData.mOnSetup().Subscribe(this, [this](auto&) { if (!m_otherUser) updateClubInfoArea(); });
}
void ClubInformation::OnEnable() {
  GameStateManager::mIsClubInformation = true;
  GameStateManager::m_advertiseModeTimerEnable = false;
}
void ClubInformation::OnDisable() {
  GameStateManager::mIsClubInformation = false;
  GameStateManager::m_advertiseModeTimerEnable = true;
  ClubInfoDesignSelectWindow::Close();
}

// ---- what it shows

static std::shared_ptr<OwnedFootballerData> OwnHelper() {   // whom the club has chosen, or its most experienced
  const auto place = [](const OwnedFootballerData& one) { return std::tuple(one.other_is_cup_helper, one.experience, -one.id); };
  std::shared_ptr<OwnedFootballerData> best;
  for (auto& [key, footballer] : GameStateManager::mOwnedFootballerData.mValue())
    if (!best || place(*footballer) > place(*best)) best = footballer;
  return best;
}
static ClubColors ColorsOf(const OtherUser& club) {
  const Kit kit = Kit::TriedOn(club.field_uniform_items.value_or(FieldUniformItems()), false);
  const auto shirt = kit.image ? ShirtColors::Of(*kit.image) : std::nullopt;
  return shirt ? ClubColors::From(shirt->first, shirt->second) : ClubColors::Own();
}
void ClubInformation::updateClubInfoArea() {
  auto& own = GameStateManager::mUserData.mValue();
  e_ClubMyInfoPanel->object().SetActive(!m_otherUser && own);
  const ClubColors colors = m_otherUser ? ColorsOf(*m_otherUser) : ClubColors::Own();
  scarf->Set(colors.first, colors.second);
  if (m_otherUser) {
    UserData club = m_otherUser->GetConvertUserData();
    if (!m_otherUser->friend_count && club.clubLevelData) club.friend_count = club.clubLevelData->friend_cnt_max;
    const auto& helper = m_otherUser->helper_user_footballer;
    e_ClubBasicInfoPanel->Show(club, helper ? std::make_shared<OwnedFootballerData>(*helper) : nullptr, false);
  } else if (own) {
    e_ClubBasicInfoPanel->Show(*own, OwnHelper(), true);
    e_ClubMyInfoPanel->Show(*own);
  }
}
void ClubInformation::OnClickMore() {
  Sound::PlayDecideSE();
  auto& list = *e_ScrollRectClubInfoArea;
  engine::TweenValue(object(), list.NormalizedPosition().y, 0.f, [&list](float y) { list.SetNormalizedPosition({0, y}); },
                     {.seconds = 0.3, .ease = engine::Ease::OutCubic});
}

// ---- what the club calls itself and how it greets

// Begins with its title; what there is to choose from is added after that.
static void OpenChoice(ChoiceWindow& window, ChoiceWindow::TitleType title, const char* words) {
  window.OpenWindow();
  window.SetTitle(title);
  window.SetSubTitle(Say(words));
}
Step<> ClubInformation::ChooseClubPhrase() {
  Sound::PlayDecideSE();
  const auto phrases = ClubPhraseDataManager::AllDataToArray();
  std::vector<std::string> words;
  for (auto& phrase : phrases) words.push_back(phrase->phrase);
  ChoiceWindow& list = *m_choiceWindow;
  OpenChoice(list, ChoiceWindow::TitleType::CLUB_PHRASE, "MSG_SALUTATIONSELECT_T_SUBTITLE");
  list.Add(words);
  if (const auto chosen = co_await list.Chosen())
    co_await Ask(std::make_shared<SaveUserApiRequester>(ClubChanges{.clubPhraseId = phrases[*chosen]->id}), true);
}
Step<> ClubInformation::ChooseNickname() {
  Sound::PlayDecideSE();
  auto owned = std::make_shared<MessageGetUserNicknames>();
  if (!co_await Ask(owned)) co_return;
  std::erase_if(owned->mNicknames, [](auto& title) { return !NickNameDataManager::Get(title.id); });
  ChoiceNickNameWindow& list = *titles;
  OpenChoice(list, ChoiceWindow::TitleType::CLUB_NICKNAME, "MSG_TITLESELECT_T_SUBTITLE");
  for (auto& title : owned->mNicknames) list.Add(title.id);
  if (const auto chosen = co_await list.Chosen())
    co_await Ask(std::make_shared<MessageSaveUserNicknames>(owned->mNicknames[*chosen].id));
}

// ---- what it wears

static ItemCategoryId CategoryOf(ClubInfoDesignSelectWindow::ESelectType type) {
  using enum ClubInfoDesignSelectWindow::ESelectType;
  return type == Emblem ? ItemCategoryId::EMBLEM : type == Secretary ? ItemCategoryId::ASSISTANT : ItemCategoryId::AVATAR;
}
Step<> ClubInformation::ChooseDesign(ESelectType type, Part part) {
  static bool is_coming = false;
  const OnTheWay way(is_coming);
  if (!way) co_return;
  Sound::PlayDecideSE();
  auto bag = std::make_shared<GetUserItemStacksApiRequester>(static_cast<int>(CategoryOf(type)));
  if (!co_await Ask(bag, true)) co_return;
  GameStateManager::mItemStack.Refresh(bag->mItems, CategoryOf(type));
  chosen_.reset();
  engine::Ref window = &ClubInfoDesignSelectWindow::Open(
      type, ClubLook::Worn(), {this, [this](const ClubLook& look) { chosen_ = look; }}, part);
  co_await Until([&window] { return !window; });
  if (chosen_ && co_await SaveLook(*chosen_)) updateClubInfoArea();   // its colours have changed, too
}

// ---- what lies behind its other buttons

static void Tell(const std::string& text) {
  DialogManager::Instance().CallAppliDialogBase(text, BaseDialog::ButtonType::Ok);
}
void ClubInformation::OnClickHelper() {
  if (!IsFree()) return;
  using Stages = UnlockContentStageManager;
  if (TilkUtility::IsLockedCup()) return Tell(Stages::GetUnlockConditionText(Stages::UnlockStage::FINAL).value_or(""));
  if (SceneChanger::Instance().GetNowScene() == SceneName::FORMATION)   // the list would put the main line-up in its place
    return Toasts::Say(Say("MSG_CLUBINFO_T_ONE_VISIT"));
  Sound::PlayDecideSE();
  const auto now = OwnHelper();
  HelperWindow::Open(now ? now->OwnedFootballerInfo() : OwnedFootballerInfo(),
                     {this, [this](auto& chosen) { acting_ = Lend(chosen); }});
}
engine::Step<> ClubInformation::Lend(OwnedFootballerInfo footballer) {
  if (!co_await Ask(std::make_shared<MessageSaveUserCupHelperFootballer>(footballer.userFootballerId))) co_return;
  for (auto& [key, one] : GameStateManager::mOwnedFootballerData.mValue()) one->other_is_cup_helper = key == footballer;
  updateClubInfoArea();
}
void ClubInformation::OnClickBattleDetail() {
  if (!IsFree()) return;
  Sound::PlayDecideSE();
  RaidBattleLogWindow::Open("MSG_RAIDINFO_T_HEADLINE", {}, {});
}
void ClubInformation::OnClickGuild() {
  const auto& own = GameStateManager::mUserData.mValue();
  const int guild = m_otherUser ? m_otherUser->guild_id : own ? own->guild_id : 0;
  if (!IsFree() || !guild) return;
  Sound::PlayDecideSE();
  ask::guilds.open(guild);
}
// Presents are for those who have stayed for some days, on both sides.
void ClubInformation::OnClickPresent() {
  const auto& own = GameStateManager::mUserData.mValue();
  if (!IsFree() || !m_otherUser || !own) return;
  Sound::PlayDecideSE();
  const int days = GameConstantDataManager::Get("PRESENT_LIMIT_LOGIN_DAY")->intValue;
  if (own->total_login_day < days) Tell(Say("MSG_FRIENDSHIP_D_PLAYERPLAYTIMESHORTAGE02", days));
  else if (m_otherUser->total_login_day < days) Tell(Say("MSG_FRIENDSHIP_D_TARGETPLAYERPLAYTIMESHORTAGE02", days));
  else ItemPresentScene::Open(*m_otherUser);
}

}  // namespace game
