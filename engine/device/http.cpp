#include "engine/device/http.h"

#include <curl/curl.h>
#include <signal.h>

#include <algorithm>
#include <atomic>
#include <charconv>
#include <chrono>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/device/part_file.h"
#include "engine/device/web_address.h"

namespace engine {

// One request on its way. The wire's thread fills it; the main thread reads `reply` once it is Done.
struct Transfer {
  enum State { Going, Done, Aborted };
  explicit Transfer(HttpRequest r) : request(std::move(r)) {}
  ~Transfer() {
    curl_easy_cleanup(easy);
    curl_slist_free_all(headers);
  }

  const HttpRequest request;
  HttpReply reply;
  std::mutex ending;                  // held while the call ends, by either thread
  std::atomic<State> state = Going;
  std::atomic<uint64_t> received = 0, expected = 0;

  CURL* easy = nullptr;
  curl_slist* headers = nullptr;
  char error[CURL_ERROR_SIZE] = "";
  std::unique_ptr<PartFile> part;     // with request.file
  uint64_t asked_from = 0;            // the first byte that was asked for
  bool body_begun = false, to_file = false;
  curl_off_t moved = -1;              // bytes in both directions, and since when there were no more
  std::chrono::steady_clock::time_point moved_at;
};

namespace {

void Fail(Transfer& t, HttpFault fault, const char* error) {
  if (t.reply.fault != HttpFault::None) return;
  t.reply.fault = fault;
  t.reply.error = error;
}

// ---- what the server sends

std::string Trimmed(std::string_view text) {
  const size_t from = text.find_first_not_of(" \t\r\n"), to = text.find_last_not_of(" \t\r\n");
  return from == text.npos ? "" : std::string(text.substr(from, to - from + 1));
}
size_t OnHeader(char* bytes, size_t, size_t count, void* transfer) {
  auto& headers = static_cast<Transfer*>(transfer)->reply.headers;
  const std::string_view line(bytes, count);
  if (line.starts_with("HTTP/")) headers.clear();   // those before belong to a redirection
  const size_t colon = line.find(':');
  if (colon == line.npos) return count;
  std::string name(line.substr(0, colon));
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
  headers[name] = Trimmed(line.substr(colon + 1));
  return count;
}

std::string Header(const Transfer& t, const char* name) {
  auto found = t.reply.headers.find(name);
  return found == t.reply.headers.end() ? "" : found->second;
}
// Names the very bytes that the server holds; empty when it can't.
std::string VersionOf(const Transfer& t) {
  const std::string tag = Header(t, "etag");
  return !tag.empty() && !tag.starts_with("W/") ? tag : Header(t, "last-modified");
}
bool IsTheRest(const Transfer& t) {
  return t.asked_from && Header(t, "content-range").starts_with("bytes " + std::to_string(t.asked_from) + "-");
}
// Of the file that the server has a part of: "bytes 700-899/2000"; 0 when it doesn't say.
uint64_t WholeLength(const Transfer& t) {
  const std::string range = Header(t, "content-range");
  return std::strtoull(range.c_str() + std::min(range.find('/') + 1, range.size()), nullptr, 10);
}

// Where the body goes, now that the headers are known. False ends the call.
bool BeginBody(Transfer& t) {
  t.body_begun = true;
  long status = 0;
  curl_off_t length = 0;
  curl_easy_getinfo(t.easy, CURLINFO_RESPONSE_CODE, &status);
  curl_easy_getinfo(t.easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
  t.to_file = t.part && status >= 200 && status < 300;
  const bool goes_on = t.to_file && status == 206;
  if (goes_on && !IsTheRest(t)) return Fail(t, HttpFault::Broken, "not the part of the file that was asked for"), false;
  t.received = goes_on ? t.asked_from : 0;
  t.expected = length > 0 ? t.received + length : 0;
  if (goes_on) t.expected = std::max(t.expected.load(), WholeLength(t));
  if (t.expected > t.request.most_bytes) return Fail(t, HttpFault::TooLong, "longer than allowed"), false;
  if (!t.to_file || goes_on) return true;
  std::lock_guard lock(t.ending);   // whoever aborts may delete the folder next
  if (t.state != Transfer::Going) return false;
  if (t.part->Begin(t.request.resume ? VersionOf(t) : "")) return true;
  return Fail(t, HttpFault::NotWritten, "the file can't be written"), false;
}
size_t OnBody(char* bytes, size_t, size_t count, void* transfer) {
  auto& t = *static_cast<Transfer*>(transfer);
  if (t.state != Transfer::Going || (!t.body_begun && !BeginBody(t))) return 0;
  if (t.received + count > t.request.most_bytes) return Fail(t, HttpFault::TooLong, "longer than allowed"), 0;
  if (!t.to_file) t.reply.body.append(bytes, count);
  else if (!t.part->Write({bytes, count})) return Fail(t, HttpFault::NotWritten, "the file can't be written"), 0;
  t.received += count;
  return count;
}

HttpFault FaultOf(CURLcode code) {
  switch (code) {
    case CURLE_OK: return HttpFault::None;
    case CURLE_COULDNT_RESOLVE_PROXY:
    case CURLE_COULDNT_RESOLVE_HOST:
    case CURLE_COULDNT_CONNECT: return HttpFault::NoConnection;
    case CURLE_OPERATION_TIMEDOUT: return HttpFault::TimedOut;
    case CURLE_PEER_FAILED_VERIFICATION:
    case CURLE_SSL_CACERT_BADFILE:
    case CURLE_SSL_ISSUER_ERROR:
    case CURLE_SSL_INVALIDCERTSTATUS: return HttpFault::NotTrusted;
    case CURLE_URL_MALFORMAT: return HttpFault::BadRequest;
    default: return HttpFault::Broken;
  }
}

// ---- what we send

bool IsOneLine(std::string_view text) {
  return std::none_of(text.begin(), text.end(), [](unsigned char c) { return (c < 32 && c != '\t') || c == 127; });
}
bool IsSound(const HttpRequest& request) {
  if (!IsWebAddress(request.url) || request.method.empty()) return false;
  if (!std::all_of(request.method.begin(), request.method.end(), [](unsigned char c) { return std::isupper(c); }))
    return false;
  for (auto& [name, value] : request.headers)
    if (name.empty() || name.find_first_of(": ;") != name.npos || !IsOneLine(name) || !IsOneLine(value)) return false;
  return true;
}

void AddHeader(Transfer& t, const std::string& name, const std::string& value) {
  t.headers = curl_slist_append(t.headers, value.empty() ? (name + ";").c_str() : (name + ": " + value).c_str());
}
void SetMethod(Transfer& t) {
  const HttpRequest& r = t.request;
  if (!r.body.empty() || r.method == "POST") {
    curl_easy_setopt(t.easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(r.body.size()));
    curl_easy_setopt(t.easy, CURLOPT_POSTFIELDS, r.body.data());
    t.headers = curl_slist_append(t.headers, "Expect:");   // asking first whether we may costs a second
  }
  if (r.method == "HEAD") curl_easy_setopt(t.easy, CURLOPT_NOBODY, 1L);
  else if (r.method != (r.body.empty() ? "GET" : "POST"))
    curl_easy_setopt(t.easy, CURLOPT_CUSTOMREQUEST, r.method.c_str());
}
void SetTrust(Transfer& t) {
  const bool secure = std::tolower((unsigned char)t.request.url[4]) == 's';
  curl_easy_setopt(t.easy, CURLOPT_SSL_VERIFYPEER, 1L);
  curl_easy_setopt(t.easy, CURLOPT_SSL_VERIFYHOST, 2L);
  curl_easy_setopt(t.easy, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(t.easy, CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
  if (t.request.authorities.empty()) return;
  curl_easy_setopt(t.easy, CURLOPT_CAINFO, t.request.authorities.c_str());
  curl_easy_setopt(t.easy, CURLOPT_CAPATH, nullptr);
}
// A proxy that the environment names can't reach this machine's own servers.
void SpareThisMachine(Transfer& t) {
  std::string spared = "localhost,127.0.0.1,::1";
  for (const char* name : {"no_proxy", "NO_PROXY"})
    if (const char* more = std::getenv(name)) spared.append(",").append(more);
  curl_easy_setopt(t.easy, CURLOPT_NOPROXY, spared.c_str());
}
void SetLimits(Transfer& t) {
  const HttpRequest& r = t.request;
  curl_easy_setopt(t.easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(t.easy, CURLOPT_QUICK_EXIT, 1L);   // an abort must not wait for the name server: all calls would
  curl_easy_setopt(t.easy, CURLOPT_FOLLOWLOCATION, long(r.most_redirects > 0));
  curl_easy_setopt(t.easy, CURLOPT_MAXREDIRS, long(r.most_redirects));
  curl_easy_setopt(t.easy, CURLOPT_CONNECTTIMEOUT_MS, long(r.connect_seconds * 1000));
  curl_easy_setopt(t.easy, CURLOPT_TIMEOUT_MS, long(r.total_seconds * 1000));
}

void AskForTheRest(Transfer& t) {
  const std::string version = t.part->Version();
  if (version.empty()) return;
  t.asked_from = t.part->Size();
  curl_easy_setopt(t.easy, CURLOPT_RANGE, (std::to_string(t.asked_from) + "-").c_str());
  AddHeader(t, "If-Range", version);
}
bool OpenPart(Transfer& t) {
  std::lock_guard lock(t.ending);
  if (t.request.file.empty() || t.state != Transfer::Going) return true;
  t.part = std::make_unique<PartFile>(t.request.file);
  if (t.part->Open()) return true;
  t.part = nullptr;
  return Fail(t, HttpFault::NotWritten, "the file can't be written"), false;
}
// False when it has failed already.
bool Prepare(Transfer& t) {
  if (!IsSound(t.request))
    return Fail(t, HttpFault::BadRequest, "no web address, or a header that isn't one line"), false;
  if (!OpenPart(t)) return false;
  t.easy = curl_easy_init();
  curl_easy_setopt(t.easy, CURLOPT_PRIVATE, &t);
  curl_easy_setopt(t.easy, CURLOPT_ERRORBUFFER, t.error);
  curl_easy_setopt(t.easy, CURLOPT_URL, t.request.url.c_str());
  curl_easy_setopt(t.easy, CURLOPT_HEADERFUNCTION, OnHeader);
  curl_easy_setopt(t.easy, CURLOPT_HEADERDATA, &t);
  curl_easy_setopt(t.easy, CURLOPT_WRITEFUNCTION, OnBody);
  curl_easy_setopt(t.easy, CURLOPT_WRITEDATA, &t);
  SetMethod(t);
  SetTrust(t);
  SetLimits(t);
  SpareThisMachine(t);
  if (t.part && t.request.resume) AskForTheRest(t);
  for (auto& [name, value] : t.request.headers) AddHeader(t, name, value);
  curl_easy_setopt(t.easy, CURLOPT_HTTPHEADER, t.headers);
  return true;
}

// ---- how a call ends

// Leaves nothing behind but what a later call can go on from.
void DropPart(const Transfer& t) {
  if (!t.request.resume || t.reply.fault == HttpFault::TooLong || t.part->Version().empty()) t.part->Delete();
}
void End(Transfer& t) {
  constexpr char kNotWritten[] = "the file can't be written";
  if (t.part && t.reply.ok() && !t.part->Flush()) Fail(t, HttpFault::NotWritten, kNotWritten);
  std::lock_guard lock(t.ending);
  if (t.part && t.state == Transfer::Going && t.reply.ok() && !t.part->Finish())
    Fail(t, HttpFault::NotWritten, kNotWritten);
  if (t.part && (t.state == Transfer::Aborted || !t.reply.ok())) DropPart(t);
  t.part = nullptr;
  if (t.state == Transfer::Going) t.state = Transfer::Done;
}

bool HasStalled(Transfer& t) {
  curl_off_t up = 0, down = 0;
  long headers = 0, asked = 0;
  curl_easy_getinfo(t.easy, CURLINFO_REQUEST_SIZE, &asked);
  curl_easy_getinfo(t.easy, CURLINFO_SIZE_UPLOAD_T, &up);
  curl_easy_getinfo(t.easy, CURLINFO_SIZE_DOWNLOAD_T, &down);
  curl_easy_getinfo(t.easy, CURLINFO_HEADER_SIZE, &headers);
  const auto now = std::chrono::steady_clock::now();
  const curl_off_t moved = asked + up + down + headers;
  if (std::exchange(t.moved, moved) != moved) t.moved_at = now;
  const bool waits_for_reply = asked > 0 && down + headers == 0 && t.request.reply_seconds > 0;
  const double limit = waits_for_reply ? t.request.reply_seconds : t.request.stall_seconds;
  return limit > 0 && std::chrono::duration<double>(now - t.moved_at).count() >= limit;
}

// A peer that hangs up while we write would end the game.
void BlockBrokenPipes() {
  sigset_t pipe;
  sigemptyset(&pipe);
  sigaddset(&pipe, SIGPIPE);
  pthread_sigmask(SIG_BLOCK, &pipe, nullptr);
}

// One thread for all calls: many run side by side, share connections, and an abort takes effect at once, while the
// pool's threads stay free for work that needs a processor.
class Wire {
 public:
  static Wire& Instance() {
    static Wire wire;
    return wire;
  }
  ~Wire() {
    stop_ = true;
    Wake();
    thread_.join();
    curl_multi_cleanup(multi_);
  }
  void Send(std::shared_ptr<Transfer> transfer) {
    {
      std::lock_guard lock(mutex_);
      queue_.push_back(std::move(transfer));
    }
    Wake();
  }
  void Wake() { curl_multi_wakeup(multi_); }

 private:
  using Transfers = std::vector<std::shared_ptr<Transfer>>;
  Wire() {
    curl_global_init(CURL_GLOBAL_DEFAULT);   // here, so that its own clean-up at the exit comes after our thread's end
    multi_ = curl_multi_init();
    thread_ = std::thread([this] { Work(); });
  }
  void Work() {
    BlockBrokenPipes();
    while (!stop_) {
      EndAborted();
      StartQueued();
      int running = 0;
      curl_multi_perform(multi_, &running);
      EndFinished();
      EndStalled();
      curl_multi_poll(multi_, nullptr, 0, active_.empty() ? 60'000 : 100, nullptr);
    }
    std::lock_guard lock(mutex_);
    queue_.insert(queue_.end(), active_.begin(), active_.end());
    for (auto& transfer : queue_) {
      Fail(*transfer, HttpFault::Aborted, "the game has ended");
      Leave(*transfer);
    }
  }
  void Leave(Transfer& t) {
    if (t.easy) curl_multi_remove_handle(multi_, t.easy);
    End(t);
    std::erase_if(active_, [&](auto& other) { return other.get() == &t; });
  }
  void EndAborted() {
    for (auto& transfer : Transfers(active_)) if (transfer->state == Transfer::Aborted) Leave(*transfer);
  }
  // Calls for the same file follow one another.
  bool MustWait(const Transfer& t) const {
    return !t.request.file.empty() && std::any_of(active_.begin(), active_.end(),
                                                  [&](auto& other) { return other->request.file == t.request.file; });
  }
  void StartQueued() {
    Transfers queued, waiting;
    {
      std::lock_guard lock(mutex_);
      queued.swap(queue_);
    }
    for (auto& transfer : queued) {
      if (transfer->state == Transfer::Aborted) continue;
      if (MustWait(*transfer)) waiting.push_back(transfer);
      else Start(transfer);
    }
    std::lock_guard lock(mutex_);
    queue_.insert(queue_.begin(), waiting.begin(), waiting.end());
  }
  void Start(const std::shared_ptr<Transfer>& transfer) {
    if (!Prepare(*transfer)) return End(*transfer);
    active_.push_back(transfer);
    curl_multi_add_handle(multi_, transfer->easy);
  }
  void EndFinished() {
    int left = 0;
    while (CURLMsg* message = curl_multi_info_read(multi_, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      Transfer* t = nullptr;
      const CURLcode code = message->data.result;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &t);
      Finish(*t, code);
    }
  }
  void Finish(Transfer& t, CURLcode code) {
    long status = 0;
    curl_easy_getinfo(t.easy, CURLINFO_RESPONSE_CODE, &status);
    if (status == 416 && t.asked_from) return StartOver(t);
    t.reply.status = int(status);
    if (code != CURLE_OK) Fail(t, FaultOf(code), *t.error ? t.error : curl_easy_strerror(code));
    else if (!t.body_begun) BeginBody(t);   // an empty body
    if (status == 206 && t.received < t.expected) Fail(t, HttpFault::Broken, "the server sent only a part of the rest");
    Leave(t);
    Wake();   // one may wait for this file
  }
  void EndStalled() {
    for (auto& transfer : Transfers(active_)) if (HasStalled(*transfer)) Finish(*transfer, CURLE_OPERATION_TIMEDOUT);
  }
  // What we have can't be gone on with: the whole file, then.
  void StartOver(Transfer& t) {
    curl_multi_remove_handle(multi_, t.easy);
    t.part->Begin("");
    t.asked_from = 0;
    t.body_begun = false;
    t.reply = {};
    curl_easy_setopt(t.easy, CURLOPT_RANGE, nullptr);
    curl_multi_add_handle(multi_, t.easy);
    Wake();
  }

  CURLM* multi_ = nullptr;
  std::atomic<bool> stop_ = false;
  std::mutex mutex_;
  Transfers queue_, active_;   // active_ belongs to the thread
  std::thread thread_;
};

}  // namespace

HttpCall::HttpCall(HttpRequest request) : transfer_(std::make_shared<Transfer>(std::move(request))) {
  Wire::Instance().Send(transfer_);
}
HttpCall& HttpCall::operator=(HttpCall&& other) noexcept {
  if (this == &other) return *this;
  Abort();
  transfer_ = std::move(other.transfer_);
  return *this;
}
bool HttpCall::done() const { return !transfer_ || transfer_->state != Transfer::Going; }
const HttpReply& HttpCall::reply() const {
  static const HttpReply aborted{.fault = HttpFault::Aborted, .error = "aborted"};
  return transfer_ && transfer_->state == Transfer::Done ? transfer_->reply : aborted;
}
double HttpCall::progress() const {
  if (done()) return 1;
  constexpr double kHalfTheRest = 1 << 20;
  const double received = double(transfer_->received), expected = double(transfer_->expected);
  return expected ? std::min(received / expected, 1.0) : 1 - 0.5 / (1 + received / kHalfTheRest);
}
uint64_t HttpCall::bytes() const { return transfer_ ? transfer_->received.load() : 0; }
void HttpCall::Abort() {
  if (done()) return;
  {
    std::lock_guard lock(transfer_->ending);
    if (transfer_->state == Transfer::Going) transfer_->state = Transfer::Aborted;
  }
  Wire::Instance().Wake();
}

static std::string Escaped(std::string_view text, const char* allowed) {
  static const char* const kHex = "0123456789ABCDEF";
  std::string escaped;
  for (unsigned char c : text) {
    if (c && (isalnum(c) || strchr(allowed, c))) escaped += static_cast<char>(c);
    else escaped.append({'%', kHex[c >> 4], kHex[c & 15]});
  }
  return escaped;
}
std::string EscapeUrl(std::string_view url) { return Escaped(url, "-._~:/?#[]@!$&'()*+,;=%"); }
std::string EscapeValue(std::string_view value) { return Escaped(value, "-._~"); }
std::string Unescape(std::string_view text, bool is_value) {
  std::string readable;
  for (size_t i = 0; i < text.size(); ++i) {
    unsigned char byte = 0;
    const char* digits = text.data() + i + 1;
    const bool is_escaped = text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
    if (is_escaped) i += 2;
    readable += is_escaped ? static_cast<char>(byte) : is_value && text[i] == '+' ? ' ' : text[i];
  }
  return readable;
}

}  // namespace engine
