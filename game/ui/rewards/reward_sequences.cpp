#include "game/ui/rewards/reward_sequences.h"

#include "game/data/constants.h"
#include "game/data/string_format.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/models/pc_footballer_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/guidance/secretary_window.h"
#include "game/ui/rewards/award_dialog.h"

namespace game {

using Kind = DialogCallType;

static AwardPanel::ITEM_PARAM ParamOf(const AwardItem& award) { return {award}; }
template <class Awards> static AwardDialog::Awards ParamsOf(const Awards& awards) {
  AwardDialog::Awards params;
  for (auto& award : awards) params.push_back(ParamOf({award.target_type, award.target_value, award.cnt}));
  return params;
}

// Opens the next one when nothing is open, and waits for its answer. False when it was swept away without one.
using Opener = std::function<void(Dialog::Callback)>;
static engine::Task<bool> ShowNext(Kind kind, Opener open, Dialog::Callback callback) {
  co_await engine::Until([] { return !DialogManager::Instance().IsExistDialogAll(); });
  auto answered = std::make_shared<bool>(false);
  open({engine::kAlways, [answered, callback](Dialog& dialog, int result) {
    *answered = true;
    callback(dialog, result);
  }});
  co_await engine::Until([=] { return *answered || !DialogManager::Instance().IsExist(kind); });
  co_return *answered;
}

engine::Task<> CallCampaignItemDialog(std::vector<GetCampaignItem> entries, Dialog::Callback callback,
                                      std::string title_key, engine::Callback<void()> end) {
  static constexpr int kForSigningUp = 1;
  std::string message;   // stays for those that come later
  for (size_t i = 0; i < entries.size(); ++i) {
    if (entries[i].cup_campaign_type == kForSigningUp) message = TextDataManager::Change("MSG_FORMATION_D_MATCH_PRESENT_01");
    if (entries[i].award_items.empty()) continue;
    const Opener open = [&](Dialog::Callback answer) {
      AwardDialog::Open(TextDataManager::Change(title_key), message, ParamsOf(entries[i].award_items), std::move(answer));
    };
    const bool is_last = i + 1 == entries.size();
    if (!co_await ShowNext(Kind::Award, open, is_last ? callback : Dialog::Callback())) co_return;
  }
  end();
}

void CallGetItemDialog(const std::vector<GetItem>& items, Dialog::Callback callback) {
  if (items.empty() || DialogManager::Instance().IsExistDialogAll()) return;
  AwardDialog::Open(TextDataManager::Change("MSG_RESULT_T_TITLE"), TextDataManager::Change("MSG_RESULT_D_GETAWARD1"),
                    ParamsOf(items), std::move(callback));
}

// ---- prizes of the week

static MasterRow<PcFootballerData> FootballerIn(const AwardItem& award) {
  auto is = [&](const char* type) { return award.target_type == GameConstantDataManager::Get(type)->intValue; };
  if (is("TARGET_TYPE_PC_FOOTBALLER")) return PcFootballerDataManager::Get(award.target_value);
  const auto grown = is("TARGET_TYPE_MAX_FOOTBALLER") ? MaxFootballerDataManager::Get(award.target_value) : nullptr;
  return grown ? PcFootballerDataManager::Get(grown->pc_footballer_id) : nullptr;
}
static std::string WordsOn(const AwardItem& award) {
  auto say = [](const char* key) { return GameStateManager::GetAssistantMessage(key); };
  if (const auto footballer = FootballerIn(award))
    return Utility::StringFormat(say("MSG_GUILDCUP_S_GUILDCUPREWORDPLAYER"), footballer->name, footballer->playing_year);
  const auto item = ItemDataManager::Get(award.target_value);
  return item ? Utility::StringFormat(say("MSG_GUILDCUP_S_GUILDCUPREWORDITEM"), item->name, award.cnt) : "";
}
engine::Task<> CallWeekTotalPointAwardDialog(std::vector<WeekTotalPointAward> awards, Dialog::Callback callback) {
  for (size_t i = 0; i < awards.size(); ++i) {
    const Opener open = [&](Dialog::Callback answer) {
      SecretaryWindow::Open(TextDataManager::Change("MSG_GUILDCUP_T_RESULT_TITLE_INDIVIDUAL_ACHIEVEMENT"), WordsOn(awards[i]),
                            SecretaryWindow::ButtonType::OK, {awards[i]}, std::move(answer));
    };
    const bool is_last = i + 1 == awards.size();
    if (!co_await ShowNext(Kind::SecretaryWindow, open, is_last ? callback : Dialog::Callback())) co_return;
  }
}

}  // namespace game
