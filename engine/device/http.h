#pragma once
// Requests over HTTP that never hold up a frame. From a step:
//
//   HttpReply reply = co_await HttpCall({.url = address, .file = folder + "/pack.zip"});
//   if (!reply.ok()) ...
//
// or kept in a member and polled. Either way the call ends exactly once, and with its handle: when the screen closes,
// nobody is woken and nothing more is written.
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/step.h"

namespace engine {

struct HttpRequest {
  std::string url;                             // http or https
  std::string method = "GET";
  std::map<std::string, std::string> headers;
  std::string body;
  std::string file;                // where a good reply's body goes: all of it or nothing. None: into the reply
  bool resume = false;             // goes on where an earlier call for this file broke off, if it is still the same
  double connect_seconds = 15;
  double stall_seconds = 30;       // without a single byte in either direction; 0 waits for ever
  double reply_seconds = 0;        // the same between the request and the reply's first byte; 0: as stall_seconds
  double total_seconds = 0;        // for all of it; 0 sets no limit
  uint64_t most_bytes = 1 << 30;   // a longer reply is broken off
  int most_redirects = 5;          // from https only to https
  std::string authorities;         // a PEM file of those that we trust, in place of the system's
};

// Escapes what may not stand in an address; what has been escaped stays as it is.
std::string EscapeUrl(std::string_view url);
std::string EscapeValue(std::string_view value);   // one that stands within an address: "a&b" as "a%26b"
std::string Unescape(std::string_view text, bool is_value = true);   // readable again; in values, "+" is a blank

enum class HttpFault {
  None,           // the server has replied, whatever its status
  Aborted,
  NoConnection,
  TimedOut,
  NotTrusted,     // the server isn't who it should be
  TooLong,
  NotWritten,     // the file: a full disk, or another call is fetching it
  BadRequest,     // no web address, or a header with a line break
  Broken,         // the connection ended early, or what came isn't HTTP
};

struct HttpReply {
  HttpFault fault = HttpFault::None;
  std::string error;                            // what happened, in English, for the log; empty without a fault
  int status = 0;                               // 0 when the server hasn't replied
  std::map<std::string, std::string> headers;   // names in small letters
  std::string body;                             // also that of a refusal, when the request has a file
  bool ok() const { return fault == HttpFault::None && status >= 200 && status < 300; }
};

class HttpCall {
 public:
  HttpCall() = default;                   // no call: done, and its reply is "Aborted"
  explicit HttpCall(HttpRequest request);  // sends it
  HttpCall(HttpCall&&) noexcept = default;
  HttpCall& operator=(HttpCall&& other) noexcept;
  ~HttpCall() { Abort(); }

  bool done() const;
  const HttpReply& reply() const;   // once it is done
  // 0 to 1. While the length isn't known it begins at 0.5 and rises a little with every byte.
  double progress() const;
  uint64_t bytes() const;           // received so far, with those of an earlier call that it resumes
  void Abort();                     // at once; a call that is done stays as it is

  struct Awaiter {
    const HttpCall& call;
    bool await_ready() const { return false; }   // nobody hears of a reply before the call that asks for it has returned
    template <class P> [[gnu::noinline]] void await_suspend(std::coroutine_handle<P> h) {
      Run* run = h.promise().run;
      run->awaiter = this;
      run->ready = [](void* self) { return static_cast<Awaiter*>(self)->call.done(); };
      Steps::WaitFrame(run);
    }
    HttpReply await_resume() const { return call.reply(); }
  };
  Awaiter operator co_await() const { return {*this}; }

 private:
  std::shared_ptr<struct Transfer> transfer_;
};

}  // namespace engine
