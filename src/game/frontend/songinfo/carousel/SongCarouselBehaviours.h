#pragma once
#include "engine/tween/Tween.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"

namespace lumaro {

class EngineFactory;
class SmoothSwitchSongElement;
class SongInfoElement;

// Decides how a SongCarouselView shows the current song, and for how long.
class SongCarouselBehaviourBase : public Component {
 public:
  enum class Change { AtOnce, Moving };
  using Beatmaps = SongCarouselView::Beatmaps;

  float TimeBetweenSongs = 5;  // seconds; 0: the song changes only when the player chooses one
  float OnEnablePlayDelaySecs = 0;
  bool AutoPlayFirstSong = true;  // false: silent until the owner plays or chooses a song
  virtual int FirstIndex(int count) const { return 0; }
  virtual void Show(const Beatmaps& songs, int index, Change change) = 0;  // `songs` can be empty
  // Returns the time that a SongCarouselMirrorBehaviour shows for each song. 0: none.
  virtual float SecondsForMirrors() const { return 0; }

  using Authored =
      Fields<Component, &SongCarouselBehaviourBase::TimeBetweenSongs, &SongCarouselBehaviourBase::OnEnablePlayDelaySecs,
             &SongCarouselBehaviourBase::AutoPlayFirstSong>;
};

// For owners that show all songs themselves. Only the music changes.
class SongCarouselBehaviourStaticList final : public SongCarouselBehaviourBase {
 public:
  void Show(const Beatmaps&, int, Change) override {}
};

// One tile, which fades to the next song.
class SongCarouselBehaviourSingleItem final : public SongCarouselBehaviourBase {
 public:
  int FirstIndex(int count) const override;
  void Show(const Beatmaps& songs, int index, Change change) override;
  float SecondsForMirrors() const override { return TimeBetweenSongs; }

 private:
  Ref<SmoothSwitchSongElement> tile;
  bool RandomizeFirstSong = true;

 public:
  using Authored = Fields<SongCarouselBehaviourBase, &SongCarouselBehaviourSingleItem::tile,
                          &SongCarouselBehaviourSingleItem::RandomizeFirstSong>;
};

// An endless row of covers that moves on by one cover at a time. Shows the name of the middle song.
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
  float spacing = 24, animateToNextSongDuration = 2;  // units; seconds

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
