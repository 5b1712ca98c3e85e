#include "core/time/FrameClock.h"
#include "engine/assets/Resources.h"
#include "engine/assets/SceneManager.h"
#include "engine/stage/Stage.h"
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/rhythmgame/surroundings/SongBox.h"
#include "game/rhythmgame/surroundings/TrackEqualizer.h"
#include "game/rhythmgame/surroundings/visualizer/VisualizerActionPool.h"
#include "game/rhythmgame/visuals/testing/SeenSong.h"

namespace lumaro {

namespace {

// Plays a song with silent music.
class Band final : public Component {
 public:
  Ref<SeenSong> song;
  std::vector<Ref<TrackEqualizer>> equalisers;
  Ref<SongBox> box;
  void OnUpdate() override {
    if (!song->ready) return;
    song->PlayFrame(FrameClock::Current().DeltaTime());
    std::vector<float> loud(32);
    for (std::size_t i = 0; i < loud.size(); ++i) {
      const float place = static_cast<float>(i);
      loud[i] = std::abs(std::sin(place * 0.23f + static_cast<float>(song->songTime) * 3) * std::sin(place * 0.9f + 1));
    }
    for (const Ref<TrackEqualizer>& each : equalisers) {
      each->Thread_EqDataUpdated(loud);
      each->MusicEQChanged(loud);
    }
  }
  using Authored = Fields<Component>;
};

}  // namespace

static const AddStage surroundings("song surroundings", [](Stage& stage) {
  auto song = New<SeenSong>(PapersNamed("reef"));
  song->AddChart("8 1 hold 2 -\n9 3 tap 0 -\n10 2 flick 0 up\n11 1 tap 0 -\n12 3 tap 0 -\n13 2 tap 0 -\n14 1 tap 0 -");
  song->songTime = 3.2;
  song->hasSurroundings = true;
  Ref<Band> band = SceneObject::Create("Band")->AddComponent<Band>();
  band->song = song;
  stage.Camera()->Owner()->SetActive(false);
  StartAsync(song->Start());
  stage.Expect("is ready", [=] { return song->ready; }, /*withinSeconds=*/5);
  auto put = [=](const char* what) {
    SceneObject* made =
        Instantiate(*song->services->Resolve<DiInjector>(), Resources::Load<SceneObject>(what), nullptr);
    for (Component* component : made->GetComponentsInChildren<Component>(/*includeInactive=*/true))
      if (auto* listener = As<IRhythmGameDataChangeListener>(component))
        song->services->Resolve<RhythmGameDataChangeNotifier>()->NotifyImmediately(listener);
    if (auto* accessory = made->GetComponent<TrackSideAccessory>()) accessory->Initialise();
  };
  stage.Step("box, shadow and equaliser", [=] {
    band->box = FindComponents<SongBox>().at(0);
    band->box->ShowSong(LightBox::FromSeed(30, PapersNamed("reef")));
    put("Managed/song_shadow");
    put("Managed/song_equaliser");
    for (TrackEqualizer* each : FindComponents<TrackEqualizer>()) band->equalisers.push_back(each);
  });
  stage.Step("a streak", [=] { song->ShowStreak(3); });
  stage.Wait(0.6f);
  stage.Step("a chorus begins", [=] {
    for (VisualizerActionTrigger* impact : FindComponents<VisualizerActionTrigger>()) impact->TriggerActions();
  });
  stage.Wait(0.25f);
  stage.Step("a burning skin", [=] {
    for (const Ref<TrackEqualizer>& each : std::exchange(band->equalisers, {})) Destroy(each->Owner());
    put("Managed/song_fire");
    song->ShowStreak(2);
    song->ShowStreak(3);
  });
  stage.Wait(0.4f);
});

}  // namespace lumaro
