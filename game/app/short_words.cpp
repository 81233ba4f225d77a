#include "game/app/short_words.h"

#include <cmath>

#include "game/app/game_common_manager.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/say.h"

namespace game {

std::string ShortAmount(int64_t amount) {
  constexpr int64_t kMillion = 1'000'000, kTenThousand = 10'000;
  if (amount < kMillion) return GameCommonManager::GetCommaString(amount);
  return Say("MSG_COMMON_T_MILLIONS", std::floor(amount * 10.0 / kMillion) / 10, amount / kTenThousand);
}

std::string ShortDay(int64_t local, std::string_view pattern_key) {
  const auto year = [](int64_t time) { return FormatDate(time, "yyyy"); };
  const int64_t now = LocalTimeZone::ConvertToLocalTime(static_cast<int64_t>(GameTime::GetCurrentTime()));
  return FormatDate(local, year(local) == year(now) ? Say(pattern_key) : GameCommonManager::GetYMD(GameCommonManager::YMDType::NORMAL));
}

}  // namespace game
