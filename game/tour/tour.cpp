#include "game/tour/tour.h"

#include <stdexcept>

#include "engine/core/world.h"
#include "engine/device/device.h"
#include "engine/device/http.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/scenes/scout/scout_steps.h"
#include "game/scenes/title/deep_links.h"
#include "game/scenes/title/title_scene.h"
#include "game/session/game_state_manager.h"
#include "game/start/start.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/loading/now_loading_image.h"
#include "game/ui/web/web_view.h"

namespace game {

static TitleScene* Title() {
  auto object = GameStateManager::mTitleScene;
  return object ? object->Get<TitleScene>() : nullptr;
}
static bool IsTitleIn(TitleScene::State state) {
  return Title() && Title()->object().active() && Title()->state() == state;
}
static bool IsBehindTitle() {
  auto& changer = SceneChanger::Instance();
  const SceneName now = changer.GetNowScene();
  return !changer.IsSceneChanging() && now > SceneName::TITLE && changer.IsActive(now);
}
// A mark that covers the screen keeps fingers away, though not from an error, which lies over it.
Tour::Tour(std::string pictures, engine::Player& player) : pictures_(std::move(pictures)), player_(player) {
  player_.has_to_wait = [] { return ask::waiting.is_busy() && !ask::dialogs.is_error_open(); };
}

static bool IsAsked() { return DialogManager::IsExistInstance() && DialogManager::Instance().IsExistBaseDialog(); }

// The addresses that the game has opened in the browser, the newest last.
static std::vector<std::string> OpenedPages() {
  static constexpr std::string_view kOpen = "OpenBrowser ";
  std::vector<std::string> pages;
  for (const std::string& asked : engine::Device::Asked())
    if (asked.starts_with(kOpen)) pages.push_back(asked.substr(kOpen.size()));
  return pages;
}

void Tour::WaitFor(const std::string& what, const std::function<bool()>& is_there) {
  static constexpr double kPatience = 120;   // seconds: a new server first packs what it hands out
  const double until = engine::Clock::Real() + kPatience;
  while (!is_there()) {
    GoAlong();
    const bool is_error = DialogManager::IsExistInstance() && DialogManager::Instance().IsExistErrorDialog();
    if (is_error) throw std::runtime_error("no " + what + ", but: " + player_.Read("Dialog_Text"));
    if (engine::Clock::Real() > until) {
      Look("stuck");
      throw std::runtime_error("no " + what + " in " + SceneChanger::GetSceneString(SceneChanger::Instance().GetNowScene()));
    }
    (void)player_.Until(is_there, 10);
  }
}
void Tour::GoAlong() {
  struct Stop {
    const char *name, *place, *yes;
  };
  static constexpr Stop kStops[] = {{"language", "SelectLanguageDialog/Frame", "SelectLanguageDialog/Frame/Ok"},
                                    {"before_sign_in", "WebViewDialog/Frame", "WebViewDialog/Frame/LowerClose"},
                                    {"terms", "Agreement/Canvas/Frame", "Agreement/Canvas/Frame/Column/Buttons/Agree"},
                                    {"birthday", "YoungProtectDialog/Input", "YoungProtectDialog/Input/Yes"},   // asked in Japan
                                    {"age", "YoungProtectDialog/Confirm", "YoungProtectDialog/Confirm/Yes"},
                                    {"parents", "YoungProtectDialog/Parent", "YoungProtectDialog/Parent/Agreed"},
                                    {"guide", "SimpleTutorialDialog/Frame/Next", "SimpleTutorialDialog/Frame/Next"},
                                    {"guide_end", "SimpleTutorialDialog/Frame/Ok", "SimpleTutorialDialog/Frame/Ok"}};
  for (const Stop& stop : kStops) {
    if (!player_.Sees(stop.place)) continue;
    player_.RunSeconds(0.5);
    if (auto* page = engine::FindComponent<WebView>()) (void)player_.Until([page] { return page->Progress() == 100; });
    (void)player_.Until([] { return !ask::waiting.is_busy(); });
    if (!player_.Sees(stop.yes)) continue;   // it was about to go
    Look(stop.name);
    player_.Tap(stop.yes);
    player_.RunSeconds(0.5);
  }
}
int Tour::Percent(const char* text) const { return player_.Sees(text) ? atoi(player_.Read(text).c_str()) : 0; }
void Tour::Look(const std::string& name) {
  seen_.push_back(name);
  if (on_look) on_look(name);
  if (pictures_.empty()) return;
  const std::string number = std::to_string(1000 + seen_.size()).substr(1);
  player_.Save(pictures_ + "/" + number + "_" + name + ".png");
}

void Tour::OpenGame() {
  Start();
  WaitFor("logo", [] { return IsTitleIn(TitleScene::State::LOGO_JQX) && Title()->e_LogoObj->active(); });
  if (!pictures_.empty()) player_.RunSeconds(0.5);   // it fades in
  Look("logo");
}
void Tour::GoToTitle() {
  const auto is_there = [] { return IsTitleIn(TitleScene::State::TITLE); };
  const auto is_known = [&] { return is_there() || IsAsked(); };
  WaitFor("title", is_known);
  if (IsAsked() && player_.Read("Dialog_Text") == Say("MSG_ERR_D_BREAKDATA")) {   // of another build, say, which has its own phrases
    player_.RunSeconds(0.4);
    Look("new_settings");
    player_.Tap("Buttons/Ok");
    (void)player_.Until([] { return !IsAsked(); });
    WaitFor("title", is_known);
  }
  if (!is_there()) {
    player_.RunSeconds(0.4);
    Look("download");
    player_.Tap("Yes");
    WaitFor("progress of the tables", [&] { return is_there() || Percent("LoadingCircle/Mark/Text") >= 20; });
    if (!is_there()) Look("tables");
    WaitFor("title", is_there);
  }
  player_.RunSeconds(0.4);
  Look("title");
}
void Tour::PressStart() { player_.Tap("Start"); }

void Tour::GoToFirstScreen() {
  GoToTitle();
  const size_t pages = OpenedPages().size();
  PressStart();
  WaitFor("way on", [&] { return OpenedPages().size() > pages || IsBehindTitle() || NowLoadingImage::IsEnable(); });
  if (OpenedPages().size() > pages) SignInWithBrowser();
  WaitFor("pictures on their way", [&] { return IsBehindTitle() || Percent("Progress/PercentText") >= 20; });
  for (int i = 0; i < 12 && !SceneChanger::Instance().IsSceneChanging(); ++i) player_.Run();   // the gauge follows
  if (!IsBehindTitle()) Look("pictures");
  WaitFor("first screen", IsBehindTitle);
}
void Tour::GoToClub() {
  GoToFirstScreen();
  if (SceneChanger::Instance().GetNowScene() == SceneName::INITIAL_REGISTRATION) FoundClub();
  WaitFor("home screen", [] { return IsBehindTitle() && SceneChanger::Instance().GetNowScene() == SceneName::TOP; });
  player_.RunSeconds(0.5);
  Look("home");
}

// ---- the first scout

void Tour::HearOut(const std::string& place) {
  static constexpr const char* kWords = "SecretaryDialog/Frame";
  WaitFor("word of the assistant " + place, [&] { return player_.Sees(kWords); });
  while (player_.Sees(kWords)) {
    if (player_.Sees("Matches/Focus") && seen_.back() != "match_points") Look("match_points");
    player_.Tap(kWords);
    player_.RunSeconds(0.5);
  }
}
void Tour::SendFirstScout() {
  if (!ScoutSteps::IsFirst()) return;
  const auto sees = [this](const char* thing) { return [this, thing] { return player_.Sees(thing); }; };
  PressOn([this] { return player_.Sees("Buttons/Scout/TapHere"); });
  player_.Tap("Buttons/Scout");
  WaitFor("scout", sees("Top/Screen/Safe/Finger"));
  player_.RunSeconds(0.6);
  Look("scouts");
  player_.Tap("Banner");
  HearOut("beside the scout");
  Look("scout");
  player_.Tap("Detail/Screen/Safe/Send");
  WaitFor("question", sees("Yes"));
  player_.RunSeconds(0.5);
  Look("scout_question");
  player_.Tap("Yes");
  WaitFor("reveal", [] { return SceneChanger::Instance().IsActive(SceneName::SCOUT_DIRECTOR_A); });
  player_.RunSeconds(3);
  Look("reveal");
  WaitFor("first face", [&] { return player_.Sees("ScoutDirector2D") || player_.Sees("Result/Screen/Safe/Ok"); });
  player_.RunSeconds(3);
  Look("first_face");
  WaitFor("newcomers", sees("Result/Screen/Safe/Ok"));
  HearOut("beside the newcomers");
  Look("newcomers");
  player_.Tap("Result/Screen/Safe/Ok");
  WaitFor("way back", sees("WayBack"));
  player_.RunSeconds(0.6);
  Look("way_home");
  player_.Back();
  WaitFor("home screen", [] { return IsBehindTitle() && SceneChanger::Instance().GetNowScene() == SceneName::TOP; });
  player_.RunSeconds(0.5);
  Look("home_after_the_scout");
}

// ---- a new club

static constexpr const char* kDressed = "ClubCustomization/Safe/Next";
void Tour::FoundClub() {
  const auto is_greeted = [] { return DialogManager::Instance().IsExist(DialogCallType::Secretary); };
  WaitFor("greeting", [&] { return is_greeted() || player_.Sees(kDressed); });
  if (is_greeted()) SignUp();
  WaitFor("first kit", [&] { return player_.Sees(kDressed); });
  player_.RunSeconds(0.5);
  Look("club_design");
  player_.Tap(kDressed);
}
void Tour::SignUp() {
  player_.RunSeconds(4);   // she doesn't hurry
  Look("registration_intro");
  player_.Tap("SecretaryDialog/Frame");
  WaitFor("form", [&] { return player_.Sees("Form/Safe/Side/City"); });
  player_.RunSeconds(0.4);
  Look("registration_form_start");
  Choose("City");
  Choose("Hometown");
  Look("registration_form");
  player_.Tap("Form/Safe/Side/Ok");
  player_.RunSeconds(0.4);
  Look("registration_confirm");
  player_.Tap("Confirmation/Frame/Yes");
}
void Tour::Choose(const std::string& question) {
  player_.Tap("Form/Safe/Side/" + question);
  player_.RunSeconds(0.5);
  Look("selection_dialog");
  player_.Tap("SelectWindowDialog/Frame/Ok");
  player_.RunSeconds(0.5);
}

// ---- in the browser

void Tour::SignInWithBrowser(const std::string& second_code) {
  const auto pages = OpenedPages();
  if (pages.empty()) throw std::runtime_error("the game has opened no page to sign in");
  const bool is_second_step = Link::Read(pages.back()).values["step"] == "mfa";
  std::string link = FillIn(pages.back(), is_second_step ? "code" : "open", second_code);
  if (link.empty()) link = FillIn(pages.back(), "sign-in", "");   // somebody has been here before
  if (link.empty()) throw std::runtime_error("the sign-in doesn't lead back to the game");
  engine::Device::OpenLink(link);
}
std::string Tour::FillIn(const std::string& address, const std::string& form_name, const std::string& second_code) {
  Link page = Link::Read(address);
  page.values["step"] = form_name;
  page.values.emplace("email", "keeper@longscarf.test");   // unless the address names another
  page.values["password"] = "half-time tea";
  page.values["second_code"] = second_code;
  std::string form;
  for (auto& [name, value] : page.values) form += name + "=" + engine::EscapeValue(value) + "&";
  engine::HttpCall call({.url = address.substr(0, address.find('?')), .method = "POST",
                         .headers = {{"Content-Type", "application/x-www-form-urlencoded"}}, .body = form,
                         .most_redirects = 0});
  WaitFor("answer of the sign-in", [&] { return call.done(); });
  auto location = call.reply().headers.find("location");
  return location == call.reply().headers.end() ? "" : location->second;
}

}  // namespace game
