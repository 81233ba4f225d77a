#pragma once
// Fog and shade over a stadium, by its number. Whoever puts up a stadium sets both right after, and scenes without one
// set the defaults:
//
//   FogManager::GetInstance().SetFogFromStadiumID(id);
//   AmbientLightManager::GetInstance().SetAmbientLightFromStadiumID(id);
//
// The settings stand in content/templates/Common/CrossOver, one for each stadium. Number 0 is the default.
#include "engine/core/component.h"
#include "engine/render/mesh.h"

namespace game {

class FogManager : public engine::Component {
 public:
  struct FogSetting {
    bool IsEnable = false;
    engine::Color Color;
    float Density = 0.01f;                                         // of Thick and Thicker
    engine::Daylight::Fog Mode = engine::Daylight::Fog::Linear;
    float StartDistance = 0, EndDistance = 300;                    // of Linear
    FIELDS(IsEnable, Color, Density, Mode, StartDistance, EndDistance)
  };
  std::vector<FogSetting> eStadiumFogSettings;
  static const FogManager& GetInstance();
  void SetFogFromStadiumID(int id) const;                          // the default for a number that it doesn't know
  void SetDefault() const { SetFogFromStadiumID(0); }
  static void SetFogSetting(const FogSetting& setting);            // of the light that shines now
  void Describe(engine::Fields& fields) override;
};

class AmbientLightManager : public engine::Component {
 public:
  struct AmbientLightSetting {
    engine::Color Color;
    float ambientIntensity = 1;
    FIELDS(Color, ambientIntensity)
  };
  std::vector<AmbientLightSetting> eStadiumAmbientLightSettings;
  static const AmbientLightManager& GetInstance();
  void SetAmbientLightFromStadiumID(int id) const;
  void SetDefault() const { SetAmbientLightFromStadiumID(0); }
  static void SetAmbientLightSetting(const AmbientLightSetting& setting);
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
