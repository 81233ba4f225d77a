#include "game/ui/widgets/plain_name.h"

#include "engine/core/quote.h"
#include "game/data/say.h"

namespace game {

std::string PlainName(std::string name) { return engine::Quote(std::move(name)); }
std::string NameOfClub(const std::string& name) { return name.empty() ? Say("MSG_COMMON_T_CLUB_GONE") : name; }

}  // namespace game
