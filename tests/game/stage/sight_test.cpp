// What a cut scene lets a player see: the ball when it matters, and nobody inside of somebody else.
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/render/camera.h"
#include "game/stage/player_body.h"
#include "tests/game/stage/rehearsal.h"

namespace game {

using engine::Vec3;

TEST(Sight, Measured) {
  engine::PrintFrom(engine::LogLevel::Error);
  for (auto& [scene, ways, has_feet] : AllSceneWays())
    for (auto way : ways)
      if (const char* part = std::getenv("PART"); !part || std::hash<std::string>()(scene) % 5 == size_t(std::atoi(part))) for (int side = 0; side < 4; ++side) {
        way.second_half = side % 2, way.mirrored = side / 2;
        Rehearsal played(scene, way);
        std::map<std::string, double> inside;
        std::vector<std::pair<double, bool>> seen;   // the ball, each frame
        double now = 0;
        while (!played.ended() && now < 20) {
          played.PlayTo(now += 0.04);
          const auto* camera = played.director->mCameraObject->Get<engine::Camera>();
          const Vec3 at = camera->ToScreen(played.director->mBall->WorldPosition());
          seen.emplace_back(now, at.z > 0 && at.x > 0 && at.x < 1334 && at.y > 100 && at.y < 690);
          const auto all = engine::GameObject::Root().AllBelow<PlayerBody>(false);
          for (size_t i = 0; i < all.size(); ++i)
            for (size_t j = i + 1; j < all.size(); ++j) {
              if (!all[i]->IsVisible() || !all[j]->IsVisible()) continue;
              const Vec3 a = all[i]->object().WorldPosition(), b = all[j]->object().WorldPosition();
              const Vec3 sa = camera->ToScreen(a);
              if ((a - b).Length() < 0.33f && sa.z > 0 && sa.z < 25) inside[all[i]->name() + "+" + all[j]->name()] += 0.04;
            }
        }
        const std::string title = scene + " " + way.ToText();
        for (auto& [who, seconds] : inside) if (seconds > 0.2) std::cout << "INSIDE " << title << ": " << who << " " << seconds << " s\n";
        for (auto& touch : played.Touches()) {
          int frame = std::min<int>(touch.at / 0.04, seen.size() - 1);
          if (frame >= 0 && !seen[frame].second) std::cout << "UNSEEN " << title << ": " << touch.who << " " << touch.motion << " at " << touch.at << "\n";
        }
      }
}

}  // namespace game
