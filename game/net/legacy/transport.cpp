#include "game/net/legacy/transport.h"

#include "engine/core/log.h"
#include "engine/device/http.h"
#include "game/features.h"
#include "game/net/legacy/ciphers.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/save/gzip.h"

namespace game::Network {
namespace {

constexpr size_t kMostBytes = 64 << 20;   // of an unpacked reply

engine::HttpRequest ToHttp(const ReqWork& work) {
  const NetworkManager& network = NetworkManager::Instance();
  Sealed sealed = Seal(work.param);
  std::string url = NetworkDefine::URL_API_BASE + work.idnt + "?key=" + engine::EscapeValue(sealed.key);
  if (!work.sessionId.empty()) url += "&session_id=" + engine::EscapeValue(work.sessionId);
  const double open = NetworkDefine::GetTimeOutOpenStreamTime() / 1000.0;
  return {.url = std::move(url),
          .method = "POST",
          .headers = {{"User-Agent", std::string(NetworkDefine::USER_AGENT)},
                      {"X-UUID", network.mUUID},
                      {"Accept-Encoding", "gzip"},
                      {"Content-Type", "application/octet-stream"}},
          .body = std::move(sealed.body),
          .connect_seconds = open,
          .stall_seconds = work.ignoreTimeout ? 0 : NetworkDefine::GetTimeOutReadWriteTime() / 1000.0,
          .reply_seconds = work.ignoreTimeout ? 0 : open,
          .most_bytes = kMostBytes,
          .most_redirects = 0,
          .authorities = network.TrustedAuthorities()};
}

StatusCode CodeOf(engine::HttpFault fault) {
  switch (fault) {
    case engine::HttpFault::None: return StatusCode::NON;
    case engine::HttpFault::BadRequest: return StatusCode::CLIENT_NETWORK_ERROR_REQUEST;
    case engine::HttpFault::NoConnection:
    case engine::HttpFault::NotTrusted: return StatusCode::CLIENT_NETWORK_ERROR_SEND_BEGIN_WE;
    case engine::HttpFault::TooLong: return StatusCode::CLIENT_NETWORK_ERROR_RECEIVE_END_OME;
    case engine::HttpFault::Broken: return StatusCode::CLIENT_NETWORK_ERROR_RECEIVE_END_WE;
    default: return StatusCode::CLIENT_UNKNOWN_ERROR;
  }
}

std::string Unpacked(const engine::HttpReply& reply, StatusCode& error) {
  auto packing = reply.headers.find("content-encoding");
  if (packing == reply.headers.end() || packing->second != "gzip") return reply.body;
  try {
    if (auto text = Gzip::Decompress(reply.body, kMostBytes)) return *text;
    error = StatusCode::CLIENT_NETWORK_ERROR_RECEIVE_END_OME;
  } catch (const std::exception&) {
    error = StatusCode::CLIENT_NETWORK_ERROR_RECEIVE_END;
  }
  return {};
}

void Take(ReqWork& work, const engine::HttpReply& reply) {
  work.isTimeout = reply.fault == engine::HttpFault::TimedOut;
  work.error_code = CodeOf(reply.fault);
  if (work.error_code == StatusCode::NON && reply.status != 200) work.error_code = StatusCode::CLIENT_NETWORK_ERROR_CODE;
  if (work.error_code == StatusCode::NON) work.html = Unpacked(reply, work.error_code);
  if (work.error_code != StatusCode::NON)
    engine::LogWarning(work.idnt + ": " + std::to_string(static_cast<int>(work.error_code)) + " " + reply.error);
}

bool IsForcedToFail(const ReqWork& work) {
  const std::string& only = ForcedErrors::eDebugForceErrorLimitIdnt;
  return ForcedErrors::eDebugForceErrorNetwork && (only.empty() || only == work.idnt);
}

}  // namespace

Access::Access() { ask::waiting.raise(); }
Access::~Access() {
  if (ask::waiting.is_marked()) ask::waiting.lower();
}

engine::Task<ReqWork> Process(ReqWork work) {
  std::optional<Access> mark;
  if (work.is_marked) mark.emplace();
  work.sessionId = NetworkManager::Instance().mSessionId;
  ask::developers.hear_of_call(work.idnt, NetworkDefine::URL_API_BASE);
  try {
    if (IsForcedToFail(work)) throw std::runtime_error("a developer wants it so");
    Take(work, co_await engine::HttpCall(ToHttp(work)));
  } catch (const std::exception& e) {
    engine::LogError(work.idnt, e.what());
    work.error_code = StatusCode::CLIENT_NETWORK_ERROR_REQUEST;
  }
  co_return work;
}

}  // namespace game::Network
