#pragma once
// For scenes and their reader: templates as they lie in memory.
#include "engine/scene/reader.h"
#include "engine/scene/templates.h"

namespace engine {

struct Template {
  std::unique_ptr<GameObject> object;
  Lends lends;
};
const Template* FindTemplate(const std::string& path);   // read when first asked for; none when there is no such file

// The files of templates that are not in memory yet, with those that they use in turn. Any thread.
using SceneFiles = std::map<std::string, std::shared_ptr<SceneFile>>;
void ReadTemplates(const std::vector<std::string>& paths, SceneFiles& into);
void OfferTemplates(SceneFiles files);                    // so that FindTemplate need not read them
std::vector<std::string> KnownTemplates();

}  // namespace engine
