#pragma once
#include <map>

#include "game/ui/loading/LoadingScreen.h"
#include "model/assets.fwd.h"

namespace lumaro {

class EngineFactory;

enum class LoadingScreenType { None, Default, LoadingTitle, RhythmGame, IntroQuestionnaire };

// Creates the loading screens for some of the types, each only once. If several providers can show a type, the one with
// the highest priority does.
class LoadingScreenProvider : public Object {
 public:
  virtual int Priority() const = 0;
  virtual bool CanShowLoadingScreenForType(LoadingScreenType type) = 0;
  virtual bool ShouldShowLoadingScreen(LoadingScreenType type, const LoadingScreenDataProvider& data) = 0;
  // Uses its own factory if the caller gives none. Passes null to the callback when the screen cannot be created.
  virtual Task<> CreateLoadingScreenIfNecessary(
      LoadingScreenType type, Ref<EngineFactory> overrideEngineFactory, Callback<LoadingScreen*> onComplete);

  LoadingScreen* GetLoadingScreenForType(LoadingScreenType type) const;
  void RemoveAndDestroyLoadingScreen(LoadingScreenType type, bool destroy);
  // Does nothing if there is already a screen for this type.
  void SetLoadingScreen(LoadingScreenType type, LoadingScreen* screen);

 protected:
  virtual Ptr<assets::EngineAsset> TemplateOf(LoadingScreenType type) const { return nullptr; }

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EngineFactory> engineFactory;

 private:
  std::map<LoadingScreenType, Ref<LoadingScreen>> loadingScreenByType;
};

}  // namespace lumaro
