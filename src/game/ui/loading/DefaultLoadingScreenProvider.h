#pragma once
#include "game/ui/loading/LoadingScreenProvider.h"

namespace lumaro {

// Has a screen for everything, from the configuration.
class DefaultLoadingScreenProvider final : public LoadingScreenProvider {
 public:
  int Priority() const override { return 0; }
  bool CanShowLoadingScreenForType(LoadingScreenType) override { return true; }
  bool ShouldShowLoadingScreen(LoadingScreenType, const LoadingScreenDataProvider&) override { return true; }
  Task<> CreateLoadingScreenIfNecessary(LoadingScreenType type, Ref<EngineFactory> overrideEngineFactory, Callback<LoadingScreen*> onComplete) override;
};

}  // namespace lumaro
