#include "engine/assets/SceneManager.h"
#include "engine/stage/Stage.h"
#include "game/devtools/authoring/activator/RhythmGameSetupActivator.h"
#include "game/devtools/authoring/chart/CreateBeatmapFromMidi.h"
#include "game/rhythmgame/visuals/testing/SeenSong.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

// Every kind of note, in the text format of the workstation. One beat takes half a second.
static constexpr const char* kText =
    "Notes;120:4;21;"
    "26:12:12:1;25:13:13:127;24:14:14:1;"                                         // taps and a star
    "26:16:16:20;24:16:16:35;25:17:17:50;25:18:18:65;"                            // flicks along and across the track
    "26:19:19:110;24:19:19:111;24:20:20:112;26:20:20:113;"                        // diagonal flicks
    "26:26:29:1;24:27:30:50;"                                                     // holds
    "26:36:36:90;25:37:37:90;24:39:39:100;24:40:40:95;25:41:41:95;26:43:43:106;"  // holds that change lanes
    // A tap with the same size as the one before.
    "25:46:46:1;21:46:46:1;"
    "0";

// Shows the track and the notes of a beatmap at chosen times of the song. The notes are not played.
static const AddStage authoredNotes("authored notes", [](Stage& stage) {
  constexpr std::uint32_t kId = 26;
  Theme::TypeOf(TextRole::Body);  // loads the fonts
  auto song = New<SeenSong>(PapersNamed("orchid"));
  song->Enable(&config::FeatureFlagsConfig::set_DiagonalSwipeInteractionEnabled);
  const Ptr<songconfig::SongConfig> songs = New<songconfig::SongConfig>(song->root);
  DiContainer& services = stage.Services();
  services.Bind<config::GameConfig>().FromInstance(song->game);
  services.Bind<songconfig::SongConfig>().FromInstance(songs);
  services.Bind<MidiValueConverter>();
  services.Bind<MidiCommandsParser>();
  services.Bind<InteractionsBuilder>();
  services.Bind<GenerateBeatmapSongProperties>();
  MidiBuildResult result;
  const BeatmapBuilderData built = services.Create<CreateBeatmapFromMidi>()->Create(kText, result);
  stage.Expect("the text has no mistakes", [=] { return result.Success(); });

  auto variant = New<config::BeatmapVariant>(song->root);
  variant->MaxNumLanes = 3;
  variant->set_InteractionsReference(built.Interactions.get());
  auto beatmap = New<config::BeatmapTemplate>(song->root);
  beatmap->id = kId;
  beatmap->set_Song(song->music.get());
  beatmap->set_BeatmapVariantReference(variant.get());
  songs->Beatmaps.Add(beatmap);

  song->bindMore = [songs](DiContainer& container) {
    container.Bind<songconfig::SongConfig>().FromInstance(songs);
    RhythmGameSetupActivator::BindServices(container);
  };
  StartAsync(song->Start());
  stage.Expect("the song is ready", [=] { return song->ready; }, /*withinSeconds=*/5);

  const Ref<RhythmGameSetupActivator> activator =
      SceneObject::Create("Activator")->AddComponent<RhythmGameSetupActivator>();
  activator->beatmapTemplateId = kId;
  activator->songTime = 11.5 / 2;
  stage.Step("taps and flicks", [=] {
    song->services->Inject(*activator);
    activator->Activate();
  });
  stage.Expect("has all notes of the text", [=] { return song->notes->InteractionCount() == 16; });
  const struct {
    const char* name;
    double beat;
  } moments[] = {{"diagonal flicks", 18.6}, {"holds", 25}, {"changing lanes", 35}};
  for (const auto& moment : moments) stage.Step(moment.name, [=] { activator->ShowAt(moment.beat / 2); });
  stage.Step("a wider track", [=] {
    activator->ModifiedTrackData.ScreenWidthPercentageAtStart = 0.8f;
    activator->Activate();
  });
});

}  // namespace lumaro
