#pragma once
#include "game/ui/loading/LoadingScreenProvider.h"

namespace lumaro {

// Provides the loading screens that the configuration names. It has one for every type.
class DefaultLoadingScreenProvider final : public LoadingScreenProvider {
 public:
  int Priority() const override { return 0; }
  bool CanShowLoadingScreenForType(LoadingScreenType) override { return true; }
  bool ShouldShowLoadingScreen(LoadingScreenType, const LoadingScreenDataProvider&) override { return true; }

 private:
  Ptr<assets::EngineAsset> TemplateOf(LoadingScreenType type) const override;
};

}  // namespace lumaro
