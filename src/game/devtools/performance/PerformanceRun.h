#pragma once
#include "game/devtools/autorunner/GachaAutoRunner.h"
#include "game/devtools/performance/PerformanceRunnerStateSetup.h"

namespace lumaro {

class PerformanceRecording;

// Plays the player's songs one after another and records each of them. The reports are in
// PerformanceRecording::Folder(). --start Performance opens no menu, and only such a run.
class PerformanceRun final : public GachaAutoRunner {
 public:
  int MostSongs = 10;
  void Stop() override;  // also writes the report of the song that is playing
  Callback<> Quit;       // tests set this; otherwise the program ends after the run

 private:
  using States = std::vector<Ref<PerformanceRunnerStateSetup>>;
  Task<> Run() override;
  static bool IsBetweenSongs();  // on the home screen, or where it would be
  States MakeStates() const;
  Task<> RunSong(Ref<PerformanceRunnerStateSetup> state);
  Task<> Complete();

  Inject<PerformanceRecording> recording;
  std::string recordedEvent;  // empty when no song is being recorded
};

}  // namespace lumaro
