#include "engine/stage/Stage.h"
#include "game/rhythmgame/surroundings/testing/SongLook.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "game/ui/testing/NewDatabase.h"
#include "model/config/game.h"

namespace lumaro {

static const AddStage song("song look", [](Stage& stage) {
  static Static<DrovikRoot> root;
  stage.Services().Bind<config::GameConfig>().FromInstance(NewDatabase<config::GameConfig>(*root));
  stage.Services().Bind<TrackGeneratorFactory>();
  stage.Services().Initialize();
  LightBox cover = LightBox::FromSeed(
      3, PapersNamed("lagoon"),
      {.roof = LightBox::Roof::Petal, .ground = LightBox::Ground::Dunes, .figure = LightBox::Figure::Kites});
  auto look = std::make_shared<SongLook>(stage.Camera(), stage.Services(), cover);
  look->AddTrack();
  look->ShowStreak(3);
  look->AddEqualiser(3);
  look->AddNote("NoteTap", 1, 0.13f);
  look->AddNote("NoteTap", 0, 0.2f);
  look->AddNote("NoteFlick", 2, 0.27f);
  look->AddNote("NoteArrow", 2, 0.27f);
  look->AddNote("NoteTap", 1, 0.37f);
  look->AddSprite("Star", 1, 0.37f, {0.7f, 0.7f}, 3055, {}, 0.13f);
  look->AddNote("NoteTap", 0, 0.5f);
  look->AddNote("NoteFlick", 1, 0.555f);
  look->AddNote("NoteArrow", 1, 0.555f);
  look->AddNote("NoteHold", 2, 0.735f);
  look->AddHit(0);
  for (int streak : {1, 2, 4}) stage.Step(Concat("streak ", streak), [look, streak] { look->ShowStreak(streak); });
  stage.Step("streak 3", [look] { look->ShowStreak(3); });
});

static const AddStage kinds("notes", [](Stage& stage) {
  static Static<DrovikRoot> root;
  stage.Services().Bind<config::GameConfig>().FromInstance(NewDatabase<config::GameConfig>(*root));
  stage.Services().Bind<TrackGeneratorFactory>();
  stage.Services().Initialize();
  auto look = std::make_shared<SongLook>(stage.Camera(), stage.Services(), LightBox::FromSeed(5, PapersNamed("dusk")));
  look->AddTrack();
  look->ShowStreak(2);
  look->AddRibbon(0, 1, 0.8f, 3);
  look->AddNote("NoteHoldFlick", 2, 0.8f);
  look->AddRibbon(1, 0, 0.42f, 2.5f);
  look->AddNote("NoteOutline", 2, 0.45f);
  look->AddSprite("MissCross", 2, 0.45f, {1, 1}, 3100);
});

}  // namespace lumaro
