/*
 * Picks stadium numbers and keeps one clone of a stadium across scenes. InstantiateStadium reuses
 * the clone if the number is unchanged; otherwise it destroys it and clones another from the
 * template. s_stadiumObj and s_stadiumID change together, and an ID of 0 means that there is none.
 */
#include "game/stage/stadium_manager.h"

#include <random>

#include "engine/scene/templates.h"

namespace game {

using Flags = StadiumManager::Flags;

static constexpr Flags Only(std::initializer_list<int> ids) {
  Flags flags{};
  for (int id : ids) flags[id] = true;
  return flags;
}
const Flags StadiumManager::IS_AUDIENCE_STADIUM = Only({2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 13, 14, 15, 16, 17});
const Flags StadiumManager::STADIUM_RANDOM_SELECT_PVE = Only({3, 7, 8, 16});
const Flags StadiumManager::STADIUM_RANDOM_SELECT_PVP = Only({4, 5, 9, 10, 11, 13, 14, 15, 17});

int StadiumManager::GetRandomStadiumId(const Flags& flags) {
  std::vector<int> allowed;
  for (int id = 0; id < STADIUM_ID_MAX; ++id) if (flags[id]) allowed.push_back(id);
  static std::mt19937 random{std::random_device{}()};
  // With nothing allowed the answer is 0, which InstantiateStadium takes as a request to choose
  // for itself.
  return allowed.empty() ? 0 : allowed[random() % allowed.size()];
}
int StadiumManager::GetRandomStadiumId(bool needAudience) {
  Flags flags = IS_AUDIENCE_STADIUM;
  for (int id = 1; id < STADIUM_ID_MAX && !needAudience; ++id) flags[id] = true;
  return GetRandomStadiumId(flags);
}

void StadiumManager::InstantiateStadium(int& id) {
  // The choice is written back through id, so the caller learns which stadium it got.
  if (id <= 0 || id >= STADIUM_ID_MAX) id = GetRandomStadiumId(false);
  if (id != s_stadiumID || !s_stadiumObj) {
    DestroyStadium();
    engine::GameObject* all = engine::TemplateAt("Match/Stadiums");
    engine::GameObject* chosen = all ? all->Find("stadium" + std::to_string(id)) : nullptr;
    // The former stadium is already gone here, so a number without a template leaves none
    // standing.
    if (!chosen) return;
    s_stadiumObj = &chosen->Clone();
    s_stadiumObj->name = chosen->name;
    s_stadiumObj->KeepAcrossScenes();
    s_stadiumID = id;
  }
  s_stadiumObj->Place({});
  SetActive(true);
}
void StadiumManager::SetActive(bool active) {
  if (s_stadiumObj) s_stadiumObj->SetActive(active);
}
void StadiumManager::DestroyStadium() {
  if (s_stadiumObj) s_stadiumObj->Destroy();
  s_stadiumObj = nullptr;
  s_stadiumID = 0;
}

}  // namespace game
