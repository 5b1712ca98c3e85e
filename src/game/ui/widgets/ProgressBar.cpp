#include "game/ui/widgets/ProgressBar.h"

#include "engine/render/Texture2D.h"
#include "engine/ui/ImageMesh.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/SurfaceLook.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

void ProgressBar::SetInk(Ink newInk) {
  if (newInk == ink) return;
  ink = newInk;
  MarkVerticesDirty();
}

void ProgressBar::SetMilestones(std::vector<float> shares) {
  milestones = std::move(shares);
  MarkVerticesDirty();
}

Ref<Texture> ProgressBar::MainTexture() const { return GlyphAtlas::Current().Picture(); }

void ProgressBar::PopulateMesh(MeshBuilder& mesh) {
  constexpr float kDisc = 64, kSign = 36;
  const core::Rect rect = Area().Rect();
  ShapeMesh shape(mesh, *this);
  DrawPaper(shape, Paper::Bar, rect);
  const core::Rect done{rect.x, rect.y, std::max(rect.height, rect.width * Value()), rect.height};
  if (Value() > 0 && ink == Ink::Lamp) DrawPaper(shape, Paper::BarFill, done);
  else if (Value() > 0) shape.Fill(done, done.height, Theme::ColorOf(ink));
  std::vector<core::Rect> discs;
  for (float at : milestones) {
    const core::Rect disc{std::clamp(rect.x + rect.width * at - kDisc / 2, rect.x, rect.Max().x - kDisc),
                          rect.Center().y - kDisc / 2, kDisc, kDisc};
    discs.push_back(disc);
    if (at <= Value()) {
      DrawPaper(shape, Paper::Lamp, disc);
    } else {
      shape.Fill({disc.x - 6, disc.y - 6, kDisc + 12, kDisc + 12}, kDisc, Theme::CurrentPapers()[0]);
      shape.Fill(disc, kDisc, Theme::CurrentPapers()[2]);
    }
  }
  const Vec2 white = GlyphAtlas::Current().WhiteSpot();
  for (MeshBuilder::Vertex& vertex : mesh.vertices) vertex.uv[0] = {white.x, white.y, 0, 0};
  for (std::size_t i = 0; i < discs.size(); ++i) {
    const bool reached = milestones[i] <= Value();
    const core::Rect place{discs[i].Center().x - kSign / 2, discs[i].Center().y - kSign / 2, kSign, kSign};
    ImageMesh{mesh, Theme::ColorOf(reached ? Ink::Dark : Ink::Soft)}.Quad(
        place, UvOf(reached ? Sign::Check : Sign::Star, kSign, *this));
  }
}

}  // namespace lumaro
