#include "game/rhythmgame/tutorials/SongTutorialsFeature.h"

#include "game/rhythmgame/tutorials/EarlyDetectionBehaviour.h"
#include "game/rhythmgame/tutorials/FirstPlayGameBehaviour.h"
#include "game/rhythmgame/tutorials/RewindOnMissBehaviour.h"
#include "model/config/onboarding.h"

namespace lumaro {

template <class T>
static Ref<IGameBehaviour> CreateTutorial(DiInjector& injector) {
  return injector.CreateInstance<T>();
}

void SongTutorialsFeature::BindSong(DiContainer& song) {
  using Players = config::FtueConfig;
  auto kinds = New<GameBehaviourKinds>();
  kinds->all = {{&Players::gameplayFirstSongInteractiveTutorialRequirement, CreateTutorial<FirstPlayGameBehaviour>},
                {&Players::gameplayEarlyTapTutorialRequirement, CreateTutorial<EarlyDetectionBehaviour>},
                {&Players::gameplayNoMissRequirement, CreateTutorial<RewindOnMissBehaviour>}};
  song.Bind<GameBehaviourKinds>().FromInstance(kinds);
}

}  // namespace lumaro
