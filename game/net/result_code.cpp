#include "game/net/result_code.h"

#include "proto/error.pb.h"

namespace game {

ResultCode NamedResult(std::string_view detail) {
  auto end = detail.find(": ");
  if (end == detail.npos) return ResultCode::WrongStatusCode;
  std::string_view named = detail.substr(0, end);
  auto& codes = *error::ResultCode_descriptor();
  int best = error::WRONG_STATUS_CODE;
  size_t longest = 0;   // some names lie within longer ones
  for (int i = 0; i < codes.value_count(); ++i) {
    auto& code = *codes.value(i);
    if (code.number() == error::SUCCESS || code.name().size() <= longest) continue;
    if (named.find(code.name()) == named.npos) continue;
    longest = code.name().size();
    best = code.number();
  }
  return ResultCode{best};
}

bool IsAboutWholeGame(ResultCode code) {
  switch (code) {
    case ResultCode::SessionError:
    case ResultCode::Maintenance:
    case ResultCode::ClientVersionError:
    case ResultCode::OwnerNotFound:
    case ResultCode::UserAlreadyExists: return true;
    default: return code >= ResultCode::ZqbridgeJwtErr;   // from there on, it is the sign-in, or there is no usable answer
  }
}

std::string ResultName(ResultCode code) {
  int number = static_cast<int>(code);
  auto* found = error::ResultCode_descriptor()->FindValueByNumber(number);
  return found ? found->name() : std::to_string(number);
}

}  // namespace game
