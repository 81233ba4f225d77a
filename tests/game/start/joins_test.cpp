#include "game/start/joins/joins.h"

#include <gtest/gtest.h>

#include <map>

#include "engine/core/hook.h"

namespace game {

// A feature that has begun to answer answers everything that it is asked. Those that are still to be written are listed.
TEST(Features, AnswerAllOrNothing) {
  struct Feature {
    std::string silent;
    bool answers = false;
  };
  std::map<std::string_view, Feature> features;
  for (const engine::AnyHook* hook : engine::AnyHook::All()) {
    Feature& feature = features[hook->name().substr(0, hook->name().find('.'))];
    if (hook->is_answered()) feature.answers = true;
    else feature.silent += " " + std::string(hook->name());
  }
  EXPECT_GT(features.size(), 20u);
  for (auto& [name, feature] : features) {
    if (feature.answers) EXPECT_EQ(feature.silent, "") << "game/start/joins/ forgets them";
    else printf("Still to come:%s\n", feature.silent.c_str());
  }
}

}  // namespace game
