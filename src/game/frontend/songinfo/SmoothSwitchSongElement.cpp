/*
 * Fades the current song out and the next one in, then swaps the roles of the two elements.
 */
#include "game/frontend/songinfo/SmoothSwitchSongElement.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/songinfo/SongInfoElement.h"

namespace lumaro {

static void Fade(const SongInfoElement& element, float alpha, float seconds, float delay) {
  auto* group = element.GetComponent<CanvasGroup>();
  Tweens::KillAll(group);
  if (seconds > 0) FadeTo(*group, alpha, seconds).Delay(delay);
  else group->SetAlpha(alpha);
}

void SmoothSwitchSongElement::Setup(const config::BeatmapTemplate* beatmap, bool instant) {
  SongInfoElement& next = *(nextIsElementA ? elementA : elementB);
  // Current() depends on `nextIsElementA`, so this must run before the flag flips.
  Fade(Current(), 0, instant ? 0 : fadeOutSecs, /*delay=*/0);
  if (beatmap) next.Setup(*beatmap);
  // With null, the next element keeps its old content but stays at alpha 0, so both end up
  // invisible.
  Fade(next, beatmap ? 1 : 0, instant ? 0 : fadeInSecs, /*delay=*/fadeOutSecs);
  nextIsElementA = !nextIsElementA;
}

}  // namespace lumaro
