#pragma once
#include "engine/stage/Stage.h"

namespace engine {

// Runs the steps of one stage, for a person or for a test.
class StagePlayer final : public Object {
 public:
  explicit StagePlayer(const AddStage& wanted);           // opens the stage; throws if the stage cannot be built
  explicit StagePlayer(const ComponentType& unfinished);  // shows a class that has no stage yet
  // Ends the running step. All objects of the stage are gone at the end of the frame.
  void Close();

  int StepCount() const { return static_cast<int>(stage->steps.size()); }
  const std::string& StepName(int index) const { return stage->steps.at(index).name; }
  int Next() const { return next; }  // the next step; StepCount after the last one
  bool Busy() const { return pressing; }
  Task<> PressNext();
  Task<> PressAll();
  // The steps that threw an exception, and the checks that failed.
  const std::vector<std::string>& Failures() const { return failures; }

 private:
  Ref<Stage> stage = New<Stage>();
  int next = 0;
  bool pressing = false, closed = false;
  std::vector<std::string> failures;
};

}  // namespace engine
