// Lists the bundles that the game fetches, and makes those that it is installed with, of the pictures and sounds below
// content/. Its server makes the others when it is first asked for them.
#include <cstdio>

#include "engine/core/log.h"
#include "game/data/bundles/packing/packed_bundles.h"

int main(int count, char** arguments) {
  engine::PrintFrom(engine::LogLevel::Error);
  if (count != 2) {
    fputs("pack_bundles CONTENT   gives changed bundles a new version in the table, and makes what the game ships\n",
          stderr);
    return 2;
  }
  try {
    game::PackedBundles::List(arguments[1]);
    game::PackedBundles::Ship(arguments[1]);
  } catch (const std::exception& e) {
    fprintf(stderr, "%s\n", e.what());
    return 1;
  }
  return 0;
}
