#pragma once
#include "game/robot/GameForTests.h"
#include "logic/profile/UserFtueFlags.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

// Starts the complete game. The tests can run their own actions, which set flags.
class TutorialsGameTest : public GameTest {
 protected:
  template <class T> Ptr<T> Make() { return New<T>(Ask<config::GameConfig>().Root()); }
  Ptr<config::SetFtueFlagAction> Set(std::string_view label) {
    auto action = Make<config::SetFtueFlagAction>();
    for (config::FtueFlag& flag : Ask<config::GameConfig>().FtueFlags)
      if (flag.idLabel == label) action->Flag_id = flag.id;
    action->Value = true;
    return action;
  }
  std::string Flags() {  // in the order in which they were set
    std::string labels;
    for (config::FtueFlag* flag : Ask<logic::UserFtueFlags>().Flags())
      labels += Concat(labels.empty() ? "" : " ", flag->idLabel);
    return labels;
  }
};

}  // namespace lumaro
