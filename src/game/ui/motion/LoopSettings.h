#pragma once
#include "engine/scene/Authored.h"
#include "engine/tween/Tween.h"

namespace lumaro {

struct LoopSettings {
  bool Enabled = false;
  engine::LoopType LoopType = engine::LoopType::Restart;
  int LoopCount = 1;  // -1: endless

  bool IsEndless() const { return Enabled && LoopCount < 0; }
  int FiniteCount() const { return Enabled ? std::max(1, LoopCount) : 1; }  // 1 for endless loops
  using Authored = Fields<void, &LoopSettings::Enabled, &LoopSettings::LoopType, &LoopSettings::LoopCount>;
};

}  // namespace lumaro
