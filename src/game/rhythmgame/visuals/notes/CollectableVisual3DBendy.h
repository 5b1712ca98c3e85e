#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

class InteractionSoundPlayer;
class InteractionVisual3DBendy;
class TileIconFactory;

// An icon on a note. Its size depends on the space on the note. Notes get it from a pool. After it was collected or
// missed, it returns to the pool by itself.
class CollectableVisual3DBendy : public Component {
 public:
  virtual void Setup() = 0;  // called once after the injection
  void SetupForInteraction(const InteractionVisual3DBendy& visual);
  void UpdateVisual(double songTime);
  void InteractionInputStart();  // called when the player touches the note
  void ShowCollection();
  void ShowMissed();
  void Cleanup() { interaction = nullptr; }
  void SetAlpha(float alpha);

 protected:
  // Can return null.
  virtual Ref<RhythmGameSpriteElement> IconFor(const Interaction& note, float width, float height) = 0;
  void PrepareIcon(const Ref<RhythmGameSpriteElement>& icon);

 private:
  Task<> ReturnToPool();

  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<InteractionSoundPlayer> interactionSoundPlayer{optional};

  float laneOffsetHeight = 0.6f;       // height above the track, in half units
  float fractionOfWidthBorder = 0.1f;  // as a share of the note's width; the unit for the next two values
  float heightBorderAmount = 3, widthBorderAmount = 4;
  Ref<RhythmGameSpriteElement> activeIcon;
  Ref<Interaction> interaction;

 public:
  using Authored =
      Fields<Component, &CollectableVisual3DBendy::laneOffsetHeight, &CollectableVisual3DBendy::fractionOfWidthBorder,
             &CollectableVisual3DBendy::heightBorderAmount, &CollectableVisual3DBendy::widthBorderAmount>;
};

// The star at the end of a stage.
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

// The icon of an event, on notes that give points for it.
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
