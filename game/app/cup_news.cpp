#include "game/app/cup_news.h"

#include "engine/core/json.h"
#include "engine/device/device.h"
#include "game/app/career/last_match.h"
#include "game/session/game_state_manager.h"

namespace game {

using engine::Task;

namespace {

// Of which the server may not know yet. A file of its own: it is written each time that a window closes.
struct HeardOfCups {
  int club = 0;
  std::vector<int> gifts;           // by their numbers; those of guilds' weeks count below 0
  int cup_type = 0, schedule = 0;   // whose rounds he has seen end; 0: none
  FIELDS(club, gifts, cup_type, schedule)

  static HeardOfCups Read() {
    HeardOfCups heard;
    engine::FromJson(engine::Preferences::GetText(kKey), heard);
    const int club = GameStateManager::mUserId();
    return heard.club == club ? heard : HeardOfCups{.club = club};
  }
  void Write() const { engine::Preferences::SetText(kKey, engine::ToJson(*this)); }

 private:
  static constexpr const char* kKey = "heard_of_cups";
};

}  // namespace

static Task<> TellOfGifts() {
  const std::vector<int> gifts = HeardOfCups::Read().gifts;
  if (gifts.empty()) co_return;
  auto message = std::make_shared<MessageSaveCupResultViewed>(gifts);
  message->is_in_passing = true;
  if (!co_await Network::Ask(message)) co_return;
  HeardOfCups heard = HeardOfCups::Read();
  std::erase_if(heard.gifts, [&](int gift) { return std::ranges::count(gifts, gift) > 0; });
  heard.Write();
}
static void Hear(const std::vector<int>& gifts) {
  if (gifts.empty() || !GameStateManager::mUserId()) return;   // the window was closed on the way to the title: he hasn't
  HeardOfCups heard = HeardOfCups::Read();
  heard.gifts.insert(heard.gifts.end(), gifts.begin(), gifts.end());
  heard.Write();
  TellOfGifts();
}
void CupNews::Heard(const Records<CupGift>& gifts) {
  std::vector<int> numbers;
  for (auto& gift : gifts) if (gift && gift->number) numbers.push_back(gift->number);
  Hear(numbers);
}
void CupNews::Heard(const FinishedGuildCupResult& week) { Hear({-week.guild_cup_schedule_id}); }
void CupNews::Heard(const std::vector<LeftMatch>& matches) {
  std::vector<int> numbers;
  for (auto& match : matches) numbers.push_back(match.number);
  Hear(numbers);
}
std::vector<LeftMatch> CupNews::UntoldMatches() {
  std::vector<LeftMatch> untold = GameStateManager::mLeftMatches;
  const std::vector<int> heard = HeardOfCups::Read().gifts;
  std::erase_if(untold, [&](auto& match) {
    return std::ranges::count(heard, match.number) || (match.is_of_league && !match.rival.empty() && LastMatch::IsUntold());
  });
  return untold;
}

static Task<std::optional<CupResult>> TellOfRounds() {
  using Network::StatusCode;
  HeardOfCups heard = HeardOfCups::Read();
  if (!heard.cup_type) co_return std::nullopt;
  const std::vector gone = {StatusCode::CUP_SCHEDULE_NOT_FOUND, StatusCode::CUP_USER_NOT_JOINED};   // there is nothing left to tell
  auto message = std::make_shared<MessageSaveCupResultViewed>(CupKey{heard.cup_type, heard.schedule});
  if (!co_await Network::Ask(message, gone) && !std::ranges::count(gone, message->mStatusCode)) co_return std::nullopt;
  heard = HeardOfCups::Read();
  heard.cup_type = heard.schedule = 0;
  heard.Write();
  co_return message->mCurrentCupResult;
}
Task<std::optional<CupResult>> CupNews::Heard(CupKey cup) {
  HeardOfCups heard = HeardOfCups::Read();
  heard.cup_type = cup.cup_type, heard.schedule = cup.target_schedule_value.value_or(0);
  heard.Write();
  return TellOfRounds();
}
Task<> CupNews::TellServer() {
  co_await TellOfGifts();
  co_await TellOfRounds();
}

}  // namespace game
