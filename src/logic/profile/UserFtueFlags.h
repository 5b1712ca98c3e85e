#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/onboarding.h"

namespace lumaro::logic {

// How far the player has come in the tutorial, as flags that designers named. A flag that only this session and this
// device need to know is kept apart and forgotten with the session.
class UserFtueFlags final : public Object {
 public:
  void OnInjected() override;

  std::vector<config::FtueFlag*> Flags() const { return data->Flags(); }  // in the order in which they were set
  bool IsFlagSet(const config::FtueFlag* flag) const;
  bool IsSkipTutorialFlagSet() const;

  void SetFlag(const config::FtueFlag* flag);
  void ClearFlag(const config::FtueFlag* flag);
  void SetLocalClientFlag(const config::FtueFlag* flag, bool shouldSet);

 private:
  Inject<MyProfileTO> profileTO;
  Inject<GameConfig> gameConfig;
  Ptr<model::FtueFlagsTO> data;
  std::vector<std::uint32_t> localClientFlags;
};

}  // namespace lumaro::logic
