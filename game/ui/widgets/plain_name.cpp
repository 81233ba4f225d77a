#include "game/ui/widgets/plain_name.h"

#include "engine/core/quote.h"

namespace game {

std::string PlainName(std::string name) { return engine::Quote(std::move(name)); }

}  // namespace game
