#include "engine/scene/templates_inside.h"

#include "engine/core/log.h"
#include "engine/device/files.h"

namespace engine {

static std::map<std::string, Template, std::less<>> templates;
static SceneFiles offered;

void ReadTemplates(const std::vector<std::string>& paths, SceneFiles& into) {
  for (auto& path : paths) {
    if (into.contains(path) || !HasTemplate(path)) continue;
    try {
      auto file = into[path] = SceneFile::Read("templates/" + path);
      ReadTemplates(file->templates(), into);
    } catch (const std::exception&) {   // FindTemplate tries again and tells what is wrong: the others are still good
    }
  }
}
void OfferTemplates(SceneFiles files) { offered.merge(files); }
std::vector<std::string> KnownTemplates() {
  std::vector<std::string> known;
  for (auto& [path, made] : templates) known.push_back(path);
  return known;
}

const Template* FindTemplate(const std::string& path) {
  auto [at, fresh] = templates.try_emplace(path);
  Template& found = at->second;
  if (!fresh) return found.object ? &found : nullptr;
  try {
    auto file = offered.extract(path);
    if (!file.empty() && file.mapped()) found.object = Build(*file.mapped(), &found.lends);
    else if (HasTemplate(path)) found.object = Build(*SceneFile::Read("templates/" + path), &found.lends);
  } catch (const std::exception& e) {
    LogError("template", e.what());
  }
  return found.object ? &found : nullptr;
}

GameObject* TemplateAt(std::string_view path) {
  const Template* found = FindTemplate(std::string(path));
  return found ? found->object.get() : nullptr;
}
GameObject* Create(std::string_view path, GameObject* parent) {
  GameObject* source = TemplateAt(path);
  return source ? &source->Clone(parent) : nullptr;
}
static std::string Folder() { return ContentFolder() + "/templates/"; }
bool HasTemplate(std::string_view path) { return FileExists(Folder() + std::string(path) + ".xml"); }
static void ListTemplates(const std::string& under, std::vector<std::string>& into) {
  for (auto& entry : ListFolder(Folder() + under)) {
    std::string path = under + entry.name;
    if (entry.is_folder) ListTemplates(path + "/", into);
    else if (path.ends_with(".xml")) into.push_back(path.substr(0, path.size() - 4));
  }
}
std::vector<std::string> AllTemplates() {
  std::vector<std::string> all;
  ListTemplates("", all);
  return all;
}
void ForgetTemplates() {
  templates.clear();
  offered.clear();
}

}  // namespace engine
