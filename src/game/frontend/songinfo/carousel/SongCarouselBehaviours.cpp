#include "game/frontend/songinfo/carousel/SongCarouselBehaviours.h"

#include "core/random/QVRandom.h"
#include "engine/scene/RectTransform.h"
#include "engine/tween/Tweens.h"
#include "game/frontend/songinfo/SmoothSwitchSongElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

int SongCarouselBehaviourSingleItem::FirstIndex(int count) const {
  return RandomizeFirstSong ? QVRandom::Shared().Range(0, count) : 0;
}

void SongCarouselBehaviourSingleItem::Show(const Beatmaps& songs, int index, Change change) {
  tile->Setup(songs.empty() ? nullptr : songs[index].get(), /*instant=*/change == Change::AtOnce);
}

// The tiles get their new songs at once. The strip then starts one tile further right and slides into place.
void SongCarouselBehaviourAutoScroll::Show(const Beatmaps& songs, int index, Change change) {
  beatmaps = songs;
  beatmapIndex = index;
  LayOutTiles();
  if (nameDisplay)
    nameDisplay->Setup(songs.empty() ? nullptr : songs[index].get(), /*instant=*/change == Change::AtOnce);
  moving.Kill();
  const float pitch = As<RectTransform>(tilePrefab->Placement())->Rect().width + spacing;
  content->SetAnchoredPosition({change == Change::Moving ? pitch : 0, 0});
  if (change == Change::Moving)
    moving = AnchoredMoveTo(*content, {0, 0}, animateToNextSongDuration).Ease(EaseKind::InOutCubic);
}

void SongCarouselBehaviourAutoScroll::OnLateUpdate() {
  if (!beatmaps.empty() && viewport->Rect().width != laidOutWidth) LayOutTiles();
}

void SongCarouselBehaviourAutoScroll::LayOutTiles() {
  laidOutWidth = viewport->Rect().width;
  const int count = static_cast<int>(beatmaps.size());
  const float pitch = As<RectTransform>(tilePrefab->Placement())->Rect().width + spacing;
  // One more than fits, because the strip slides by one tile.
  const int onEachSide = count < 2 ? 0 : static_cast<int>(std::ceil(laidOutWidth / 2 / pitch)) + 1;
  const int needed = count == 0 ? 0 : 2 * onEachSide + 1;
  while (std::ssize(tiles) < needed) tiles.push_back(engineFactory->InstantiateFromPrefab(tilePrefab, content));
  for (int i = 0; i < std::ssize(tiles); ++i) {
    tiles[i]->Owner()->SetActive(i < needed);
    if (i >= needed) continue;
    const int fromMiddle = i - onEachSide;
    As<RectTransform>(tiles[i]->Placement())->SetAnchoredPosition({pitch * static_cast<float>(fromMiddle), 0});
    tiles[i]->Setup(*beatmaps[((beatmapIndex + fromMiddle) % count + count) % count]);
  }
}

}  // namespace lumaro
