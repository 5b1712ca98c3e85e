#pragma once
#include "core/math/Vec.h"
#include "core/tasks/TaskRunner.h"
#include "core/text/CharArray.h"
#include "game/config/PlayerPrefKeyItem.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

class DeveloperSettings;
class Interaction;
struct TouchInput;

// A log of touches for developers. It contains the touches from the device and how the song handled them. It is kept in
// memory, and it is only active if one of its settings is enabled.
class GameInputLogger final : public Object, public iPlayerPrefChangedListener<bool>, public IDiDestroyedHandler {
 public:
  // Listens to the three device settings for this log.
  void SetupListeners();
  void CleanupListeners();
  void OnInjected() override { SetupListeners(); }
  void OnDiDestroyed() override { CleanupListeners(); }
  void PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) override;
  bool AnyLoggingEnabled() const { return inputGameLogging || inputMoveLogging || inputLogging; }

  void SetupIfNecessary();
  void Cleanup() { log.clear(); }
  void InputControllerBegan();
  void GotoRhythmGame(const logic::GameSetup* setup);  // starts a new log

  // ---- Called by the input implementation
  enum class Stage { Started, Moved, Ended };
  void TouchReceivedAtImplementation(int touchId, int phase, int finger, Vec2 position, double timestamp);
  void TouchAtImplementation(Stage stage, int phase, const TouchInput& touch, bool touchWasActive);
  void MoreTouchesRemovedThanAddedAtImplementation();

  // ---- Called by the song. Lanes start at 0.
  void TouchBeforeInteraction(const TouchInput& touch, std::string_view state, int lane, float splineProgress,
                              float highestInteractionSplineProgress);
  void NoTouchWrapperForTouch(const TouchInput& touch, int lane) {
    AboutTouch(touch, lane, " had no touchWrapper, creating one", nullptr);
  }
  void GameTouchLog(const TouchInput& touch, const Interaction& note, std::string_view text);
  void TouchFailedToHitInteraction(const TouchInput& touch, int lane) {
    AboutTouch(touch, lane, " failed to hit any interaction", nullptr);
  }
  void TouchTakenByInteraction(const TouchInput& touch, int lane, const Interaction& note) {
    AboutTouch(touch, lane, " taken by interaction:", &note);
  }
  void InteractionInterestedInTouch(const TouchInput& touch, int lane, const Interaction& note) {
    AboutTouch(touch, lane, " is interested in by interaction:", &note);
  }
  void TouchStartNotWantedByInteraction(const TouchInput& touch, int lane, const Interaction& note) {
    AboutTouch(touch, lane, " is not wanted by interaction:", &note);
  }
  void InteractionLeftScreenAndFailed(const Interaction& note) {
    AboutNote("Interaction Left Screen And Failed:", note);
  }
  void InteractionFailedForIncompleteMovement(const Interaction& note) {
    AboutNote("Interaction Failed for incomplete movement:", note);
  }
  void GameStateChanged(std::string_view state);

  // Each line is composed in a shared buffer. AddLine copies it to the log.
  void AddLine(const CharArray& line);
  static void AppendLane(CharArray& line, int lane);
  static void AppendTouch(CharArray& line, const TouchInput& touch);
  static void AppendGameState(CharArray& line, std::string_view state);  // does nothing for an empty text
  static int GetLaneForTouchX(float x);                                  // pixels

  std::string CreateLogCSV() const;  // has one column for each lane
  void ShareOutput();                // offers the log and its CSV version as a bug report

 private:
  void AboutTouch(const TouchInput& touch, int lane, std::string_view what, const Interaction* note);
  void AboutNote(std::string_view what, const Interaction& note);
  void WriteNote(const Interaction& note);

  static constexpr std::size_t kLogCapacity = 1'000'000;
  Inject<DeveloperSettings> developerSettings;
  Inject<ICoroutineRunner> coroutineRunner;
  bool inputGameLogging = false, inputMoveLogging = false, inputLogging = false;
  std::string log;
  bool hasLog = false;
  CharArray charArray{256};
};

}  // namespace lumaro
