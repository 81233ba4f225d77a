#pragma once
// The windows that a new player meets in the title. Each answers by itself until it has its own screen: the phone's
// language and country, and a yes to the terms.
#include "engine/core/component.h"

namespace game {

// Hides itself once the save has its language.
class LanguageWindow : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

class NationalityWindow : public engine::Component {
 public:
  enum class RESULT { NONE, CLOSE, ERROR };
  RESULT mResult = RESULT::NONE;   // once it is hidden
  int mSelectNationalityID = 0;    // 0: none
  void SetInit();
  void Describe(engine::Fields& fields) override;
};

class AgreementWindow : public engine::Component {
 public:
  enum class RESULT { NONE, OK, CANCEL };
  RESULT mResult = RESULT::NONE;   // once it is hidden
  void SetInit();
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
