#include "game/devtools/authoring/activator/RhythmGameSetupActivator.h"

#include "game/devtools/authoring/activator/RhythmGameSetupActivator_Bendy3DInteractionVisualFactory.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/play/IntroInteractionListener.h"
#include "game/rhythmgame/track/GenerateTrack_Command.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/visuals/track/TrackAccuracyTargetRhythmGame.h"

namespace lumaro {

void RhythmGameSetupActivator_TrackData::ApplyTo(TrackLayout& layout) const {
  auto apply = [](const std::optional<float>& value, float& to) { to = value.value_or(to); };
  apply(ScreenWidthPercentageAtStart, layout.ScreenWidthPercentageAtStart);
  apply(ScreenHeightPercentageAtStart, layout.ScreenHeightPercentageAtStart);
  apply(ScreenHeightPercentageOfPerfect, layout.ScreenHeightPercentageOfPerfect);
  apply(ScreenWidthPercentageOfEndPoint, layout.ScreenWidthPercentageOfEndPoint);
  apply(ScreenHeightPercentageOfEndPoint, layout.ScreenHeightPercentageOfEndPoint);
  apply(FadeStartProgress, layout.FadeStartProgress);
  apply(FadeEndProgress, layout.FadeEndProgress);
  apply(BendStartProgress, layout.BendStartProgress);
  apply(BendEndProgress, layout.BendEndProgress);
  apply(BendStrengthMultiplier, layout.BendStrengthMultiplier);
  apply(PerfectZoneMaxPercentageOfIndent, layout.PerfectZoneMaxPercentageOfIndent);
  apply(PerfectZoneMinPercentageOfIndent, layout.PerfectZoneMinPercentageOfIndent);
  apply(TimeForInteractionToTravelFromVisibleToPerfect, layout.TimeForInteractionToTravelFromVisibleToPerfect);
}

namespace {

class RhythmGameSetupActivator_VisibleInteractionHandler final : public Object, public IVisibleInteractionHandler {
 public:
  void InteractionVisibleStart(Interaction&) override {}
  void InteractionVisibleEnd(Interaction&) override {}
};

}  // namespace

void RhythmGameSetupActivator::BindServices(DiContainer& song) {
  song.UnBind<IInteractionVisualFactory>();
  song.Bind<RhythmGameSetupActivator_Bendy3DInteractionVisualFactory>().And<IInteractionVisualFactory>();
  song.UnBind<IInteractionListener>();
  song.Bind<IntroInteractionListener>().And<IInteractionListener>();
  song.UnBind<IVisibleInteractionHandler>();
  song.Bind<RhythmGameSetupActivator_VisibleInteractionHandler>().And<IVisibleInteractionHandler>();
}

bool RhythmGameSetupActivator::Activate() {
  config::BeatmapTemplate* beatmap = songConfig->GetBeatmapById(beatmapTemplateId);
  if (!beatmap) {
    Logger::WarnCh("Beatmapping", Concat("No beatmap has the id ", beatmapTemplateId));
    return false;
  }
  gameInteractionController->CleanupInteractions();
  beatmapInstance->SetupWithBeatmap(beatmap, /*activeOverride=*/nullptr);
  const Ref<ITrackCreator> trackGenerator = trackGeneratorFactory->CreateForType(defaultTrackCreatorType);
  if (auto* bendy = As<BendyTrackCreator>(trackGenerator)) ModifiedTrackData.ApplyTo(bendy->Layout);
  generateTrack->Dispatch({trackGenerator, beatmapInstance.get()});
  // The track was created again and has no colour yet.
  gameStreakColorController->NotifyImmediately(*trackAccuracyTargetView);
  gameInteractionController->CreateInteractions();
  interactionVisualFactory->PrepareVisualsForInteractionsSync(gameInteractionController->Interactions());
  ShowAt(songTime);
  return true;
}

void RhythmGameSetupActivator::ShowAt(double time) {
  songTime = time;
  gameInteractionController->PassOverUntil(time);
  gameInteractionController->TickLogic(time);
  gameInteractionController->TickVisuals(time);
  track->Tick(time);
  beatLines->Tick(time);
}

}  // namespace lumaro
