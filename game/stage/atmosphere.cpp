#include "game/stage/atmosphere.h"

#include "engine/scene/templates.h"
#include "game/render/hsv_color.h"

namespace game {

using engine::Daylight;

COMPONENT(FogManager, engine::Component, eStadiumFogSettings)
COMPONENT(AmbientLightManager, engine::Component, eStadiumAmbientLightSettings)

template <class T> static const T& Settings(const char* file) {
  static const T none;
  engine::GameObject* settings = engine::TemplateAt(file);
  const T* found = settings ? settings->Get<T>() : nullptr;
  return found ? *found : none;
}
template <class T> static const T* Choose(const std::vector<T>& settings, int id) {
  const size_t number = id > 0 && size_t(id) < settings.size() ? id : 0;
  return number < settings.size() ? &settings[number] : nullptr;
}

const FogManager& FogManager::GetInstance() { return Settings<FogManager>("Common/CrossOver/FogManager"); }
void FogManager::SetFogFromStadiumID(int id) const {
  if (auto* setting = Choose(eStadiumFogSettings, id)) SetFogSetting(*setting);
}
void FogManager::SetFogSetting(const FogSetting& setting) {
  Daylight* light = Daylight::Now();
  if (!light) return;
  light->fog = setting.IsEnable ? setting.Mode : Daylight::Fog::None;
  light->fog_color = setting.Color;
  light->fog_density = setting.Density;
  light->fog_start = setting.StartDistance;
  light->fog_end = setting.EndDistance;
  light->object().MarkChanged();
}

const AmbientLightManager& AmbientLightManager::GetInstance() {
  return Settings<AmbientLightManager>("Common/CrossOver/AmbientLightManager");
}
void AmbientLightManager::SetAmbientLightFromStadiumID(int id) const {
  if (auto* setting = Choose(eStadiumAmbientLightSettings, id)) SetAmbientLightSetting(*setting);
}
void AmbientLightManager::SetAmbientLightSetting(const AmbientLightSetting& setting) {
  Daylight* light = Daylight::Now();
  if (!light) return;
  HSVColor shade(setting.Color);
  shade.SetV(shade.V() * setting.ambientIntensity);
  light->shade = shade.ToColor();
  light->object().MarkChanged();
}

}  // namespace game
