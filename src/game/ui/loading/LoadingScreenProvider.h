#pragma once
#include <map>

#include "game/ui/loading/LoadingScreen.h"
#include "model/assets.fwd.h"

namespace lumaro {

class EngineFactory;

enum class LoadingScreenType { None, Default, LoadingTitle, RhythmGame, IntroQuestionnaire };

// Supplies the loading screens of some types, each made once. Where several could, the one of the highest priority
// does.
class LoadingScreenProvider : public Object {
 public:
  virtual int Priority() const = 0;
  virtual bool CanShowLoadingScreenForType(LoadingScreenType type) = 0;
  virtual bool ShouldShowLoadingScreen(LoadingScreenType type, const LoadingScreenDataProvider& data) = 0;
  // Without a factory of the caller's, its own makes the screen. Calls back with none when it cannot be had.
  virtual Task<> CreateLoadingScreenIfNecessary(
      LoadingScreenType type, Ref<EngineFactory> overrideEngineFactory, Callback<LoadingScreen*> onComplete);

  LoadingScreen* GetLoadingScreenForType(LoadingScreenType type) const;
  void RemoveAndDestroyLoadingScreen(LoadingScreenType type, bool destroy);
  void SetLoadingScreen(LoadingScreenType type, LoadingScreen* screen);  // the first one stays

 protected:
  virtual Ptr<assets::EngineAsset> TemplateOf(LoadingScreenType type) const { return nullptr; }

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EngineFactory> engineFactory;

 private:
  std::map<LoadingScreenType, Ref<LoadingScreen>> loadingScreenByType;
};

}  // namespace lumaro
