/*
 * Ties Lamp's fields and OnBlink to Component, DeskLamp to Lamp.
 */
#include "tests/engine/motion/lamp.h"

namespace testing_motion {
COMPONENT(Lamp, Component, glow, price, count, coins, on, mood, color, beam, bulb, label, OnBlink)
COMPONENT(DeskLamp, Lamp)
}
