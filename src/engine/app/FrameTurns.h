#pragma once

namespace engine {

// The points in a frame at which parts of the engine do their work, in this order.
enum class Turn { SystemEvents, SoundCues, Pointers, Tweens, LateTweens, Layout, Drawing };

// FrameLoop dispatches these signals:  FrameTurns::At(Turn::Pointers).Add(this, &EventSystem::ReadFingers);
class FrameTurns {
 public:
  static Signal<>& At(Turn turn);
};

}  // namespace engine
