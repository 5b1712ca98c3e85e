#pragma once
#include "engine/stage/Stage.h"

namespace engine {

// Presses the steps of one stage, for a person or for a test.
class StagePlayer final : public Object {
 public:
  explicit StagePlayer(const AddStage& wanted);           // opens it; what a stage cannot build is thrown
  explicit StagePlayer(const ComponentType& unfinished);  // nobody has made a stage for it yet
  void Close();                                           // everything on it has gone when the frame ends

  int StepCount() const { return static_cast<int>(stage->steps.size()); }
  const std::string& StepName(int index) const { return stage->steps.at(index).name; }
  int Next() const { return next; }  // the first that has not been pressed; StepCount at the end
  bool Busy() const { return pressing; }
  Task<> PressNext();
  Task<> PressAll();
  // steps that threw, and what was expected in vain
  const std::vector<std::string>& Failures() const { return failures; }

 private:
  Ref<Stage> stage = New<Stage>();
  int next = 0;
  bool pressing = false;
  std::vector<std::string> failures;
};

}  // namespace engine
