#pragma once
#include "game/app/performance/recording/IRecorder.h"

namespace lumaro {

// Draws a row for each active event of a FrameRateRecorder: its last frame as a bar, and the average, shortest and
// longest frame so far, in milliseconds. Other recorders are not drawn.
class FrameRateEngineViewer final : public IViewer {
 public:
  void View(const IRecorder& recorder) override;
};

}  // namespace lumaro
