#pragma once
#include "game/rhythmgame/play/IntroInteractionListener.h"

namespace lumaro {

class FtueTriggersSystem;
class IRhythmGameFlowListener;
class IRhythmGameScreens;
class NoxAudio;
class WaitForInput;
struct FtueTriggerEvent;

// Before a song, there are two notes at the edges of the track. The song starts when the player holds both, and when
// the intro's animation allows it.
class SongIntro final : public Object {
 public:
  enum class IntroInteractionSpecifier { ALL, LEFT, RIGHT };

  void SetIntroEnabled(bool enabled) { introEnabled = enabled; }
  bool ShowIntro() const;  // false: the song starts by itself after a short time
  bool IsWaitingForTutorials() const { return waitsForTutorials; }  // delays a song that starts by itself

  // ---- Called by the GameController in the states before the song
  void StartStateTutorialPopups();
  void StartStateSongIntro();
  void TickSongIntro(double songTime, float timeInState);
  void TickIntroInteractionVisuals(double songTime);
  void RaisePerfectZone();  // shows the next step; the zone stays visible when the song is played again

  void EndIntroAndStartGamePlay();
  void StartGamePlay();                    // also without an intro
  void EndIntroWithInteractionsPressed();  // does the same as holding both notes

  // ---- Called by the steps of the intro's animation
  void SetIntroInteractionAlpha(float value);
  void SetIntroInteractionFlash(IntroInteractionSpecifier which, float value);
  void AllowGameStart() { introAnimationCanSkip = true; }

 private:
  bool AreThereTutorialPopupsToShow() const;
  bool ShowsTutorialsWithoutIntro() const;
  Task<bool> ShowTutorials();  // false: there were none
  Task<> ShowTutorialsAndIntro();
  Task<> ShowTutorialsOnly();
  void SetPerfectZoneProgress(float progress);
  void PlayThumbSounds(bool leftHeld, bool rightHeld);
  bool InStateForIntroInteractions() const;

  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
  Inject<GameController> gameController;
  Inject<GameInteractionController> gameInteractionController;
  Inject<GameInteractionData> gameInteractionData;
  Inject<WaitForInput> waitForInput;
  Inject<IRhythmGameAccuracyTarget> targetView;
  Inject<IRhythmGameScreens> screens;
  Inject<IRhythmGameFlowListener> rhythmGameFlowListener;
  Inject<FtueTriggersSystem> ftueTriggers{optional};
  Inject<Signal<FtueTriggerEvent>> ftueTrigger{optional};
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<NoxAudio> noxAudio{optional};

  Ref<IntroInteractionListener> introInteractionListener = New<IntroInteractionListener>();
  float perfectZoneProgress = 0;
  bool introEnabled = true;
  bool introAnimationCanSkip = false;
  bool waitsForTutorials = false;
  bool leftThumbDown = false, rightThumbDown = false;
  bool leftNoteLit = false, rightNoteLit = false;
};

}  // namespace lumaro
