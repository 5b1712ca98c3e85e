#pragma once
#include "game/assets/DrovikAssetLoader.h"

namespace lumaro {

// The asset loader of the game. The app has one. It starts with the asset catalogue that ships with the app.
//   AsNewChildGameObject(container.Bind<GameDrovikAssetLoader>()).And<DrovikAssetLoader>();
class GameDrovikAssetLoader final : public DrovikAssetLoader {
 public:
  void OnInjected() override;
  using Authored = Fields<DrovikAssetLoader>;

 private:
  Inject<ICoroutineRunner> runner;
};

}  // namespace lumaro
