#pragma once
// Finds what a reader or a finger would stumble over, without a picture: tests ask on each screen that they meet.
//
//   EXPECT_EQ(engine::WhatReadsBadly(), "");
#include <string>

namespace engine {

// A line for each text in view that lacks a letter in its font, has a word or number in two pieces, or stands out of its
// rectangle by more than half a line. Texts that end in an ellipsis are as they should be.
std::string WhatReadsBadly();

// A line for each control in view that offers a finger less than this, upwards or sideways. Rows of lists are left out:
// their lists cut them.
std::string WhatIsHardToTouch(float least);

}  // namespace engine
