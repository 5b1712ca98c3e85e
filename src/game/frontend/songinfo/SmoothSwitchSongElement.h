#pragma once
#include "game/ui/UIElement.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

class SongInfoElement;

// Shows a song, and fades to the next one. Two elements at the same position are used in turns. Each needs a
// CanvasGroup.
class SmoothSwitchSongElement final : public UIElement {
 public:
  void Setup(const config::BeatmapTemplate* beatmap, bool instant);  // null: shows nothing
  const SongInfoElement& Current() const { return *(nextIsElementA ? elementB : elementA); }

 private:
  Ref<SongInfoElement> elementA, elementB;
  float fadeOutSecs = 0.2f, fadeInSecs = 0.3f;
  bool nextIsElementA = true;

 public:
  using Self = SmoothSwitchSongElement;
  using Authored = Fields<Component, &Self::elementA, &Self::elementB, &Self::fadeOutSecs, &Self::fadeInSecs>;
};

}  // namespace lumaro
