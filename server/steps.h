#pragma once
// How the server's file came to its present form, step by step. A step that anybody has run is never changed: a later
// change of the form is a new step at the end.
namespace game::server {

extern const char* const kSteps[];
extern const int kStepCount;

}  // namespace game::server
