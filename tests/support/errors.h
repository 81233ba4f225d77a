#pragma once
// Much that goes wrong in the game costs a line of the log and nothing else, so a logged error fails its test. A test that
// means to cause one takes it away, and looks whether it is the right one:
//
//   EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("oops")));
#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace testing_support {

std::vector<std::string> TakeErrors();   // all since the last time, from all threads
void WatchErrors();                      // called by main

}  // namespace testing_support
