#include "game/rhythmgame/visuals/notes/FlickArrow.h"

#include "engine/render/Material.h"

namespace lumaro {

static constexpr float ARROW_SPEED_TRACK_WIDTH_PER_SECOND_MODIFIER = 4, ARROW_MOVE_TIME = 0.15f;

void FlickArrow::Initialise(RhythmGameMaterialProvider& provider) {
  materials = &provider;
  arrowSplineMesh->Initialise();
  arrowHazeSplineMesh->Initialise();
}

void FlickArrow::SetShape(const Shape& shape) {
  const float radians = shape.angleInDegrees * 0.017453292f;
  direction = {std::sin(radians), 0, std::cos(radians)};
  sideOffset = shape.sideOffset;
  for (const Ref<RhythmGameMeshElement>& mesh : {arrowSplineMesh, arrowHazeSplineMesh})
    mesh->Placement()->SetLocalRotation(Quat::Euler({0, shape.angleInDegrees, 0}));
  arrowSplineMesh->CreateMesh(shape.noteWidth, shape.bodyHeight);
  arrowHazeSplineMesh->CreateMesh(shape.noteWidth, shape.hazeHeight);
  arrowHazeSplineMesh->SetMaterial(shape.haze);
}

void FlickArrow::Show(float distanceFromNote) {
  tweener.Reset();
  flown = 0;
  arrowSplineMesh->SetMaterial(materials->GetMaterial(RhythmGameMaterialType::InteractionArrow));
  arrowSplineMesh->SetOverrideColor(true);
  arrowSplineMesh->SetColor({});
  MoveTo(distanceFromNote);
}

void FlickArrow::MoveTo(float distanceFromNote) {
  distance = distanceFromNote;
  Place();
}

void FlickArrow::Place() {
  arrowSplineMesh->Placement()->SetLocalPosition(Vec3{sideOffset, 0, distance} + direction * (flightLength * flown));
  arrowHazeSplineMesh->Placement()->SetLocalPosition({sideOffset, 0, distance});
}

void FlickArrow::FlyOff(double songTime, float trackWidth) {
  flightLength = trackWidth * ARROW_SPEED_TRACK_WIDTH_PER_SECOND_MODIFIER * ARROW_MOVE_TIME;
  tweener.Tween(songTime, ARROW_MOVE_TIME, EaseKind::OutQuad, TimeBasedTweener::eTimeType::SuppliedTime);
}

void FlickArrow::TimeBasedTweenerChanged(TimeBasedTweener&, float, float value) {
  flown = value;
  Place();
  SetAlpha(noteAlpha);
}

void FlickArrow::SetAlpha(float alphaOfNote) {
  noteAlpha = alphaOfNote;
  arrowSplineMesh->SetAlpha(noteAlpha * (1 - flown));
}

}  // namespace lumaro
