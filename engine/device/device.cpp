#include "engine/device/device.h"

#include <unicode/ucal.h>

#include <algorithm>
#include <chrono>
#include <deque>

#include "engine/core/background.h"
#include "engine/core/log.h"
#include "engine/core/step.h"
#include "engine/device/desktop.h"
#include "engine/device/kept.h"
#include "engine/device/web_address.h"

namespace engine {
namespace {

// What the phone remembers of this app, also while it is closed.
struct PhoneMemory {
  std::map<std::string, Permission> permissions;   // those that were asked for
  std::map<std::string, int> requests;             // how often
  std::vector<NotificationChannel> channels;
  std::vector<Notification> notifications;         // scheduled and shown
  FIELDS(permissions, requests, channels, notifications)
};
Kept<PhoneMemory> memory("device_memory.json");

constexpr size_t kRecordLength = 1000;
DeviceSettings settings;
std::deque<std::string> asked;
std::optional<Notification> opened_by;
std::function<void(const std::string&)> on_push_token;
std::string told_push_token;
bool awake = false;
Task<> watch;

void Record(std::string_view what, std::string_view detail = {}) {
  asked.push_back(std::string(what) + (detail.empty() ? "" : " ") + std::string(detail));
  if (asked.size() > kRecordLength) asked.pop_front();
}
int64_t Now() {
  return std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch()).count();
}

void TellPushToken() {
  if (!on_push_token || settings.push_token.empty() || settings.push_token == told_push_token) return;
  told_push_token = settings.push_token;
  OnMainThread([then = on_push_token, token = told_push_token] { then(token); });
}

// "ja_JP.UTF-8" is the way desktops say it.
void TakeLanguage(DeviceSettings& into) {
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(variable);
    if (!value || !*value) continue;
    std::string language(value, std::strcspn(value, ".@"));
    if (language.size() < 2 || language == "POSIX") return;
    std::replace(language.begin(), language.end(), '_', '-');
    if (language.size() == 5) into.country = language.substr(3);
    into.languages = {language};
    return;
  }
}
void TakeTimeZone(DeviceSettings& into) {
  char16_t name[128];
  UErrorCode error = U_ZERO_ERROR;
  int32_t length = ucal_getHostTimeZone(name, std::size(name), &error);
  if (U_SUCCESS(error) && length > 0) into.time_zone.assign(name, name + length);
}
DeviceSettings OfThisDesktop() {
  DeviceSettings mine;
  TakeLanguage(mine);
  TakeTimeZone(mine);
  return mine;
}

bool AnyToCome() {
  return std::any_of(memory->notifications.begin(), memory->notifications.end(),
                     [now = Now()](auto& n) { return n.at > now; });
}
// Tells of each notification whose time comes while the game runs.
Task<> Watch() {
  for (int64_t told = Now(); AnyToCome();) {
    co_await NextFrame();
    const int64_t now = Now();
    std::vector<int> due;
    for (auto& n : memory->notifications) if (n.at > told && n.at <= now) due.push_back(n.id);
    told = now;
    for (int id : due) Device::notification_came.Fire({double(id), {}});
  }
}
void WatchTheTime() {
  if (!watch.running() && AnyToCome()) watch = Watch();
}

}  // namespace

void Device::Start() {
  const std::string path = DataFolder() + "/device.json";
  DeviceSettings found;
  if (auto json = ReadFile(path)) {
    if (!FromJson(*json, found)) LogWarning("device.json is no JSON object: the phone has its standard settings");
  } else {
    found = OfThisDesktop();
    if (auto error = WriteFile(path, ToJson(found, 2))) LogWarning("device.json: " + error.message());
  }
  Set(std::move(found));
  WatchTheTime();
}
void Device::Set(DeviceSettings next) {
  settings = std::move(next);
  if (settings.opened_by.id != -1) opened_by = settings.opened_by;
  TellPushToken();
}
const DeviceSettings& Device::Settings() { return settings; }

std::optional<int> Device::Battery() {
  if (settings.battery >= 0) return std::min(settings.battery, 100);
  return DesktopWindow::open ? DesktopWindow::open->Battery() : std::nullopt;
}

void Device::KeepAwake(bool on) {
  if (on == awake) return;
  awake = on;
  Record("KeepAwake", on ? "on" : "off");
  if (DesktopWindow::open) DesktopWindow::open->KeepAwake(on);
}
bool Device::IsKeptAwake() { return awake; }
void Device::CopyText(const std::string& text) {
  Record("CopyText", text);
  if (DesktopWindow::open) DesktopWindow::open->CopyText(text);
}

bool Device::IsGranted(const std::string& permission) {
  auto found = memory->permissions.find(permission);
  return found != memory->permissions.end() && found->second == Permission::Granted;
}
bool Device::ShouldExplain(const std::string& permission) {
  auto found = memory->permissions.find(permission);
  return found != memory->permissions.end() && found->second == Permission::Denied;
}
// The phone itself asks no more once it was granted, or refused for ever.
static Permission Ask(const std::string& permission) {
  auto known = memory->permissions.find(permission);
  if (known != memory->permissions.end() && known->second != Permission::Denied) return known->second;
  Record("RequestPermission", permission);
  const size_t turn = memory->requests[permission]++;
  auto answers = settings.answers.find(permission);
  const bool any = answers != settings.answers.end() && !answers->second.empty();
  return memory->permissions[permission] =
             any ? answers->second[std::min(turn, answers->second.size() - 1)] : Permission::Granted;
}
void Device::RequestPermissions(std::vector<std::string> permissions,
                                std::function<void(const std::vector<Permission>&)> then) {
  std::vector<Permission> answers;
  for (auto& permission : permissions) answers.push_back(Ask(permission));
  memory.Save();
  OnMainThread([=] { then(answers); });
}
bool Device::OpenAppSettings() {
  Record("OpenAppSettings");
  return !settings.on_desktop;
}
void Device::ShowAlert(const std::string& text, const std::string& button, std::function<void()> pressed) {
  Record("ShowAlert", text);
  if (settings.on_desktop && DesktopWindow::open) DesktopWindow::open->ShowMessage(text, button);
  OnMainThread(std::move(pressed));
}

void Device::AddChannel(const NotificationChannel& channel) {
  std::erase_if(memory->channels, [&](auto& known) { return known.id == channel.id; });
  memory->channels.push_back(channel);
  memory.Save();
}
void Device::Schedule(const Notification& notification) {
  Record("Schedule", std::to_string(notification.id));
  std::erase_if(memory->notifications, [&](auto& known) { return known.id == notification.id; });
  memory->notifications.push_back(notification);
  memory.Save();
  if (notification.at <= Now()) OnMainThread([id = notification.id] { notification_came.Fire({double(id), {}}); });
  else WatchTheTime();
}
template <class F> static void Forget(F which) {
  if (std::erase_if(memory->notifications, which)) memory.Save();
}
void Device::Cancel(int id) { Forget([=](auto& n) { return n.id == id; }); }
void Device::CancelAll() { Forget([](auto&) { return true; }); }
void Device::ClearShown() { Forget([now = Now()](auto& n) { return n.at <= now; }); }
static std::vector<Notification> List(bool shown) {
  std::vector<Notification> list;
  const int64_t now = Now();
  for (auto& n : memory->notifications) if ((n.at <= now) == shown) list.push_back(n);
  std::stable_sort(list.begin(), list.end(), [](auto& a, auto& b) { return a.at < b.at; });
  return list;
}
std::vector<Notification> Device::Scheduled() { return List(false); }
std::vector<Notification> Device::Shown() { return List(true); }
std::optional<Notification> Device::OpenedBy() { return opened_by; }
void Device::OpenFrom(int id) {
  for (auto& n : Shown()) if (n.id == id) opened_by = n;
  Cancel(id);
}

bool Device::OpenBrowser(const std::string& address) {
  if (!IsWebAddress(address)) {
    LogWarning("not a web address, so the browser stays closed");
    return false;
  }
  Record("OpenBrowser", address);
  return !settings.on_desktop || OpenOnDesktop(address);
}
bool Device::OpenStorePage() {
  Record("OpenStorePage", settings.store_page);
  return !settings.on_desktop || (IsWebAddress(settings.store_page) && OpenOnDesktop(settings.store_page));
}

const std::string& Device::LaunchUrl() { return settings.launch_url; }
void Device::OpenLink(const std::string& link) {
  settings.launch_url = link;
  link_opened.Fire({0, link});
}
void Device::RegisterForPush(std::function<void(const std::string& token)> on_token) {
  on_push_token = std::move(on_token);
  told_push_token.clear();
  TellPushToken();
}
std::vector<std::string> Device::Asked() { return {asked.begin(), asked.end()}; }

}  // namespace engine
