#include "game/ui/items/item_use.h"

#include "game/app/scene_changer.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/models/skill_balls.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/legacy/requests/items.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/for_good.h"
#include "game/ui/items/item_lists.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/profile/skill_ball_dialog.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/rewards/kept_in_box.h"

namespace game {

using engine::Task;
using Buttons = BaseDialog::ButtonType;
using Candidates = std::vector<OwnedFootballer>;

void TakeClub(const ClubReply& reply) {
  if (reply.mUserFootballers) GameStateManager::OwnedFootballerDataReSetup(*reply.mUserFootballers);
  if (reply.mUserTeams) GameStateManager::UpdateTeamData(*reply.mUserTeams);
  if (!TeamManager::IsExistInstance() || !TeamManager::GetInstance().mPlayerTeam) return;
  TeamManager::GetInstance().ReloadPlayerTeamParameter();
  TeamManager::GetInstance().ApplyEffects();
}

// ---- questions

static Task<UseEnd> Tell(std::string text, UseEnd end) {
  co_await Answer({.text = text});
  co_return end;
}
static Task<bool> Agrees(std::string question, Buttons buttons = Buttons::YesNoClose) {
  co_return co_await Answer({.text = question, .buttons = buttons}) == BaseDialog::Result::Yes;
}
static Task<bool> LetsGo(std::string question) {   // of a skill, for good
  co_return co_await AnswerForGood({.text = question, .buttons = Buttons::YesNoClose}) == BaseDialog::Result::Yes;
}

namespace {
struct Choice {
  using enum SkillBallDialog::Result;
  std::optional<SkillBallDialog::Result> button;   // none: the dialog went by itself, and nothing follows
  OwnedFootballer footballer;
  int place = 0;
};
}  // namespace
static bool IsOpen() { return DialogManager::Instance().IsExist(DialogCallType::SkillBall); }
static bool IsPlayed() { return GameStateManager::IsInGame() && !SceneChanger::Instance().IsSceneChanging(); }
static SkillBallDialog::Choice Into(std::shared_ptr<Choice> choice) {
  return {engine::kAlways, [choice](SkillBallDialog& dialog, int button) {
    *choice = {static_cast<SkillBallDialog::Result>(button), dialog.GetOwnedFootballerData(), dialog.GetSelectId()};
  }};
}
static Task<Choice> ChooseFootballer(Candidates candidates, int item, std::string title) {
  co_await engine::Until([] { return !IsOpen(); });
  auto choice = std::make_shared<Choice>();
  if (!IsPlayed()) co_return *choice;
  SkillBallDialog::UseFootballer(candidates, item, Into(choice)).eTitleText->SetText(Say(title));
  co_await engine::Until([choice] { return choice->button || !IsOpen(); });
  co_return *choice;
}
static Task<Choice> ChoosePlace(OwnedFootballer footballer, int item) {
  co_await engine::Until([] { return !IsOpen(); });
  auto choice = std::make_shared<Choice>();
  if (!IsPlayed()) co_return *choice;
  SkillBallDialog::UseSkill(footballer, item, Into(choice));
  co_await engine::Until([choice] { return choice->button || !IsOpen(); });
  co_return *choice;
}

template <class F> static Candidates Squad(const F& fits) {
  Candidates found;
  for (auto& [key, footballer] : GameStateManager::mOwnedFootballerData.mValue())
    if (footballer && fits(*footballer)) found.push_back(footballer);
  return found;
}

// ---- snacks

static Task<UseEnd> Eat(ItemStack stack) {
  using Network::StatusCode;
  const std::string full = Say("MSG_ITEM_D_COSTCHEAK2");
  auto& club = GameStateManager::mUserData.mValue();
  if (!club || club->match_point >= club->match_point_max()) co_return co_await Tell(full, UseEnd::Left);
  auto use = std::make_shared<MessageUseItem>(stack.item_id);
  if (co_await Ask(use, {StatusCode::ITEM_NEED_NOT_BE_USED}))
    co_return co_await Tell(Say("MSG_COMMON_D_USEITEM", ItemDataManager::Get(stack.item_id)->name), UseEnd::Used);
  if (use->mStatusCode == StatusCode::ITEM_NEED_NOT_BE_USED) co_await Answer({.text = full});
  co_return UseEnd::Left;
}

// ---- balls of yarn, and what undoes them

static std::array<int, SkillPlaces::kPlaces> BallsOf(const OwnedFootballerData& f) {
  return {f.skill_ball_item_id1, f.skill_ball_item_id2, f.skill_ball_item_id3, f.setplay_skill_ball_item_id,
          f.passive_skill_ball_item_id};
}
static Candidates WithBalls() {
  return Squad([](auto& one) {
    return !one.IsOtherTrade() && std::ranges::any_of(BallsOf(one), [](int ball) { return ball != 0; });
  });
}

static Task<UseEnd> Teach(ItemStack stack) {
  auto ball = SkillBallDataManager::GetFromSkillBallItemId(stack.item_id);
  const auto skill = SkillFacts::OfBall(stack.item_id);
  const Candidates fit = Squad([&](auto& one) {
    return skill && !one.IsOtherTrade() && one.footballer_id == ball->footballer_id;
  });
  if (fit.empty()) co_return co_await Tell(Say("MSG_ITEM_D_USEABLE_NOPLAYER"), UseEnd::Left);
  const OwnedFootballer pupil = fit.front();
  const std::string overwrite = Say("MSG_ITEM_D_USECHEAK2", ItemDataManager::Get(stack.item_id)->name);
  Choice chosen;
  do {
    chosen = co_await ChoosePlace(pupil, stack.item_id);
    if (chosen.button != Choice::Skill) co_return UseEnd::Left;
  } while (SkillPlaces(*pupil).skills[chosen.place] && !co_await LetsGo(overwrite));
  auto give = std::make_shared<MessageUseItemFootballerGiveSkill>(pupil->id, stack.item_id, ball->SlotInRequests(chosen.place));
  if (!co_await Ask(give)) co_return UseEnd::Left;
  TakeClub(*give);
  co_return co_await Tell(Say("MSG_ITEM_D_SKILLSET", skill->name), UseEnd::Used);
}

// Back: to the list of footballers.
static Task<UseEnd> WindBackOne(OwnedFootballer footballer, int item) {
  for (;;) {
    const Choice chosen = co_await ChoosePlace(footballer, item);
    if (chosen.button != Choice::Skill) co_return chosen.button ? UseEnd::Back : UseEnd::Left;
    auto ball = SkillBallDataManager::GetFromSkillBallItemId(BallsOf(*footballer)[chosen.place]);
    if (!ball) continue;
    const auto skill = SkillFacts::OfBall(ball->item_id);
    if (!co_await Agrees(Say("MSG_ITEM_D_USECHEAK4", skill ? skill->name : ""), Buttons::YesNo)) continue;
    auto take = std::make_shared<MessageUseItemFootballerDelSkill>(footballer->id, item, ball->skill_ball_type,
                                                                   chosen.place + 1);
    if (!co_await Ask(take)) co_return UseEnd::Left;
    TakeClub(*take);
    const AwardItem back{static_cast<int>(TARGET_TYPE::ITEM), ball->item_id, 1};
    const std::string boxed = KeptInBox::After("", {back}, "");
    co_return co_await Tell(boxed.empty() ? Say("MSG_ITEM_D_SKILLBALLRESET2", AwardIcon::NameOf(back)) : boxed, UseEnd::Used);
  }
}
static Task<UseEnd> EraseAll(OwnedFootballer footballer, int item) {
  const SkillPlaces places(*footballer);
  std::string lost;
  for (int i = 0; i < SkillPlaces::kPlaces; ++i) if (places.from_ball[i]) lost += "\n" + places.skills[i]->name;
  const bool is_gone = lost.empty();   // he has changed on his page meanwhile
  if (is_gone || !co_await LetsGo(Say("MSG_ITEM_D_USECHEAK3", lost))) co_return UseEnd::Back;
  auto erase = std::make_shared<MessageUseItemFootballerDelSkill>(footballer->id, item, 0, 0);
  if (!co_await Ask(erase)) co_return UseEnd::Left;
  TakeClub(*erase);
  co_return co_await Tell(Say("MSG_ITEM_D_SKILLBALLRESET"), UseEnd::Used);
}
static Task<UseEnd> Unlearn(ItemStack stack, bool all) {
  const char* title = all ? "MSG_ITEM_T_ITEMINFOTITLE_SKILLERASER" : "MSG_ITEM_T_ITEMINFOTITLE_SKILLRESET";
  for (;;) {
    const Candidates fit = WithBalls();
    if (fit.empty()) co_return co_await Tell(Say("MSG_ITEM_D_NOPLAYER"), UseEnd::Left);
    const Choice chosen = co_await ChooseFootballer(fit, stack.item_id, title);
    if (chosen.button != Choice::Footballer) co_return chosen.button ? UseEnd::Back : UseEnd::Left;
    const UseEnd end = all ? co_await EraseAll(chosen.footballer, stack.item_id)
                           : co_await WindBackOne(chosen.footballer, stack.item_id);
    if (end != UseEnd::Back) co_return end;
  }
}

// ---- bracelets: the bonus points that he has spent come back

static int HighestRarity(ItemCategoryId bracelet) {
  using enum ItemCategoryId;
  const char* name = bracelet == STATUS_RESET    ? "MISANGA_RESET_STATUS_FOOTBALLER_RARITY_SEVEN"
                     : bracelet == STATUS_RESET6 ? "MISANGA_RESET_STATUS_FOOTBALLER_RARITY_SIX"
                     : bracelet == STATUS_RESET5 ? "MISANGA_RESET_STATUS_FOOTBALLER_RARITY_FIVE"
                                                 : "MISANGA_RESET_STATUS_FOOTBALLER_RARITY_FOUR";
  return GameConstantDataManager::Get(name)->intValue;
}
static Task<UseEnd> TakeBackPoints(ItemStack stack) {
  auto item = ItemDataManager::Get(stack.item_id);
  const int highest = HighestRarity(item->category);
  const auto given = [](const OwnedFootballerData& one) { return one.GetParamTotal() - one.ability_bonus_point; };
  const Candidates fit = Squad([&](auto& one) {
    return one.commonData && one.commonData->rarity_id <= highest && given(one) >= 1;
  });
  if (fit.empty()) co_return co_await Tell(Say("MSG_ITEM_D_NOPLAYER"), UseEnd::Left);
  const Choice chosen = co_await ChooseFootballer(fit, stack.item_id, "MSG_ITEM_T_ITEMINFOTITLE_SKILLPOINT");
  if (chosen.button != Choice::Footballer) co_return chosen.button ? UseEnd::Back : UseEnd::Left;
  if (given(*chosen.footballer) < 1) co_return UseEnd::Back;   // he has them already
  if (!co_await Agrees(Say("MSG_ITEM_D_USECHEAK1", item->name, given(*chosen.footballer)))) co_return UseEnd::Back;
  auto reset = std::make_shared<MessageUseItemFootballerStatusReset>(chosen.footballer->id, stack.item_id);
  if (!co_await Ask(reset)) co_return UseEnd::Left;
  TakeClub(*reset);
  co_return co_await Tell(Say("MSG_ITEM_D_BONUSPOINTRESET", CardFacts::Of(*chosen.footballer).FullName()), UseEnd::Used);
}

// ---- each by its own rule

Task<UseEnd> CheckItemUse(ItemStack stack) {
  using enum ItemCategoryId;
  auto item = ItemDataManager::Get(stack.item_id);
  if (!item) co_return UseEnd::Left;
  if (IsUsedAtProfile(*item)) {
    MenuCommon::Instance().OnButtonClickTeam(MenuCommon::SUBMENU_TEAM_PANELS::STOCKYARD);
    Toasts::Say(Say("MSG_ITEM_T_USED_AT_PROFILE"));
    co_return UseEnd::Left;
  }
  switch (item->category) {
    case FOR_MATCH: co_return co_await Eat(stack);
    case SKILL_BALL: co_return co_await Teach(stack);
    case SKILL_SPOIT: co_return co_await Unlearn(stack, false);
    case SKILL_EEASER: co_return co_await Unlearn(stack, true);
    case STATUS_RESET: case STATUS_RESET6: case STATUS_RESET5: case STATUS_RESET4: co_return co_await TakeBackPoints(stack);
    default: co_return co_await Tell(Say("MSG_ITEM_D_TRAINING_SUPPLEMENT_DISCONTINUATION_NOTICE"), UseEnd::Left);
  }
}

}  // namespace game
