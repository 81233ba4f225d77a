#pragma once
// Where features join the house. What lower rooms ask of them stands in game/features.h; the answers stand here, one file
// and one function for each feature:
//
//   void JoinCareer() { ask::career.forget = Career::Forget; }   // career.cpp, and a line JOIN(Career) in list.h
namespace game {

void JoinFeatures();   // once, at the start of the app; afterwards it does nothing

}  // namespace game
