#pragma once
#include "game/assets/DrovikAssetLoader.h"

namespace lumaro {

// The asset loader of the running game: one for the whole app, with the catalogue that ships with it.
//   AsNewChildGameObject(container.Bind<GameDrovikAssetLoader>()).And<DrovikAssetLoader>();
class GameDrovikAssetLoader final : public DrovikAssetLoader {
 public:
  void OnInjected() override;
  using Authored = Fields<DrovikAssetLoader>;

 private:
  Inject<ICoroutineRunner> runner;
};

}  // namespace lumaro
