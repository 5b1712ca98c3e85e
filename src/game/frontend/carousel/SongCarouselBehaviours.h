#pragma once
#include "engine/tween/Tween.h"
#include "game/frontend/carousel/SongCarouselView.h"

namespace lumaro {

class EngineFactory;
class SmoothSwitchSongElement;
class SongInfoElement;

// How a carousel shows which song has its turn, and for how long.
class SongCarouselBehaviourBase : public Component {
 public:
  enum class Change { AtOnce, Moving };
  using Beatmaps = SongCarouselView::Beatmaps;

  float TimeBetweenSongs = 5;  // seconds; 0: only when somebody chooses
  float OnEnablePlayDelaySecs = 0;
  bool AutoPlayFirstSong = true;  // false: it is silent until its owner plays or chooses a song
  virtual int FirstIndex(int count) const { return 0; }
  virtual void Show(const Beatmaps& songs, int index, Change change) = 0;  // there may be no songs

  using Authored =
      Fields<Component, &SongCarouselBehaviourBase::TimeBetweenSongs, &SongCarouselBehaviourBase::OnEnablePlayDelaySecs,
             &SongCarouselBehaviourBase::AutoPlayFirstSong>;
};

// The owner shows all songs itself: only the music moves.
class SongCarouselBehaviourStaticList final : public SongCarouselBehaviourBase {
 public:
  void Show(const Beatmaps&, int, Change) override {}
};

// One tile that fades into the next.
class SongCarouselBehaviourSingleItem final : public SongCarouselBehaviourBase {
 public:
  int FirstIndex(int count) const override;
  void Show(const Beatmaps& songs, int index, Change change) override;

 private:
  Ref<SmoothSwitchSongElement> tile;
  bool RandomizeFirstSong = true;

 public:
  using Authored = Fields<SongCarouselBehaviourBase, &SongCarouselBehaviourSingleItem::tile,
                          &SongCarouselBehaviourSingleItem::RandomizeFirstSong>;
};

// An endless strip of covers that moves on by one, with the name of the middle one.
class SongCarouselBehaviourAutoScroll final : public SongCarouselBehaviourBase {
 public:
  void Show(const Beatmaps& songs, int index, Change change) override;
  void OnLateUpdate() override;

 private:
  void LayOutTiles();

  Inject<EngineFactory> engineFactory;
  Ref<SongInfoElement> tilePrefab;
  Ref<RectTransform> viewport, content;
  Ref<SmoothSwitchSongElement> nameDisplay;
  float spacing = 24, animateToNextSongDuration = 0.6f;  // units, seconds

  Beatmaps beatmaps;
  int beatmapIndex = 0;
  float laidOutWidth = 0;
  std::vector<Ref<SongInfoElement>> tiles;
  Tween moving;

 public:
  using Self = SongCarouselBehaviourAutoScroll;
  using Authored = Fields<SongCarouselBehaviourBase, &Self::tilePrefab, &Self::viewport, &Self::content,
                          &Self::nameDisplay, &Self::spacing, &Self::animateToNextSongDuration>;
};

}  // namespace lumaro
