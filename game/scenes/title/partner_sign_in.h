#pragma once
// Signing in at the partner's account service, which happens in the player's browser. It ends with a link into the
// game, and the title goes on from there. Only the link that belongs to the last sign-in of this run counts, and once.
#include <string>

#include "engine/core/component.h"

namespace game {

struct Link;

class PartnerSignIn : public engine::Component {
 public:
  void WayfarerLoginProcess();      // tells what will happen, then opens the sign-in
  void WayfarerMFALoginProcess();   // the second step, for accounts that ask for one
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void DeepLinkLoginProcess(const std::string& address);
  bool UseDeveloperAccount();
  void OpenSignIn();
  void OpenBrowser(const std::string& address);
  std::string NewRedirect();
  void Tell(const std::string& message);
  void Accept(const Link& link, bool is_second_step);

  std::string expected_;            // what the link has to bring back; empty: none counts
  bool m_isWayfarerMFA = false;     // it will end the second step
};

}  // namespace game
