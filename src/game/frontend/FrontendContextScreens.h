#pragma once
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

// The screens of the front end, from back to front in each layer.
class FrontendContextScreens final : public ContextScreens {
 public:
  void OnInjected() override;

 private:
  void DefineSocialScreens();  // in social/SocialInstaller.cpp
  void DefineRewardScreens();
  void DefineSeasonScreens();
  void DefineStarRoadScreens();
  void DefineEventScreens();
};

}  // namespace lumaro
