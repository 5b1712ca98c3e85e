#pragma once
#include "game/devtools/autorunner/GachaAutoRunner.h"
#include "game/devtools/performance/PerformanceRunnerStateSetup.h"

namespace lumaro {

class PerformanceRecording;

// Plays the player's songs one after another and records each: its report files are in PerformanceRecording::Folder().
class PerformanceRun final : public GachaAutoRunner {
 public:
  int MostSongs = 10;
  void Stop() override;  // a song that is under way is reported so far
  Callback<> Quit;       // in place of ending the program at the end, for tests

 private:
  using States = std::vector<Ref<PerformanceRunnerStateSetup>>;
  Task<> Run() override;
  States MakeStates() const;
  Task<> RunSong(Ref<PerformanceRunnerStateSetup> state);
  Task<> Complete();

  Inject<PerformanceRecording> recording;
  std::string recordedEvent;  // empty: no song is recorded
};

}  // namespace lumaro
