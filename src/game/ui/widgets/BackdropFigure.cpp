/*
 * Draws a figure as a grid of triangles that bends in steps. Show stores the layout in pixels of
 * the picture and sets the material; OnUpdate asks for a new mesh only when the step changes, and
 * PopulateMesh then bends the grid. The material also tells whether there is a figure: after Hide
 * has cleared it, nothing is updated or drawn.
 */
#include "game/ui/widgets/BackdropFigure.h"

#include "art/Figures.h"
#include "core/time/FrameClock.h"
#include "engine/render/Material.h"

namespace lumaro {

static constexpr int kStepsPerSecond = 8, kStepsPerSwing = 36;

void BackdropFigure::Show(const LightBox& newBox, int width, int height) {
  box = newBox;
  pictureSize = {static_cast<float>(width), static_cast<float>(height)};
  const LooseFigure figure = DrawLooseFigure(box, width, height);
  place = figure.place;
  room = figure.room;
  SetDrawMaterial(figure.material);
  MarkVerticesDirty();
}

void BackdropFigure::Hide() {
  SetDrawMaterial(nullptr);
  MarkVerticesDirty();
}

void BackdropFigure::OnUpdate() {
  if (!moves || !DrawMaterial()) return;
  // A swing of 36 steps at 8 steps a second lasts 4.5 seconds. After 5 seconds, 40 steps have
  // passed, and the remainder gives step 4.
  const int now = static_cast<int>(std::fmod(FrameClock::Current().Time() * kStepsPerSecond, kStepsPerSwing));
  if (std::exchange(step, now) != now) MarkVerticesDirty();
}

void BackdropFigure::PopulateMesh(MeshBuilder& mesh) {
  if (!DrawMaterial()) return;
  constexpr int kAcross = 6, kUp = 40;
  const core::Rect area = Area().Rect();
  // Converts pixels of the picture to units of this area, so the figure keeps its place in the
  // picture at any canvas scale.
  const Vec2 unitsPerPixel{area.width / pictureSize.x, area.height / pictureSize.y};
  const float turn = static_cast<float>(step) / kStepsPerSwing;
  for (int y = 0; y <= kUp; ++y)
    for (int x = 0; x <= kAcross; ++x) {
      const Vec2 point{static_cast<float>(x) / kAcross, static_cast<float>(y) / kUp};
      const Vec2 moved = moves ? MovedByWind(box.figure, point, turn) * place.height : Vec2();
      const Vec2 pixel = place.Min() + point * place.Size() + moved;
      const Vec2 inRoom = pixel - room.Min();
      MeshBuilder::Vertex corner;
      corner.position = Vec3(area.Min() + pixel * unitsPerPixel, 0);
      corner.color = Tint();
      // The first coordinates belong to the figure and move along with it. The second ones are
      // taken after the movement, so they tell where in the room the corner is now.
      corner.uv[0] = {point.x, point.y, 0, 0};
      corner.uv[1] = {inRoom.x / room.width, inRoom.y / room.height, 0, 0};
      const int index = mesh.AddVertex(corner);
      // The first corner of a row and the whole first row have no complete cell behind them. A row
      // has 7 corners, so corner 8 closes the first cell with the triangles 0, 7, 8 and 8, 1, 0.
      if (x == 0 || y == 0) continue;
      mesh.AddTriangle(index - kAcross - 2, index - 1, index);
      mesh.AddTriangle(index, index - kAcross - 1, index - kAcross - 2);
    }
}

}  // namespace lumaro
