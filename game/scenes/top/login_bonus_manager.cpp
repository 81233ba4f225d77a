#include "game/scenes/top/login_bonus_manager.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/motion/animator.h"
#include "engine/scene/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/bundles/load_picture.h"
#include "game/data/calendar.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/platform/sound.h"
#include "game/ui/switcher/switcher.h"

namespace game {

COMPONENT(LoginBonusManager, engine::Component, m_contentRoot, OnClickClose)
COMPONENT(LoginPanel, engine::Component, m_dayText, m_itemText, m_stampText, m_itemIcon, m_statusSwitcher,
          m_stampAnimator, OnStamp, OnEndStampAnimation)
COMPONENT(LoginBonusWindowUiPresenter, engine::Component, OnClickClose, e_title, e_schedule, e_flatPanel, e_pickupPanel,
          e_itemGetEffect)
COMPONENT(ItemGetEffect, engine::Component, e_icon, e_text, OnClickClose)

using Type = LoginBonusManager::Type;

// ---- one window after the other

static const char* TemplateOf(Type type) {
  switch (type) {
    case Type::Flat7: return "LoginBonus/FlatWeek";
    case Type::Pickup7: return "LoginBonus/Week";
    case Type::Flat14:
    case Type::Flat30:
    case Type::Pickup14: return "LoginBonus/Fortnight";
    case Type::Pickup30: return "LoginBonus/Weeks";
    default: return nullptr;
  }
}
bool LoginBonusManager::CanCreateWindow(const JqxLoginBonusSchedule* schedule) {
  return schedule && TemplateOf(schedule->login_bonus_type);
}

// By schedule, in the order of their windows.
static std::vector<std::vector<LoginBonuses>> Grouped(std::vector<LoginBonuses> bonuses) {
  std::ranges::stable_sort(bonuses, {}, [](auto& bonus) { return std::pair(bonus.sort_number, bonus.day); });
  std::vector<std::vector<LoginBonuses>> groups;
  for (auto& bonus : bonuses) {
    auto group = std::ranges::find_if(groups, [&](auto& g) { return g[0].schedule_id == bonus.schedule_id; });
    if (group == groups.end()) group = groups.insert(groups.end(), std::vector<LoginBonuses>());
    group->push_back(std::move(bonus));
  }
  return groups;
}

engine::Task<> LoginBonusManager::CreateWindowAsync(std::vector<LoginBonuses> bonuses) {
  engine::Ref<LoginBonusManager> manager;   // whoever leaves home closes it
  for (auto& days : Grouped(std::move(bonuses))) {
    const auto schedule = JqxLoginBonusSchedulesDataManager::GetSchedule(days[0].schedule_id);
    if (!CanCreateWindow(schedule.get())) continue;
    if (!manager) m_instance = manager = engine::Create<LoginBonusManager>("LoginBonus/Manager");
    manager->is_closed_ = false;
    auto* window = engine::Create<LoginBonusWindowUiPresenter>(TemplateOf(schedule->login_bonus_type),
                                                               manager->m_contentRoot.Get());
    const engine::Ref shown = window;
    shown->Initialize(*schedule, days);
    co_await engine::Until([manager] { return !manager || manager->is_closed_; });
    if (!manager) co_return;
    if (shown) shown->object().Destroy();
  }
  if (manager) manager->object().Destroy();
}
void LoginBonusManager::OnClickClose() {
  Sound::PlayCancelSE();
  is_closed_ = true;
}
void LoginBonusManager::Close() {
  if (m_instance) m_instance->object().Destroy();
}
void LoginBonusManager::OnDisable() { BackButtonManager::Instance().DeleteList(&object()); }
void LoginBonusManager::OnFrame() {
  BackButtonManager::Instance().AddList(&object(), false);   // once
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickClose(); });
}

// ---- a window

// The club's clock has no summer time: its midnight may be one o'clock here. But days of logins last until four.
static std::string PeriodOf(const JqxLoginBonusSchedule& schedule) {
  if (schedule.IsBeginner()) return Say("MSG_BEGINNER_LOGIN_BONUS");
  constexpr auto kClubs = GameTime::TimeZoneType::NATIONAL;
  const auto start = GameTime::MomentOf(kClubs, schedule.start_at), end = GameTime::MomentOf(kClubs, schedule.end_at);
  if (!start || !end) return "";
  const auto here = [](double utc) {
    return Utility::DateValue{LocalTimeZone::ConvertToLocalTime(static_cast<int64_t>(utc))};
  };
  return Say("MSG_LOGINBONUS_T_SCHEDULE", here(*start), here(*end - GameTime::LOGIN_HOUR * Calendar::kHour));
}
void LoginBonusWindowUiPresenter::OnClickClose() {
  if (auto* manager = object().GetAbove<LoginBonusManager>()) manager->OnClickClose();
}
void LoginBonusWindowUiPresenter::Initialize(const JqxLoginBonusSchedule& schedule,
                                             const std::vector<LoginBonuses>& days) {
  e_title->SetText(schedule.title);
  e_schedule->SetText(PeriodOf(schedule));
  const LoginPanel* last = nullptr;
  for (auto& present : JqxLoginBonusPresentsDataManager::GetBonusPresents(schedule.id)) {
    LoginPanel* panel = InstantiatePanel(schedule, *present);
    if (!panel) continue;
    const auto day = std::ranges::find(days, present->day, &LoginBonuses::day);
    panel->on_end_of_stamp = {this, [this, id = present->id] { StartGetItemDirection(id); }};
    panel->Setup(*present, day == days.end() ? nullptr : &*day);
    if (day != days.end() && day->received_date) last = panel;
  }
  auto* list = last ? last->object().GetAbove<engine::ScrollView>() : nullptr;
  if (list) list->ScrollTo(last->object(), engine::ScrollView::Place::Begin);   // it may lie far down
}
LoginPanel* LoginBonusWindowUiPresenter::InstantiatePanel(const JqxLoginBonusSchedule& schedule,
                                                          const JqxLoginBonusPresent& present) {
  const auto& original = schedule.IsPickedUp(present.day) ? e_pickupPanel : e_flatPanel;
  if (!original) return nullptr;
  engine::GameObject& copy = original->object().Clone(original->object().parent());
  copy.SetActive(true);
  return copy.Get<LoginPanel>();
}

static std::string NameOf(const JqxLoginBonusItem& item) {
  return Say("MSG_LOGINBONUS_T_ITEM_COUNT", GameCommonManager::GetItemName(item.item_id), item.count);
}
engine::Step<> LoginBonusWindowUiPresenter::StartGetItemDirection(int present_id) {
  if (!std::exchange(m_canStartEffect, false)) co_return;
  const auto items = JqxLoginBonusItemsDataManager::GetItems(present_id);
  for (auto& item : items) {
    engine::GameObject& copy = e_itemGetEffect->Clone(&object());
    const engine::Ref effect = copy.Get<ItemGetEffect>();
    effect->Setup(item->item_id, NameOf(*item));
    copy.SetActive(true);
    co_await engine::Until([effect] { return !effect || effect->is_closed; });
    if (effect) effect->object().Destroy();
  }
}
void ItemGetEffect::Setup(int item_id, const std::string& text) {
  GameCommonManager::SetItemImage(e_icon.Get(), item_id);
  e_text->SetText(text);
}

// ---- a day

static std::string BesidesTheFirst(int present_id) {
  const auto items = JqxLoginBonusItemsDataManager::GetItems(present_id);
  std::string words;
  for (size_t i = 1; i < items.size(); ++i) words += (i > 1 ? " " : "") + Say("MSG_LOGINBONUS_T_MORE", NameOf(*items[i]));
  return words;
}
void LoginPanel::Setup(const JqxLoginBonusPresent& present, const LoginBonuses* day) {
  m_dayText->SetText(Say("MSG_LOGINBONUS_T_PANEL_DAY", present.day));
  ShowThing(present);
  const std::string status = day ? day->status : "";
  is_now_ = status == "now";
  const bool is_stamped = is_now_ || status == "done";
  const std::string format = Say("MSG_LOGINBONUS_T_STAMP_DATE");
  m_stampText->SetText(is_stamped ? FormatDate(LocalTimeZone::ConvertToLocalTime(day->received_date), format)
                                  : BesidesTheFirst(present.id));
  Show(status == "yet" ? PanelStatus::Yet
       : is_now_       ? PanelStatus::Now
       : is_stamped    ? PanelStatus::Done
                       : PanelStatus::Other);
  m_stampAnimator->Enable(is_stamped);
  if (is_stamped) m_stampAnimator->Play(is_now_ ? "LoginBonusStamp_in" : "LoginBonusStamp_loop");
}
void LoginPanel::ShowThing(const JqxLoginBonusPresent& present) {
  const auto item = JqxLoginBonusItemsDataManager::GetItem(present.id);
  if (!item) return;
  auto picture = present.asset_bundle_name.empty()
                     ? nullptr : LoadPicture("bundles/" + present.asset_bundle_name + "/" + present.image);
  if (picture) m_itemIcon->SetTexture(std::move(picture));
  else GameCommonManager::SetItemImage(&m_itemIcon->object(), item->item_id);
  m_itemText->SetText(NameOf(*item));
}
void LoginPanel::Show(PanelStatus status) {
  m_statusSwitcher->GetSwitcher().OnUpdate(std::string(engine::EnumName(status)));
}
void LoginPanel::OnStamp() { Sound::Play(Sound::SE::ID_009); }
void LoginPanel::OnEndStampAnimation() {
  if (!is_now_) return;
  on_end_of_stamp();
  Show(PanelStatus::Got);
}

}  // namespace game
