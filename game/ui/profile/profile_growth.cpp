// What the bag does for a footballer at his profile: limits that break, footballers who wake up, and balls of yarn.
#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/models/skill_balls.h"
#include "game/net/item_requesters.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/for_good.h"
#include "game/ui/dialogs/on_the_way.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/profile/additional_experience_window.h"
#include "game/ui/profile/awake_dialog.h"
#include "game/ui/profile/growing.h"
#include "game/ui/profile/profile_window.h"
#include "game/ui/profile/select_skill_ball_window.h"
#include "game/ui/profile/skill_ball_dialog.h"
#include "game/ui/profile/spilit_dialog.h"
#include "game/ui/profile/spilit_effect.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

// The bag as the server has it: once in a window. False: it hasn't told.
static engine::Task<bool> Fetch(ItemCategoryId category) {
  const int number = static_cast<int>(category);
  auto stacks = std::make_shared<GetUserItemStacksApiRequester>(number ? std::optional(number) : std::nullopt);
  if (!co_await Ask(stacks, true)) co_return false;
  GameStateManager::mItemStack.Refresh(stacks->mItems, category);
  co_return true;
}

// Matches and cups bring things of which no reply tells how many there are now.
engine::Step<> ProfileWindow::LookIntoBag() {
  auto bag = std::make_shared<GetUserItemStacksApiRequester>();
  if (!co_await AskQuietly(bag, false) || has_pins_ || has_items_) co_return;   // a button has asked meanwhile, or will
  GameStateManager::mItemStack.Refresh(bag->mItems);
  has_items_ = true;
  ShowWays();
}

// ---- what there is for him

static MasterRow<ItemData> PinFor(const Player& player) {
  auto row = LimitBreakItemDataManager::GetItem(player.mRarityCount, 0);
  return row ? ItemDataManager::Get(row->limit_break_item_id) : nullptr;
}
static void ShowCount(UiButton& way, int count) {
  engine::GameObject& mark = *way.object().Find("Count");
  mark.SetActive(count > 0);
  mark.GetBelow<engine::Text>()->SetText(std::to_string(count));
}
void ProfileWindow::ShowWays() {
  auto pin = PinFor(*m_player);
  const bool has_room = m_player->mLimitBreak < GameConstantDataManager::Get("LIMIT_BREAK_LIMIT_NUMBER")->intValue;
  ShowCount(*eProfileSpilitButton, pin && has_room ? GameStateManager::HaveItemStack(pin->id) : 0);
  int alarms = 0;
  for (auto& stack : AwakeDialog::ItemsOf(AwakeDialog::AWAKE)) alarms += stack.cnt;
  ShowCount(*eAwakeButton, m_player->IsMaxAwakeLevel() ? 0 : alarms);
  ShowCount(*eUseSkillBallButton, SelectSkillBallWindow::BallsFor(*m_ownedPlayerData).size());
  const bool is_another_used = DialogManager::Instance().IsExist(DialogCallType::SkillBall);   // he was looked at for it
  eUseSkillBallButton->Refuse(m_dispType == DispType::ClubHouse ? "MSG_ERROR_69" : is_another_used ? "MSG_PROFILE_T_ONE_ITEM" : "");
}

static bool is_coming = false;   // one of the windows below

// ---- drinks

engine::Step<> ProfileWindow::OfferDrinks() {
  const OnTheWay way(is_coming);
  if (!way) co_return;
  Sound::PlayDecideSE();
  if (!has_items_) has_items_ = co_await Fetch(ItemCategoryId::NONE);
  if (has_items_) AdditionalExperienceWindow::Open(m_player, WhenChanged());
}

// ---- limits

engine::Step<> ProfileWindow::BreakLimit() {
  auto pin = PinFor(*m_player);
  const OnTheWay way(is_coming);
  if (!way || !pin) co_return;
  Sound::PlayDecideSE();
  if (!has_pins_) has_pins_ = co_await Fetch(ItemCategoryId::LIMIT_BREAK);
  if (!has_pins_) co_return;
  SpilitDialog::Show(m_ownedPlayerData, pin, {this, [this, id = pin->id](const OwnedFootballerData& now) {
    const OwnedFootballerData before = *m_ownedPlayerData;   // which is about to change
    TakeOver(*m_player, now);
    Change();
    Celebrate(before, id);
  }});
}
void ProfileWindow::Celebrate(const OwnedFootballerData& before, int pin) {
  const OwnedFootballerData& now = *m_ownedPlayerData;
  const std::string result = Say("MSG_SPILIT_LIMITBREAK_T_RESULT", before.experience, now.experience, before.level,
                                 before.LimitedLevelMax(), now.level, now.LimitedLevelMax());
  SpilitEffect::StartEffect(now.commonData, now.other_uniform_number, pin, {engine::kAlways, [result] {
    DialogManager::Instance().CallAppliDialogBase(result, BaseDialog::ButtonType::Ok);
  }});
}

// ---- awakening

engine::Step<> ProfileWindow::Awake() {
  const OnTheWay way(is_coming);
  if (!way) co_return;
  Sound::PlayDecideSE();
  if (!has_items_) has_items_ = co_await Fetch(ItemCategoryId::NONE);
  if (!has_items_) co_return;
  AwakeDialog::Show(m_player, {this, [this](Player& awake) {
    Toasts::Praise(Say("MSG_PROFILE_T_AWOKEN", awake.mAwakeLevel, GameConstantDataManager::Get("AWAKE_ABILITY_BONUS_POINT")->intValue));
    Change();
  }});
}

// ---- balls of yarn

engine::Step<> ProfileWindow::ChooseBall() {
  const OnTheWay way(is_coming);
  if (!way) co_return;
  Sound::PlayDecideSE();
  if (!has_items_) has_items_ = co_await Fetch(ItemCategoryId::NONE);
  if (has_items_)
    SelectSkillBallWindow::Open(*m_ownedPlayerData, {this, [this](int ball) { ChoosePlace(ball); }});
}
void ProfileWindow::ChoosePlace(int ball) {
  SkillBallDialog::UseSkill(m_ownedPlayerData, ball, {this, [this, ball](auto& dialog, int button) {
    if (button == static_cast<int>(SkillBallDialog::Result::Skill)) Teach(ball, dialog.GetSelectId());
  }});
}
engine::Step<> ProfileWindow::Teach(int ball, int place) {
  auto skill = SkillBallDataManager::GetFromSkillBallItemId(ball);
  const std::string question = Say("MSG_ITEM_D_USECHEAK2", ItemDataManager::Get(ball)->name);
  const bool is_free = !SkillPlaces(*m_ownedPlayerData).skills[place];
  const Question asked{.text = question, .buttons = BaseDialog::ButtonType::YesNoClose};
  if (!is_free && co_await AnswerForGood(asked) != BaseDialog::Result::Yes)
    co_return ChoosePlace(ball);
  auto give = std::make_shared<MessageUseItemFootballerGiveSkill>(m_ownedPlayerData->id, ball, skill->SlotInRequests(place));
  if (!co_await Ask(give) || !give->mUserFootballers) co_return;
  auto now = give->mUserFootballers->find(m_player->mOwnedFootballerInfo);
  if (now == give->mUserFootballers->end()) co_return;
  GameStateManager::DecItemStack(ball, 1);
  TakeOver(*m_player, *now->second);
  Change();
  const auto learnt = SkillPlaces(*m_ownedPlayerData).skills[place];
  co_await Answer({.text = Say("MSG_ITEM_D_SKILLSET", learnt ? learnt->name : "")});
}

}  // namespace game
