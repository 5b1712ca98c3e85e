#pragma once
#include "engine/render/Material.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/track/TrackSplineData.h"
#include "game/rhythmgame/visuals/notes/FlickArrow.h"

namespace lumaro {

// Adds an arrow to the visual of a note. The arrow lies where the player must swipe. After the swipe, it flies off.
template <class Base>
class WithFlickArrow : public Base {
 public:
  void DoAllocations() override {
    Base::DoAllocations();
    arrow.Initialise(*this->rhythmGameMaterialProvider);
  }
  void ActivateForInteraction(Interaction& note) override {
    arrow.Show(DistanceOfFlick());
    Base::ActivateForInteraction(note);
  }
  void Tick(double songTime) override {
    arrow.Tick(songTime);
    Base::Tick(songTime);
    this->CompleteWhenAllHasEnded();
  }
  void SoftFail(double songTime) override {
    Base::SoftFail(songTime);
    arrow.ShowLight(false);
  }
  void ReleaseAnimationsFromSongTime() override {
    Base::ReleaseAnimationsFromSongTime();
    arrow.ReleaseFromSongTime();
  }

 protected:
  // sideOffset is the distance from the centre of the note's first lane, in world units.
  void ShapeArrow(float noteWidth, float bodyHeight, float sideOffset = 0) {
    RhythmGameMaterialProvider& materials = *this->rhythmGameMaterialProvider;
    arrow.SetShape(
        {.noteWidth = noteWidth,
         .bodyHeight = bodyHeight,
         .hazeHeight = bodyHeight * this->hazeHeightScale,
         .angleInDegrees = this->interaction->FlickAngleInDegrees(),
         .sideOffset = sideOffset,
         .haze = this->interaction->IsTotaliserEventTile()
                     ? materials.GetHazeMaterialForTotaliserEventArrow()
                     : materials.GetMaterial(RhythmGameMaterialType::InteractionArrowHaze)});
  }
  float DistanceOfFlick() const {  // from the start of the note, in world units
    const InteractionInfo& info = this->interaction->Info();
    return static_cast<float>(info.EndExecuteTime - info.StartExecuteTime) *
           info.VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits;
  }
  void FadeOutAndFlyOff(double songTime) {
    this->FadeOut(songTime);
    arrow.FlyOff(songTime, this->trackSplineData->FullTrackWidth());
  }

  bool AnimationsEnded() const override { return arrow.HasFlownOff(); }
  void ShowWithAlpha(float alpha) override {
    Base::ShowWithAlpha(alpha);
    arrow.SetAlpha(alpha);
  }
  void ShowLight(bool shown) override {
    Base::ShowLight(shown);
    arrow.ShowLight(shown);
  }
  void TintLight(Color color) override {
    Base::TintLight(color);
    arrow.TintLight(color);
  }

  FlickArrow arrow;

 public:
  using Authored = Fields<Base, &WithFlickArrow::arrow>;
};

}  // namespace lumaro
