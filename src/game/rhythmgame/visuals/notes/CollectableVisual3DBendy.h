#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

class InteractionSoundPlayer;
class InteractionVisual3DBendy;
class TileIconFactory;

// A sign that rides on a note, as large as the note has room for. Notes borrow it; once collected or lost it returns to
// its pool by itself.
class CollectableVisual3DBendy : public Component {
 public:
  virtual void Setup() = 0;  // once, after injection
  void SetupForInteraction(const InteractionVisual3DBendy& visual);
  void UpdateVisual(double songTime);
  void InteractionInputStart();  // the note is touched
  void ShowCollection();
  void ShowMissed();
  void Cleanup() { interaction = nullptr; }
  void SetAlpha(float alpha);

 protected:
  virtual Ref<RhythmGameSpriteElement> IconFor(const Interaction& note, float width, float height) = 0;  // may be none
  void PrepareIcon(const Ref<RhythmGameSpriteElement>& icon);

 private:
  Task<> ReturnToPool();

  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<InteractionSoundPlayer> interactionSoundPlayer{optional};

  float laneOffsetHeight = 0.6f;       // above the track, in half units
  float fractionOfWidthBorder = 0.1f;  // of the note's width: what the next two count in
  float heightBorderAmount = 3, widthBorderAmount = 4;
  Ref<RhythmGameSpriteElement> activeIcon;
  Ref<Interaction> interaction;

 public:
  using Authored =
      Fields<Component, &CollectableVisual3DBendy::laneOffsetHeight, &CollectableVisual3DBendy::fractionOfWidthBorder,
             &CollectableVisual3DBendy::heightBorderAmount, &CollectableVisual3DBendy::widthBorderAmount>;
};

// The star of a song's stage.
class InteractionCollectableVisual3DBendy final : public CollectableVisual3DBendy {
 public:
  void Setup() override;

 protected:
  Ref<RhythmGameSpriteElement> IconFor(const Interaction& note, float width, float height) override;

 private:
  Inject<config::GameConfig> gameConfig;
  Ref<RhythmGameSpriteElement> largeIconSpriteElement, mediumIconSpriteElement, smallIconSpriteElement;

 public:
  using Authored =
      Fields<CollectableVisual3DBendy, &InteractionCollectableVisual3DBendy::largeIconSpriteElement,
             &InteractionCollectableVisual3DBendy::mediumIconSpriteElement,
             &InteractionCollectableVisual3DBendy::smallIconSpriteElement>;
};

// The sign of a live event, on notes that pay into it.
class InteractionTotaliserEventTile3DBendy final : public CollectableVisual3DBendy {
 public:
  void Setup() override;

 protected:
  Ref<RhythmGameSpriteElement> IconFor(const Interaction&, float, float) override { return iconSpriteElement; }

 private:
  Inject<TileIconFactory> tileIconFactory{optional};
  Ref<RhythmGameSpriteElement> iconSpriteElement;

 public:
  using Authored = Fields<CollectableVisual3DBendy, &InteractionTotaliserEventTile3DBendy::iconSpriteElement>;
};

}  // namespace lumaro
