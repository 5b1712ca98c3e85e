#pragma once
#include "game/rhythmgame/surroundings/background/RadialGradientMesh.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

// An animated background in the song's colours, which flow into each other.
class RhythmGameLiquidGradientBackground final : public Component {
 public:
  static constexpr int GradTexWidth = 32;
  void Setup(Vec3 size, Vec2 radialCenterFraction, const config::SongTemplate* song);
  const Ref<RadialGradientMesh>& GradientMesh() const { return gradientMesh; }

 private:
  Ref<Renderer> BgRenderer;
  Ref<RadialGradientMesh> gradientMesh;

 public:
  using Authored = Fields<Component, &RhythmGameLiquidGradientBackground::BgRenderer,
                          &RhythmGameLiquidGradientBackground::gradientMesh>;
};

}  // namespace lumaro
