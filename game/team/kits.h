#pragma once
// What other clubs wear on the pitch, and what the own club would wear: pictures for bodies.
#include "game/app/session/uniform_textures.h"

namespace game {

// An opponent's kit. In a field shirt like the player's own, the opponent comes in his away shirt and pants.
UniformImage LoadUniformTextureCommon(const UniformItemSet& uniform, bool isFieldPlayer);

// The player's own kit with whatever differs in this one.
UniformImage FastCreateUserUniformTexture(const UniformItemSet& uniform, bool isFieldPlayer);

}  // namespace game
