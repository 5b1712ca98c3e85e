#pragma once
#include "game/app/performance/recording/IRecorder.h"

namespace lumaro {

// Draws a row for each active event of a FrameRateRecorder. The row has a bar for the last frame, and the average,
// shortest and longest frame in milliseconds. Other recorders are ignored.
class FrameRateEngineViewer final : public IViewer {
 public:
  void View(const IRecorder& recorder) override;
};

}  // namespace lumaro
