#pragma once
#include "art/LightBox.h"
#include "engine/render/MeshRenderer.h"

namespace lumaro {

class StageLight;

// A pair of a song's figures, one on each side of its track. They rise like the figures of a pop-up book, and move with
// the beat, each kind in its own way. The figure of the finale stands alone, where the track was.
class SongFigures final : public Component {
 public:
  using Needs = MeshRenderer;
  // The near pair is always there. The far one comes with a better streak: more of them if they fly, and birds
  // otherwise.
  enum class Role { Near, Far, Finale };
  void ShowSong(const LightBox& cover, float newLampHeight, Role newRole);
  void Fold() { risen = {}; }  // at once, so that they rise again
  void Move(const StageLight& light, float passed, double beat);

 private:
  static constexpr std::size_t kCount = 2;
  void Place();
  bool IsUp(std::size_t figure, const StageLight& light) const;

  LightBox box;
  float lampHeight = 0;
  Vec2 view;  // the size for which the figures were placed
  Role role = Role::Near;
  std::array<float, kCount> risen{};

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
