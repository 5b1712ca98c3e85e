#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/onboarding.h"
#include "model/vantor.model/onboarding.h"

namespace lumaro::logic {

// The flags of the tutorials, which the content defines. Flags that matter only for this session and device are stored
// separately, and are lost at the session's end.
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
