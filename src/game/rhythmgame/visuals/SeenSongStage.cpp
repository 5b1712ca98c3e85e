#include "engine/stage/Stage.h"
#include "game/rhythmgame/look/SongBox.h"
#include "game/rhythmgame/visuals/SeenSong.h"

namespace lumaro {

// From "Kites over Velmora".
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
24 3 tap 0 -)";

namespace {

class Player final : public Component {
 public:
  Ref<SeenSong> song;
  bool plays = false;
  void OnUpdate() override { if (plays && song->ready) song->PlayFrame(FrameClock::Current().DeltaTime()); }
  using Authored = Fields<Component>;
};

}  // namespace

static const AddStage seenSong("song", [](Stage& stage) {
  constexpr int kBehind = 1;
  auto song = New<SeenSong>(PapersNamed("lagoon"));
  song->AddChart(kVerse);
  auto* player = SceneObject::Create("Player")->AddComponent<Player>();
  player->song = song;
  Ref<Camera> camera = stage.Camera();
  camera->cullingMask = 1 << kBehind;
  Ref<SongBox> box = SceneObject::Create("Box")->AddComponent<SongBox>();
  box->Owner()->layer = kBehind;
  box->ShowSong(LightBox::FromSeed(3, PapersNamed("lagoon"), {.roof = LightBox::Roof::Petal, .ground = {}, .figure = {}}));
  StartAsync(song->Start());
  stage.Expect("is ready", [=] { return song->ready; }, /*withinSeconds=*/5);
  auto playUntil = [=](double songTime) {
    return [=] {
      while (song->songTime < songTime) song->PlayFrame(1 / 60.0);
    };
  };
  stage.Step("notes come", playUntil(3.9));
  stage.Step("a star is hit", playUntil(4.03));
  stage.Wait(0.12f);
  stage.Step("a hold is held", playUntil(5.4));
  stage.Step("a flick flies off", [=] {
    playUntil(5.57)();
    song->ShowStreak(2);
    box->VisualIntensityChanged(2, /*instant=*/true);
  });
  stage.Wait(0.1f);
  stage.Step("a hold is drawn in", playUntil(7.2));
  stage.Step("touches beside notes", [=] {
    song->fingersPlay = false;
    song->misses->Show(song->songTime, song->songTime, -1.7f, 1);
    for (const Ref<Interaction>& note : song->notes->Interactions())
      if (note->HasVisual() && !note->IsBeingHandled()) {
        note->InteractionHasSoftFailed(song->songTime);
        break;
      }
    playUntil(song->songTime + 0.15)();
    song->fingersPlay = true;
  });
  stage.Step("plays by itself", [=] { player->plays = true; });
});

}  // namespace lumaro
