#include "engine/scene/scenes.h"

#include "engine/core/log.h"
#include "engine/scene/templates_inside.h"

namespace engine {

static std::vector<std::string> names;
static std::map<int, Ref<GameObject>> roots;
static int active = -1;
static std::vector<void (*)()>& Releases() {
  static std::vector<void (*)()> list;
  return list;
}

// Read in the background, built and staged here.
struct Loading {
  std::shared_ptr<SceneLoad> load;
  std::shared_ptr<SceneFile> file;
};
static std::vector<std::shared_ptr<Loading>> loadings;

void Scenes::SetNames(std::vector<std::string> next) { names = std::move(next); }
int Scenes::Count() { return names.size(); }
std::string Scenes::Name(int number) { return number >= 0 && number < Count() ? names[number] : ""; }

static Task<> ReadFiles(std::shared_ptr<Loading> loading) {
  struct Files {
    std::shared_ptr<SceneFile> scene;
    SceneFiles templates;
  };
  try {
    auto files = co_await Background(
        [](std::string name, std::vector<std::string> known) {
          Files files{SceneFile::Read("scenes/" + name), {}};
          for (auto& path : known) files.templates[path];   // empty: nothing to read
          ReadTemplates(files.scene->templates(), files.templates);
          std::erase_if(files.templates, [](auto& entry) { return !entry.second; });
          return files;
        },
        Scenes::Name(loading->load->number), KnownTemplates());
    OfferTemplates(std::move(files.templates));
    loading->file = files.scene;
    loading->load->progress = 0.9f;
  } catch (const std::exception& e) {
    loading->load->error = e.what();
  }
}

static bool IsOnItsWay(int number) {
  return std::any_of(loadings.begin(), loadings.end(), [&](auto& loading) { return loading->load->number == number; });
}
std::shared_ptr<SceneLoad> Scenes::Load(int number) {
  auto loading = std::make_shared<Loading>();
  loading->load = std::make_shared<SceneLoad>();
  loading->load->number = number;
  if (Name(number).empty()) loading->load->error = "there is no scene " + std::to_string(number);
  else if (IsLoaded(number)) loading->load->error = Name(number) + " is already loaded";
  else if (IsOnItsWay(number)) loading->load->error = Name(number) + " is already on its way";
  else ReadFiles(loading);
  loadings.push_back(loading);
  return loading->load;
}

static void Arrive(const Loading& loading) {
  SceneLoad& load = *loading.load;
  try {
    auto object = Build(*loading.file);
    GameObject& root = GameObject::Root().AddChild("Scene " + Scenes::Name(load.number));
    roots[load.number] = &root;
    Stage(std::move(object), root);
    load.progress = 1;
  } catch (const std::exception& e) {
    load.error = e.what();
  }
}
void Scenes::Frame() {
  for (auto& loading : std::vector(loadings)) {
    SceneLoad& load = *loading->load;
    bool ready = load.failed() || (loading->file && load.allow_activation);
    if (load.done || !ready) continue;   // done: a scene that has just arrived has unloaded it
    std::erase(loadings, loading);
    if (!load.failed()) Arrive(*loading);
    if (load.failed()) LogError("scene " + Name(load.number), load.error);
    load.done = true;
  }
}

static void Cancel(int number) {
  for (auto& loading : std::vector(loadings)) {
    if (loading->load->number != number) continue;
    loading->load->error = "unloaded on its way";
    loading->load->done = true;
    std::erase(loadings, loading);
  }
}
void Scenes::UnloadAll() {
  for (int number = 0; number < Count(); ++number) Unload(number);
}
void Scenes::Unload(int number) {
  Cancel(number);
  auto at = roots.find(number);
  if (at == roots.end()) return;
  Ref<GameObject> root = at->second;
  roots.erase(at);
  if (active == number) SetActive(-1);
  if (root) root->DestroyNow();
}
bool Scenes::IsLoaded(int number) { return Root(number) != nullptr; }
GameObject* Scenes::Root(int number) {
  auto at = roots.find(number);
  return at == roots.end() ? nullptr : at->second.Get();
}
std::vector<int> Scenes::Loaded() {
  std::vector<int> numbers;
  for (auto& [number, root] : roots) if (root) numbers.push_back(number);
  return numbers;
}
int Scenes::Active() { return active; }
void Scenes::SetActive(int number) {
  active = IsLoaded(number) ? number : -1;
  GameObject::SetHome(Root(number));
}
int Scenes::NumberOf(const GameObject& object) {
  for (auto& [number, root] : roots) if (root && object.IsBelow(*root)) return number;
  return -1;
}

void Scenes::OnRelease(void (*release)()) { Releases().push_back(release); }
Task<> Scenes::ReleaseUnused() {
  co_await EndOfFrame();   // what was unloaded in this frame is buried then
  co_await NextFrame();
  ForgetTemplates();
  for (auto release : Releases()) release();
}

}  // namespace engine
