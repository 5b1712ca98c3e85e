#include "game/rhythmgame/play/PlayFeature.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/beatmap/BeatmapInstanceSetupCreator.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/feedback/HapticFeedback.h"
#include "game/rhythmgame/feedback/HapticFeedbackController.h"
#include "game/rhythmgame/feedback/LaneFeedback.h"
#include "game/rhythmgame/feedback/RhythmGameColours.h"
#include "game/rhythmgame/feedback/UpdateVisualsForStreakMilestone_Command.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/notes/ScoringData.h"
#include "game/rhythmgame/play/DuringGamePlay.h"
#include "game/rhythmgame/play/FailState.h"
#include "game/rhythmgame/play/GameBehaviourController.h"
#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "game/rhythmgame/play/InteractionJudge.h"
#include "game/rhythmgame/play/KeyboardFingers.h"
#include "game/rhythmgame/play/MutatorController.h"
#include "game/rhythmgame/play/PauseOnFocusLoss.h"
#include "game/rhythmgame/play/PerfectLine.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/rhythmgame/play/SongRewind.h"
#include "game/rhythmgame/play/SongStart.h"
#include "game/rhythmgame/play/SongTouches.h"
#include "game/rhythmgame/play/TouchDiagnostics.h"
#include "game/rhythmgame/play/TouchRouting.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "game/rhythmgame/play/WaitForInput.h"
#include "game/rhythmgame/scoring/GameScoringUtils.h"
#include "game/rhythmgame/scoring/GameSongStreakColorData.h"
#include "game/rhythmgame/track/GenerateTrack_Command.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

void PlayFeature::BindApp(DiContainer& app) {
  app.Bind<HapticFeedback>();
  app.Bind<BeatmapInstance>();
}

void PlayFeature::BindSession(DiContainer& session) { session.Bind<BeatmapInstanceSetupCreator>(); }

void PlayFeature::BindNotes(DiContainer& song) {
  song.Bind<RhythmGameTweakables>();
  song.Bind<TrackSplineData>();
  song.Bind<TrackSplineBeatmapData>();
  song.Bind<GameInteractionData>();
  song.Bind<GameInteractionController>();
  song.Bind<RhythmGameTotaliserEventTilesSystem>();
}

void PlayFeature::BindSong(DiContainer& song) {
  // Events.
  song.Bind<Signal<ScoreInteractionResult>>();
  song.Bind<Signal<StreakIndexChangedEvent>>();
  song.Bind<Signal<VisualIntensityChange_Event>>();
  song.Bind<Signal<RhythmGameDataChange_Event>>();
  BindCommand<Signal<GenerateTrack_Event>, GenerateTrack_Command>(song);
  BindCommand<Signal<UpdateVisualsForStreakMilestone_Event>, UpdateVisualsForStreakMilestone_Command>(song);
  song.Bind<VisualIntensityChangeNotifier>();
  song.Bind<RhythmGameDataChangeNotifier>();

  // The track and its notes.
  BindNotes(song);
  song.Bind<RhythmGameTrackSkinProvider>();
  song.Bind<VisibleInteractions>().And<IVisibleInteractionHandler>();
  song.Bind<MutatorController>();
  song.Bind<RhythmGameColours>();

  // Judgement and score.
  song.Bind<ScoringData>();
  song.Bind<GameScoringUtils>();
  song.Bind<GameSongStreakColorData>();
  song.Bind<GameStreakColorController>();
  song.Bind<GameScoring>();
  song.Bind<InteractionSoundPlayer>();
  song.Bind<HapticFeedbackController>();
  song.Bind<InteractionJudge>().And<IInteractionListener>();

  // The states of the song.
  song.Bind<GameBehaviourOptions>();
  song.Bind<GameBehaviourController>();
  song.Bind<LaneFeedback>();
  song.Bind<StreakVisuals>();
  song.Bind<SongRewind>();
  song.Bind<SongIntro>();
  song.Bind<SongBreaks>();
  song.Bind<TouchDiagnostics>();
  song.Bind<TouchRouting>();
  song.Bind<SongTouches>().And<InputListener>();
  song.Bind<WaitForInput>();
  song.Bind<FailState>();
  song.Bind<MissedFeedbackController>();
  song.Bind<SongStart>();
  song.Bind<PauseAssetBundleDownloadDuringGamePlay>();
  song.Bind<ScreenSpaceRenderingDuringGamePlay>();
  song.Bind<GameController>();

  // Keys on a desktop.
  song.Bind<PerfectLine>();
  song.Bind<KeyboardFingers>();
  song.Bind<PauseOnFocusLoss>();
}

}  // namespace lumaro
