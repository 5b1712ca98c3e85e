#include "engine/assets/SceneManager.h"
#include "engine/stage/Stage.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/surroundings/SongBox.h"
#include "game/rhythmgame/visuals/testing/SeenSong.h"
#include "game/rhythmgame/visuals/track/TrackAccuracyTargetView.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

// A part of the song "Kites over Velmora".
static constexpr const char* kVerse = R"(
8 3 tap 0 - star
8.77 1 tap 0 -
9.5 2 tap 0 -
10 1 hold 2 -
10.5 3 tap 0 -
11 3 flick 0 up
12.5 2 tap 0 -
13 3 tap 0 -
13.5 2 hold 1.5 up
14 1 tap 0 -
15.5 1 flick 0 left
16 3 tap 0 -
16 1 tap 0 -
16.77 2 tap 0 -
17.5 1 tap 0 -
18 2 flick 0 right
18.5 3 tap 0 -
19 1 hold 3 -
20 3 tap 0 -
20.77 2 tap 0 -
21.5 3 tap 0 -
22.5 2 tap 0 -
23 3 flick 0 down
24 1 tap 0 -
24 3 tap 0 -
26 1 switch 4 - 1.5:1 2:2 3:2 3.5:3 4:3
28 1 tap 0 -
31 3 switch 3 up 1:3 1.5:2 2:2 2.5:1 3:1
32 3 tap 0 -
33 3 tap 0 -
36 2 tap 0 -
40 1 tap 0 -
40 3 hold 1 -)";

namespace {

class Player final : public Component {
 public:
  Ref<SeenSong> song;
  void OnUpdate() override {
    if (song->ready) song->PlayFrame(FrameClock::Current().DeltaTime());
  }
  using Authored = Fields<Component>;
};

}  // namespace

static const AddStage seenSong("song", [](Stage& stage) {
  constexpr int kBehind = 1;
  Theme::TypeOf(TextRole::Body);  // loads the fonts
  auto song = New<SeenSong>(PapersNamed("lagoon"));
  song->AddChart(kVerse);
  auto* player = SceneObject::Create("Player")->AddComponent<Player>();
  player->song = song;
  Ref<Camera> camera = stage.Camera();
  camera->cullingMask = 1 << kBehind;
  Ref<SongBox> box = SceneObject::Create("Box")->AddComponent<SongBox>();
  box->Owner()->layer = kBehind;
  box->ShowSong(
      LightBox::FromSeed(3, PapersNamed("lagoon"), {.roof = LightBox::Roof::Petal, .ground = {}, .figure = {}}));
  StartAsync(song->Start());
  stage.Expect("is ready", [=] { return song->ready; }, /*withinSeconds=*/5);
  // The song plays all the time. Effects after a hit use real time, so the song must run for a moment before a picture
  // is taken.
  auto show = [&](
                  const char* name, double songTime, std::function<void()> then = [] {}) {
    constexpr float kBefore = 0.45f;
    stage.Step(name, [=] {
      while (song->songTime < songTime - kBefore) song->PlayFrame(1 / 60.0);
      then();
    });
    stage.Wait(kBefore);
  };
  show("a star comes", 3.9);
  show("it is hit", 4.1);
  show("a hold is held", 5.4);
  show("a flick flies off", 5.62, [=] {
    song->ShowStreak(2);
    box->VisualIntensityChanged(2, /*instant=*/true);
  });
  show("a hold is drawn in", 7.2);
  show("touches beside notes", 7.65, [=] {
    song->misses->Show(song->songTime, song->songTime, -1.7f, 1);
    for (const Ref<Interaction>& note : song->notes->Interactions())
      if (note->HasVisual() && !note->IsBeingHandled()) return note->InteractionHasSoftFailed(song->songTime);
  });
  show("notes change lanes", 12.6);
  show("a finger follows", 13.9);
  show("a ribbon ends with a flick", 16.3);
  show("and it flies off", 17.1, [=] { song->deviceSettings->DebugSettings_ShowInteractionTapArea.SetValue(true); });
  show("a skin writes into the zone, and developers see where fingers hit", 19.4, [=] {
    auto skin = New<TrackAccuracyTargetView::TrackSkin>();
    TrackSkinExtensions::SetExtensionString(*skin, TrackSkinExtensions::PERFECT_TEXT_TYPE_EXTENSION_KEY, "Tintable");
    FindComponents<TrackAccuracyTargetView>().at(0)->RefreshSkin(skin);
  });
});

}  // namespace lumaro
